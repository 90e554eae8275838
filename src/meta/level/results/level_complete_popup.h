#pragma once

#include "meta/windows/window.h"
#include "platform/event.h"
#include "platform/stage/clip_player.h"
#include "ui/popups/base_popup.h"

namespace meta {

using views::Operation;
using views::Part;

// The banner over a won level, before its last blow.
class LevelCompletePopup : public ui::BasePopup {
public:
    LevelCompletePopup() : BasePopup(views::Missing::IsAllowed) {}
    void Show(OnCancel onClosed);

    static inline platform::Event<> CoinsGoalShown;  // from now on the panel counts coins

private:
    void Hide();

    Part<stage::ClipPlayer> animator{*this};
    Operation showCoins{*this, "ShowCoinsGoal", [] { CoinsGoalShown.Raise(); }};
    Operation hide{*this, "Hide", [this] { Hide(); }};

    OnCancel mOnClosed;
};

// Says that the last blow can be cut short.
class TapToSkipPopup : public ui::BasePopup {
public:
    TapToSkipPopup() : BasePopup(views::Missing::IsAllowed) {}
    void Show() {  // the goals stand in the place of its words until the coins come
        constexpr double GoalsAreGone = 0.8;
        words->SetActive(false);
        platform::After(GoalsAreGone, [this] { words->SetActive(true); }).SetTarget(*this);
    }
    void Hide() { ReturnToPool(); }

private:
    views::Part<platform::Object> words{*this, "Words"};
};

}  // namespace meta
