#pragma once

#include "meta/windows/rewards/countdown.h"
#include "platform/stage/particles.h"
#include "platform/stage/sprite_view.h"
#include "platform/tween.h"
#include "views/view.h"

namespace meta {

// Beside the room: the player's sign, how far his streak has come, and how long it or the clear night still lasts.
class WinStreakBtn : public views::View {
protected:
    void Enabled() override { isNew = true; }
    void Disabled() override { countdown.Stop(); }
    void Update() override;

private:
    void Begin();
    void AnimateWinStreakProgress();
    void PomexyBounce();
    void PomexyLoopBaunce();

    views::Part<stage::SpriteView> userSign{*this};
    views::Part<stage::SpriteView> streakSlider{*this, "Fill"};
    views::Part<stage::SpriteView> changeSlider{*this, "Light Fill"};
    views::Part<stage::Particles> streakParticles{*this, "Sparks"};
    views::Part<stage::TextView> timerLbl{*this, "Time"};
    views::Operation bounce{*this, "PomexyBounce", [this] { PomexyBounce(); }};  // layouts may call it
    Countdown countdown;
    platform::Sequence progress;
    platform::Tween bouncing, beating;
    int shownSign = 0;
    bool isNew = true;  // until the first Update after it appears
};

}  // namespace meta
