/*
 * Makes a floating button for each thing in the player's own room, keeps it near its object, and
 * opens those of the current step. ConfigureIterationButtons makes the buttons, FollowItems moves
 * them, and ShowIterationButtons decides which are on. Hide and show share
 * `needToShowIterationButtons`, by which a hide can make the next show pass the buttons over. The
 * play button is handled here too: whether it may show depends on the room, the tutorial and the
 * number of choices.
 */
#include "meta/room/iteration_buttons.h"

#include <algorithm>

#include "game/profile/room_progress.h"
#include "game/profile/season.h"
#include "game/profile/tutorial_progress.h"
#include "meta/ports/action_bus.h"
#include "meta/ports/first_room_steps.h"
#include "meta/room/hud/room_hud.h"
#include "meta/room/picker/ui_iteration_button.h"
#include "meta/room/room_parts.h"
#include "meta/room/shown_room.h"
#include "meta/room/tutorial/tutorial_manager.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "platform/log.h"

namespace meta {

using namespace game;
using Slot = RoomObjectType;

void IterationButtons::DespawnIterationButtos() {
    for (const auto& button : ui_iterationButton)
        if (button) UIManager::UIPool().Despawn(button->GetObject());
    ui_iterationButton.clear();
}

// The old buttons go before the test, so a visited room or one without a model is left with none.
void IterationButtons::ConfigureIterationButtons(bool hideButtons) {
    DespawnIterationButtos();
    if (!parts.shown.model || !parts.shown.IsPlayersOwn()) return;
    for (const Slot type : parts.shown.model->GetAllInteractions()) {
        if (!parts.shown.model->Find(type)) {  // its button would float over nothing
            platform::LogError("Can't find ittenration: {}", platform::NameOf(type));
            continue;
        }
        const char* view = type < Slot::DefaultRoom ? "Iteration Button"_template : "Iteration Default Button"_template;
        const auto button = UIManager::UIPool().Spawn<UIIterationButton>(view, &parts.scene.iterationButtonsParent);
        button->SetUp(parts, type);
        button->GetObject().SetActive(!hideButtons);
        ui_iterationButton.push_back(button);
    }
    // Placed now, without waiting for the next frame's call.
    FollowItems();
}

// They float over their objects, but never over the menus on both sides of the screen.
void IterationButtons::FollowItems() {
    constexpr double Aside = 50;
    const auto [left, right] = parts.scene.hud.FreeWidth();
    for (const auto& button : ui_iterationButton) {
        const RoomObjectSO* slot = parts.shown.model->Find(button->type);
        if (!slot) continue;  // of the room before, while the next one is still being built
        const Vector2 screen = parts.scene.cam.Camera().ToScreen(slot->buttonPosition);
        Vector2 place = parts.scene.iterationButtonsParent.ToLocal(screen);
        const double half = UIIterationButton::Width / 2;
        // Keeps the whole button inside the free width, with a wider margin on the right. With
        // left -400, right 400 and half 60, x stays between -340 and 290. The left bound is
        // applied last, so it wins when there is too little room for both.
        place.x = std::max(std::min(place.x, right - Aside - half), left + half);
        button->GetObject().SetPosition(place);
    }
}

// The button goes back to the pool when the buttons are made anew, so don't keep the pointer
// beyond that.
UIIterationButton* IterationButtons::ButtonOf(Slot type) const {
    for (const auto& button : ui_iterationButton)
        if (button->type == type) return &*button;
    return nullptr;
}

// Needs a model, which ShowIterationButtons tests first. A step stays current until all its types
// are chosen: with two of three done it is still returned. Null means that no step has anything
// open.
const RoomIterationQueueModel* IterationButtons::CurrentStep() const {
    const auto isOpen = [this](Slot type) { return parts.shown.ChoiceFor(type) < 0; };
    const auto& steps = parts.shown.model->iterations;
    const auto step = std::ranges::find_if(
        steps, [&](const RoomIterationQueueModel& each) { return std::ranges::any_of(each.types, isOpen); });
    return step == steps.end() ? nullptr : &*step;
}

void IterationButtons::ShowIterationButtons() {
    if (!parts.shown.model || parts.scene.hud.IsInPictureMode()) return;
    if (needToShowIterationButtons) {
        const RoomIterationQueueModel* step = CurrentStep();
        std::vector<UIIterationButton*> open;
        bool isFresh = true;
        for (const auto& button : ui_iterationButton) {
            const bool isInStep = step && std::ranges::count(step->types, button->type) > 0;
            const bool isChosen = parts.shown.ChoiceFor(button->type) >= 0;
            // One choice in the step is enough to make it no longer fresh, and the remaining
            // buttons then come without the staged entrance.
            if (isInStep && isChosen) isFresh = false;
            if (isInStep && !isChosen)
                open.push_back(&*button);
            else
                button->SetState(false);
        }
        // Entrances still waiting from an earlier call would otherwise switch on buttons that this
        // call has just switched off.
        showInteractionsSeq.Kill();
        showInteractionsSeq = {};
        // In a fresh step three buttons come at 0.5, 0.6 and 0.7 seconds. In one already begun
        // they are switched on at once.
        double at = isFresh ? 0.5 : 0;
        for (UIIterationButton* button : open) {
            if (!isFresh) {
                button->SetState(true);
                continue;
            }
            showInteractionsSeq.Insert(at, [button] { button->SetState(true); });
            at += 0.1;
        }
        if (isFresh && !open.empty()) showInteractionsSeq.Play();
    }
    parts.scene.hud.playBtn->SetActive(MayPlay());
    parts.scene.hud.UpdateCounters();
    // Set back in each call that gets this far, so a hide that asked to keep the buttons away
    // holds for one show only. The play button, the counters and the action are handled even then.
    needToShowIterationButtons = true;
    ActionBus::OnAction("onIterationButtonsShowed"_action);
}

// Picture mode and an event room rule it out before anything else. After that any room but the
// first will do, while in the first one of four things must hold: the tutorial is between its
// start and the pause, it is past the pause, the button was forced, or at least three choices are
// made.
bool IterationButtons::MayPlay() const {
    if (parts.scene.hud.IsInPictureMode() || parts.shown.IsRoomEvent()) return false;
    const int room = UserData::CurrentRoomIndex();
    const int step = parts.tutorials.GetCurrentStepId();
    const bool hasBegun = UserData::GetTutorialStepId(room) > FirstRoomSteps::BeforePlaying;
    return room > 0 || (hasBegun && step < FirstRoomSteps::PlayingPauses) || step > FirstRoomSteps::PlayingGoesOn ||
           hardShowPlayBtn || UserData::GetIterationCountForRoom(room) > 2;
}

// The sequence is stopped first, or its delayed steps would still switch on buttons after they
// were hidden.
void IterationButtons::HideIterationButtons(bool hidePlayBtn, bool needToShowIterationBtns) {
    showInteractionsSeq.Kill();
    needToShowIterationButtons = needToShowIterationBtns;
    for (const auto& button : ui_iterationButton) button->GetObject().SetActive(false);
    if (hidePlayBtn) parts.scene.hud.playBtn->SetActive(false);
    ActionBus::OnAction("iterationButtonsHided"_action);
}

void IterationButtons::CheckAvailableIterationButtons() {
    for (const auto& button : ui_iterationButton)
        if (button->GetObject().IsActiveSelf()) button->CheckAvailable();
}

// Switches the common parent, so each button keeps its own state beneath it.
void IterationButtons::ShowInEventRoom() {
    parts.scene.iterationButtonsParent.SetActive(!parts.shown.IsRoomEvent() ||
                                                 UserData::IsNeedToShowIterationEventButtons());
}

// ---- The play button

void IterationButtons::PreparePlayBtn() {
    constexpr int FirstRoom = 0;
    const bool hasBegun =
        UserData::CurrentRoomIndex() != FirstRoom || UserData::GetIterationCountForRoom(FirstRoom) > 2;
    // Remembered for MayPlay, so that a later ShowIterationButtons doesn't hide the button again
    // because of the tutorial step.
    hardShowPlayBtn = hasBegun;
    parts.scene.hud.playBtn->SetActive(hasBegun ||
                                       UserData::GetTutorialStepId(FirstRoom) > FirstRoomSteps::BeforePlaying);
}

// Ends an earlier pulse first, so that two don't pull at the same scale. The button starts at
// 0.95, where each round ends, and so the loop has no jump.
void IterationButtons::BouncePlayBtn() {
    CheckPlayButtonSequence();
    Object& button = *parts.scene.hud.playBtn;
    button.SetScale(0.95);
    platform::Sequence pulse;
    pulse.Append(platform::ScaleTo(button, 1.1).Over(1));
    pulse.Append(platform::ScaleTo(button, 0.95).Over(1));
    playBtnScaleSeq = pulse.Loop(platform::Endless).Play();
    ActionBus::OnAction("onPlayBtnBounce"_action);
}

// Stopping alone would leave the button at whatever size the pulse had reached.
void IterationButtons::CheckPlayButtonSequence() {
    playBtnScaleSeq.Kill();
    parts.scene.hud.playBtn->SetScale(1);
}

}  // namespace meta
