/*
 * Plays the script of an event's room. ConfigEvent loads the steps and restores the room; after
 * that the On... methods turn a line, a choice, a closed dialog or a purchase into a search by
 * RunFirst, and ExecuteStep does the step it finds and records it in the profile. The purchased
 * night takes a longer way: OfferNight queues its page, GiveBoughtNight catches up on a purchase
 * or a page that was missed, and TellNight records the step after the narration. What was passed
 * is kept in the profile, while steps holds just the script of the room built last.
 */
#include "meta/economy/season/event_manager.h"

#include <algorithm>
#include <iterator>
#include <ranges>

#include "game/databases/db_manager.h"
#include "game/profile/room_progress.h"
#include "game/profile/season.h"
#include "game/profile/story_progress.h"
#include "game/profile/user_data.h"
#include "game/profile/wallet.h"
#include "game/registry/data_manager.h"
#include "game/shop/offer_catalogue.h"
#include "meta/ports/event_room_port.h"
#include "meta/ports/room_hud_port.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_manager.h"
#include "meta/windows/window_queue_models.h"
#include "platform/asked_names.h"
#include "platform/log.h"

namespace meta {
namespace {

namespace UserData = game::UserData;
using Action = EventActionType;
using Slot = game::RoomObjectType;

// ---- The room's pictures: which figure of the weather house is out, and over all of it the night or an ending.

constexpr Slot Asleep = Slot::z6, Turn = Slot::z5, HisTurn = Slot::z4, Behind = Slot::z3, Ending = Slot::z7;

// Empty when the room, the slot's object or its pictures are missing.
std::string PictureOf(Slot slot) {
    const game::RoomSO* room = game::DataManager::Instance().GetRoomByIndex(UserData::CurrentRoomIndex());
    const game::RoomObjectSO* object = room ? room->Find(slot) : nullptr;
    if (!object || object->objects.empty()) return {};
    return object->objects.front().spriteName;
}

void Empty(Slot slot) { EventRoomPort::Current().ShowInSlot(slot, {}); }
void Show(Slot slot, Slot pictureOf) { EventRoomPort::Current().ShowInTheMiddle(slot, PictureOf(pictureOf)); }

// This and the next two change nothing but the slot Turn: they empty it, give it the picture of
// HisTurn, or give it its own. The last call wins.
void ShowLightning() { Empty(Turn); }
void HideLightnings() { Show(Turn, HisTurn); }
void HideLightningsWithLight() { Show(Turn, Turn); }

void ShowSleepMode() {
    Show(Asleep, Asleep);
    for (const Slot slot : {HisTurn, Behind, Turn}) Empty(slot);
}

void HideSleepMode() {
    Empty(Asleep);
    HideLightningsWithLight();
}

constexpr const char* Endings[]{"room18_helloween_ending_1"_picture, "room18_helloween_ending_2"_picture,
                                "room18_helloween_ending_3"_picture, "room18_helloween_ending_4"_picture,
                                "room18_helloween_ending_5"_picture, "room18_helloween_ending_black"_picture};

// Takes 1 to 6, and 3 shows Endings[2]. HideSleepMode must come first, since it puts a picture
// into Turn that the lightning calls then replace.
void ShowEnd(int index) {
    HideSleepMode();
    if (index == 1)
        ShowLightning();
    else
        HideLightnings();
    EventRoomPort::Current().ShowInSlot(Ending, Endings[index - 1]);
}

void ShowIterationButtons() {
    UserData::IsNeedToShowIterationEventButtons = true;
    EventRoomPort::Current().FollowIterationButtons();
}

// The other steps only speak, open a page or let the player choose.
bool ChangesRoom(const EventObject& step) {
    // An action that isn't listed counts as one that changes the room, and ShowRoomAsLeft may do
    // it again when the room is restored. A new action that only speaks or opens something belongs
    // in this list.
    constexpr Action Others[]{Action::ShowPlotChosen, Action::ShowBuyHeloweenPopup, Action::FinishEvent,
                              Action::ShowIterationButtons};
    return std::ranges::find(Others, step.actionType) == std::end(Others);
}

// The line has been told, and nothing was chosen since.
bool WasJustTold(int messageId) {
    const auto line = game::DBManager::Instance().dialogsDB->GetMessageWithId(messageId);
    // A line with the iterationId 2 counts while two things are chosen, and no longer after the
    // third choice.
    return line && UserData::IsMessageAlreadyShowed(line->dialogId, line->id) &&
           UserData::GetIterationCountForRoom(UserData::CurrentRoomIndex()) == line->iterationId;
}

bool IsNightBought() {
    return UserData::IsInappBuyed(game::OfferCatalogue::GetOfferByType(game::OfferType::HeloweenStart).product.inappId);
}

void Narrate(const char* key) {
    UIManager::Instance().CreateNarrativeMessage(game::DataManager::GetUILocalization(key), {}, false);
}

}  // namespace

EventManager& EventManager::I() {
    static EventManager manager;
    return manager;
}

// ---- The script

void EventManager::ConfigEvent(const std::string& eventName) {
    steps.clear();
    // Drops a narration that is still awaited from the room before. Its step isn't recorded, so
    // the night can be told again.
    onNightTold.End();
    if (eventName.empty()) return;
    try {
        steps = ReadEventScript(platform::Files::ContentFolder() / "events" / (eventName + ".json"));
    } catch (const std::exception& error) {
        // The assignment was never reached, so steps stays empty and RestoreProgress finds nothing
        // to do.
        platform::LogError("The event's script {} can't be read: {}", eventName, error.what());
    }
    RestoreProgress();
}

void EventManager::RestoreProgress() {
    const int last = UserData::GetLastEventPassedStep();
    const auto step = std::ranges::find(steps, last, &EventObject::id);
    if (last == -1 || step == steps.end()) return;
    // A step that only speaks says nothing about the pictures, so these are restored first. If
    // step 5 hid the sleep and the last step 7 opened a page, 5 is done again and then 7, provided
    // both have needToRestore.
    if (!ChangesRoom(*step)) ShowRoomAsLeft();
    if (step->needToRestore) ExecuteStep(*step, true);
}

void EventManager::ShowRoomAsLeft() {
    // The steps are sorted by id, so the search from the back finds the highest one that was
    // passed. It goes straight to Do, as it is recorded already, and a bought night then only
    // shows its picture without being told again.
    const auto latest = std::ranges::find_if(steps | std::views::reverse, [](const EventObject& step) {
        return ChangesRoom(step) && step.needToRestore && UserData::IsEventStepPassed(step.id);
    });
    if (latest != steps.rend()) Do(*latest);
}

template <typename Value>
void EventManager::RunFirst(Value EventObject::*moment, Value now) {
    // The member pointer chooses which field is compared. When the first match was already passed,
    // ExecuteStep does nothing and later matches aren't tried.
    const auto step = std::ranges::find(steps, now, moment);
    if (step != steps.end()) ExecuteStep(*step, false);
}

// Lines that don't belong to the story have no number.
void EventManager::OnMessageReceived(int messageId) {
    // A step that doesn't wait for a line has no number above 0 in this field, so other numbers
    // must not be looked up.
    if (messageId > 0) RunFirst(&EventObject::startFromMessageId, messageId);
}

void EventManager::OnDialogClosed() {
    RunFirst(&EventObject::dialogClosedMessageId, UserData::LastMessageId());
    // Comes second, so that it sees a step that the closed dialog has just passed.
    GiveBoughtNight();
}
// Found by its action and not by a moment, which is why EventObject::Fault accepts this step
// without one.
void EventManager::OnHeloweenBuyed() { RunFirst(&EventObject::actionType, Action::HeloweenBuyed); }

// The next thing may be chosen when the story has asked for it.
void EventManager::OnIterationMaked() {
    const int room = UserData::CurrentRoomIndex();
    const int choices = UserData::GetIterationCountForRoom(room);
    RunFirst(&EventObject::iterationNumber, choices);
    if (!RoomHudPort::Current().IsRoomEvent()) return;
    const auto next = game::DBManager::Instance().dialogsDB->GetMessageWithId(UserData::LastMessageId());
    if (!next) return;
    // After one choice the buttons are needed if the last line has the iterationId 2, but not if
    // it still has 1. A line of another room takes the need away.
    UserData::IsNeedToShowIterationEventButtons = next->roomId == room && choices < next->iterationId;
    if (next->roomId == room) EventRoomPort::Current().FollowIterationButtons();
}

// A copy, as each room that is built replaces the steps.
void EventManager::ExecuteStep(EventObject step, bool ignorePassedCheck) {
    // When the night is bought already, doing the offer runs the HeloweenBuyed step inside this
    // call. The offer is then recorded on return, and the night later by TellNight. A night that
    // is only restored isn't told again.
    const bool isNew = !UserData::IsEventStepPassed(step.id);
    if (!isNew && !ignorePassedCheck) return;
    Do(step);
    if (isNew && step.actionType == Action::HeloweenBuyed) return TellNight(step.id);
    UserData::AddEventPassedStep(step.id);
}

void EventManager::Do(const EventObject& step) {
    const Action action = step.actionType;
    switch (action) {
        case Action::HideLightnings:
            return HideLightnings();
        case Action::ShowLightning:
            // With any other number of choices nothing is drawn, yet ExecuteStep records the step
            // as passed.
            if (UserData::GetIterationCountForRoom(UserData::CurrentRoomIndex()) == 1) ShowLightning();
            return;
        case Action::ShowPlotChosen:
            return Narrate("plot_chosen_msg"_text);
        case Action::ShowBuyHeloweenPopup:
            return OfferNight();
        case Action::HideSleep:
            return HideSleepMode();
        case Action::HeloweenBuyed:
        case Action::ShowSleep:
            return ShowSleepMode();
        case Action::ShowEnd_1:
        case Action::ShowEnd_2:
        case Action::ShowEnd_3:
        case Action::ShowEnd_4:
        case Action::ShowEnd_5:
            // Needs ShowEnd_1 to ShowEnd_5 to have consecutive values: ShowEnd_3 lies 2 after the
            // first and gives 3.
            return ShowEnd(static_cast<int>(action) - static_cast<int>(Action::ShowEnd_1) + 1);
        case Action::ShowEnd_6:
            return ShowEnd(6);
        case Action::FinishEvent:
            return FinishEvent();
        case Action::HideEndImage:
            return Empty(Ending);
        case Action::ShowIterationButtons:
            return ShowIterationButtons();
        case Action::ShowIterationButtonsAndHideLightnings:
            ShowIterationButtons();
            return HideLightnings();
    }
}

void EventManager::GiveBoughtNight() {
    const WindowQueueModel* open = WindowQueueManager::Instance().CurrentPopup();
    const bool isTalking = open && open->kind == WindowKind::DialogPopup;
    if (isTalking || UserData::IsHeloweenFinished()) return;
    const auto offer = std::ranges::find(steps, Action::ShowBuyHeloweenPopup, &EventObject::actionType);
    if (offer == steps.end()) return;
    // An offer that was passed leaves just the purchase to check, and repeated calls do no harm
    // because a night that was told is skipped. An offer that wasn't passed is made up for if its
    // line was the last thing to happen and the narrator is silent.
    if (UserData::IsEventStepPassed(offer->id)) {
        if (IsNightBought()) OnHeloweenBuyed();
    } else if (WasJustTold(offer->startFromMessageId) && !UIManager::Instance().IsNarativeMessageShowing()) {
        ExecuteStep(*offer, false);
        // OfferNight only puts the page into the queue, so the queue has to be looked at now.
        WindowQueueManager::Instance().CheckQueue();
    }
}

// Whoever has bought the night once has it in every run of the story.
void EventManager::OfferNight() {
    if (IsNightBought()) return OnHeloweenBuyed();
    UIManager::Instance().StopAfterLine();
    WindowQueueManager::Instance().EnqueueWindow(HeloweenContinuePopupModel(false, false, false));
    UIManager::CreateMetaDialog.Hide();
}

// The night was paid for, so its step only counts as done when the narrator has told all of it. Another line may end
// before that.
void EventManager::TellNight(int step) {
    // While the narration is awaited, another call would tell it twice.
    if (onNightTold) return;
    Narrate("plot_past_chosen_msg"_text);
    onNightTold = NarrativeLines::OnHide.Subscribe([this, step] {
        // The step is recorded at the first end of a line after which no message is showing. If
        // the game is closed earlier, the step stays open and GiveBoughtNight can give the night
        // again.
        if (UIManager::Instance().IsNarativeMessageShowing()) return;
        onNightTold.End();
        UserData::AddEventPassedStep(step);
    });
}

void EventManager::FinishEvent() {
    // From now on GiveBoughtNight returns early, until this is reset.
    UserData::IsHeloweenFinished = true;
    UserData::LastEventMessageId = -1;
    WindowQueueManager::Open(HeloweenContinuePopupModel(false, false, true));
}

}  // namespace meta
