#pragma once

#include <vector>

#include "ui/popups/growing_popup.h"

namespace meta {

// The rooms of the house, one below the other. The player moves into the one that he picks.
class TasksWindow : public ui::GrowingPopup {
public:
    void ShowAnim();
    void HideAnim();
    void UpdateItems();
    void OnRoomClicked(int index);
    void OnRoomClicked();  // on none in particular
    void OnMenuClicked();

private:
    void AddRows();

    ui::Part<> items{*this, "Rows"};
    ui::Operation hides{*this, "HideAnim", [this] { HideAnim(); }};
    ui::Operation opensMenu{*this, "OnMenuClicked", [this] { OnMenuClicked(); }};
};

}  // namespace meta
