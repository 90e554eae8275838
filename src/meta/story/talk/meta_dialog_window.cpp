/*
 * Plays one dialog in the room. ShowChat prepares the stage and passes ShowNextMessage to the
 * opening animation. ShowNextMessage asks FindNext for a message and hands it to Narrate, Ask or
 * ShowMessage; with none left it closes the window. After a spoken line, Update turns a tap into
 * the next step; after the narrator, onNarrativeHidden does. The position in the story is kept by
 * DialogsManager and moved through GoOnAfter and FindNext, while needToSkip and isSwitchingRoom
 * decide what closing still has to do.
 */
#include "meta/story/talk/meta_dialog_window.h"

#include <algorithm>
#include <utility>

#include "game/boot/track_time_manager.h"
#include "game/databases/db_manager.h"
#include "game/profile/room_progress.h"
#include "game/profile/story_progress.h"
#include "game/profile/wallet.h"
#include "game/registry/data_manager.h"
#include "meta/ports/action_bus.h"
#include "meta/ports/first_room_steps.h"
#include "meta/ports/room_hud_port.h"
#include "meta/ports/room_port.h"
#include "meta/ports/season_port.h"
#include "meta/story/bubbles/story_words.h"
#include "meta/story/dialogs_manager.h"
#include "meta/story/stage_directions.h"
#include "meta/windows/ui_manager.h"
#include "platform/stage/pointer.h"
#include "platform/stage/pointer_targets.h"
#include "ui/sounds/sound_manager.h"

