#pragma once

#include <vector>

#include "meta/story/conversations/dialog_item.h"
#include "ui/popups/growing_popup.h"
#include "views/rect.h"

namespace meta {

// The list of conversations. It opens empty: who has something to say comes to the player, and nobody waits here.
class DialogsWindow : public ui::GrowingPopup {
public:
    void Show();
    void HideAnim();
    void ReloadDialogs() {}
    void ClearDialogs();
    void ShowDialogs(const std::vector<DialogModel>& dialogs);
    void OnMenuClicked();

private:
    void CreateRow(const DialogModel& dialog);

    ui::Part<views::Rect> dialogsParent{*this, "Rows"};
    ui::Part<> nobody{*this, "Nobody"};
    ui::Operation hides{*this, "HideAnim", [this] { HideAnim(); }};
    ui::Operation opensMenu{*this, "OnMenuClicked", [this] { OnMenuClicked(); }};
    ui::Operation reloads{*this, "Reload", [this] { ReloadDialogs(); }};
    ui::Operation clears{*this, "ClearDialogs", [this] { ClearDialogs(); }};

    std::vector<DialogItem*> spawnedItems;
};

}  // namespace meta
