/*
 * Keeps the player's place in the story as a message id in the profile, and moves it on. After a
 * choice in the room, OnIterationMaked jumps to the message that is due and may queue a dialog
 * window; CheckNextMessageId walks past messages that were already shown. The same position and
 * choices, with the stored answers, let SaidLines rebuild what was said in a chat. The instance
 * itself holds just the map of gameplay dialogs, which PrepareGameplayDialogs must fill for the
 * player's room before it is asked.
 */
#include "meta/story/dialogs_manager.h"

#include <algorithm>
#include <set>

#include "game/boot/game_events.h"
#include "game/databases/db_manager.h"
#include "game/profile/room_progress.h"
#include "game/profile/season.h"
#include "game/profile/story_progress.h"
#include "game/registry/data_manager.h"
#include "meta/story/story.h"
#include "meta/windows/window_queue_manager.h"
#include "meta/windows/window_queue_models.h"
#include "platform/log.h"

namespace meta {

using namespace game;

namespace {

// Not owned here: the constructor sets it and the destructor clears it.
DialogsManager* shared = nullptr;

DialogsService& Messages() { return *DBManager::Instance().dialogsDB; }
int PlayersRoom() { return UserData::CurrentRoomIndex(); }
int PlayersChoices() { return UserData::GetIterationCountForRoom(PlayersRoom()); }
// Rooms with an index below 0 are the season's.
bool IsInEventRoom() { return PlayersRoom() < 0; }

// A question has its successors in its answers.
DialogsManager::Message Successor(const DBMessage& message) {
    // A line of somebody else, or an own one with a next id of 1 or more, leads on directly.
    // Otherwise the first answer does, whichever the player chose; without answers the chain ends
    // here.
    if (!message.ownMessage || message.nextMessageId >= 1) return Messages().GetMessageWithId(message.nextMessageId);
    const std::vector<DBVariantMessage> answers = Messages().GetAnswersForMessageId(message.id);
    return answers.empty() ? std::nullopt : Messages().GetMessageWithId(answers.front().nextMessageId);
}

}  // namespace

DialogsManager::DialogsManager() {
    shared = this;
    Connect();
}

DialogsManager::~DialogsManager() {
    // A newer instance may have taken the place, and must not be cleared with this one.
    if (shared == this) shared = nullptr;
}

DialogsManager& DialogsManager::Instance() {
    // Making the Story also makes its manager, whose constructor sets the pointer, so the next
    // call finds it.
    return shared ? *shared : platform::Object::Make("Story").Add<Story>().dialogs;
}

void DialogsManager::Setup() {
    // -1 means that the story has not begun; a position already stored is left alone.
    if (UserData::LastMessageId() != -1) return;
    if (const Message first = Messages().GetFirstMessage()) UserData::LastMessageId = first->id;
}

// ---- The position

int DialogsManager::GetCurrentMessageId() { return UserData::LastMessageId(); }
DialogsManager::Message DialogsManager::GetNextMessage() { return Messages().GetMessageWithId(GetCurrentMessageId()); }
void DialogsManager::IncCurrentMessageId() { SetNextMessageId(GetCurrentMessageId() + 1); }

void DialogsManager::SetNextMessageId(int id) {
    // One past the room's last message: if that is 120, the position becomes 121.
    if (id < 0) id = Messages().GetLastMessageId(PlayersRoom()) + 1;
    UserData::LastMessageId = id;
    if (IsInEventRoom()) UserData::LastEventMessageId = id;
}

std::optional<int> DialogsManager::RoomOfNextMessage() const {
    const Message next = GetNextMessage();
    return next && !IsShown(*next) ? std::optional(next->roomId) : std::nullopt;
}

bool DialogsManager::IsShown(const DBMessage& message) {
    return UserData::IsMessageAlreadyShowed(message.dialogId, message.id);
}

bool DialogsManager::ValidateMessage(const Message& message, int dialogId, int roomIndex) {
    // A negative roomIndex counts the choices of the player's room. It changes only that count:
    // the message must belong to the player's room either way. With 3 choices made, messages of
    // iteration 3 and below pass.
    const int choices = roomIndex < 0 ? PlayersChoices() : UserData::GetIterationCountForRoom(roomIndex);
    return message && message->roomId == PlayersRoom() && message->iterationId <= choices &&
           (dialogId == AnyDialog || dialogId == message->dialogId);
}

void DialogsManager::CheckNextMessageId() {
    // A cached position takes over first and is then cleared, so that it is used once. This
    // happens in the season too, before the return below.
    if (const int cached = UserData::CachedMessageId(); cached >= 0) {
        SetNextMessageId(cached);
        UserData::CachedMessageId = -1;
    }
    if (IsInEventRoom()) return;
    std::set<int> seen;
    Message next = GetNextMessage();
    // Follows the chain as long as its messages were shown. A chain that comes back to a message
    // would never end, so the set catches it, and the walk is given up without moving the
    // position.
    while (next && IsShown(*next)) {
        if (!seen.insert(next->id).second) return platform::LogError("The story leads back to message {}", next->id);
        Message following = Successor(*next);
        // At the chain's end the position rests on the last message, even though it was shown.
        if (!following) break;
        next = std::move(following);
    }
    if (next && next->id != GetCurrentMessageId()) SetNextMessageId(next->id);
}

DialogsManager::Message DialogsManager::GetNextMessageFromDialog(int dialogId, int iteration, int curMessageId) {
    for (const DBMessage& message : Messages().GetAllMessagesForRoom(PlayersRoom()))
        if (message.iterationId == iteration && message.dialogId != dialogId && message.id >= curMessageId &&
            !IsShown(message))
            return message;
    // Nothing is left after this choice: from iteration 2 the search goes on with 3, and then
    // beyond the room.
    const Message later = Messages().GetNextMessage(PlayersRoom(), iteration + 1);
    return later ? later : Messages().GetFirstMessageAfterRoom(PlayersRoom());
}

// ---- Choices and dialogs

void DialogsManager::PrepareGameplayDialogs() {
    gameplayMessages.clear();
    const RoomSO* room = DataManager::Instance().GetRoomByIndex(PlayersRoom());
    if (!room || !room->needToAutoOpenDialogs) return;
    // The first message found for an iteration stays: after 40 for iteration 2, a 41 for the same
    // one changes nothing.
    for (const DBMessage& message : Messages().GetAllMessagesForRoom(PlayersRoom()))
        if (!message.waitedMessage) gameplayMessages.try_emplace(message.iterationId, message.id);
}

// The position follows the player's choices: what belongs to an earlier one and was never read is passed over.
StoryPort::Told DialogsManager::OnIterationMaked(int) {
    platform::LogInfo("Gameplay message");
    if (IsInEventRoom() && UserData::IsHeloweenFinished()) return Told::IsOver;
    Message next = GetNextMessage();
    if (!next) return Told::IsOver;
    // Moves the stored position and the local one together, so that the checks below judge the
    // message just chosen. Once next is the due message, their rooms are equal and the remaining
    // cases no longer apply.
    const auto goOnWith = [&](const Message& message) {
        UserData::LastMessageId = message->id;
        next = message;
    };
    if (const Message due = Messages().GetNextMessage(PlayersRoom(), PlayersChoices())) {
        // Within a room the position only moves forward: from iteration 2 to a due 4, but not from
        // 4 to 2.
        if (due->roomId == next->roomId && next->iterationId < due->iterationId) goOnWith(due);
        // The position is already in a later room; it returns only for a message that was not
        // read.
        if (due->roomId < next->roomId && !IsShown(*due)) goOnWith(due);
        if (next->roomId >= 0 && due->roomId > next->roomId) goOnWith(due);  // moved out before all was read
        if (next->roomId < 0 && due->roomId >= 0) {                          // back from the season
            if (!IsShown(*due))
                goOnWith(due);
            else if (const Message later = Messages().GetNextMessage(PlayersRoom(), PlayersChoices() + 1))
                goOnWith(later);
        }
    }
    // A dialog opens only for a message that fits the room and the choices, is not a waited one
    // and was not shown yet.
    if (!ValidateMessage(next) || next->waitedMessage || IsShown(*next)) return Told::Nothing;
    WindowQueueManager::Instance().EnqueueWindow(DialogPopupModel(next->dialogId, false, false));
    return Told::Dialog;
}

void DialogsManager::SendCachedDialogAnswers() {
    const platform::OrderedMap<std::string, int>* answers = UserData::GetDialogAnswers();
    if (!answers) return;
    // Walks a copy, because the answers are removed from the profile inside the loop. Each is
    // removed after it was sent.
    for (const auto& [dialog, answer] : platform::OrderedMap(*answers)) {
        UserData::SendEventDialogAnswered(dialog, answer);
        UserData::RemoveDialogAnswer(dialog);
    }
}

// ---- What was said

namespace {

// The lines of one dialog, up to the player's room.
class SaidLines {
public:
    explicit SaidLines(int dialogId) : all(Messages().GetAllHistoryMessagesForDialog(dialogId, PlayersRoom())) {}

