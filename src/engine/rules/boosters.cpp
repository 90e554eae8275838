/*
 * Takes a booster from the click on its button to its effect on the board. A click passes the
 * checks for lessons, charges and the state of the turn, then SelectBooster arms the kind and
 * darkens the pieces it can't be used on. The next tap on a piece comes in through
 * TryProcessBooster, and Apply strikes or shuffles. Only a use that had an effect is charged and
 * reported; a failed one just deselects. The field _selectedBooster carries the state between
 * these steps, with None when nothing is armed.
 */
#include "engine/rules/boosters.h"

#include <fmt/core.h>

#include <algorithm>
#include <array>
#include <utility>

#include "engine/board/board.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/model/contains.h"
#include "engine/ports/match_manager_base.h"
#include "engine/ports/match_services_base.h"
#include "engine/ports/match_tutorials_base.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/rules/bushes.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/selection.h"
#include "engine/turn/level_life_cycle.h"
#include "engine/turn/m3_engine_line.h"
#include "engine/turn/turn_check.h"
#include "engine/turn/turn_machine.h"

namespace engine {
namespace {

// The kinds that HasAnyFreeBooster asks about; AddTurns0 and AddTurns1 are not among them.
constexpr std::array InLevelBoosters{M3BoosterKind::Shovel, M3BoosterKind::UFO, M3BoosterKind::Tornado,
                                     M3BoosterKind::Cross};

// The levels that teach the player a booster.
constexpr std::array Lessons{
    std::pair{M3BoosterKind::Shovel, 8},
    std::pair{M3BoosterKind::UFO, 14},
};

// A blocker makes any piece a target, even of a kind that the switch refuses.
bool CanBeHitByAShovel(const M3Element& element) {
    if (element.blocker) return true;
    switch (element.kind) {
        case M3ElementKind::Souvenir:
        case M3ElementKind::ImmortalBush:
        case M3ElementKind::Heart:
        case M3ElementKind::HeartPair:
        case M3ElementKind::Lightning:
        case M3ElementKind::Rocket:
            return false;
        case M3ElementKind::JewelryBox:
            return element.lives != 2;  // closed
        default:
            return true;
    }
}

// Marbles under Gold or Turn can still be shuffled; any other blocker holds them in place.
bool CanBeShuffled(const M3Element& element) {
    if (element.kind != M3ElementKind::Marble) return false;
    return !element.blocker || element.blocker->elemBlockerKind == M3ElementBlockerKind::Gold ||
           element.blocker->elemBlockerKind == M3ElementBlockerKind::Turn;
}

}  // namespace

void Boosters::BoosterButtonClicked(M3BoosterKind kind) {
    // While a booster is armed, a click on any button only disarms it, so changing to another kind
    // takes a second click.
    if (_selectedBooster != M3BoosterKind::None) return DeselectBooster(_selectedBooster, true);
    const M3EffectRef& tornado = engine.turnCheck.toranoEffect;
    if (kind == M3BoosterKind::Tornado && tornado && tornado->IsShown()) return;
    MatchTutorialsBase& tutorials = engine.tutorials;
    if (!engine.level.RunnedFromConstructor() && !tutorials.CheckIsBoosterAvailable(kind)) {
        // The earlier routine must stop first, or its pending HideTextBubble would close the new
        // bubble too soon.
        showTutorialBubleCoroutine.Stop();
        showTutorialBubleCoroutine = engine.Start(ShowBoosterIsNotAvailableTooltip(kind));
        return;
    }
    // Free boosters are selected without a look at the charges, so they never lead to the shop
    // popup.
    if (engine.manager.IsBoosterFree(kind)) return TrySelectBooster(kind);
    if (!tutorials.CanSelectBooster(kind)) return;
    if (tutorials.IsBoosterFree(kind)) return TrySelectBooster(kind);
    switch (BoosterCanBeSelected(kind)) {
        case BoosterSelectionResult::NoCharges:
            return engine.ui.ShowBoosterShopPopupCards(kind);
        case BoosterSelectionResult::Activate:
            return TrySelectBooster(kind);
        case BoosterSelectionResult::NotAvailable:
            return;
    }
}

// The state of the turn is tested before the charges. A click at a bad moment therefore does
// nothing, even with no charges left, and doesn't open the shop.
BoosterSelectionResult Boosters::BoosterCanBeSelected(M3BoosterKind kind) const {
    if (!CanStartNextTurnForElement(nullptr) || !engine.selection.selectedElements.empty())
        return BoosterSelectionResult::NotAvailable;
    return engine.level.RunnedFromConstructor() || engine.manager.IsBoosterAvailable(kind)
               ? BoosterSelectionResult::Activate
               : BoosterSelectionResult::NoCharges;
}

// With null the question is about the turn as a whole, and the tests that concern one piece are
// skipped.
bool Boosters::CanStartNextTurnForElement(const M3Element* element) const {
    const TurnMachine& turn = engine.turn;
    if (!engine.tutorials.CanProcessTutorialElementTurn(element, turn.turnsMaked)) return false;
    // Only the limit of the level's own kind counts: on a Time level a turnLimit of 0 blocks
    // nothing.
    const bool isOutOfLimit = (turn.levelLimit == M3LimitKind::Time && turn.timeIntLimit <= 0) ||
                              (turn.levelLimit == M3LimitKind::Turn && turn.turnLimit <= 0);
    if (isOutOfLimit && !engine.level.RunnedFromConstructor()) return false;
    if (engine.goals.CheckAllTaskFinished() || engine.selection.HasDelayedTurn()) return false;
    if (!element) return true;
    if (engine.bushes.IsEaten(*element)) return false;
    // Outside the player's turn a piece can be used once its own delay is over: one with 1.2 is
    // refused at 1.0 and accepted at 1.3.
    return turn.GameState() == M3GameState::PlayerTurn || engine.mainFlow.Elapsed() >= element->selectionAvailableDelay;
}

platform::Routine Boosters::ShowBoosterIsNotAvailableTooltip(M3BoosterKind kind) {
    constexpr double ShowTime = 2;
    constexpr double HideTime = 0.3;
    const std::string text = engine.services.GetUILocalization("booster_available_tooltip");
    // Levels are counted from 0 inside and from 1 for the player, so 8 is shown as 9.
    const int level = engine.tutorials.GetBoosterAvailableLevel(kind) + 1;
    // The format comes from the localization, so fmt can check it only at run time, and a
    // malformed one throws.
    engine.tutorials.ShowTextBubble(fmt::format(fmt::runtime(text), level), BubblePosition::Bottom);
    co_await platform::Seconds(ShowTime);
    engine.tutorials.HideTextBubble();
    co_await platform::Seconds(HideTime);
}

void Boosters::TrySelectBooster(M3BoosterKind kind) {
    const M3BoosterKind selected = _selectedBooster;
    // Picking the armed kind again turns it off and lights the background. A change to another
    // kind leaves it dark, as SelectBooster is about to darken it anyway.
    if (selected != M3BoosterKind::None) DeselectBooster(selected, selected == kind);
    if (selected != kind) SelectBooster(kind);
}

void Boosters::SelectBooster(M3BoosterKind kind) {
    Selection& selection = engine.selection;
    // Selected pieces and pending taps are dropped first, because the next tap on a piece has to
    // choose the booster's target.
    selection.ResetOnceTappedElemDelayedDeselection(false);
    selection.ResetSelectedEvoBomb(true, true, true, true);
    selection.ResetSelectedSpring(true, true);
    selection.ResetSelectedElements(true, true);

    _selectedBooster = kind;
    engine.ui.SetBoosterVisualSelected(kind, true);
    engine.ui.SetSelectedBoosterBlockState(true);
    engine.ui.DarklightBackground(true);
    if (!engine.tutorials.IsTutorialActive() && !engine.level.RunnedFromConstructor())
        engine.ui.ShowBoosterHelpPopup(kind);
    // Empty places hold null. The test used here is the one TryProcessBooster applies to the tap,
    // so the pieces left bright are those that can be used.
    for (M3Element* element : engine.board.elements)
        if (element) engine.visualizer.SetElementDarklighted(*element, !ElementCanBeTargetOfBooster(*element, kind));
    engine.services.OnBoosterSelectStateChanged(kind, true);
}

void Boosters::DeselectBooster(M3BoosterKind kind, bool undarklightBack) {
    // The parameter is a copy, so it still names the booster for the calls below after the field
    // has been cleared.
    _selectedBooster = M3BoosterKind::None;
    engine.tutorials.OnBoosterDeselected();
    engine.ui.HideBoosterHelpPopup();
    if (undarklightBack) {
        engine.ui.SetSelectedBoosterBlockState(false);
        engine.ui.DarklightBackground(false);
    }
    engine.ui.SetBoosterVisualSelected(kind, false);
    engine.services.OnBoosterSelectStateChanged(kind, false);
    engine.visualizer.UndarklightElements();
}

bool Boosters::ElementCanBeTargetOfBooster(const M3Element& element, M3BoosterKind kind) const {
    switch (kind) {
        case M3BoosterKind::Shovel:
            return CanBeHitByAShovel(element);
        case M3BoosterKind::UFO:
            return element.kind == M3ElementKind::Marble;
        case M3BoosterKind::Tornado:
            return CanBeShuffled(element);
        case M3BoosterKind::Cross:
            return true;
        default:
            return false;
    }
}

bool Boosters::HasAnyFreeBooster() const {
    return std::ranges::any_of(InLevelBoosters,
                               [this](M3BoosterKind kind) { return engine.manager.IsBoosterFree(kind); });
}

// True means that the tap has been used up. That includes a piece the booster can't be used on: it
// gets its interactive action, and the booster stays armed.
bool Boosters::TryProcessBooster(M3Element& element, M3Cell* cell) {
    const M3BoosterKind kind = _selectedBooster;
    if (kind == M3BoosterKind::None) return false;
    if (!ElementCanBeTargetOfBooster(element, kind)) {
        engine.selection.DoElementInteractiveAction(element);
        return true;
    }
    FinishTeaching(kind);
    // The action may run later, so the kind is captured and the board is asked again. If another
    // piece stands there by then, the booster is put away without being charged. The check reads
    // the position from the piece, so the pointer must still be valid.
    engine.selection.DoDelayedTurnActionIfNeeded([this, target = &element, kind, cell] {
        const bool isStillThere = engine.board.GetElementAt(target->GetPosition()) == target;
        if (isStillThere)
            ElementSelectedForActiveBooster(target, kind, cell);
        else
            DeselectBooster(kind, true);
    });
    return true;
}

void Boosters::FinishTeaching(M3BoosterKind kind) {
    if (!IsTaughtHere(kind)) return;
    // Only Shovel and UFO have lessons, so past the check above anything that isn't a shovel is a
    // UFO.
    const bool isShovel = kind == M3BoosterKind::Shovel;
    if (isShovel && engine.ui.IsShovelTutorialCompleted) return;
    (isShovel ? engine.ui.IsShovelTutorialCompleted : engine.ui.IsUfoTutorialCompleted) = true;
    engine.tutorials.RemoveTutorialTweenForKey("bombActivation");
}

// Kind and level index are compared as a pair: Shovel is taught at index 8, but not at 14, where
// UFO is.
bool Boosters::IsTaughtHere(M3BoosterKind kind) const {
    return engine.level.IsMain() && Contains(Lessons, std::pair{kind, engine.level.levelIndex});
}

void Boosters::ElementSelectedForActiveBooster(M3Element* element, M3BoosterKind kind, M3Cell* cell) {
    engine.visualizer.ResetTurnHighlighting();
    engine.turn.turnIsDefault = false;  // a booster costs no move
    if (IsTaughtHere(kind) && engine.level.tierIndex == 1 && engine.turn.turnsMaked <= 1)
        engine.tutorials.OnTaughtBoosterUsed();
    // The flag above has to be set before this call, so that whatever the booster starts already
    // sees it. If nothing happened it is put back, and the next move counts as usual.
    if (!Apply(element, kind, cell)) {
        engine.turn.turnIsDefault = true;
        return DeselectBooster(kind, true);
    }
    if (engine.tutorials.IsBoosterFree(kind) && !engine.tutorials.IsTutorialActive()) ++tutorialBoosterUsedCount;
    // Not every kind need have a button, hence the test for null.
    if (MatchBoosterButton* button = engine.ui.GetBoosterByKind(kind)) button->StopTutorialScaleBounce();
    SelectedBoosterUsed(kind);
}

// Answers whether anything has happened.
bool Boosters::Apply(M3Element* element, M3BoosterKind kind, M3Cell* cell) {
    if (kind == M3BoosterKind::Cross) {
        // The cross strikes a cell, so it works without a piece. A given cell wins over the one
        // under the piece, and with neither of them nothing happens.
        M3Cell* middle = cell || !element ? cell : engine.board.GetCellAt(element->GetPosition());
        if (middle) strikes.UseCrossBooster(*middle);
        return middle != nullptr;
    }
    // From here on the boosters act on a piece; without one the use fails and isn't charged.
    if (!element) return false;
    switch (kind) {
        case M3BoosterKind::Shovel:
            strikes.UseShovelBooster(*element);
            return true;
        case M3BoosterKind::UFO:
            strikes.UseUFOBooster(*element);
            return true;
        case M3BoosterKind::Tornado: {
            // A shuffle can fail, and its answer decides whether the booster is charged, but the
            // tornado tutorial stops either way.
            const bool isShuffled = engine.turnCheck.Shuffle(false, element);
            engine.ui.StopTornadoTutorial();
            return isShuffled;
        }
        default:
            return false;
    }
}

void Boosters::SelectedBoosterUsed(M3BoosterKind kind) {
    // Read once before the charge is taken, so the charge and the report agree on whether the use
    // was free.
    const bool isFree = engine.tutorials.IsBoosterFree(kind);
    if (!isFree && !engine.level.RunnedFromConstructor()) engine.manager.OnBoosterUsed(kind);
    isBoosterUsed = true;
    ReportUse(kind, isFree, false);
    // Comes after the charge, so that the button can show the new count.
    engine.ui.UpdateBoosterCount(kind);
    DeselectBooster(kind, true);
}

void Boosters::ReportUse(M3BoosterKind kind, bool isFree, bool isPrebooster) {
    MatchServicesBase& services = engine.services;
    const M3LevelKind levelKind = engine.level.levelKind;
    const int levelIndex = services.GetLevelIndex();
    const int realAttempt = services.RealAttemptCountForM3LevelKind(levelKind);
    // A run from the constructor is kept out of this report, while the one below gets it too. The
    // real attempt count goes to both, the plain one only to the second.
    if (!engine.level.RunnedFromConstructor())
        services.DDNASendBoosterUsed(levelKind, levelIndex, realAttempt, kind, isFree, isPrebooster);
    services.BoosterUsedGained(
        {levelKind, levelIndex, services.AttemptCountForM3LevelKind(levelKind), engine.level.tierIndex}, realAttempt,
        kind, isFree, isPrebooster);
}

// Extra moves are never armed or aimed, so only the report is made: nothing is charged here and
// isBoosterUsed doesn't change.
void Boosters::OnAddMoves() { ReportUse(M3BoosterKind::AddTurns0, false, false); }

void Boosters::OnAddFreeMoves() { ReportUse(M3BoosterKind::AddTurns1, false, false); }

void Boosters::Reset() {
    // Going through DeselectBooster also undoes the darkening and closes the help popup, which
    // clearing the field alone would leave.
    if (_selectedBooster != M3BoosterKind::None) DeselectBooster(_selectedBooster, true);
    // Has to be asked before Stop: a stopped routine no longer gets to hide its own bubble.
    if (showTutorialBubleCoroutine) engine.tutorials.HideTextBubble();
    showTutorialBubleCoroutine.Stop();
    isBoosterUsed = false;
    tutorialBoosterUsedCount = 0;
}

}  // namespace engine
