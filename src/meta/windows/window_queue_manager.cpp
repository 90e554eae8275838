#include "meta/windows/window_queue_manager.h"

#include <algorithm>

#include "game/profile/level_progress.h"
#include "meta/ports/rewards_port.h"
#include "meta/ports/room_end_port.h"
#include "meta/ports/room_port.h"
#include "meta/windows/window_table.h"
#include "platform/guarded.h"
#include "platform/log.h"
#include "platform/stage/pointer.h"
#include "ui/popups/base_popup.h"

namespace meta {
namespace {

// From a room's last choice to the map only the story goes on. The restored profile has taken the old one's place
// already, so its popup doesn't wait.
bool MayOpenNow(WindowKind kind) {
    return !RoomEndPort::Current().IsRoomEnding() || kind == WindowKind::DialogPopup ||
           kind == WindowKind::RestoreProgressPopup;
}

}  // namespace

WindowQueueManager::WindowQueueManager()
    : onGone(ui::BasePopup::Gone.Subscribe([this] {
          if (!IsWindowGone()) return;
          ClearCurrentPopup();
          CheckQueue();
      })) {}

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
           !WindowTable::CreateWinStreakFlashPopup.Current() && !RewardsPort::Current().AreFlying() &&
           !WindowTable::CreateRoomCompletedPopup.Current() && !WindowTable::CreateSelectRoomWindow.Current();
}

// What a popup does at its end comes before the next one.
bool WindowQueueManager::IsWindowGone() const {
    return current && turn == Turn::IsShown && !window && !ui::BasePopup::IsOneLeaving();
}

void WindowQueueManager::OnWindowOpened(const platform::Spawned<>& opened) {
    if (!current || turn != Turn::Opens) return;
    turn = Turn::IsShown;
    window = opened;
    stage::Pointer::LetGo();  // what the player has just pressed lies behind it now
}

void WindowQueueManager::CheckQueue() {
    if (IsWindowGone()) {
        platform::LogWarning("The window of {} has gone without a word", platform::NameOf(current->kind));
        ClearCurrentPopup();
    }
    if (!MayOpen()) return;
    std::ranges::stable_sort(queue, std::greater(), &WindowQueueModel::kind);
    const auto next = std::ranges::find_if(queue, MayOpenNow, &WindowQueueModel::kind);
    if (next == queue.end()) return;
    current = std::move(*next);
    queue.erase(next);
    LetCurrentPopupOpen([popup = current] { popup->Open(); });
}

// One that opens nothing has had its turn.
void WindowQueueManager::LetCurrentPopupOpen(const std::function<void()>& open) {
    const auto opening = current;
    turn = Turn::Opens;
    platform::Guarded(open);
    if (!opening || current != opening || turn != Turn::Opens) return;
    ClearCurrentPopup();
    CheckQueue();
}

void WindowQueueManager::HoldCurrentPopup(WindowKind kind) {
    if (current && current->kind == kind) turn = Turn::IsHeld;
}

void WindowQueueManager::RemoveWindowFromQueueByType(WindowKind kind, bool checkNextWindow) {
    const bool wasOpen = current && current->kind == kind;
    if (wasOpen) current.reset();
    // A popup that was queued while another one of its kind was open still has its turn. Only dialogs lose it, as they
    // queue themselves anew when one closes.
    if (!wasOpen || kind == WindowKind::DialogPopup)
        std::erase_if(queue, [&](const auto& model) { return model->kind == kind; });
    if (checkNextWindow) CheckQueue();
}

void WindowQueueManager::RemoveWindowFromQueue(const WindowQueueModel& model) {
    if (current.get() == &model) current.reset();
    std::erase_if(queue, [&](const auto& waiting) { return waiting.get() == &model; });
}

}  // namespace meta
