#pragma once

#include <functional>
#include <optional>
#include <string>

#include "platform/asked_names.h"
#include "platform/stage/sprite_view.h"
#include "platform/tween.h"
#include "views/view.h"

namespace ui {

using platform::Object;
using platform::Vector2;
using views::Missing;
using views::Operation;
using views::Part;

// What the popups of rooms and levels share: their body breathes in over a darkened screen, with a sound. In the layout
// these are "Body" and "Blocker".
class BasePopup : public views::View {
public:
    using Callback = std::function<void()>;

    std::string openSoundName = "Popup open"_sound;
    std::string closeSoundName = "Popup closed"_sound;
    double fadeVal = 0.3921;  // how dark the screen behind gets

    void SetOpenPosition(Vector2 pos) { openPosition = pos; }  // in screen pixels, as a button has it

protected:
    virtual void OnPopupOpened();
    virtual void OnPopupClosed();
    virtual void BaseShowAnim(Callback onShow = {});
    virtual void BaseHideAnim(Callback onHide = {});
    void TakePresses(bool takes);  // those that open and close in their own way say so
    void ReturnToPool();           // of the windows; nothing when it is there already

    // From now on the body grows from the opening point and shrinks to it; that is the middle of the room where none
    // was set.
    void CalculatePivot();
    platform::Tween ScaleBody(double scale) const;

    Part<> bodyRect{*this, "Body", Missing::IsAllowed};
    Part<stage::SpriteView> screenBlocker{*this, "Blocker", Missing::IsAllowed};

private:
    struct Pivot {
        Vector2 point;
        Vector2 place;  // of the body in its full size
    };
    Vector2 openPosition;
    std::optional<Pivot> pivot;
    platform::Tween bodyAnim, blockerAnim;
};

}  // namespace ui
