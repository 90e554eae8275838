#include "meta/windows/window_queue_manager.h"

#include <algorithm>

#include "game/profile/level_progress.h"
#include "meta/ports/room_port.h"
#include "meta/windows/window_table.h"

namespace meta {

WindowQueueManager& WindowQueueManager::Instance() {
    static WindowQueueManager manager;
    return manager;
}

void WindowQueueManager::Add(std::unique_ptr<WindowQueueModel> model) {
    if (!IsWaiting(model->kind)) queue.push_back(std::move(model));
}

bool WindowQueueManager::IsWaiting(WindowKind kind) const {
    return std::ranges::find(queue, kind, &WindowQueueModel::kind) != queue.end();
}

bool WindowQueueManager::MayOpen() const {
    const RoomPort* room = RoomPort::Current();
    return !game::UserData::IsLevelStarted() && room && room->IsWelcomeDialogClosed() && room->IsRoomEntered() &&
           !current && !WindowTable::CreatePreBoosterPopup.Current() &&
           !WindowTable::CreateRoomCompletedPopup.Current() && !WindowTable::CreateSelectRoomWindow.Current();
}

void WindowQueueManager::CheckQueue() {
    if (!MayOpen() || queue.empty()) return;
    std::ranges::stable_sort(queue, std::greater(), &WindowQueueModel::kind);
    current = std::move(queue.front());
    queue.erase(queue.begin());
    const auto opening = current;  // may find nothing to show, and be forgotten at once
    opening->Open();
}

void WindowQueueManager::RemoveWindowFromQueueByType(WindowKind kind, bool checkNextWindow) {
    const bool wasOpen = current && current->kind == kind;
    if (wasOpen) current.reset();
    // A request that came while its like was open is still to be answered. A dialog queues itself anew when it closes.
    if (!wasOpen || kind == WindowKind::DialogPopup)
        std::erase_if(queue, [&](const auto& model) { return model->kind == kind; });
    if (checkNextWindow) CheckQueue();
}

void WindowQueueManager::RemoveWindowFromQueue(const WindowQueueModel& model) {
    if (current.get() == &model) current.reset();
    std::erase_if(queue, [&](const auto& waiting) { return waiting.get() == &model; });
}

}  // namespace meta