namespace meta {

using game::DataManager;
using game::DialogAuthorEmotion;
using game::TrackTimeStateType;
namespace UserData = game::UserData;

namespace {

constexpr const char* Narrator = "Narrative";
// SetCharacterName shifts the plate by twice this when the speaker's side changes.
constexpr double FromCorner = 75;  // from the corner of the speech to the name

int PlayersRoom() { return UserData::CurrentRoomIndex(); }
game::DialogsService& Messages() { return *game::DBManager::Instance().dialogsDB; }

// Changes faces alone and leaves the highlight to SetOwnMessageState.
void Strike(DialogCharactersController& characters, int messageId) {
    for (const StageFace& face : FacesAt(messageId, StageMoment::Line)) characters.SetEmotion(face.isOwn, face.emotion);
}

}  // namespace

// ---- Opening and going on

void MetaDialogWindow::ShowChat(int dialog) {
    curDialog = dialog;
    curMsg.reset();
    waitNextMessage = isSwitchingRoom = false;
    // Armed once for each chat. SkipDialog or HideAnim, whichever comes first, takes it, so the
    // rest is marked only once.
    needToSkip = true;
    answerCount.Reset();
    authorNameRect->GetObject().SetActive(false);  // until somebody speaks
    messageLbl->SetText("");
    // The HUD is asked only when there is a room, since && stops at the first false.
    skipBtn->GetObject().SetActive(RoomPort::Current() && !RoomHudPort::Current().IsRoomEvent());
    HearNarrator();
    bodyGroup->SetColor({});
    ShowSpeakers();
    ActionBus::OnAction("chatOpened"_action);
    CountTimeFor(TrackTimeStateType::Dialogs);

    variantsPanel->HideAllObjects(false);
    messagesObject->SetActive(true);
    PutRoomBehind(true);
    UIManager::Instance().HideTooltipDialog();
    crystalsCounter->GetObject().SetActive(false);
    crystalsCounter->SetCounter(UserData::CrystalsCount());

    constexpr double BelowScreen = 340, RisingTime = 0.7;
    // The rise is relative, so an earlier one has to end first; otherwise the offset would be
    // taken from a place halfway up.
    rising.Finish();
    views::LayOut();
    messagesObject->SetPosition(messagesObject->Position() - Vector2{0, BelowScreen});
    rising = platform::MoveBy(*messagesObject, {0, BelowScreen}).Over(RisingTime).With(platform::Ease::OutCubic).Play();

    // Only a look ahead: when the narrator opens the talk, the body is hidden before the opening
    // animation, so no empty speech is seen.
    const DialogsManager::Message next = DialogsManager::GetNextMessage();
    if (next && next->author == Narrator) bodyGroup->SetColor({1, 1, 1, 0});
    BaseShowAnim([this] { ShowNextMessage(false); });
}

void MetaDialogWindow::ShowSpeakers() {
    const game::DialogScriptableObject* info = DataManager::Instance().GetDialogInfoById(curDialog);
    // Without a known author the stage stays as it was, and SetCharacterName falls back to the
    // player's name.
    curCharacter = info ? DataManager::Instance().GetDialogAuthorByName(info->titleLocalizedKey) : nullptr;
    if (!curCharacter) return;
    characters->Reset(*curCharacter, 0);
    const int position = DialogsManager::GetCurrentMessageId();
    // Each face also sets the highlight, so the last one listed decides who is lit at the start.
    for (const StageFace& face : FacesAt(position, StageMoment::TalkBegins))
        characters->SetOwnMessageState(face.isOwn, face.emotion);
    // Comes after the opening faces, so a face given for this very line wins.
    Strike(*characters, position);
}

// His lines take the whole screen, and the talk goes on after them.
void MetaDialogWindow::HearNarrator() {
    onNarrativeShown = NarrativeLines::OnShow.Subscribe([this] { bodyGroup->SetColor({1, 1, 1, 0}); });
    onNarrativeHidden = NarrativeLines::OnHide.Subscribe([this] { ShowNextMessage(true); });
}

void MetaDialogWindow::Update() {
    // A tap counts only when the line has been out long enough, the body is fully visible, the
    // narrator is silent and the tap isn't meant for the skip button.
    if (!waitNextMessage || !stage::Pointer::WentDown() || bodyGroup->GetColor().a < 1 ||
        (skipBtn->GetObject().IsActive() && stage::PointerTargets::IsOver(*skipBtn, stage::Pointer::Position())) ||
        UIManager::Instance().IsNarativeMessageShowing())
        return;
    // Cleared first; ShowMessage sets it again after its pause, so one tap can't take two lines.
    waitNextMessage = false;
    ShowNextMessage(false);
}

// ---- From message to message

void MetaDialogWindow::ShowNextMessage(bool fromNarrative) {
    if (IsClosing()) return;
    const std::optional<Message> next = FindNext();
    if (!next) return ShowDialogEndedPanel();
    bodyGroup->SetColor({});
    if (fromNarrative && curMsg && curMsg->ownMessage && curMsg->hasAnswers) return;  // its answers are still there
    Strike(*characters, next->id);
    // Remembered before the message is handed on, so that a narrator's line closing over an open
    // question finds that question here and leaves its answers alone.
    curMsg = next;
    if (next->author == Narrator) return Narrate(*next);
    const std::vector<Answer> answers = Messages().GetAnswersForMessageId(next->id);
    if (!answers.empty()) return Ask(*next, answers);
    // The position moves first: when ShowMessage raises messageReceived, the following line is
    // already the next one.
    GoOnAfter(*next, next->nextMessageId);
    ShowMessage(*next);
}

// Looks one step ahead at most: a message already shown gives way to its follower, which is
// checked for validity but not for having been shown.
std::optional<game::DBMessage> MetaDialogWindow::FindNext() {
    // The room is compared before validation, because a message refused below may still mean that
    // this room is over. With the player in room 2 and a message of room 3, the flag is set if
    // room 3 exists, and closing then leads there.
    DialogsManager::Message next = DialogsManager::GetNextMessage();
    if (next && next->roomId > PlayersRoom() && DataManager::Instance().GetRoomByIndex(next->roomId))
        isSwitchingRoom = true;
    if (!DialogsManager::ValidateMessage(next, curDialog)) return {};
    if (!DialogsManager::IsShown(*next)) return next;
    // -1 means no follower. The player's own message is then handed out again, while another's
    // ends the talk.
    if (next->nextMessageId == -1) return next->ownMessage ? next : std::nullopt;
    DialogsManager::SetNextMessageId(next->nextMessageId);
    next = DialogsManager::GetNextMessage();
    return DialogsManager::ValidateMessage(next, curDialog) ? next : std::nullopt;
}

// The follower is passed apart from the message because a chosen answer leads elsewhere than its
// question does.
void MetaDialogWindow::GoOnAfter(const Message& shown, int nextMessageId) const {
    UserData::UpdateLastMessageIdForDialog(curDialog, shown.id);
    DialogsManager::SetNextMessageId(nextMessageId);
}

void MetaDialogWindow::Narrate(const Message& message) {
    // Has to come before the narrator's window: hiding that window calls ShowNextMessage, which
    // reads the position.
    GoOnAfter(message, message.nextMessageId);
    bodyGroup->SetColor({1, 1, 1, 0});
    UIManager::Instance().CreateNarrativeMessage(message.localizedKey, {}, true, message.id);
}

void MetaDialogWindow::Ask(const Message& question, const std::vector<Answer>& answers) {
    // Some questions are settled without the player, and then no answers are laid out.
    if (TakeBranch(question, answers)) return;
    answerCount.Ask(question);
    variantsPanel->GetObject().SetActive(true);
    messagesObject->SetActive(false);
    // One answer with a price above 0 is enough to bring out the crystals; Choose hides them
    // again.
    const bool isAnyPaid = std::ranges::any_of(answers, [](const Answer& answer) { return answer.crystalPrice > 0; });
    crystalsCounter->GetObject().SetActive(isAnyPaid);
    crystalsCounter->SubscribeToTimers(!isAnyPaid);
    characters->ChangeCharacterHighlight(true);
    // The question is captured by value, since the caller's copy is gone by the time the player
    // chooses. Until then the position stays on the question.
    variantsPanel->ShowVariants(
        answers, [this, question](Answer& answer) { Choose(question, answer); }, false, false,
        [this, question](int number) { answerCount.Answer(question, number); });
}

// The panel stores the choice under the answer's id, and the history looks for it under the question's.
void MetaDialogWindow::Choose(const Message& question, Answer& answer) {
    crystalsCounter->SubscribeToTimers(true);
    crystalsCounter->SetCounter(UserData::CrystalsCount());
    crystalsCounter->GetObject().SetActive(false);
    answer.id = question.id;
    GoOnAfter(question, answer.nextMessageId);
    ShowMessage(answer);
}

// Works on its own copy of the answers, as it rewrites the first one; the list must not be empty,
// which ShowNextMessage sees to. False means that the question is to be asked as usual.
bool MetaDialogWindow::TakeBranch(const Message& question, std::vector<Answer> answers) {
    if (question.id != SelfAnswering.question || UserData::GetDialogAnswerByMessageId(question.id) != -1) return false;
    // If the earlier question got the expected answer, the first answer here is spoken by the
    // other character; otherwise a separate message takes the question's place and is recorded
    // instead of it.
    if (UserData::GetDialogAnswerByMessageId(SelfAnswering.earlier) == SelfAnswering.answer) {
        Answer& said = answers.front();
        said.ownMessage = false;
        said.author = SelfAnswering.speaker;
        GoOnAfter(question, said.nextMessageId);
        ShowMessage(said);
        return true;
    }
    const DialogsManager::Message other = Messages().GetMessageWithId(SelfAnswering.otherwise);
    if (!other) return false;
    GoOnAfter(*other, other->nextMessageId);
    ShowMessage(*other);
    return true;
}

void MetaDialogWindow::ShowMessage(const Message& message) {
    constexpr double LongestTyping = 0.7;
    variantsPanel->GetObject().SetActive(false);
    messagesObject->SetActive(true);
    ui::SoundManager::Instance().PlaySound("msg_receive"_sound);
    const auto* author = DataManager::Instance().GetDialogAuthorByName(message.author);
    // Must precede SetCharacterName, which reads the name from curCharacter.
    if (!message.ownMessage && author) characters->LetIn(*(curCharacter = author));
    SetCharacterName(message.ownMessage);
    authorNameRect->GetObject().SetActive(true);
    characters->SetOwnMessageState(message.ownMessage, DialogAuthorEmotion{message.emotion});

    const std::string text = DialogText(message.localizedKey);
    messageLbl->SetText(text);
    messageLbl->SetTyped(0);
    typing.Kill();
    // The length is in bytes, so a letter of two bytes counts twice. At 0.02 a symbol, 40 bytes
    // take 0.4 seconds, and 100 would take 1 but are cut to 0.7.
    const double time = static_cast<double>(text.size()) * DataManager::Instance().dialogShowTimeByOneSymbol / 2;
    typing = platform::Change(0, 1, [this](double part) { messageLbl->SetTyped(part); })
                 .Over(std::min(time, LongestTyping))
                 .With(platform::Ease::Linear)
                 .SetTarget(*messageLbl)
                 .Play();
    constexpr double OfDoubleTap = 0.3;
    // Restarts the pause for this line. It is shorter than the longest typing, so a tap may go on
    // before all the words are out.
    waiting.Kill();
    waiting = platform::After(OfDoubleTap, [this] { waitNextMessage = true; }).SetTarget(*this);
    ActionBus::OnAction("messageReceived"_action, {message.id});
    SeasonPort::Current().OnMessageReceived(message.id);
}

// The anchor takes the name plate to the speaker's side. Its distance from that corner changes its sign here.
void MetaDialogWindow::SetCharacterName(bool isOwn) {
    const double side = isOwn ? 1 : 0;
    authorNameRect->anchor.x = side;
    authorNameRect->pivot = Vector2{side, 0.5};
    // Moves the plate only when the side changes: 75 from the left corner becomes 75 - 150 = -75
    // from the right one. The flag outlives a dialog, so it must keep matching where the plate
    // really is.
    if (std::exchange(isNameOnRight, isOwn) != isOwn) {
        Object& plate = authorNameRect->GetObject();
        plate.SetPosition(plate.Position() + Vector2{isOwn ? -2 * FromCorner : 2 * FromCorner, 0});
    }
    authorNameLbl->SetText(isOwn || !curCharacter ? PlayersName()
                                                  : DataManager::GetUILocalization(curCharacter->authorNameKey));
}

// ---- The end

void MetaDialogWindow::ShowDialogEndedPanel() {
    OnBottomCloseClicked();
    if (RoomPort* room = RoomPort::Current())
        room->OnIterationMaked(UserData::GetIterationCountForRoom(room->CurrentRoomIndex()));
}

void MetaDialogWindow::OnBottomCloseClicked() {
    if (IsClosing()) return;
    // Taken and cleared in one step; the room change then runs as the first thing once the window
    // has closed.
    const bool isLeaving = std::exchange(isSwitchingRoom, false);
    HideAnim(isLeaving ? Callback(GoToNextRoom) : Callback());
    // Follows HideAnim, which may just have marked the rest of this dialog as shown.
    if (!isLeaving) UserData::InsertNewMessage(curDialog);
    CountTimeFor(TrackTimeStateType::Meta);
}

void MetaDialogWindow::SkipDialog() {
    // Taking needToSkip here keeps HideAnim from marking the rest a second time.
    if (IsClosing() || !std::exchange(needToSkip, false)) return;
    // False means that the story goes on in this room. Only the last talk of the first room's
    // tutorial then ends in full, with the iteration reported; elsewhere the window just closes.
    if (!MarkRestAsShown(curDialog, DialogsManager::GetCurrentMessageId(), answerCount)) {
        const RoomPort* room = RoomPort::Current();
        if (PlayersRoom() == 0 && room && room->GetTutorialStepId() == FirstRoomSteps::LastTalk)
            ShowDialogEndedPanel();
        else
            HideAnim({});
    } else {
        // Read by OnBottomCloseClicked, which both ways below reach.
        isSwitchingRoom = true;
        ActionBus::OnAction("roomSwitchEnabled"_action);
        if (PlayersRoom() != 0) {
            OnBottomCloseClicked();
        } else {
            if (RoomPort* room = RoomPort::Current()) room->OnFirstRoomSkipped();
            ShowDialogEndedPanel();
        }
    }
    // Needed for the plain HideAnim above, which doesn't switch the time count back itself.
    CountTimeFor(TrackTimeStateType::Meta);
}

void MetaDialogWindow::HideAnim(Callback onHide) {
    if (IsClosing()) return;
    // The first call decides what follows the closing; later ones return above and their onHide is
    // dropped.
    Close([onHide = std::move(onHide)] {
        if (onHide) onHide();
        DialogsManager::Instance().SendCachedDialogAnswers();
        PutRoomBehind(false);
        TidyUpAfterStory();
    });
    if (std::exchange(needToSkip, false))
        MarkRestAsShown(curDialog, DialogsManager::GetCurrentMessageId(), answerCount);
}

// Ends what would still call into this window: the pause and the narrator's subscriptions.
// ShowChat makes them anew.
void MetaDialogWindow::Disabled() {
    waiting.Kill();
    onNarrativeShown.End();
    onNarrativeHidden.End();
}

}  // namespace meta
