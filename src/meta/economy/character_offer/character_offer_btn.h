#pragma once

#include "meta/windows/rewards/countdown.h"
#include "views/view.h"

namespace meta {

// The button beside the room, for as long as other looks for the player's hedgehog are offered.
class CharacterOfferBtn : public views::View {
protected:
    void Enabled() override;
    void Disabled() override { countdown.Stop(); }

private:
    views::Part<stage::TextView> timerLbl{*this, "Time"};
    Countdown countdown;
};

}  // namespace meta
