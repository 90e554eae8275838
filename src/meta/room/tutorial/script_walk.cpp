/*
 * Plays a room's script through without any screens, to find a step that would never end.
 * FaultOnTheWay hands the steps in order to one Walk, which carries the number of choices and the
 * actions still to come from step to step. For each step it notes what the step causes by itself,
 * then lets pending actions arrive, then plays a level or chooses things until the finishAction
 * turns up. A step that can't end throws, and its text becomes the answer.
 */
#include "meta/room/tutorial/script_walk.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <stdexcept>
#include <string_view>
#include <utility>

#include "meta/ports/first_room_steps.h"

namespace meta {
namespace {

using Step = TutorialStepModel;
using Type = TutorialStepType;

constexpr std::string_view ChoiceMade = "onIterationMaked", TalkOver = "onDialogClosed";

// What a step brings about by itself, or by what it shows the player.
constexpr struct {
    // A type may have several rows, as OpenDialog has for the chat's opening and its end. Comes
    // notes them all.
    Type step;
    // Compared letter by letter with the script's finishAction, so the odd spellings have to stay
    // as they are in the scripts.
    std::string_view action;
} Outcomes[]{{Type::OpenDialogsWindow, "dialogsOpened"},
             {Type::WaitMessage, "messageReceived"},
             {Type::HighlightMenuInDialog, TalkOver},
             {Type::HighlightTaskMenu, "onMenuFromDialogsClicked"},
             {Type::HighlightTaskMenuButton, "onTasksClicked"},
             {Type::HighlightTask, "taskSelected"},
             {Type::CloseDialogWindow, TalkOver},
             {Type::OpenDialogWindow, "chatOpened"},
             {Type::OpenDialogWindow, TalkOver},
             {Type::OpenDeliverPopup, "onDeliverPopupOpened"},
             {Type::OpenDeliverPopup, "onDeliverPopupClosed"},
             {Type::ShowIterationsButtons, "onIterationButtonsShowed"},
             {Type::HighlightInstagramMenu, "onInstagramClicked"},
             {Type::OpenCommingSoonPopup, "commingSoonPopupOpened"},
             {Type::CaptureScreenshot, "captureScreenShot"},
             {Type::OpenDialog, "chatOpened"},
             {Type::OpenDialog, TalkOver},
             {Type::OpenWelcomeWindow, "welcomeOpened"},
             {Type::ClearDialogs, "dialogsCleared"},
             {Type::ShowDialogsItems, "dialogsShowed"},
             {Type::HighlightMessagesMenu, "onMessagesClicked"},
             {Type::HighlightInstagramMenuBtn, "onMenuFromInstagramClicked"},
             {Type::HighlightInstagramMenuBtn, "onInstagramHided"},
             {Type::StartCameraTutorialFlow, "cameraTutorialFinished"},
             {Type::EnterName, "nameEntered"},
             {Type::HighlightMenuInRoom, "onRoomMenuClicked"},
             {Type::ShowTooltip, "TooltipShowed"},
             {Type::SendMessage, "chatOpened"},
             {Type::SendMessage, TalkOver},
             {Type::HideCloseBtnInDialog, "hideDialogCloseBtn"},
             {Type::HighlightPlayBtn, "onPlayBtnHighlighted"},
             {Type::HideIterationButtons, "iterationButtonsHided"},
             {Type::BouncePlayBtn, "onPlayBtnBounce"},
             {Type::ShowTutorialTooltip, "TooltipShowed"},
             {Type::ShowPlayButtonClickEffect, "clickEffectShowed"},
             {Type::ShowInstagramButton, "onInstagramButtonShowed"},
             {Type::ClickOnInstagramComment, "onCommentClicked"},
             {Type::ShowNewRoomBtnInDialog, "roomSwitchEnabled"},
             {Type::ShowNewRoomBtnInDialog, TalkOver},
             {Type::HighlightDialogBottomCloseBtn, TalkOver},
             {Type::CallIterationMade, "called"},
             {Type::CallIterationMade, TalkOver},
             {Type::InstagramHighlightFirstPost, "onInstaPostClicked"},
             {Type::ShowFinishAnimation, "finishAnimationCompleted"},
             {Type::ShowRoomCompletedPopup, "roomCompletePopup_closed"},
             {Type::HighlightNextRoom, "roomSelected"},
             {Type::OpenInstagramPost, "onInstagramHided"}};

// Stands for one player in one room. It keeps a reference to the room, which must outlive it.
class Walk {
public:
    Walk(const game::RoomSO& itsRoom, bool isLastRoom) : room(itsRoom), isLast(isLastRoom) {}

    // Throws what holds the player up there.
    void Take(const Step& step) {
        // Only this list starts afresh. What is still coming stays, so an action left over from
        // one step can end a later one.
        happened.clear();
        // With 7 of 8 things chosen, a step that leads out of the room is a fault, and so is one
        // that comes while TalkOver is still pending.
        if (IsLeaving(step)) {
            if (choices < Things()) Fail("comes when only {} of the room's {} things are chosen", choices, Things());
            if (std::ranges::count(coming, TalkOver) > 0)
                Fail("comes while the last choice is still talked about; a step CallIterationMade before it waits");
        }
        // This has to come before Comes, which looks for the noted choice and makes no choices for
        // a step of this type.
        if (step.type == Type::IterationMaked) WaitForChoices(step);
        if (Comes(step)) return;
        const std::string known = happened.empty() ? "nothing" : fmt::format("{}", fmt::join(happened, ", "));
        if (step.finishAction.empty()) Fail("has no finishAction, so it never ends; what happens there: {}", known);
        Fail("waits for {}, which doesn't happen there; what does: {}", std::string(step.finishAction), known);
    }

private:
    // The pattern arrives as a parameter, so its placeholders are checked only at run time and
    // must fit the values. FaultOnTheWay catches the runtime_error thrown here.
    template <typename... Values>
    [[noreturn]] static void Fail(std::string_view what, const Values&... values) {
        throw std::runtime_error(fmt::format(fmt::runtime(what), values...));
    }