    // Follows the lines from the first one until one is still to come or turns up again. Lines
    // told over the room are left out of the result, but the walk still goes through them.
    std::vector<DBMessage> Walk() {
        std::vector<DBMessage> said;
        const DBMessage* lastInRoom = nullptr;  // was told over the room, as is what follows in its passage
        std::set<int> seen;
        for (const DBMessage* line = all.empty() ? nullptr : &all.front(); line; line = After(*line)) {
            if (IsStillToCome(*line) || !seen.insert(line->id).second) break;
            // Must be raised before After runs, which looks for lines beyond the highest id
            // reached.
            last = std::max(last, line->id);
            if (line->dialogType == static_cast<int>(DialogType::Meta) ||
                (lastInRoom && IsSamePassage(*lastInRoom, *line)))
                lastInRoom = line;
            else
                said.push_back(*line);
        }
        return said;
    }

private:
    static bool IsSamePassage(const DBMessage& one, const DBMessage& other) {
        return one.roomId == other.roomId && one.iterationId == other.iterationId;
    }
    bool IsStillToCome(const DBMessage& line) const {
        // Outside the player's room all counts as past. In it, with 3 choices made, a line of
        // iteration 3 is still to come if its id is at the position or beyond, while one of
        // iteration 2 was said.
        return line.roomId == room && line.iterationId >= choices && line.id >= position;
    }

