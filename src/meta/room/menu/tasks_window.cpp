#include "meta/room/menu/tasks_window.h"

#include "game/registry/data_manager.h"
#include "meta/ports/action_bus.h"
#include "meta/room/menu/task_item.h"
#include "meta/room/room_building.h"
#include "meta/room/room_manager.h"
#include "meta/room/shown_room.h"
#include "meta/windows/ui_manager.h"

namespace meta {

void TasksWindow::ShowAnim() {
    UpdateItems();
    BaseShowAnim();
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
        TakePresses(false);
        room.building.ChangeRoom(index, [this] { ReturnToPool(); }, true, {});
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
