/*
 * Turns the pieces a player touches into a chain and the finished chain into a turn. SelectElement
 * adds a piece or goes back along the chain and redraws the hints; ProcessSelectionFinished then
 * starts the match loop, drops a short chain, or lets a lone bonus or bomb wait for a second tap.
 * The chain, its last piece, the chosen bonus or bomb and the once-tapped piece are separate
 * members with separate resets, which have to be combined to clear everything. A turn that ends
 * outside the player's turn is parked until PlayDelayedTurn.
 */
#include "engine/rules/selection.h"

#include <algorithm>
#include <array>
#include <map>

#include "engine/board/board.h"
#include "engine/board/m3_data_helper.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/model/contains.h"
#include "engine/model/piece_traits.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/ports/sound_manager_base.h"
#include "engine/rules/bonuses/bonus_activation.h"
#include "engine/rules/move_hint.h"
#include "engine/rules/pieces/bushes.h"
#include "engine/rules/rule_rooms.h"
#include "engine/rules/scores.h"
#include "platform/asked_names.h"

namespace engine {
namespace {

// Orders pieces by number and not by address, so a map of them is walked in the same order on each
// run. Two pieces with equal numbers would share one entry.
struct AsMade {
    bool operator()(const M3Element* a, const M3Element* b) const { return a->number < b->number; }
};

}  // namespace

bool Selection::IsElementSelectable(const M3Element& element) const {
    // The condition of a piece outweighs its kind: even a plain marble is refused while it is in
    // ice or eaten.
    if (IsInIce(element) || rooms.bushes.IsEaten(element)) return false;
    return element.kind == M3ElementKind::Marble || M3DataHelper::ElemKindIsExplosiveBonus(element.kind);
}

bool Selection::CellCanBeConnectedFrom(Position cell, Position last) const {
    const Position step = cell - last;
    if (std::abs(step.Row) > 1 || std::abs(step.Column) > 1) return false;
    // The same cell counts as connected to itself, so callers that do not want this have to
    // exclude it.
    if (step == Position{0, 0}) return true;
    const auto isOpen = [this](Position from, Position side) { return !rooms.board.GetWall(from, side); };
    // A diagonal step is split into two straight ones. From (2, 2) to (3, 3), one way goes through
    // (2, 3) and the other through (3, 2), and both walls on a way must be open.
    const Position rowStep{step.Row, 0};
    const Position columnStep{0, step.Column};
    if (step.Row == 0 || step.Column == 0) return isOpen(last, step);
    // Round a corner there are two ways; one is enough.
    return (isOpen(last, columnStep) && isOpen(last + columnStep, rowStep)) ||
           (isOpen(last, rowStep) && isOpen(last + rowStep, columnStep));
}

// Decides whether a piece may follow the previous one. A first piece only has to be selectable;
// after that come the tests for bonus, distance and walls, bombs, and finally colour.
bool Selection::ElementCanBeSelectedFrom(const M3Element& element, const M3Element* previous, int selectedCount) const {
    if (!IsElementSelectable(element)) return false;
    if (previous && !IsElementSelectable(*previous)) return false;
    if (!previous && selectedCount == 0) return true;
    // A bonus can start a chain but not join one, as the count is then at least 1.
    // GetSelectableNeighborsForElement passes -1, with which a bonus is accepted as a neighbour.
    if (M3DataHelper::KindIsBonus(element.kind)) return selectedCount <= 0;
    // Nothing can be added after a bonus, so its chain stays at one piece.
    if (!previous || M3DataHelper::KindIsBonus(previous->kind)) return false;
    if (!CellCanBeConnectedFrom(element.GetPosition(), previous->GetPosition())) return false;
    const bool isBomb = M3DataHelper::KindIsEvoBomb(element.kind);
    const bool wasBomb = M3DataHelper::KindIsEvoBomb(previous->kind);
    // Bombs connect only with bombs, and their colours play no part.
    if (isBomb || wasBomb) return isBomb && wasBomb;
    // Tested before the chameleon, which would otherwise also match a piece without a colour.
    if (element.color == M3Color::None || previous->color == M3Color::None) return false;
    return previous->color == M3Color::Chameleon || element.color == M3Color::Chameleon ||
           element.color == previous->color;
}

std::vector<M3Element*> Selection::GetSelectableNeighborsForElement(const M3Element& target, int limit) const {
    std::vector<M3Element*> neighbors;
    for (int row = target.row - 1; row <= target.row + 1; ++row) {
        for (int column = target.col - 1; column <= target.col + 1; ++column) {
            M3Element* neighbor = rooms.board.GetElementAt({row, column});
            if (!neighbor || neighbor == &target || !ElementCanBeSelectedFrom(*neighbor, &target, -1)) continue;
            neighbors.push_back(neighbor);
            // The size is compared after a piece has been added, so a limit of 0 or less is never
            // met and all the neighbours that fit are returned.
            if (static_cast<int>(neighbors.size()) == limit) return neighbors;
        }
    }
    return neighbors;
}

std::vector<M3Cell*> Selection::GetConnectableNeighborCellsForCell(const M3Cell& target,
                                                                   const std::vector<M3Cell*>& available) const {
    std::vector<M3Cell*> neighbors;
    for (int row = target.row - 1; row <= target.row + 1; ++row) {
        for (int column = target.col - 1; column <= target.col + 1; ++column) {
            const Position at{row, column};
            M3Cell* cell = rooms.board.GetCellAt(at);
            // Cells off the board and cells not offered by the caller drop out before the walls
            // are looked at.
            if (!cell || cell == &target || !Contains(available, cell)) continue;
            if (CellCanBeConnectedFrom(at, target.GetPosition())) neighbors.push_back(cell);
        }
    }
    return neighbors;
}

M3SelectionResult Selection::SelectElement(M3Element& element) {
    // Touching a piece that is already in the chain means going back, so it never enters twice.
    const M3SelectionResult result = Contains(selectedElements, &element) ? Deselect(element) : Append(element);
    // Nothing has changed in these two cases, so the bubble, the sound and the highlights stay as
    // they are.
    if (result == M3SelectionResult::Failed || result == M3SelectionResult::Skip) return result;

    const int count = static_cast<int>(selectedElements.size());
    if (count > 0) {
        rooms.ui.ShowMatchBubble(rooms.scores.GenerateScorePosition(element.GetPosition()), count);
        PlaySelectionSound();
    }
    // A chosen bomb shows the cells it would hit, which replaces the shading by what can still
    // join.
    if (selectedEvoBomb) {
        UpdateEvoBombsEffectors(true);
    } else {
        if (!selectedBonus) {
            if (count < evoBombMinCount)
                rooms.visualizer.ResetEvobombPreappear();
            else
                rooms.visualizer.TurnOnEvobombPreappearOnElement(*lastSelectedElement, count);
        }
        UpdateElementsHighlightion();
    }
    return result;
}

M3SelectionResult Selection::Append(M3Element& element) {
    // While a piece waits for its second tap, another one need not be its neighbour or match its
    // colour; being selectable is enough. The wait is completed here and not merely killed.
    if (onceTappedElement) {
        if (!IsElementSelectable(element)) return M3SelectionResult::Failed;
        ResetOnceTappedElemDelayedDeselection(true);
    } else if (!ElementCanBeSelectedFrom(element, lastSelectedElement, static_cast<int>(selectedElements.size()))) {
        return M3SelectionResult::Failed;
    }
    const bool isBonus = M3DataHelper::KindIsBonus(element.kind);
    const bool isBomb = M3DataHelper::KindIsEvoBomb(element.kind);
    if (isBonus || isBomb) {
        // Kills a pending wait, whose callback would otherwise clear the selection that is being
        // made now.
        ResetOnceTappedElemDelayedDeselection(false);
        // Both are written each time, so choosing a bomb lets go of a bonus and the other way
        // round.
        selectedBonus = isBonus ? &element : nullptr;
        selectedEvoBomb = isBomb ? &element : nullptr;
    }
    rooms.visualizer.ResetTurnHighlighting();
    // Kept before it is overwritten, as the connection line starts there.
    M3Element* previous = lastSelectedElement;
    selectedElements.push_back(&element);
    lastSelectedElement = &element;
    SetVisualSelectedForElement(true, element, selectedElements.size() > 1);
    if (selectedElements.size() > 1 && previous) rooms.visualizer.CreateConnectionLine(*previous, element);
    return M3SelectionResult::Selected;
}

M3SelectionResult Selection::Deselect(M3Element& element) {
    const std::size_t count = selectedElements.size();
    switch (DeselectionMode) {
        case M3DeselectionMode::DeselectOnlyLast:
        case M3DeselectionMode::DeselectByDistance:
            // Going back means touching the last piece but one. In a chain A, B, C, touching B
            // removes C, while touching A or C is skipped.
            if (count < 2 || selectedElements[count - 2] != &element) return M3SelectionResult::Skip;
            RemoveLast();
            return M3SelectionResult::Deselected;
        case M3DeselectionMode::DeselectToCurrent:
            if (count < 2) return M3SelectionResult::Skip;
            while (lastSelectedElement != &element) RemoveLast();
            return M3SelectionResult::Deselected;
        case M3DeselectionMode::Unset:
            break;
    }
    return M3SelectionResult::None;
}

// Needs at least two pieces, since the new last one is read right after the removal; Deselect
// checks this.
void Selection::RemoveLast() {
    M3Element& last = *selectedElements.back();
    rooms.visualizer.RemoveConnectionLine(last);
    selectedElements.pop_back();
    SetVisualSelectedForElement(false, last, false);
    lastSelectedElement = selectedElements.back();
    // In a chain of bombs the chosen one follows the end of the chain, so the marked cells belong
    // to the bomb now last.
    if (M3DataHelper::KindIsEvoBomb(lastSelectedElement->kind)) selectedEvoBomb = lastSelectedElement;
}

void Selection::PlaySelectionSound() {
    // A range whose end lies before its start turns the sound off, and clamp must not be called
    // with such bounds.
    if (SelectionLastSoundIndex < SelectionFirstSoundIndex) return;
    // The sound follows the length of the chain and stays at the last one: in a range of 1 to 19,
    // a chain of 25 plays 19.
    int index =
        std::clamp(static_cast<int>(selectedElements.size()), SelectionFirstSoundIndex, SelectionLastSoundIndex);
    if (SelectionSoundRandomize) {
        // Draws again until the sound differs from the one before. A range of a single sound is
        // exempt, as the loop would never end.
        do {
            index = platform::Random::ForLooks().Whole(SelectionFirstSoundIndex, SelectionLastSoundIndex + 1);
        } while (SelectionFirstSoundIndex != SelectionLastSoundIndex && index == _lastSelectionSoundIndexPlayed);
        _lastSelectionSoundIndexPlayed = index;
    }
    rooms.soundManager.PlaySound(platform::Numbered("element_select_{1..19}"_sound, index), {.isHeard = false});
}

void Selection::SetSelectedElements(std::vector<M3Element*> elements, M3Element* last) {
    // Replaces the chain without touching visuals or the chosen bonus and bomb; the caller must
    // pass a last piece that fits the list.
    selectedElements = std::move(elements);
    lastSelectedElement = last;
}

void Selection::SetVisualSelectedForElement(bool selected, M3Element& element, bool showPlus) {
    // The animation is tried first in any case; the bubble follows only if it succeeded and more
    // than one piece is selected.
    if (rooms.visualizer.TryAnimateSelected(element, selected) && showPlus)
        rooms.ui.ShowMatchBubble(rooms.scores.GenerateScorePosition(element.GetPosition()),
                                 static_cast<int>(selectedElements.size()));
}

// Dims all but what the selected bomb would hit, and what the bombs that it sets off would hit in turn.
void Selection::UpdateEvoBombsEffectors(bool animate) {
    std::vector<M3Cell*> marked;
    // Counts the hits on bombs that have not gone off yet. The chosen one starts with a single hit
    // and must not be null here.
    std::map<M3Element*, int, AsMade> hits{{selectedEvoBomb, 1}};
    std::vector<M3Element*> done;
    for (bool found = true; found;) {
        std::vector<M3Element*> ready;
        // A bomb goes off once its hits cover its own lives and those of its blocker: one life
        // inside a blocker with one life takes two hits.
        for (const auto& [bomb, count] : hits)
            if (count >= bomb->lives + (bomb->blocker ? bomb->blocker->lives : 0)) ready.push_back(bomb);
        found = !ready.empty();
        // Moves the whole round to done before any target is counted, so bombs that go off
        // together do not hit each other again. It uses its own list because erasing inside the
        // loop over the map would invalidate the iterator. As no bomb returns from done, the
        // rounds come to an end.
        for (M3Element* bomb : ready) {
            hits.erase(bomb);
            done.push_back(bomb);
        }
        for (M3Element* bomb : ready)
            for (M3Element* target : EvoBombTargets(*bomb, marked))
                if (M3DataHelper::KindIsEvoBomb(target->kind) && !Contains(done, target)) ++hits[target];
    }
    for (M3Cell* cell : m_evoEffectors)
        if (!Contains(marked, cell)) rooms.visualizer.SetEvoBombEffectorActive(*cell, animate);
    m_evoEffectors = marked;
    std::vector<M3Element*> hit;
    for (M3Cell* cell : m_evoEffectors) {
        rooms.visualizer.SetEvoBombEffectorActive(*cell, animate);
        hit.push_back(rooms.board.GetElementAt(cell->GetPosition()));
    }
    for (M3Element* element : rooms.board.Elements())
        if (element) rooms.visualizer.SetElementDarklighted(*element, !Contains(hit, element));
}

std::vector<M3Element*> Selection::EvoBombTargets(M3Element& bomb, std::vector<M3Cell*>& marked) const {
    std::vector<M3Cell*> cells = rooms.bonuses.GetCellTargetsForEvoBomb(bomb, false);
    // The bomb's own cell is marked as well, but the bomb is not one of its own targets.
    if (M3Cell* own = rooms.board.GetCellAt(bomb.GetPosition()); own && !Contains(cells, own)) cells.push_back(own);
    std::vector<M3Element*> targets;
    for (M3Cell* cell : cells) {
        M3Element* element = rooms.board.GetElementAt(cell->GetPosition());
        // Cells without a piece are neither targets nor marked.
        if (!element) continue;
        if (element != &bomb) targets.push_back(element);
        if (!Contains(marked, cell)) marked.push_back(cell);
    }
    return targets;
}

// Dims pieces that cannot join the selection. Most marbles stay bright, whatever their colour.
void Selection::UpdateElementsHighlightion() {
    const bool holdsBonus = std::ranges::any_of(
        selectedElements, [](M3Element* element) { return M3DataHelper::ElemKindIsExplosiveBonus(element->kind); });
    const M3Color lastColor = lastSelectedElement ? lastSelectedElement->color : M3Color::None;
    for (M3Element* element : rooms.board.Elements()) {
        if (!element) continue;
        const auto dim = [&](bool dark) { rooms.visualizer.SetElementDarklighted(*element, dark); };
        // The order decides: ice darkens even a selected piece, and a selected piece stays bright
        // whatever its kind. A piece that fits none of the branches keeps its present shade.
        if (IsInIce(*element))
            dim(true);
        else if (Contains(selectedElements, element))
            dim(false);
        else if (TraitsOf(element->kind).line != PieceTraits::Joins)
            dim(true);
        else if (element->kind == M3ElementKind::Marble && element->color == M3Color::Chameleon)
            dim(holdsBonus);
        else if (element->kind == M3ElementKind::IceBomb)
            dim(holdsBonus || (lastColor != M3Color::Chameleon && element->color != lastColor));
    }
}

void Selection::ProcessSelectionFinished() {
    if (selectedEvoBomb || selectedBonus) {
        // The first tap on a lone bonus or bomb only selects it. At the second tap SelectElement
        // skips the piece, as it is already in the chain, and this test then lets the turn go
        // ahead.
        if (selectedElements.size() <= 1 && !IsOnceTappedEqualsSelectedBonus()) {
            WaitForSecondTap();
            return rooms.ui.HideMatchBubble();
        }
        // The timer is killed first, or it could clear the selection before a parked turn gets to
        // use it.
        ResetOnceTappedElemDelayedDeselection(false);
        // The resets sit inside the action, after the call that starts the match loop, so the
        // selection is still there when the loop starts, even if the turn was parked.
        DoDelayedTurnActionIfNeeded([this] {
            rooms.visualizer.UndarklightElements();
            isFinished = true;
            rooms.conductor.DefaultMatchLoop();
            ResetSelectedEvoBomb(false, true, false, false);
            ResetSelectedSpring(false, true);
            ResetSelectedElements(false, false);
        });
        return rooms.ui.HideMatchBubble();
    }
    rooms.visualizer.UndarklightElements();
    // Too few pieces make no turn: the chain and its visuals are cleared at once and nothing is
    // parked.
    if (static_cast<int>(selectedElements.size()) < MinMatchLength) {
        rooms.moveHint.HighlightTurn(false);
        ResetSelectedElements(true, true);
        rooms.ui.RemoveTetrisElement(-1);
        return rooms.ui.HideMatchBubble();
    }
    DoDelayedTurnActionIfNeeded([this] {
        isFinished = true;
        rooms.conductor.DefaultMatchLoop();
        ResetSelectedElements(false, true);
    });
    rooms.ui.HideMatchBubble();
}

void Selection::WaitForSecondTap() {
    // Kept in a member so that a second tap or a new choice can end the wait; if it runs out, the
    // piece is deselected.
    onceTappedElemDeselectionTween = platform::After(onceTappedElemDeselectionDelay, [this] {
        ResetSelectedEvoBomb(true, true, true, true);
        ResetSelectedSpring(true, true);
        ResetSelectedElements(true, false);
        rooms.moveHint.HighlightTurn(false);
    });
    onceTappedElemDeselectionTween.SetTarget(rooms.routines);
}

bool Selection::IsOnceTappedEqualsSelectedBonus() const {
    // The null test comes first, because with nothing selected all three pointers are null and
    // would compare equal.
    return onceTappedElement && (onceTappedElement == selectedEvoBomb || onceTappedElement == selectedBonus);
}

void Selection::ExpectSecondTap() {
    // Only a lone bonus or bomb can wait for a second tap; with a longer chain or a plain marble
    // the member keeps its value.
    if (selectedElements.size() != 1) return;
    if (selectedEvoBomb)
        onceTappedElement = selectedEvoBomb;
    else if (selectedBonus)
        onceTappedElement = selectedBonus;
}

bool Selection::IsTooFarToGoOn(double distance) const {
    return DeselectionMode == M3DeselectionMode::DeselectByDistance && distance > DeselectionDistance;
}

// Tells whether the cell was marked; its visuals are left to the caller.
bool Selection::ForgetEvoEffector(M3Cell& cell) { return std::erase(m_evoEffectors, &cell) > 0; }

void Selection::DeselectMatch() {
    // Only pieces that still have lives go back to their normal look, each after its own delay.
    // The lives are read now and not when the delay is over.
    for (M3Element* element : selectedElements)
        if (element->lives > 0)
            rooms.mainFlow.InsertCallback(element->flowDelay,
                                          [this, element] { SetVisualSelectedForElement(false, *element, false); });
}

void Selection::DoDelayedTurnActionIfNeeded(std::function<void()> action) {
    // In the player's turn the action runs before this returns, so callers may find the selection
    // already cleared.
    if (rooms.turn.GameState() == M3GameState::PlayerTurn) return action();
    constexpr double Delay = 0.1;
    platform::Sequence parked = rooms.mainFlow.NewSequenceBeside();
    parked.InRealTime();
    parked.Insert(Delay, std::move(action));
    // Stored without being played: the action runs 0.1 after PlayDelayedTurn starts the sequence.
    nextTurnDelayedTween = parked;
}

void Selection::PlayDelayedTurn() { nextTurnDelayedTween.Play(); }

void Selection::ResetSelectedElements(bool deselectView, bool clearDarklightedElements) {
    lastSelectedElement = nullptr;
    onceTappedElement = nullptr;
    if (clearDarklightedElements) rooms.visualizer.ResetHighlighting(true);
    // The list is emptied before the visuals are changed, so the loop works on its own copy. The
    // chosen bonus and bomb are not touched here.
    for (M3Element* element : std::exchange(selectedElements, {})) {
        rooms.visualizer.RemoveConnectionLine(*element);
        if (deselectView) SetVisualSelectedForElement(false, *element, false);
    }
}

void Selection::ResetSelectedEvoBomb(bool deselectView, bool undarklight, bool animateEffectors,
                                     bool removeEvoEffectors) {
    // Comes before the early return, so the marked cells can be cleared even when no bomb is
    // chosen. Without this flag they stay listed.
    if (removeEvoEffectors)
        for (M3Cell* cell : std::exchange(m_evoEffectors, {}))
            rooms.visualizer.SetEvoBombEffectorActive(*cell, animateEffectors);
    if (!selectedEvoBomb) return;
    if (deselectView) SetVisualSelectedForElement(false, *selectedEvoBomb, false);
    selectedEvoBomb = nullptr;
    onceTappedElement = nullptr;
    if (undarklight) rooms.visualizer.UndarklightElements();
}

void Selection::ResetSelectedSpring(bool deselectView, bool undarklight) {
    if (!selectedBonus) return;
    if (deselectView) SetVisualSelectedForElement(false, *selectedBonus, false);
    if (undarklight) rooms.visualizer.UndarklightElements();
    // Unlike the reset of the bomb, this keeps the once-tapped piece; ResetSelectedElements, which
    // both callers run next, clears it.
    selectedBonus = nullptr;
}

void Selection::ResetOnceTappedElemDelayedDeselection(bool finish) {
    // The member is emptied first, so code that runs while the tween is completed finds no wait in
    // progress.
    const platform::Tween waiting = std::exchange(onceTappedElemDeselectionTween, {});
    finish ? waiting.Complete() : waiting.Kill();
}

// Forgets the state without any call to the visualizer. The wait is killed and not completed, so
// its callback has no old pieces to work on, and a parked turn is let go.
void Selection::Reset(bool) {
    ResetOnceTappedElemDelayedDeselection(false);
    nextTurnDelayedTween = {};
    isFinished = false;
    selectedElements.clear();
    m_evoEffectors.clear();
    lastSelectedElement = selectedBonus = selectedEvoBomb = nullptr;
    onceTappedElement = lastInteractedElement = nullptr;
}

void Selection::DoElementInteractiveAction(M3Element& element) {
    // Pieces answer a touch only while nothing is selected and no turn is parked.
    if (!selectedElements.empty() || HasDelayedTurn()) return;
    // Any piece in ice answers; outside ice it takes a kind whose traits say so.
    if (!IsInIce(element) && TraitsOf(element.kind).line != PieceTraits::Answers) return;
    rooms.soundManager.PlaySound("blocker_interaction"_sound, {.randomPitch = true, .isHeard = false});
    rooms.visualizer.AnimateInteractiveAction(element, lastInteractedElement);
}

}  // namespace engine
