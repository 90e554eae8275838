/*
 * Plays one dialog message by message. ShowNextMessage asks FindNext for the line at the story's
 * position; a line with answers, or one of the player's own, goes through Ask and waits for
 * Choose, and another goes straight to SpawnMessage. Both ways move the position first and then
 * build a timed sequence, whose completion calls ShowNextMessage again. The loop ends when
 * FindNext returns nothing or Stop is called, and Open must come before it can run again.
 */
#include "meta/story/chat/message_flow.h"

#include <fmt/core.h>

#include <algorithm>
#include <utility>

#include "game/databases/db_manager.h"
#include "game/profile/room_progress.h"
#include "game/profile/story_progress.h"
#include "game/profile/wallet.h"
#include "game/registry/data_manager.h"
#include "meta/ports/action_bus.h"
#include "meta/ports/room_port.h"
#include "meta/ports/season_port.h"
#include "meta/story/bubbles/dialog_message_variants_panel.h"
#include "meta/story/bubbles/story_words.h"
#include "meta/story/dialogs_manager.h"
#include "meta/story/talk/dialog_characters_controller.h"
#include "meta/windows/rewards/coins_counter.h"
#include "platform/asked_names.h"
#include "platform/preferences.h"
#include "ui/sounds/sound_manager.h"

