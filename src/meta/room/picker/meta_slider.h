#pragma once

#include "platform/stage/sprite_view.h"
#include "platform/tween.h"
#include "views/view.h"

namespace meta {

// How much of the room is decorated, and what the next choice adds. A present waits at the end.
class MetaSlider : public views::View {
public:
    double rotationSpeed = -5;  // of the glow behind the present, in degrees a second

    struct Progress {
        int chosen = 0;
        int added = 0;
        int slots = 1;
    };
    void Show(Progress progress, bool isEditMode, bool hasDoubleReward);
    void OnAcceptHide(bool isEditMode);
    void Hide();
    void ShowX2Animation();

protected:
    void Update() override;

private:
    void ShowRoom();
    void FillTo(stage::SpriteView& fill, double part, double seconds);

    views::Part<> bodyRect{*this, "Body"};
    views::Part<stage::SpriteView> fillRect{*this, "Fill"};
    views::Part<stage::SpriteView> fillNextRect{*this, "Next Fill"};
    views::Part<> giftRect{*this, "Gift"};
    views::Part<> x2Holder{*this, "Double"};
    views::Part<stage::SpriteView> giftBlinkImage{*this, "Glow"};
    views::Operation showRoom{*this, "ShowRoom", [this] { ShowRoom(); }};
    views::Operation showX2{*this, "ShowX2Animation", [this] { ShowX2Animation(); }};
    views::Operation hide{*this, "Hide", [this] { Hide(); }};
    double next = 0;
    platform::Sequence moving;
};

}  // namespace meta