    const DBMessage* After(const DBMessage& line) const {
        int next = line.nextMessageId;
        // Here the answer the player really chose decides the way, unlike in Successor.
        if (line.ownMessage && line.hasAnswers) {
            const std::vector<DBVariantMessage> answers = Messages().GetAnswersForMessageId(line.id);
            if (!answers.empty()) next = answers[ChosenAnswer(line, answers)].nextMessageId;
        }
        // The binary search needs the lines sorted by id.
        const auto led = std::ranges::lower_bound(all, next, {}, &DBMessage::id);
        if (led != all.end() && led->id == next) return &*led;
        // The chain leaves this dialog here. It is taken up again at a later line of another
        // passage, so that answers not chosen in this passage do not slip in.
        const auto later = std::ranges::find_if(
            all, [&](const DBMessage& other) { return other.id > last && !IsSamePassage(other, line); });
        return later == all.end() ? nullptr : &*later;
    }

    // The walk holds pointers into this list, so it must not change meanwhile.
    std::vector<DBMessage> all;
    int room = PlayersRoom();
    int choices = PlayersChoices();
    int position = DialogsManager::GetCurrentMessageId();
    int last = 0;
};

}  // namespace
}  // namespace meta

std::vector<game::DBMessage> meta::GetHistoryForDialog(int dialogId) { return SaidLines(dialogId).Walk(); }

// A stored place within the list is taken as it is. Beyond the list, 4 means the first answer with
// a price: of three answers with the second one paid, it gives 1. All else gives 0, also for an
// empty list, so callers must check for that before they use the place.
std::size_t meta::ChosenAnswer(const DBMessage& question, const std::vector<DBVariantMessage>& answers) {
    constexpr std::size_t Bought = 4;  // is stored for any that was paid
    const auto chosen = static_cast<std::size_t>(std::max(0, UserData::GetSelectedMessageForIndex(question.id)));
    if (chosen < answers.size()) return chosen;
    const auto paid = std::ranges::find_if(answers, [](const auto& answer) { return answer.crystalPrice > 0; });
    return chosen == Bought && paid != answers.end() ? static_cast<std::size_t>(paid - answers.begin()) : 0;
}
