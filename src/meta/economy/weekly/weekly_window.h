#pragma once

#include <vector>

#include "meta/economy/weekly/weekly_object.h"
#include "meta/windows/rewards/countdown.h"
#include "platform/event.h"
#include "ui/popups/base_popup.h"

namespace meta {

struct WeeklyCycle {
    std::vector<WeeklyDayModel> items;

    std::string Fault() const { return items.size() != 7 ? "a week has seven days" : ""; }
};

// Seven presents, of which one can be taken each day.
class WeeklyWindow : public ui::BasePopup {
public:
    std::vector<WeeklyCycle> cycles;  // the calendar has one of them, drawn when it begins

    void Show(bool fromBtn);
    void Hide() { CloseAnd({}); }

protected:
    void Made() override;

private:
    void ShowToday(bool fromBtn);
    bool ShowDays();  // whether one of them can be taken now
    void OnGetClicked(const WeeklyDayModel& day);
    void CloseAnd(Callback then);

    views::Part<> days{*this, "Days"};
    views::Part<> closeBtnRect{*this, "Close"};
    views::Part<stage::TextView> timerLbl{*this, "Time"};
    views::Operation hide{*this, "OnHideClicked", [this] { Hide(); }};

    Countdown countdown;
    platform::Subscription onTick;
    int shownDay = 0;
};

}  // namespace meta
