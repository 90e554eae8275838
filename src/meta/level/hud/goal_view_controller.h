#pragma once

#include "engine/model/goals.h"
#include "platform/stage/clip_player.h"
#include "platform/stage/group.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "platform/tween.h"
#include "views/view.h"

namespace meta {

using engine::M3Task;
using engine::M3TaskKind;
using platform::Object;

// One goal: its picture and how much of it is left. After a win the first goal counts the coins.
class GoalViewController : public views::View {
public:
    void Setup(M3TaskKind kind, const M3Task& task);
    void Setup(const engine::M3TaskHolder& task);  // the goal as the level asks for it
    void Refresh(const M3Task& task, bool needSound);
    void Bounce();

    void SwitchToCoin();
    void IncreaseCoinsCount(int count);  // 0 shows what the profile has waiting

    void PrepareForStartPanel();
    platform::Tween ShowStartPanelAnim() { return Appear(1.2); }
    void HideAnim();  // and it is gone

    Object& Icon() const { return Image->GetObject(); }

protected:
    void Destroyed() override { _bounceSeq.Kill(); }

private:
    void ShowCounter(bool isShown);
    platform::Tween Appear(double scale);

    views::Part<stage::SpriteView> Image{*this, "Image"};
    views::Part<stage::TextView> Counter{*this, "Counter"};
    views::Part<Object> counterBG{*this, "Counter Back", views::Missing::IsAllowed};
    views::Part<stage::ClipPlayer> Animator{*this};  // shows the checkmark of one that is done
    views::Part<stage::Group> group{*this};

    views::Operation showAnim{*this, "ShowAnim", [this] { Appear(1).Play(); }};

    int coinsCount = 0;
    int tmpCoinsCount = 0;
    M3Task curTask;
    bool isCoin = false;
    platform::Tween _bounceSeq;
};

}  // namespace meta