namespace meta {

namespace UserData = game::UserData;
using game::DataManager;
using game::DialogAuthorEmotion;

namespace {

constexpr double UntilHurried = 0.25;  // seconds in which a tap meant something else

// Seconds of typing. A message without a time of its own takes as long as its text.
double TypingTime(const game::DBMessage& message) {
    // A time of 0 or more is taken as it is, even above Most. Only -1 without media is measured by
    // the text: at 0.05 seconds a letter, 20 letters take 1 second and 100 are held to 2. The rest
    // get Least.
    constexpr double Least = 0.5, Most = 2;
    if (message.timeToShow >= 0) return message.timeToShow;
    if (message.timeToShow != -1 || message.mediaId != -1) return Least;
    const std::string text = DialogText(message.localizedKey);
    // Bytes of the form 10xxxxxx continue a UTF-8 character and are not counted, so a two-byte
    // letter counts once.
    const auto letters = std::ranges::count_if(text, [](char byte) { return (byte & 0xC0) != 0x80; });
    return std::clamp(static_cast<double>(letters) * DataManager::Instance().dialogShowTimeByOneSymbol, Least, Most);
}

// Seconds from the moment when it is read until it is taken back.
std::optional<double> DeletedAfter(const game::DBMessage& message) {
    // Only the first pattern is looked at; a deletion further down the list has no effect.
    const auto patterns = game::DBManager::Instance().dialogsDB->GetPatternsForMessageId(message.id);
    if (patterns.empty() || patterns.front().type != game::DBMessagePattern::MessagePatternTypes::DeleteMessage)
        return {};
    return patterns.front().deleteDuration;
}

// A line of the player's own that has no answers is offered as the only one.
game::DBVariantMessage OnlyAnswer(const game::DBMessage& line) {
    // Both ids are those of the line itself, and a price of -1 keeps Ask from treating the answer
    // as paid.
    game::DBVariantMessage answer;
    static_cast<game::DBMessage&>(answer) = line;
    answer.messageId = line.id;
    answer.crystalPrice = -1;
    return answer;
}

}  // namespace

void MessageFlow::Open(int itsDialog) {
    messagingSeq.Kill();
    dialog = itsDialog;
    isStopped = canSkipMessage = isHaveAnyMessage = false;
    answers.Reset();
}

void MessageFlow::Stop() {
    isStopped = true;
    messagingSeq.Kill();
}

// ---- From message to message

void MessageFlow::ShowNextMessage() {
    // Keeps the loop still after Stop, also when the end of a narrative calls from the window.
    if (isStopped) return;
    // Received lines are reported here, once the flow moves on; the player's own are reported in
    // SpawnMessage.
    if (const Message* last = rows.Last(); last && !last->ownMessage) TellReceived(last->id);
    const std::optional<Message> next = FindNext();
    if (!next) return;
    isHaveAnyMessage = true;
    std::vector<Answer> offered = game::DBManager::Instance().dialogsDB->GetAnswersForMessageId(next->id);
    if (next->ownMessage && offered.empty()) offered.push_back(OnlyAnswer(*next));
    if (!offered.empty()) return Ask(*next, offered);
    // The position moves on before the line plays, so when its sequence completes, FindNext
    // already sees the successor.
    UserData::UpdateLastMessageIdForDialog(dialog, next->id);
    DialogsManager::SetNextMessageId(next->nextMessageId);
    SpawnMessage(*next);
}

// Returns the line to play, or tells the window why there is none: the ended panel when the story
// has no next message or has gone to another dialog, the other panel when the line cannot be
// played now.
std::optional<game::DBMessage> MessageFlow::FindNext() {
    DialogsManager::Message next = DialogsManager::GetNextMessage();
    const int room = UserData::CurrentRoomIndex();
    if (next && next->roomId > room && DataManager::Instance().GetRoomByIndex(next->roomId))
        screen.EnableSwitchRoomFunctional();
    if (!next || next->dialogId != dialog) {
        screen.ShowDialogEndedPanel(1);
        return {};
    }
    bool isPlayable = DialogsManager::ValidateMessage(next, dialog);
    // Steps over one shown message at most. If 10 was shown and leads to 11, the position becomes
    // 11 and that one is checked; if nothing follows, 10 is playable only as the player's own
    // line.
    if (isPlayable && DialogsManager::IsShown(*next)) {
        const bool hasSuccessor = next->nextMessageId != -1;
        if (hasSuccessor) {
            DialogsManager::SetNextMessageId(next->nextMessageId);
            next = DialogsManager::GetNextMessage();
        }
        isPlayable = hasSuccessor ? DialogsManager::ValidateMessage(next, dialog) : next->ownMessage;
    }
    if (isPlayable) return next;
    screen.ShowEndDialogPanel();
    return {};
}

// ---- What the player says

void MessageFlow::Ask(const Message& question, const std::vector<Answer>& offered) {
    // Nothing is scheduled here: the flow rests until the panel calls Choose. The question is
    // captured by value, since the caller's copy is gone by then.
    answers.Ask(question);
    CoinsCounter& crystals = screen.CrystalCounter();
    const bool isAnyPaid = std::ranges::any_of(offered, [](const Answer& answer) { return answer.crystalPrice > 0; });
    crystals.GetObject().SetActive(isAnyPaid);
    crystals.SubscribeToTimers(!isAnyPaid);
    screen.Characters().ChangeCharacterHighlight(true);
    screen.VariantsPanel().ShowVariants(
        offered, [this, question](Answer& answer) { Choose(question, answer); }, true, true,
        [this, question](int number) { answers.Answer(question, number); });
}

// The panel stores the choice under the answer's id, and the history looks for it under the question's.
void MessageFlow::Choose(const Message& question, Answer& answer) {
    CoinsCounter& crystals = screen.CrystalCounter();
    crystals.SubscribeToTimers(true);
    crystals.SetCounter(UserData::CrystalsCount());
    crystals.GetObject().SetActive(false);
    answer.id = question.id;
    // The answer, not the question, says what comes next, so this is where the story branches. The
    // profile still stores the question's id.
    DialogsManager::SetNextMessageId(answer.nextMessageId);
    UserData::UpdateLastMessageIdForDialog(dialog, question.id);
    SpawnMessage(answer);
}

// ---- A line

void MessageFlow::SpawnMessage(const Message& message) {
    // With a start of 1 second and 1.5 of typing, the row comes at 1, may be hurried from 1.25 and
    // is revealed at 2.5; if deleted after 2, it goes at 4.5. The player's own line has no typing,
    // so its last step is at start + UntilHurried.
    canSkipMessage = false;
    messagingSeq = {};
    const double start = message.timeToStartWrite;
    messagingSeq.Insert(start, [this, message] {
        rows.AddLive(message);
        if (message.ownMessage) TellReceived(message.id);  // once more, as two script steps in a row may wait for it
    });
    messagingSeq.Insert(start + UntilHurried, [this] { canSkipMessage = true; });
    if (message.ownMessage) {
        TellReceived(message.id);
        screen.Characters().SetOwnMessageState(true, DialogAuthorEmotion{message.emotion});
    } else {
        const double shown = start + TypingTime(message);
        messagingSeq.Insert(shown, [this, message] { Reveal(message); });
        if (const std::optional<double> deleted = DeletedAfter(message))
            messagingSeq.Insert(shown + *deleted, [this, message] { rows.TakeBack(message.id); });
    }
    messagingSeq.OnComplete([this] { ShowNextMessage(); }).Play();
}

void MessageFlow::Reveal(const Message& message) {
    // A picture has no typed text to reveal, but sound, face and stored id apply to it as well.
    if (!IsPicture(message)) rows.Reveal(message);
    ui::SoundManager::Instance().PlaySound("msg_receive"_sound);
    screen.Characters().SetOwnMessageState(false, DialogAuthorEmotion{message.emotion});
    platform::Preferences::SetWhole(fmt::format("dialog_{}", dialog), message.id);
}

void MessageFlow::Hurry() {
    // A tap counts only while a received line is playing and its first quarter of a second is
    // over.
    const Message* typed = rows.Last();
    if (!messagingSeq.IsPlaying() || !typed || typed->ownMessage || !canSkipMessage) return;
    canSkipMessage = false;
    // Copied, because the pointer leads into the rows' own last message, which the calls below may
    // change.
    const Message message = *typed;
    TellReceived(message.id);
    Reveal(message);
    if (DeletedAfter(message)) rows.TakeBack(message.id);
    messagingSeq.Finish();
}

void MessageFlow::KillWriting() {
    // Unlike Hurry, this reveals nothing. A line too young to be hurried keeps playing until Open
    // or Stop kills it.
    if (!messagingSeq.IsPlaying() || !canSkipMessage) return;
    canSkipMessage = false;
    messagingSeq.Kill();
}

void MessageFlow::TellReceived(int messageId) const {
    ActionBus::OnAction("messageReceived"_action, {messageId});
    SeasonPort::Current().OnMessageReceived(messageId);
}

}  // namespace meta
