/*
 * Builds the list of rooms and carries out the choice made in it. ShowAnim adds the rows before it
 * updates them, since UpdateItems reaches only rows that exist. A press comes back with the row's
 * index: for the player's own room, when it is the one shown, the window just closes, and for
 * another open room the building is told to go there.
 */
#include "meta/room/menu/tasks_window.h"

#include <fmt/format.h>

#include <algorithm>

#include "game/registry/data_manager.h"
#include "meta/ports/action_bus.h"
#include "meta/room/menu/task_item.h"
#include "meta/room/room_building.h"
#include "meta/room/room_manager.h"
#include "meta/room/shown_room.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "platform/templates.h"
#include "views/rect.h"

namespace meta {

void TasksWindow::ShowAnim() {
    AddRows();
    UpdateItems();
    BaseShowAnim();
}

// One for each room of the house. When there are many they are smaller.
void TasksWindow::AddRows() {
    constexpr double Height = 590;
    for (const game::RoomSO& room : game::DataManager::Instance().rooms) {
        const std::string name = fmt::format("room {}", room.roomIndex);
        // Rows are recognised by their names, so opening the window again adds none twice.
        if (room.isEvent || items->Child(name)) continue;
        auto& row = platform::Templates::Make<TaskItem>("Task Item"_template, &*items);
        row.GetObject().SetName(name);
        row.roomIndex = room.roomIndex;
    }
    // The layout runs first because the scale is taken from the height it gives: 1180 shrinks the
    // rows to 0.5, while 590 or less leaves them at full size.
    views::LayOut();
    items->SetScale(std::min(1.0, Height / items->Find<views::Rect>()->Size().y));
}

void TasksWindow::UpdateItems() {
    for (const Object* row : items->Children()) row->Find<TaskItem>()->UpdateItem();
}

void TasksWindow::HideAnim() {
    ActionBus::OnAction("onMenuFromDialogsClicked"_action);
    Close();
}

void TasksWindow::OnRoomClicked(int index) {
    if (IsClosing()) return;
    const RoomParts& room = RoomManager::Instance().Parts();
    if (index == room.shown.currentRoomIndex && room.shown.IsPlayersOwn()) {
        Close();
    } else if (TaskItem::IsOpen(index) && game::DataManager::Instance().GetRoomByIndex(index)) {
        // No further press is taken during the move, and the window returns to the pool only when
        // the building calls back.
        TakePresses(false);
        room.building.GoTo(index, [this] { ReturnToPool(); }, true, {});
    }
    ActionBus::OnAction("taskSelected"_action);
}

void TasksWindow::OnRoomClicked() {
    Close();
    ActionBus::OnAction("taskSelected"_action);
}

void TasksWindow::OnMenuClicked() {
    UIManager::CreateSideMenu([this] { ReturnToPool(); });
    ActionBus::OnAction("onMenuFromDialogsClicked"_action);
}

}  // namespace meta
