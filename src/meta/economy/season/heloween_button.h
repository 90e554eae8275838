#pragma once

#include "meta/windows/rewards/countdown.h"
#include "views/view.h"

namespace meta {

// The way into the event, with the time that it still has. Where it stays for good there is none.
class HeloweenButton : public views::View {
protected:
    void Enabled() override { ConfigTimer(); }
    void Disabled() override { countdown.Stop(); }

private:
    void ConfigTimer();

    views::Part<> plate{*this, "Plate"};
    views::Part<stage::TextView> timerLbl{*this, "Time"};
    Countdown countdown;
};

void AddHeloweenButton();

}  // namespace meta