    static bool IsLeaving(const Step& step) { return IsFinishingRoom(step.type) || step.type == Type::ShowSelectRoom; }
    int Things() const { return static_cast<int>(room.GetAllInteractions().size()); }

    // The iterationId counts from 1. With one thing chosen and an iterationId of 3, two more are
    // chosen. If a price stops that, ChoiceMade is not noted and Take reports the step. Choices
    // made earlier count as well.
    void WaitForChoices(const Step& step) {
        if (step.iterationId < 1 || step.iterationId > Things())
            Fail("has the iterationId {}, but the room has {} things to choose", step.iterationId, Things());
        while (choices < step.iterationId && Choose(step)) continue;
        if (choices >= step.iterationId) Note(ChoiceMade);
    }

    bool Happened(std::string_view action) const { return std::ranges::count(happened, action) > 0; }
    // Keeps each action once, so the list in a fault's text has no repeats.
    void Note(std::string_view action) {
        if (!Happened(action)) happened.push_back(action);
    }

    bool Comes(const Step& step) {
        for (const auto& outcome : Outcomes)
            if (outcome.step == step.type) Note(outcome.action);
        if (step.type == Type::ShowSelectRoom) Note(isLast ? "commingSoonPopupOpened" : "selectRoomShowed");
        // The table has already noted TalkOver for this step. If the step ends on "called"
        // instead, the talk stays pending, and a step that leaves the room right after it is a
        // fault.
        if (step.type == Type::CallIterationMade) coming = {TalkOver};
        // The talk that ends this step is used up here, or it could end a later step a second
        // time.
        if (step.finishAction == TalkOver && Happened(TalkOver)) coming.clear();
        if (Happened(step.finishAction)) return true;
        // These steps end only by what has been noted so far. Playing on or choosing more would
        // not help them.
        if (IsLeaving(step) || step.type == Type::IterationMaked) return false;
        bool hasPlayed = false;
        // Pending actions arrive in order, and those behind the matching one are kept for the next
        // steps. When none are left, the player plays one level at most, then chooses thing by
        // thing. Each choice raises the count, so the loop ends when all is chosen or the next
        // thing can't be paid for.
        do {
            while (!coming.empty()) {
                const std::string_view action = coming.front();
                coming.erase(coming.begin());
                Note(action);
                if (action == step.finishAction) return true;
            }
        } while ((!std::exchange(hasPlayed, true) && Play(step)) || Choose(step));
        return false;
    }

    // ---- What players do while a step waits

    bool MayPlay(const Step& step) const {
        // Both bounds are exclusive. They matter only in room 0, and there only until three things
        // are chosen; in later rooms levels can always be played.
        const bool isTaught = step.id > FirstRoomSteps::BeforePlaying && step.id < FirstRoomSteps::PlayingPauses;
        return room.roomIndex > 0 || isTaught || step.id > FirstRoomSteps::PlayingGoesOn || choices > 2;
    }

    // For the coins, as long as there is something to choose.
    bool Play(const Step& step) {
        // Comes calls this only once the pending actions have run out, so replacing the list loses
        // none.
        if (!MayPlay(step) || choices == Things()) return false;
        coming = {"onLevelWin", "onIterationButtonsShowed", "onRewardsApplied"};
        return true;
    }

    // Things are chosen in the order of GetAllInteractions: with two chosen, the next is at index
    // 2. The check for the end comes first and keeps that index inside the list.
    bool Choose(const Step& step) {
        if (choices == Things()) return false;
        const game::RoomObjectSO* next = room.Find(room.GetAllInteractions()[static_cast<std::size_t>(choices)]);
        // The first look's price stands for the thing, or the default one if it has no looks. A
        // free thing can be chosen even where no level may be played for coins.
        const int price = next->objects.empty() ? next->defaultParams.price : next->objects.front().price;
        if (price > 0 && !MayPlay(step)) return false;
        ++choices;
        coming = {ChoiceMade, "onIterationButtonsShowed", TalkOver};
        // WaitForChoices notes ChoiceMade itself once the count is reached. Left in the list, it
        // could end a later step too.
        if (step.type == Type::IterationMaked) coming.erase(coming.begin());
        return true;
    }

    const game::RoomSO& room;
    const bool isLast;
    int choices = 0;
    std::vector<std::string_view> coming{TalkOver};  // what comes next; at first the end of the story's first talk
    std::vector<std::string_view> happened;          // since the step began
};

}  // namespace

std::string FaultOnTheWay(const std::vector<TutorialStepModel>& steps, const game::RoomSO& room, bool isLastRoom) {
    // This also turns away an empty script, so steps.back() below has an element to refer to.
    if (!std::ranges::count(steps, Type::ShowSelectRoom, &Step::type))
        return "no step has the type ShowSelectRoom, which leads out of the room";
    Walk walk(room, isLastRoom);
    for (const Step& step : steps) try {
            // Compared by address, so only the script's final entry is passed over, even if
            // another has the same content.
            if (&step != &steps.back()) walk.Take(step);  // the last one stays
        } catch (const std::runtime_error& fault) {
            // The first fault ends the walk, as the steps after it would start from a state that
            // no player reaches.
            return fmt::format("the step {} {}", step.id, fault.what());
        }
    return {};
}

}  // namespace meta
