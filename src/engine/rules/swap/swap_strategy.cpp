/*
 * Runs the swap rule as a small state machine. In Matching, OnUpdate asks the conductor for match
 * loops until nothing matches, then WaitInput lets a touch begin. A drag or a second tap leads
 * through Swap into Swapping, and the end of the animation calls ProcessSwap, which either swaps
 * back or spends a move and returns to Matching. The field matches links these steps: it is
 * refilled when the board changes or a swap succeeds, and MatchElements resolves it.
 */
#include "engine/rules/swap/swap_strategy.h"

#include <algorithm>
#include <array>
#include <utility>

#include "engine/board/board.h"
#include "engine/board/engine_input.h"
#include "engine/ports/board_camera.h"
#include "engine/ports/match_keys.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/rules/boosters/boosters.h"
#include "engine/rules/cheats.h"
#include "engine/rules/color_choice.h"
#include "engine/rules/damage.h"
#include "engine/rules/rule_rooms.h"
#include "engine/rules/selection.h"
#include "engine/rules/shuffling.h"
#include "engine/rules/swap/swap_enum_extensions.h"
#include "engine/rules/swap/swap_matching.h"

namespace engine {
namespace {

constexpr int RecolouringPasses = 10;
constexpr int ShuffleAttempts = 10;

// A swapped lightning needs a partner that decides what it does; the other bonuses go off with anything.
bool FiresWith(const M3Element& bonus, const M3Element& other) {
    return bonus.kind == M3ElementKind::Lightning ? SwapEnumExtensions::CanSwapWithLightning(other.kind)
                                                  : SwapEnumExtensions::IsBonus(bonus.kind);
}

// The distance along rows and columns must be exactly 1: a diagonal neighbour gives 2, and the
// piece itself gives 0.
bool AreNeighbours(const M3Element& a, const M3Element& b) {
    return std::abs(a.row - b.row) + std::abs(a.col - b.col) == 1;
}

}  // namespace

void SwapStrategy::Initialize(int, int) {
    swapDetector = {};
    matches.clear();
}

void SwapStrategy::Reset() {
    boardLife = std::make_shared<const bool>(true);
    levelStarted = false;
    isNeedElementsTurn = false;
    state = State::Matching;
    // The field is cleared directly and not through Select, so no call to unmark goes out for a
    // piece of the old board.
    selectedElement = nullptr;
    swapDetector.Reset();
    matches.clear();
}

std::function<void()> SwapStrategy::OnThisBoard(std::function<void()> callback) const {
    // Only a weak pointer is captured. A shared one would keep the old token alive, and callbacks
    // from before a reset would still run on pieces of the new board.
    return [stillThere = std::weak_ptr(boardLife), callback = std::move(callback)] {
        if (!stillThere.expired()) callback();
    };
}

void SwapStrategy::OnElementsChanged() {
    Select(nullptr);
    matches = matchProcessor.FindMatches();
    // Until every marble has a real colour the start is put off, and a later change of the board
    // tries again. Once levelStarted is set, matches are left for OnUpdate to play.
    if (levelStarted || HasOpenColors()) return;
    if (!matches.empty()) RemoveMatchesAtLevelStart();
    levelStarted = true;
}

bool SwapStrategy::HasOpenColors() const {
    return std::ranges::any_of(rooms.board.Elements(), [](const M3Element* element) {
        return element && element->kind == M3ElementKind::Marble &&
               (element->color == M3Color::None || element->color == M3Color::Random);
    });
}

// Gives the centre piece of each match another colour, in at most ten passes. Matches that survive
// them stay in the list and are played like others.
void SwapStrategy::RemoveMatchesAtLevelStart() {
    std::vector<M3Color> colors = rooms.colorChoice.Colors();
    for (int pass = 0; pass < RecolouringPasses && !matches.empty(); ++pass) {
        for (const MatchData& match : matches) {
            M3Element& element = *rooms.board.GetElementAt(match.GetCenter());
            const M3Color old = element.color;
            // The old colour is taken out so that it cannot be chosen again. It goes back only if
            // it was in the list, so a colour foreign to the level never joins the choice.
            const bool isTierColor = std::erase(colors, old) > 0;
            rooms.random.Shuffle(colors);
            for (const M3Color color : colors) {
                element.color = color;
                // The first colour without a match is kept. When each one matches, the last one
                // tried stays, and the next pass may deal with it.
                if (!matchProcessor.HasMatch(element)) break;
            }
            if (isTierColor) colors.push_back(old);
            rooms.visualizer.UpdateElementView(element);
        }
        matches = matchProcessor.FindMatches();
    }
}

// Belts may have moved pieces since the matches were found. Where the player's piece stands is kept.
void SwapStrategy::RefreshMatches() {
    std::vector<MatchData> found = matchProcessor.FindMatches();
    // A match is known again by its two corners. One that has grown, shrunk or moved counts as new
    // and does not inherit the swap point.
    for (MatchData& match : found)
        for (const MatchData& old : matches)
            if (old.leftTop == match.leftTop && old.rightBottom == match.rightBottom) match.SwapPoint = old.SwapPoint;
    matches = std::move(found);
}

void SwapStrategy::OnUpdate() {
    if (state != State::Matching || rooms.turn.GameState() != M3GameState::PlayerTurn) return;
    if (!matches.empty()) return rooms.conductor.DoMatchLoopWithoutTurn();
    // The flag waits while there are matches and is cleared before the extra loop starts, so one
    // move brings one such loop and a later update can reach WaitInput.
    if (std::exchange(isNeedElementsTurn, false)) return rooms.conductor.DoMatchLoopWithoutTurn();
    rooms.selection.SetSelectedElements({}, nullptr);
    state = State::WaitInput;
}

void SwapStrategy::ProcessInput(InputType type, const PointerData& data) {
    switch (type) {
        case InputType::TouchStart:
            return TouchStart(data);
        case InputType::TouchMove:
            return TouchMove(data);
        case InputType::TouchEnd:
            return TouchEnd(data);
        case InputType::Click:
            return;
    }
}

void SwapStrategy::TouchStart(const PointerData& data) {
    // The detector must be idle, so a second finger cannot take over while the first is being
    // followed.
    if (swapDetector.Result() != SwapResult::Initial || state != State::WaitInput ||
        rooms.turn.GameState() != M3GameState::PlayerTurn)
        return;
    M3Element* element = rooms.input.GetTouchedElementSimple(data.position);
    if (element) rooms.visualizer.PlayViewSound(*element, ViewSound::Touch);
    // CanSwapElement has to refuse null, here and in the other touch methods, because an empty
    // cell arrives as null and the piece is dereferenced right after.
    if (matchProcessor.CanSwapElement(element) && rooms.boosters.CanStartNextTurnForElement(element))
        swapDetector.Start(data, *element);
}

void SwapStrategy::TouchMove(const PointerData& data) {
    if (swapDetector.Result() == SwapResult::Initial) return;
    const SwapResult result = swapDetector.Process(data, rooms.camera.DotsPerInch());
    if (result == SwapResult::Detecting) return;
    // Touched must be read before Reset, which forgets the piece. The reset also ends the gesture:
    // after a failed drag, further moves do nothing until a new touch.
    M3Element& element = *swapDetector.Touched();
    const Position direction = swapDetector.Direction();
    swapDetector.Reset();
    Select(nullptr);
    if (result != SwapResult::Swapped) return;

    M3Element* neighbour = rooms.board.GetElementAt(element.GetPosition() + direction);
    if (matchProcessor.CanSwapElement(neighbour)) return Swap(element, *neighbour);
    // Swapping keeps new touches out until the animation reports back. It is set before the call
    // so that it cannot overwrite the state the callback sets.
    state = State::Swapping;
    rooms.visualizer.ShowFailedSwap(element, direction, OnThisBoard([this] { state = State::WaitInput; }));
}

// The detector keeps the finger's number after a reset, so lifting a finger whose drag is over
// still passes the first test. The result is then no longer Detecting, the piece becomes null and
// nothing happens.
void SwapStrategy::TouchEnd(const PointerData& data) {
    if (!swapDetector.IsFollowing(data.pointerId)) return;
    M3Element* element = swapDetector.Result() == SwapResult::Detecting ? swapDetector.Touched() : nullptr;
    swapDetector.Reset();
    if (!matchProcessor.CanSwapElement(element)) return;
    M3Element* first = selectedElement;
    if (first && AreNeighbours(*first, *element)) {
        Select(nullptr);
        Swap(*first, *element);
    } else if (!first && SwapEnumExtensions::IsBonus(element->kind)) {
        // A bonus tapped alone acts as its own partner and fires where it stands. With another
        // piece selected, a bonus that is no neighbour is only selected; tapping the selected
        // piece again changes nothing.
        ProcessSwap(*element, *element);
    } else {
        Select(element);
    }
}

void SwapStrategy::Select(M3Element* element) {
    if (selectedElement == element) return;
    if (selectedElement) rooms.selection.SetVisualSelectedForElement(false, *selectedElement, false);
    selectedElement = element;
    if (element) rooms.selection.SetVisualSelectedForElement(true, *element, false);
}

void SwapStrategy::Swap(M3Element& element, M3Element& other) {
    state = State::Swapping;
    rooms.shuffling.SwapElements(
        element, other, OnThisBoard([this, first = &element, second = &other] { ProcessSwap(*first, *second); }));
}

// Runs after the pieces have changed places, or at once for a tapped bonus. A swap that neither
// fires nor matches is undone and costs no move. A tapped bonus always fires, so it is never
// swapped with itself.
void SwapStrategy::ProcessSwap(M3Element& element, M3Element& other) {
    const bool firesBonus = FiresWith(element, other) || FiresWith(other, element);
    const bool isMatch = matchProcessor.HasMatch(element) || matchProcessor.HasMatch(other);
    if (!firesBonus && !isMatch)
        return rooms.shuffling.SwapElements(other, element, OnThisBoard([this] { state = State::WaitInput; }));

    if (firesBonus) ActivateBonuses(element, other);
    rooms.conductor.HandlePlayerTurn();
    isNeedElementsTurn = true;
    state = State::Matching;
    // Without a match the loop starts here so that the bonus hit is dealt with; otherwise the
    // matches are found now and OnUpdate starts the loop.
    if (!isMatch) return rooms.conductor.DoMatchLoopWithoutTurn();
    matches = matchProcessor.FindMatches();
    // The swap point makes SwapMatching put a new bonus where the player's piece landed and not in
    // the middle of the run.
    for (MatchData& match : matches)
        for (const M3Element* swapped : {&element, &other})
            if (match.Covers(swapped->GetPosition())) match.SwapPoint = swapped->GetPosition();
}

void SwapStrategy::ActivateBonuses(M3Element& element, M3Element& other) {
    // Of two bonuses only the first gets the hit; the pair travels together as the selected
    // elements. A tapped bonus is listed once, not twice.
    const M3Element& fired = SwapEnumExtensions::IsBonus(element.kind) ? element : other;
    rooms.damage.AddDamageTo({.cell = fired.GetPosition(), .type = M3DamageType::Activation});
    std::vector<M3Element*> swapped{&element};
    if (&other != &element) swapped.push_back(&other);
    rooms.selection.SetSelectedElements(std::move(swapped), nullptr);
}

// The arguments are unused, since the matches come from the board itself. The temporary
// SwapMatching points into matches and is gone before the list can change again.
void SwapStrategy::MatchElements(const std::vector<M3Element*>&, M3Element*) {
    if (rooms.turn.GameState() == M3GameState::Win) return;
    RefreshMatches();
    SwapMatching(rooms, matches).Resolve();
}

// Right and Down are enough when all pieces are asked: a swap to the left or upwards is the same
// as the neighbour's swap to the right or down.
bool SwapStrategy::HasTurnWith(const M3Element& element) const {
    if (SwapEnumExtensions::IsBonus(element.kind)) return matchProcessor.CanSwapElement(&element);
    return matchProcessor.HasSwapPatternWith(element, Position::Right) ||
           matchProcessor.HasSwapPatternWith(element, Position::Down);
}

bool SwapStrategy::HasTurn() {
    return !matches.empty() || std::ranges::any_of(rooms.board.EnumerateElements(),
                                                   [this](const M3Element* element) { return HasTurnWith(*element); });
}

// Shuffles the free pieces up to ten times until a match or a turn exists. On failure the board
// stands as it was before.
bool SwapStrategy::TryGenerateTurn(bool, bool isTornado) {
    std::vector<M3Element*> elements = rooms.board.EnumerateElements();
    std::erase_if(elements, [](const M3Element* element) {
        // IsKnown comes first because CanShuffle throws on an unknown kind.
        return element->blocker || !SwapEnumExtensions::IsKnown(element->kind) ||
               !SwapEnumExtensions::CanShuffle(element->kind);
    });
    if (elements.size() < 2) return false;

    // The first piece trades with the last, the second with the last but one; of five the middle
    // one stays. The pairs are disjoint, so a second call with the same order undoes the first.
    const auto exchangePairs = [&] {
        for (std::size_t i = 0; i < elements.size() / 2; ++i)
            rooms.board.SwapElementsPositions(*elements[i], *elements[elements.size() - 1 - i]);
    };
    for (int attempt = 0; attempt < ShuffleAttempts; ++attempt) {
        rooms.random.Shuffle(elements);
        exchangePairs();
        const bool hasTurn = std::ranges::any_of(elements, [this](const M3Element* element) {
            return matchProcessor.HasMatch(*element) || HasTurnWith(*element);
        });
        if (hasTurn) {
            for (M3Element* element : elements) rooms.shuffling.AnimateElementShuffle(*element, isTornado);
            return true;
        }
        exchangePairs();
    }
    return false;
}

// Powers 5, 7, 9 and 11 give kite, spring, bomb and lightning; 4 or less falls back to the bomb.
M3ElementKind SwapStrategy::GenerateBonus(int bonusPower) {
    if (bonusPower > 10) return M3ElementKind::Lightning;
    if (bonusPower > 8) return M3ElementKind::EvoBomb3;
    if (bonusPower > 6) return M3ElementKind::Spring;
    return bonusPower > 4 ? M3ElementKind::Kite : M3ElementKind::EvoBomb3;
}

int SwapStrategy::CalcPriorityForKite(M3Element& element, bool hasHoney) {
    return kitePriority.Calculate(element, hasHoney);
}

// Two pieces covered by the same match do not count as nearby damage to each other; pieces of
// different matches do.
bool SwapStrategy::CanDamageNearby(const M3Element& element, const M3Element& target) {
    return std::ranges::none_of(matches, [&](const MatchData& match) {
        return match.Covers(element.GetPosition()) && match.Covers(target.GetPosition());
    });
}

void SwapStrategy::HandleCheats() {
    const SwapStrategyConfig& config = SwapStrategyConfig::Instance();
    const std::array keys{
        std::pair{config.KiteBonusButton, M3ElementKind::Kite},
        std::pair{config.LineBonusButton, M3ElementKind::Spring},
        std::pair{config.BombBonusButton, M3ElementKind::EvoBomb3},
        std::pair{config.LightningBonusButton, M3ElementKind::Lightning},
    };
    // The first pressed key in the order of the list wins, so one call makes at most one bonus.
    for (const auto& [key, kind] : keys)
        if (rooms.keys.WentDown(key)) return rooms.cheats.HandleCheatBonus(kind);
}

M3ElementKind SwapStrategy::GetNextCheatBonus(const M3Element& current) { return Cheats::NextBonusKind(current); }

}  // namespace engine
