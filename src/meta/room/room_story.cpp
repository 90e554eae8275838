/*
 * Keeps the story in step with the player's progress and leads from a finished room to the next.
 * CheckNextMessageIdForRoom moves the saved place in the story when its lines have changed.
 * LeadsOn decides whether the next room is due, and both the reminder and Continue rely on it. The
 * reminder is a timer that starts itself again until the window for choosing a room can open or is
 * no longer wanted.
 */
#include "meta/room/room_story.h"

#include <algorithm>

#include "game/databases/db_manager.h"
#include "game/profile/level_progress.h"
#include "game/profile/picture_feed.h"
#include "game/profile/room_progress.h"
#include "game/profile/story_progress.h"
#include "game/registry/data_manager.h"
#include "meta/ports/story_port.h"
#include "meta/room/hud/room_hud.h"
#include "meta/room/level_road.h"
#include "meta/room/room_parts.h"
#include "meta/room/room_rewards.h"
#include "meta/room/shown_room.h"
#include "meta/room/tutorial/tutorial_manager.h"
#include "meta/windows/hints/reach.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_manager.h"

namespace meta {

using namespace game;

// The story's database has changed: finds the line at which this room goes on. What was heard to its end isn't told
// again.
void RoomStory::CheckNextMessageIdForRoom() {
    if (!UserData::NeedToRestoreDialogs()) return;
    // Lowered before the work, so the early returns below also count as done and the search isn't
    // repeated.
    UserData::NeedToRestoreDialogs = false;
    const int room = UserData::CurrentRoomIndex();
    DialogsService& story = *DBManager::Instance().dialogsDB;
    const std::vector<DBMessage> lines = story.GetAllMessagesForRoom(room);
    int choices = UserData::GetIterationCountForRoom(room);
    // Searched from the back to get the last line that belongs to the latest choice.
    const auto end = std::find_if(lines.rbegin(), lines.rend(),
                                  [choices](const DBMessage& line) { return line.iterationId == choices; });
    // With 3 choices made, a last line already heard moves the search on to 4; otherwise the
    // passage of choice 3 is told again from its start.
    if (end != lines.rend() && UserData::IsMessageAlreadyShowed(end->dialogId, end->id)) ++choices;
    // Not only an equal number will do, since a choice may have no lines of its own.
    const auto next =
        std::ranges::find_if(lines, [choices](const DBMessage& line) { return line.iterationId >= choices; });
    const std::optional<DBMessage> last = story.GetMessageWithId(UserData::LastMessageId());
    const auto passage = [](const DBMessage& line) { return std::tuple(line.dialogId, line.roomId, line.iterationId); };
    // If the saved line lies in the passage that was found, the place is kept, so a player halfway
    // through it isn't sent back to its first line.
    if (next == lines.end() || (last && passage(*last) == passage(*next))) return;
    UserData::LastMessageId = next->id;
    UserData::RemoveAlreadyShowedMessages(next->id);
}

bool RoomStory::HasNextWord() const {
    return parts.rewards.AreFlying() && WindowQueueManager::Instance().IsWaiting(WindowKind::DialogPopup);
}

bool RoomStory::LeadsOn() const {
    const int room = UserData::CurrentRoomIndex();
    const std::optional<int> next = StoryPort::Current().RoomOfNextMessage();
    // All must hold: the next message belongs to a later room, this room has its post, it isn't
    // the last one, and the tutorial isn't at a step that finishes a room.
    return next && room < *next && UserData::IsInstagramPostExist(room) && !DataManager::Instance().IsLastRoom(room) &&
           !IsFinishingRoom(parts.tutorials.GetCurrentStepType());
}

// Whoever stays in a finished room has nothing to spend coins on. What else is open or to come goes first.
void RoomStory::RemindOfNextRoom() {
    constexpr double UntilCoinsHaveCome = 3;
    isReminderDue = true;
    // Ends a timer that is still running, so repeated calls put the reminder off instead of adding
    // a second one.
    reminder.Kill();
    reminder = platform::After(UntilCoinsHaveCome, [this] {
                   // Decided anew at each turn: the reminder lapses once the story no longer leads
                   // on or the window is already open. While rewards fly or something is in the
                   // way, it tries again 3 seconds later.
                   isReminderDue = LeadsOn() && !UIManager::CreateSelectRoomWindow.Current();
                   if (isReminderDue && (parts.rewards.AreFlying() || !ShowNextRoomIfDue())) RemindOfNextRoom();
               }).SetTarget(parts.scene.manager);
}

bool RoomStory::ShowNextRoomIfDue() {
    // Choosing a look, an open popup or a visit to a room that isn't the player's own each hold
    // the window back.
    const bool isBusy = UIManager::CreateRoomItemVariantsPanel.Current() ||
                        WindowQueueManager::Instance().CurrentPopup() || !parts.shown.IsPlayersOwn();
    if (!isReminderDue || !LeadsOn() || isBusy || !IsInReach(*parts.scene.hud.instagramBtn)) return false;
    isReminderDue = false;
    UIManager::CreateSelectRoomWindow(-1, true);
    return true;
}

void RoomStory::Continue() {
    // Opens the window without waiting for a reminder or checking what else is open, apart from
    // that window itself. Otherwise the room goes on as after the player's latest choice.
    if (LeadsOn()) {
        if (!UIManager::CreateSelectRoomWindow.Current()) UIManager::CreateSelectRoomWindow(-1, true);
    } else {
        parts.levels.OnIterationMaked(PlayersChoices());
    }
}

}  // namespace meta
