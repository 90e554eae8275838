#pragma once

#include "meta/windows/rewards/countdown.h"
#include "views/view.h"

namespace meta {

// The way into the season, with the time until its end. After that, where the season stays open, it shows no time.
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
