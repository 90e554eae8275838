/*
 * Carries out one step of a room's tutorial. RunTutorialStep looks up the step's type in the table
 * Actions and calls the function found there, at once or after the step's delay. The functions
 * pass the work on to the windows, the buttons, the camera and the other parts of the room. Where
 * no screen would tell that something is done, or where it was done before the step began, they
 * tell it to the ActionBus themselves, so that the script can go on.
 */
#include "meta/room/tutorial/tutorial_steps.h"

#include <algorithm>

#include "game/profile/room_progress.h"
#include "game/profile/story_progress.h"
#include "game/registry/data_manager.h"
#include "meta/ports/action_bus.h"
#include "meta/ports/story_port.h"
#include "meta/room/finish/finish_show.h"
#include "meta/room/hud/room_hud.h"
#include "meta/room/iteration_buttons.h"
#include "meta/room/level_road.h"
#include "meta/room/room_parts.h"
#include "meta/room/room_rewards.h"
#include "meta/room/shown_room.h"
#include "meta/room/tutorial/tutorial_manager.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_manager.h"
#include "meta/windows/window_queue_models.h"
#include "platform/asked_names.h"
#include "platform/stage/texts.h"

namespace meta {
namespace {

using Step = TutorialStepModel;
using Type = TutorialStepType;
namespace UserData = game::UserData;

// The delayed actions go through here because many of them hold parts by reference. The target
// ties the timer to the room's manager, so that none should run once the parts are gone.
void WithDelay(RoomParts& parts, double seconds, std::function<void()> action) {
    platform::After(seconds, std::move(action)).SetTarget(parts.scene.manager);  // which ends with the room
}

void ShowFinger(const Object& target) { UIManager::Instance().ShowClickEffect(target, false); }

// The chat goes through the window queue here, while OpenDialog and SendMessage create the popup
// directly.
void QueueChat(int dialog) {
    WindowQueueManager::Instance().EnqueueWindow(DialogPopupModel(dialog, false, false));
    WindowQueueManager::Instance().CheckQueue();
}

// The story goes on by one line, once however often the step is taken up again.
void Say(const Step& step) {
    // An id below 1 means that the step has no line. The calls below record the line as the
    // dialog's last message, so a step that is taken up again ends here and doesn't move the story
    // on twice.
    if (step.messageId < 1 || UserData::IsMessageAlreadyShowed(step.dialogId, step.messageId)) return;
    UserData::InsertSelectedMessage(step.messageId, 0);
    UserData::UpdateLastMessageIdForDialog(step.dialogId, step.messageId);
    StoryPort::Current().IncCurrentMessageId();
}

void WaitMessage(RoomParts& parts, const Step& step) {
    TutorialManager& tutorials = parts.tutorials;
    // With messageId 40 and a story that stands at 42, the step has nothing left to wait for, and
    // the script jumps to rewindToStepId. With the default of -1 it stays where it is.
    if (step.rewindToStepId != -1 && UserData::LastMessageId() >= step.messageId)
        tutorials.RewindToStepId(step.rewindToStepId);
    // From here on it is about the step that is the current one now.
    const int message = tutorials.GetCurrentStepMessageId();
    const int dialog = tutorials.GetCurrentStepDialogId();
    // The message may have been shown before this step began. Nobody would announce it again and
    // the step would wait on, so it is announced here.
    if (dialog >= 0 && UserData::IsMessageAlreadyShowed(dialog, message))
        ActionBus::OnAction("messageReceived"_action, {message});
}

// The table marks this kind as Ignored because the delay is handled here. Were it Heeded, a delay
// of 2 seconds would be waited for twice and make 4.
void CaptureScreenshot(RoomParts& parts, const Step& step) {
    if (step.delay == 0) {
        if (step.callHideButtons) parts.iterations.HideIterationButtons(true, true);
        return parts.scene.hud.SetScreenshotButtonState(true);
    }
    WithDelay(parts, step.delay, [&parts] {
        parts.iterations.HideIterationButtons(true, true);
        parts.scene.hud.SetScreenshotButtonState(true);
    });
}

void StartCameraFlow(RoomParts& parts, const Step&) {
    // The windows and the buttons stay away during the whole flight, and in this flow only its
    // completion brings them back. The camera jumps to its start at once and begins to move a
    // second later.
    UIManager::Instance().WindowsParent().SetActive(false);
    parts.iterations.HideIterationButtons(true, true);
    parts.scene.cam.GoToStartOfTutorialFlow();
    WithDelay(parts, 1, [&parts] {
        parts.scene.cam.StartTutorialFlow().OnComplete([&parts] {
            // Buttons and windows are back before the end is announced, so whatever step follows
            // on it finds them active.
            parts.iterations.ShowIterationButtons();
            UIManager::Instance().WindowsParent().SetActive(true);
            ActionBus::OnAction("cameraTutorialFinished"_action);
        });
    });
}

platform::Routine EnterNameInChat() {
    // There is no limit to this wait. The name can only be asked for on top of a chat, and
    // StopMessages needs a popup that it can reach.
    co_await platform::Until([] { return UIManager::CreateChatPopup.Current() != nullptr; });
    co_await platform::EndOfFrame();
    UIManager::CreateChatPopup.Call("StopMessages");
    UIManager::CreateEnterNamePopup({});
}

// The present for the room lands first.
platform::Routine ShowPictureOfRoom(RoomParts& parts) {
    UIManager& windows = UIManager::Instance();
    // Input is off only while the loop waits. Each way through the routine has to switch it on
    // again before the window opens, since nothing else here does.
    windows.SetInteractionState(false);
    while (WelcomeDialog::IsLeaving() || parts.rewards.AreFlying()) co_await platform::NextStep();
    windows.SetInteractionState(true);
    UIManager::CreateInstagramWindow();
}

// What each kind of step does. RunTutorialStep waits for the step's delay only where the table says so.
enum class Delay { Ignored, Heeded };
struct Action {
    Type type;
    Delay delay;
    // A plain function pointer, so the lambdas in the table can't capture anything. What they need
    // comes in through parts and step.
    void (*run)(RoomParts& parts, const Step& step);
};
constexpr Action Actions[]{
    // The story's windows, and the menu
    {Type::OpenDialogsWindow, Delay::Ignored, [](auto&, auto&) { UIManager::CreateDialogsWindow(); }},
    {Type::WaitMessage, Delay::Ignored, WaitMessage},
    {Type::HighlightMenuInDialog, Delay::Ignored,
     [](auto& parts, auto&) { WithDelay(parts, 1, [] { UIManager::HighlightMenuInDialog(); }); }},
    {Type::HighlightTaskMenu, Delay::Ignored, [](auto&, auto&) { UIManager::HighlightMenuInDialogs(); }},
    {Type::HighlightTaskMenuButton, Delay::Ignored, [](auto&, auto&) { UIManager::HighlightTaskBtnInMenu(); }},
    {Type::HighlightTask, Delay::Ignored, [](auto&, auto&) { UIManager::HighlightTaskBtnInTasksWindow(); }},
    {Type::CloseDialogWindow, Delay::Ignored,
     [](auto&, auto&) { UIManager::CreateChatPopup.Call("ShowCloseDialogBtn"); }},
    {Type::OpenDialogWindow, Delay::Ignored,
     [](auto& parts, auto& step) {
         parts.iterations.HideIterationButtons(true, true);
         // The line is told even when the step has no chat to open.
         Say(step);
         UIManager::Instance().HideTooltip();
         // Only the id is copied into the timer, because the step is a reference that may not last
         // until then.
         if (step.dialogId != -1) WithDelay(parts, 0.2, [dialog = step.dialogId] { QueueChat(dialog); });
     }},
    {Type::OpenDialog, Delay::Ignored,
     [](auto&, auto& step) { UIManager::CreateChatPopup(step.dialogId, false, false); }},
    {Type::SendMessage, Delay::Ignored,
     [](auto&, auto& step) {
         // The line is recorded before the popup is created for the same dialog.
         Say(step);
         UIManager::CreateChatPopup(step.dialogId, false, false);
     }},
    {Type::ClearDialogs, Delay::Ignored,
     [](auto&, auto&) {
         UIManager::CreateDialogsWindow.Call("ClearDialogs");
         ActionBus::OnAction("dialogsCleared"_action);
     }},
    {Type::ShowDialogsItems, Delay::Ignored,
     [](auto& parts, auto& step) {
         // The action is announced in the same callback, after the reload, so the script doesn't
         // go on before the items are there.
         WithDelay(parts, step.delay, [] {
             UIManager::CreateDialogsWindow.Call("Reload");
             ActionBus::OnAction("dialogsShowed"_action);
         });
     }},
    {Type::EnterName, Delay::Ignored, [](auto& parts, auto&) { parts.scene.manager.Start(EnterNameInChat()); }},
    {Type::HideCloseBtnInDialog, Delay::Heeded,
     [](auto&, auto&) { UIManager::CreateChatPopup.Call("HideCloseButton"); }},
    {Type::ShowNewRoomBtnInDialog, Delay::Ignored,
     [](auto&, auto&) { UIManager::CreateChatPopup.Call("ShowNewRoomButton"); }},
    {Type::HighlightDialogBottomCloseBtn, Delay::Ignored,
     [](auto&, auto&) { UIManager::HighlightDialogBottomCloseBtn(); }},
    {Type::HighlightMessagesMenu, Delay::Heeded, [](auto&, auto&) { UIManager::HighlightMessagesBtnInMenu(); }},

    // The room
    {Type::IterationMaked, Delay::Ignored,
     [](auto&, auto& step) {
         // The choices may have been made before the step began. With iterationId 3 and 4 choices
         // made, 3 is announced at once; with 2 made nothing happens, and the step waits for the
         // next choice.
         if (PlayersChoices() >= step.iterationId) ActionBus::OnAction("onIterationMaked"_action, {step.iterationId});
     }},
    {Type::ShowIterationsButtons, Delay::Heeded, [](auto& parts, auto&) { parts.iterations.ShowIterationButtons(); }},
    {Type::HideIterationButtons, Delay::Heeded,
     [](auto& parts, auto&) { parts.iterations.HideIterationButtons(false, false); }},
    {Type::HighlightMenuInRoom, Delay::Heeded, [](auto&, auto&) { UIManager::HighlightMenuInRoom(); }},
    {Type::HighlightPlayBtn, Delay::Ignored, [](auto&, auto&) { UIManager::Instance().HighlightPlayButton(); }},
    {Type::BouncePlayBtn, Delay::Ignored, [](auto& parts, auto&) { parts.iterations.BouncePlayBtn(); }},
    {Type::ShowPlayButtonClickEffect, Delay::Heeded, [](auto& parts, auto&) { ShowFinger(*parts.scene.hud.playBtn); }},
    {Type::StartCameraTutorialFlow, Delay::Ignored, StartCameraFlow},
    {Type::CallIterationMade, Delay::Ignored,
     [](auto& parts, auto&) {
         // This hands the choices made so far to the levels without a new one, and then ends the
         // step by its own action.
         parts.levels.OnIterationMaked(PlayersChoices());
         ActionBus::OnAction("called"_action);
     }},
    {Type::ShowFinishAnimation, Delay::Ignored, [](auto& parts, auto&) { parts.finishShow.ShowRoomFinishAnim(); }},
    {Type::ShowRoomCompletedPopup, Delay::Ignored, [](auto&, auto&) { UIManager::CreateRoomCompletedPopup(); }},
    {Type::ShowSelectRoom, Delay::Ignored,
     [](auto&, auto&) {
         UIManager::Instance().HideTutorialPanel();
         // After the last room there is no next one to select, so a popup takes the place of the
         // window.
         if (game::DataManager::Instance().IsLastRoom(UserData::CurrentRoomIndex()))
             UIManager::CreateComingSoonPopup();
         else
             UIManager::CreateSelectRoomWindow(-1, true);
     }},
    {Type::HighlightNextRoom, Delay::Heeded, [](auto&, auto&) { UIManager::HighlightSelectRoomNextBtn(); }},

    // The picture feed, and the button to the map
    {Type::OpenInstagramPost, Delay::Ignored,
     [](auto& parts, auto&) { parts.scene.manager.Start(ShowPictureOfRoom(parts)); }},
    {Type::HighlightInstagramMenu, Delay::Ignored,
     [](auto& parts, auto&) {
         UIManager::HighlightInstagramBtn();
         UIManager::Instance().CreateTutorialTooltipDialog("tutorial_meta_instagram"_text, true, true,
                                                           TooltipPosition::Bottom, 5);
         ShowFinger(*parts.scene.hud.instagramBtn);
     }},
    {Type::CaptureScreenshot, Delay::Ignored, CaptureScreenshot},
    {Type::HighlightInstagramMenuBtn, Delay::Heeded, [](auto&, auto&) { UIManager::HighlightMenuInInstagram(); }},
    {Type::ShowInstagramButton, Delay::Ignored, [](auto& parts, auto&) { parts.scene.hud.ShowInstagramIcon(); }},
    {Type::ClickOnInstagramComment, Delay::Ignored, [](auto&, auto&) { UIManager::HighlightCommentInInstagram(); }},
    {Type::InstagramHighlightFirstPost, Delay::Ignored,
     [](auto&, auto&) { UIManager::HighlightFirstPostInInstagram(); }},

    // Popups and tooltips
    {Type::OpenDeliverPopup, Delay::Ignored,
     [](auto& parts, auto&) {
         parts.iterations.HideIterationButtons(true, true);
         // The second is fixed; step.delay isn't read for this kind.
         WithDelay(parts, 1, [] { UIManager::CreateDeliverPopup(); });
     }},
    {Type::OpenCommingSoonPopup, Delay::Ignored,
     [](auto&, auto&) { UIManager::CreateTempMessagePopup(stage::Texts::Of("temp_message_popup_desc"_text)); }},
    {Type::OpenWelcomeWindow, Delay::Ignored,
     [](auto&, auto&) {
         UIManager::Instance().CreateWelcomeWindow();
         ActionBus::OnAction("welcomeOpened"_action);
     }},
    {Type::ShowTooltip, Delay::Ignored,
     [](auto&, auto& step) { UIManager::Instance().CreateTooltipDialog(step.locKey, true, step.needToHide, 0); }},
    {Type::ShowTutorialTooltip, Delay::Ignored, [](auto&, auto& step) {
         UIManager::Instance().CreateTutorialTooltipDialog(step.locKey, true, step.needToHide, step.tooltipPosition, 5);
     }}};

}  // namespace

void RunTutorialStep(RoomParts& parts, const TutorialStepModel& step) {
    const auto action = std::ranges::find(Actions, step.type, &Action::type);
    if (action == std::end(Actions)) return;  // it only waits
    // A delay of 0 or less runs the action at once, before this returns. Otherwise the timer keeps
    // its own copy of the step, since the caller's may be gone by then, while parts stays a
    // reference.
    if (action->delay == Delay::Heeded && step.delay > 0)
        WithDelay(parts, step.delay, [&parts, run = action->run, step] { run(parts, step); });
    else
        action->run(parts, step);
}

}  // namespace meta
