/*
 * Runs the script of the player's room as a chain of steps. Config loads it, StartTutorial picks
 * up the saved step, and ExecuteStep carries it out. Actions from the screens then reach OnAction,
 * which compares them with the step's finishAction, tidies up and moves on to the next step,
 * saving it before it runs. An empty curStep means that no step is active and actions are ignored,
 * so Config has to come before StartTutorial.
 */
#include "meta/room/tutorial/tutorial_manager.h"

#include <algorithm>

#include "game/databases/db_manager.h"
#include "game/profile/room_progress.h"
#include "game/profile/story_progress.h"
#include "game/profile/tutorial_progress.h"
#include "game/registry/data_manager.h"
#include "meta/ports/first_room_steps.h"
#include "meta/room/hud/room_hud.h"
#include "meta/room/iteration_buttons.h"
#include "meta/room/room_parts.h"
#include "meta/room/shown_room.h"
#include "meta/room/tutorial/tutorial_steps.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_manager.h"
#include "meta/windows/window_queue_models.h"
#include "platform/guarded.h"
#include "platform/log.h"

namespace meta {

using Type = TutorialStepType;
namespace UserData = game::UserData;

TutorialManager::TutorialManager(RoomParts& allParts) : parts(allParts) {
    Connect();
    // The callback holds a pointer to this object. The subscription is the last member, so it is
    // destroyed before the steps that the callback reads.
    onAction = ActionBus::Happened.Subscribe(
        [this](std::string_view name, const ActionBus::Ids& ids) { OnAction(name, ids); });
}

// ---- The script

void TutorialManager::Config() {
    // An unreadable script is logged and leaves no steps. If there are steps, curStep is kept even
    // when it belongs to the script before, and Next then leads to the new script's first step.
    steps.clear();
    const std::string script = ScriptOfRoom(UserData::CurrentRoomIndex());
    try {
        for (TutorialStepModel& step : ReadTutorialSteps(platform::Files::ContentFolder() / "tutorials" / script))
            steps.push_back(std::make_shared<const TutorialStepModel>(std::move(step)));
    } catch (const std::exception& error) {
        platform::LogError("{} can't be read: {}", script, error.what());
    }
    if (steps.empty()) curStep = nullptr;
}

void TutorialManager::BeginAnew() {
    // Config alone would keep the old step whenever the new script has any.
    curStep = nullptr;
    Config();
}

TutorialManager::Step TutorialManager::Find(int id) const {
    const auto found = std::ranges::find_if(steps, [id](const Step& step) { return step->id == id; });
    return found == steps.end() ? nullptr : *found;
}

// After a step that is not in the script comes the script's first.
TutorialManager::Step TutorialManager::Next() const {
    // Compares pointers, not ids, so a step from an earlier script isn't found even if its id
    // occurs here. After the last step, and with an empty script, the result is null.
    const auto present = std::ranges::find(steps, curStep);
    const auto next = present == steps.end() ? steps.begin() : present + 1;
    return next == steps.end() ? nullptr : *next;
}

TutorialStepType TutorialManager::GetNextStepType() const {
    const Step next = Next();
    return next ? next->type : Type::Unset;
}

void TutorialManager::Save(int id) const { UserData::SetTutorialStepId(id, UserData::CurrentRoomIndex()); }

// ---- From step to step

void TutorialManager::StartTutorial() {
    if (UserData::IsTutorialFinished() || steps.empty()) return;
    int id = UserData::GetTutorialStepId(UserData::CurrentRoomIndex());
    // An id of -1 means that nothing is saved for this room yet, so the script begins at its first
    // step.
    if (id == -1) Save(id = steps.front()->id);
    curStep = Find(id);
    // Some steps can't be resumed by themselves and name an earlier one to start from. If step 12
    // is saved with a prevStepId of 10, step 10 runs and is saved in its place.
    if (curStep && curStep->prevStepId != -1) {
        curStep = Find(curStep->prevStepId);
        if (curStep) Save(curStep->id);
    }
    // Must follow the choice of curStep, as it goes by that step's type.
    FixFirstRoom();
    ExecuteStep();
}

// A script that is at its end would only lead out of the room again.
void TutorialManager::MoveIn() {
    const Step step = Find(UserData::GetTutorialStepId(UserData::CurrentRoomIndex()));
    // With no steps Find gives null, so steps.back() isn't reached. A step at the end becomes the
    // current one without being run.
    if (step && (step == steps.back() || step->type == Type::ShowSelectRoom))
        curStep = step;
    else
        StartTutorial();
}

void TutorialManager::ExecuteStep() {
    if (!curStep) return;
    // This copy keeps the step alive if running it changes curStep or reads another script.
    const Step step = curStep;
    // A step can report its action while it is still being run, which starts the next one from
    // within it. If A leads to B and B back to A, the second A is refused here instead of
    // recursing without end.
    if (std::ranges::count(executing, step.get()) > 0)
        return platform::LogError("The tutorial's step {} leads back to itself", step->id);
    executing.push_back(step.get());
    platform::Guarded([&] { RunTutorialStep(parts, *step); });
    // An exception that got past Guarded would skip this line, and the step would count as still
    // running.
    executing.pop_back();
}

void TutorialManager::SwitchToNextStep() {
    if (!curStep) return;
    const Step next = Next();
    if (!next) return;  // the last one stays
    curStep = next;
    // Saved before it runs, so a game that ends during the step goes on from it. Steps that follow
    // from within save their own ids later.
    Save(curStep->id);
    ExecuteStep();
    // Asked again, because running the step may already have led further.
    if (!Next()) parts.scene.hud.UpdateRoomUI();  // some buttons have waited for the room's end
}

// An unknown id changes nothing here, whereas GoToStepWithId would be left without a current step.
void TutorialManager::RewindToStepId(int id) {
    const Step step = Find(id);
    if (!step) return;
    curStep = step;
    Save(id);
    ExecuteStep();
}

void TutorialManager::GoToStepWithId(int id) {
    curStep = Find(id);
    ExecuteStep();
}

void TutorialManager::GoToLastStep() {
    curStep = steps.empty() ? nullptr : steps.back();
    ExecuteStep();
}

// In the first room a step may wait for what happens in a chat. That is opened again, as the game may have ended in it.
void TutorialManager::FixFirstRoom() const {
    if (UserData::CurrentRoomIndex() != 0 || !curStep) return;
    auto& story = *game::DBManager::Instance().dialogsDB;
    std::optional<game::DBMessage> message;
    if (curStep->type == Type::WaitMessage) {
        message = story.GetMessageWithId(UserData::LastMessageId());
    } else if (curStep->type == Type::ShowNewRoomBtnInDialog || curStep->type == Type::HighlightDialogBottomCloseBtn) {
        // The message with the highest id tells which chat to open. The check for an empty list
        // keeps the end iterator from being read.
        const std::vector<game::DBMessage> all = story.GetAllMessagesForRoom(0);
        if (!all.empty()) message = *std::ranges::max_element(all, {}, &game::DBMessage::id);
    }
    if (!message) return;
    WindowQueueManager::Instance().EnqueueWindow(DialogPopupModel(message->dialogId, false, false));
    WindowQueueManager::Instance().CheckQueue();
}

// ---- What the screens tell and ask

void TutorialManager::OnAction(std::string_view actionName, const ActionBus::Ids& args) {
    // While the player visits another room, its actions must not move the script of their own.
    if (!curStep || !parts.shown.IsPlayersOwn()) return;
    // An empty name is turned away first, or it would match a step that has no finishAction.
    if (actionName.empty() || actionName != curStep->finishAction || !IsFinishedBy(args)) return;
    // EndStep goes by curStep, so it has to run before the switch.
    EndStep();
    SwitchToNextStep();
}

// Only the first id counts. For an iterationId of 4, the ids {4} end the step, while {3} or none
// leave it waiting.
bool TutorialManager::IsFinishedBy(const ActionBus::Ids& args) const {
    if (curStep->type == Type::IterationMaked) return !args.empty() && args.front() == curStep->iterationId;
    if (curStep->type == Type::WaitMessage)
        return !args.empty() &&
               (args.front() == curStep->messageId || std::ranges::count(curStep->messageIds, args.front()) > 0);
    return true;
}

void TutorialManager::EndStep() const {
    UIManager& windows = UIManager::Instance();
    switch (curStep->type) {
        case Type::HighlightNextRoom:
            windows.HideClickEffect();
            // This step has a click effect and a panel to hide, so it goes on into the shared
            // case.
            [[fallthrough]];
        case Type::HighlightMenuInDialog:
        case Type::HighlightTaskMenu:
        case Type::HighlightTaskMenuButton:
        case Type::HighlightTask:
        case Type::HighlightInstagramMenu:
        case Type::HighlightMessagesMenu:
        case Type::HighlightInstagramMenuBtn:
        case Type::HighlightMenuInRoom:
        case Type::HighlightDialogBottomCloseBtn:
        case Type::InstagramHighlightFirstPost:
            return windows.HideTutorialPanel();
        case Type::WaitMessage:
            return UIManager::CreateChatPopup.Call("ShowCloseButton");
        case Type::OpenDeliverPopup:
            return parts.iterations.ShowIterationButtons();
        default:
            return;
    }
}

bool TutorialManager::CanOpenDialog() const {
    // The restore tutorial holds chats back only between its start and its end. Rooms of an event
    // ignore both that and the current step.
    const bool isRestoring = UserData::IsRestoreTutorialStarted() && !UserData::IsRestoreTutorialFinished();
    return parts.shown.IsRoomEvent() || !(isRestoring || KeepsChatsClosed(GetCurrentStepType()));
}

// By what is saved, so that it also holds after a start, before the script goes on.
bool TutorialManager::IsRoomEnding() const {
    const int room = UserData::CurrentRoomIndex();
    if (room < 0 || steps.empty()) return false;  // the season ends in its own way
    if (UserData::GetTutorialStepId(room) == steps.back()->id || UserData::IsTutorialFinished()) return false;
    const game::RoomSO* model = game::DataManager::Instance().GetRoomByIndex(room);
    // With 8 things in the room, 8 choices make this true until the last step is saved; 7 don't.
    return model && PlayersChoices() >= static_cast<int>(model->GetAllInteractions().size());
}

// Everything is chosen there, but the script still waits for it.
void TutorialManager::FixFinishedFirstRoom() {
    const game::RoomSO* room = parts.shown.model;
    if (UserData::CurrentRoomIndex() != 0 || !room) return;
    const int chosen = UserData::GetIterationCountForRoom(0);
    if (chosen < static_cast<int>(room->GetAllInteractions().size())) return;
    const std::vector<game::DBMessage> lines = game::DBManager::Instance().dialogsDB->GetAllMessagesForRoom(0);
    // Looks for the line that belongs to the latest choice: after 8 choices, the first one with
    // the iterationId 8. Without such a line, or once the script is past decorating, nothing
    // changes.
    const auto last = std::ranges::find(lines, chosen, &game::DBMessage::iterationId);
    if (last == lines.end() || GetCurrentStepId() > FirstRoomSteps::LastOfDecorating) return;
    // Set before the jump, as the step runs at once and may lead on to others.
    UserData::LastMessageId = last->id;
    GoToStepWithId(FirstRoomSteps::TakePicture);
}

}  // namespace meta
