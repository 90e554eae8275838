/*
 * Leads a booster from the click on its button to its effect on the board. A click passes the
 * checks of tutorial, price and turn and ends in SelectBooster, which darkens the pieces that
 * cannot be aimed at; the next tap goes through TryProcessBooster to the use function in the Rules
 * table. What that function returns decides whether the booster is spent or put back untouched.
 * The selected kind is the shared state: DeselectBooster clears it at the end of both ways.
 */
#include "engine/rules/boosters/boosters.h"

#include <fmt/core.h>

#include <algorithm>
#include <iterator>
#include <stdexcept>
#include <string>
#include <utility>

#include "engine/board/board.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/model/piece_traits.h"
#include "engine/ports/game_windows.h"
#include "engine/ports/match_analytics.h"
#include "engine/ports/match_manager_base.h"
#include "engine/ports/match_tutorials_base.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/ports/player_progress.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/pieces/bushes.h"
#include "engine/rules/player_hints.h"
#include "engine/rules/rule_rooms.h"
#include "engine/rules/selection.h"
#include "engine/rules/shuffling.h"
#include "platform/asked_names.h"

namespace engine {
namespace {

// A position without a cell counts as free of mist.
bool IsUnderMist(const RuleRooms& rooms, const M3Element& element) {
    const M3Cell* cell = rooms.board.GetCellAt(element.GetPosition());
    return cell && cell->dynamicBlocker;
}

// The order matters: mist rules a piece out whatever it is, and a blocker can be hit whatever it
// holds. So a jewelry box with 2 lives can be hit while it has a blocker, but not without one.
bool CanBeHitByAShovel(const RuleRooms& rooms, const M3Element& element) {
    if (IsUnderMist(rooms, element)) return false;
    if (element.blocker) return true;
    if (element.kind == M3ElementKind::JewelryBox) return element.lives != 2;  // 2: closed
    if (element.kind == M3ElementKind::Cupcake) return element.lives > 0;      // else it waits for its group
    return TraitsOf(element.kind).shovel != PieceTraits::Never;
}

// The vacuum reaches all marbles of the tapped one's colour that no mist hides, so one of them is enough.
bool CanBeTakenByTheVacuum(const RuleRooms& rooms, const M3Element& element) {
    // The tapped marble may itself be under mist: a hidden red one is accepted as long as another
    // red one is in sight.
    return element.kind == M3ElementKind::Marble &&
           std::ranges::any_of(rooms.board.Elements(), [&](const M3Element* other) {
               return other && other->kind == M3ElementKind::Marble && other->color == element.color &&
                      !IsUnderMist(rooms, *other);
           });
}

// What a use function gets to work with. Either pointer may be null, so each function checks the
// one it needs.
struct Strike {
    RuleRooms& rooms;
    BoosterStrikes& strikes;
    M3Element* element;  // none where the cross is used on an empty cell
    M3Cell* cell;
};

// The pointer is only compared with null after the strike, not followed, so it does not matter
// what the strike did to the piece.
bool Dig(const Strike& at) {
    if (at.element) at.strikes.UseShovelBooster(*at.element);
    return at.element;
}

bool Vacuum(const Strike& at) {
    if (at.element) at.strikes.UseUFOBooster(*at.element);
    return at.element;
}

// A shuffle that fails returns false, and the tornado is then not spent. The tutorial is stopped
// in both cases.
bool Sweep(const Strike& at) {
    if (!at.element) return false;
    const bool isShuffled = at.rooms.conductor.Shuffle(false, at.element);
    at.rooms.ui.StopTornadoTutorial();
    return isShuffled;
}

// The given cell wins; without one the piece's position decides. With neither there is no middle,
// and the cross is not spent.
bool Cross(const Strike& at) {
    M3Cell* middle = at.cell || !at.element ? at.cell : at.rooms.board.GetCellAt(at.element->GetPosition());
    if (middle) at.strikes.UseCrossBooster(*middle);
    return middle;
}

// What each booster may be used on, and what it does there.
constexpr struct BoosterRule {
    M3BoosterKind kind;
    bool (*canHit)(const RuleRooms& rooms, const M3Element& element);
    bool (*use)(const Strike& at);  // whether anything has happened
} Rules[]{
    {M3BoosterKind::Shovel, CanBeHitByAShovel, Dig},
    {M3BoosterKind::UFO, CanBeTakenByTheVacuum, Vacuum},
    {M3BoosterKind::Tornado, [](const RuleRooms&, const M3Element& element) { return IsShufflable(element); }, Sweep},
    {M3BoosterKind::Cross, [](const RuleRooms&, const M3Element&) { return true; }, Cross},
};

// Returns null for a kind that has no row, such as None or ReverseTurn. The table is static, so
// the pointer stays valid.
const BoosterRule* FindRule(M3BoosterKind kind) {
    const auto* rule = std::ranges::find(Rules, kind, &BoosterRule::kind);
    return rule == std::end(Rules) ? nullptr : rule;
}

}  // namespace

void Boosters::BoosterButtonClicked(M3BoosterKind kind) {
    // Any button puts the selected booster back and does no more. With the shovel selected, a
    // click on the UFO drops the shovel, and a second click is needed to take the UFO.
    if (_selectedBooster != M3BoosterKind::None) return DeselectBooster(_selectedBooster, true);
    if (kind == M3BoosterKind::Tornado && rooms.shuffling.IsBrushShown()) return;
    MatchTutorialsBase& tutorials = rooms.tutorials;
    if (!rooms.level.RunnedFromConstructor() && !tutorials.CheckIsBoosterAvailable(kind)) {
        // The earlier tooltip is stopped first, or its end would hide the new bubble too soon.
        showTutorialBubleCoroutine.Stop();
        showTutorialBubleCoroutine = rooms.routines.Start(ShowBoosterIsNotAvailableTooltip(kind));
        return;
    }
    // What the manager gives for free skips the tutorial's veto and the checks of turn and
    // charges. What the tutorial gives for free has to pass CanSelectBooster, but skips the other
    // two.
    if (rooms.manager.IsBoosterFree(kind)) return TrySelectBooster(kind);
    if (!tutorials.CanSelectBooster(kind)) return;
    if (tutorials.IsBoosterFree(kind)) return TrySelectBooster(kind);
    switch (BoosterCanBeSelected(kind)) {
        case BoosterSelectionResult::NoCharges:
            return rooms.ui.ShowBoosterShopPopupCards(kind);
        case BoosterSelectionResult::Activate:
            return TrySelectBooster(kind);
        case BoosterSelectionResult::NotAvailable:
            return;
    }
}

BoosterSelectionResult Boosters::BoosterCanBeSelected(M3BoosterKind kind) const {
    // Null asks about the turn in general, without a certain piece. Pieces that are already
    // selected also block the booster.
    if (!CanStartNextTurnForElement(nullptr) || !rooms.selection.SelectedElements().empty())
        return BoosterSelectionResult::NotAvailable;
    return rooms.level.RunnedFromConstructor() || rooms.manager.IsBoosterAvailable(kind)
               ? BoosterSelectionResult::Activate
               : BoosterSelectionResult::NoCharges;
}

bool Boosters::CanStartNextTurnForElement(const M3Element* element) const {
    const TurnFacts& turn = rooms.turn;
    if (!rooms.tutorials.CanProcessTutorialElementTurn(element, turn.turnsMaked)) return false;
    if (turn.IsOutOfLimit() && !rooms.level.RunnedFromConstructor()) return false;
    if (rooms.goals.CheckAllTaskFinished() || rooms.selection.HasDelayedTurn()) return false;
    // From here on the checks are about the piece itself, so a call without one ends with yes.
    if (!element) return true;
    if (rooms.bushes.IsEaten(*element)) return false;
    // Outside the player's turn a piece can still be played once the main flow has run for as long
    // as its own delay.
    return turn.GameState() == M3GameState::PlayerTurn || rooms.mainFlow.Elapsed() >= element->selectionAvailableDelay;
}

platform::Routine Boosters::ShowBoosterIsNotAvailableTooltip(M3BoosterKind kind) {
    constexpr double ShowTime = 2;
    constexpr double HideTime = 0.3;
    const std::string text = rooms.windows.GetUILocalization("booster_available_tooltip"_text);
    // The level is counted from one for the player: a returned 4 is shown as 5.
    const int level = rooms.tutorials.GetBoosterAvailableLevel(kind) + 1;
    // The text is known only at run time, so its placeholder is not checked by the compiler; a
    // translation with a broken one makes the formatting throw.
    rooms.tutorials.ShowTextBubble(fmt::format(fmt::runtime(text), level), BubblePosition::Bottom);
    co_await platform::Seconds(ShowTime);
    rooms.tutorials.HideTextBubble();
    co_await platform::Seconds(HideTime);
}

void Boosters::TrySelectBooster(M3BoosterKind kind) {
    // Read before DeselectBooster sets the field to None, since the second comparison needs the
    // old value. The same kind again means switching off; another kind replaces it, and the
    // background stays dark in between.
    const M3BoosterKind selected = _selectedBooster;
    if (selected != M3BoosterKind::None) DeselectBooster(selected, selected == kind);
    if (selected != kind) SelectBooster(kind);
}

void Boosters::SelectBooster(M3BoosterKind kind) {
    // Thrown before anything has changed, so a kind without a rule leaves the old selection of
    // pieces and the screen as they were.
    if (!FindRule(kind)) throw std::logic_error("the board has no rule for the booster " + platform::NameOf(kind));
    Selection& selection = rooms.selection;
    // Pieces selected for a normal move are let go first, so that the next tap belongs to the
    // booster alone.
    selection.ResetOnceTappedElemDelayedDeselection(false);
    selection.ResetSelectedEvoBomb(true, true, true, true);
    selection.ResetSelectedSpring(true, true);
    selection.ResetSelectedElements(true, true);

    _selectedBooster = kind;
    rooms.ui.SetBoosterVisualSelected(kind, true);
    rooms.ui.SetSelectedBoosterBlockState(true);
    rooms.ui.DarklightBackground(true);
    if (!rooms.tutorials.IsTutorialActive() && !rooms.level.RunnedFromConstructor())
        rooms.ui.ShowBoosterHelpPopup(kind);
    // The same question is asked again at the tap, so what is lit here matches what will be
    // accepted. The board's list may hold nulls.
    for (M3Element* element : rooms.board.Elements())
        if (element) rooms.visualizer.SetElementDarklighted(*element, !ElementCanBeTargetOfBooster(*element, kind));
    rooms.windows.OnBoosterSelectStateChanged(kind, true);
}

// With undarklightBack false the block and the dark background stay, which suits a switch to
// another booster, as SelectBooster would set both again. The pieces are lit again in either case.
void Boosters::DeselectBooster(M3BoosterKind kind, bool undarklightBack) {
    _selectedBooster = M3BoosterKind::None;
    rooms.tutorials.OnBoosterDeselected();
    rooms.ui.HideBoosterHelpPopup();
    if (undarklightBack) {
        rooms.ui.SetSelectedBoosterBlockState(false);
        rooms.ui.DarklightBackground(false);
    }
    rooms.ui.SetBoosterVisualSelected(kind, false);
    rooms.windows.OnBoosterSelectStateChanged(kind, false);
    rooms.visualizer.UndarklightElements();
}

void Boosters::PutBack() {
    if (_selectedBooster != M3BoosterKind::None) DeselectBooster(_selectedBooster, true);
}

// A kind without a rule has no targets.
bool Boosters::ElementCanBeTargetOfBooster(const M3Element& element, M3BoosterKind kind) const {
    const BoosterRule* rule = FindRule(kind);
    return rule && rule->canHit(rooms, element);
}

bool Boosters::HasAnyFreeBooster() const {
    return std::ranges::any_of(Rules, [this](const auto& rule) { return rooms.manager.IsBoosterFree(rule.kind); });
}

// True means that the tap is used up, which also holds for a piece the booster cannot hit: it just
// gets its own reaction, and the booster stays selected.
bool Boosters::TryProcessBooster(M3Element& element, M3Cell* cell) {
    const M3BoosterKind kind = _selectedBooster;
    if (kind == M3BoosterKind::None) return false;
    if (!ElementCanBeTargetOfBooster(element, kind)) {
        rooms.selection.DoElementInteractiveAction(element);
        return true;
    }
    rooms.hints.OnBoosterAimed(kind);
    rooms.selection.DoDelayedTurnActionIfNeeded([this, target = &element, kind, cell] {
        // The board may have changed by the time this action runs. If another piece or none stands
        // at the position, the booster is put back and not spent.
        const bool isStillThere = rooms.board.GetElementAt(target->GetPosition()) == target;
        if (isStillThere)
            ElementSelectedForActiveBooster(target, kind, cell);
        else
            DeselectBooster(kind, true);
    });
    return true;
}

// The piece may be null when the cross is aimed at an empty cell; then the cell has to be given.
void Boosters::ElementSelectedForActiveBooster(M3Element* element, M3BoosterKind kind, M3Cell* cell) {
    rooms.visualizer.ResetTurnHighlighting();
    // Set before the use, because the strike runs its match loop inside that call. If nothing
    // happens, the flag is set back to true, so that the player's next move counts again.
    rooms.conductor.SetNextLoopIsMove(false);
    rooms.hints.OnBoosterUsed(kind);
    // Asked before it is used: its turn begins the tutorial's next step, where another booster may be free.
    const bool isFree = rooms.tutorials.IsBoosterFree(kind);
    const bool isTaught = rooms.tutorials.IsTutorialActive();
    const BoosterRule* rule = FindRule(kind);
    if (!rule || !rule->use({rooms, strikes, element, cell})) {
        rooms.conductor.SetNextLoopIsMove(true);
        return DeselectBooster(kind, true);
    }
    // Counts free uses outside an active tutorial, judged by the state before the strike.
    if (isFree && !isTaught) ++tutorialBoosterUsedCount;
    if (MatchBoosterButton* button = rooms.ui.GetBoosterByKind(kind)) button->StopTutorialScaleBounce();
    SelectedBoosterUsed(kind, isFree);
}

// A free booster is not booked with the manager, but it is still reported and marks the match as
// one with a booster used. The count on the button is refreshed after the booking, so that it
// shows the new number.
void Boosters::SelectedBoosterUsed(M3BoosterKind kind, bool isFree) {
    if (!isFree && !rooms.level.RunnedFromConstructor()) rooms.manager.OnBoosterUsed(kind);
    isBoosterUsed = true;
    ReportUse(kind, isFree, false);
    rooms.ui.UpdateBoosterCount(kind);
    DeselectBooster(kind, true);
}

void Boosters::ReportUse(M3BoosterKind kind, bool isFree, bool isPrebooster) {
    const M3LevelKind levelKind = rooms.level.levelKind;
    const int levelIndex = rooms.progress.GetLevelIndex();
    const int realAttempt = rooms.progress.RealAttemptCountForM3LevelKind(levelKind);
    // A level run from the constructor sends no event here, while the second report below goes out
    // in both cases.
    if (!rooms.level.RunnedFromConstructor())
        rooms.analytics.DDNASendBoosterUsed(levelKind, levelIndex, realAttempt, kind, isFree, isPrebooster);
    const int attempt = rooms.progress.AttemptCountForM3LevelKind(levelKind);
    rooms.analytics.BoosterUsedGained({levelKind, levelIndex, attempt, rooms.level.tierIndex}, realAttempt, kind,
                                      isFree, isPrebooster);
}

// Both kinds of added moves are reported as not free; the booster kind alone tells them apart.
void Boosters::OnAddMoves() { ReportUse(M3BoosterKind::AddTurns0, false, false); }

void Boosters::OnAddFreeMoves() { ReportUse(M3BoosterKind::AddTurns1, false, false); }

void Boosters::Reset(bool) {
    PutBack();
    // Hidden by hand, because the routine is stopped before it can reach its own call that hides
    // the bubble.
    if (showTutorialBubleCoroutine) rooms.tutorials.HideTextBubble();
    showTutorialBubleCoroutine.Stop();
    isBoosterUsed = false;
    tutorialBoosterUsedCount = 0;
}

}  // namespace engine
