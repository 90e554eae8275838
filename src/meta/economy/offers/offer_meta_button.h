#pragma once

#include "meta/windows/rewards/countdown.h"
#include "views/view.h"

namespace meta {

// Beside the room, with the time that its offer still has.
class OfferMetaButton : public views::View {
protected:
    void Enabled() override;
    void Disabled() override { countdown.Stop(); }

private:
    views::Part<stage::TextView> timerLbl{*this, "Time"};
    Countdown countdown;
};

}  // namespace meta
