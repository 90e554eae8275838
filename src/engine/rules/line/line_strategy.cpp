/*
 * Turns touches into a chain of pieces, and a finished chain into timed hits. ProcessInput lets
 * one pointer at a time through to GameTouch, which grows or shortens the chain in the shared
 * Selection; TouchEnd or CutOff closes it. MatchElements later takes the finished chain and
 * spreads damage along it, while DamageBonus sets off the bonuses that are hit. Searching for and
 * making turns is left to the line turn finder, whose result is kept in the move hint.
 */
#include "engine/rules/line/line_strategy.h"

#include <fmt/core.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

#include "engine/board/board.h"
#include "engine/board/engine_input.h"
#include "engine/board/m3_data_helper.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/ports/board_camera.h"
#include "engine/ports/match_tutorials_base.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/rules/bonuses/bonus_activation.h"
#include "engine/rules/bonuses/bonus_combinations.h"
#include "engine/rules/bonuses/fireflies.h"
#include "engine/rules/boosters/boosters.h"
#include "engine/rules/cheats.h"
#include "engine/rules/damage.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/line/line_turn_finder.h"
#include "engine/rules/move_hint.h"
#include "engine/rules/player_hints.h"
#include "engine/rules/rule_rooms.h"
#include "engine/rules/scores.h"
#include "engine/rules/selection.h"
#include "engine/rules/tetris_figures.h"
#include "platform/log.h"

namespace engine {
namespace {

constexpr double MinTouchDistance = 100;  // in hundredths of a board unit
// Neighbours on a diagonal lie farther off, so a drag towards them must reach 100 * 1.4 = 140.
constexpr double DiagonalTouchDistanceMult = 1.4;
constexpr double TouchMaxDeltaAngle = 15;
// Half of the 45 degrees between two neighbouring directions; it decides which of them is nearer.
constexpr double HalfSector = 22.5;
constexpr double PieceMiddleOffset = 0.3;
constexpr int HitsOfAFiredBomb = 10;
constexpr double evoBombCollapseDelay = 0.83;
constexpr double MatchDamageDelay = 0.1;
constexpr double MatchDamageDelayMultiplier = 0.95;

struct DragDirection {
    double angle;
    // Row first, then column; rows grow downwards, so up is {-1, 0}.
    Position step;
    bool isDiagonal;
};

// Counter-clockwise from the right.
constexpr std::array DragDirections{
    DragDirection{45, {-1, 1}, true},   DragDirection{90, {-1, 0}, false}, DragDirection{135, {-1, -1}, true},
    DragDirection{180, {0, -1}, false}, DragDirection{225, {1, -1}, true}, DragDirection{270, {1, 0}, false},
    DragDirection{315, {1, 1}, true},   DragDirection{360, {0, 1}, false},
};

struct Drag {
    double distance;
    double angle;
    platform::Vector2 from;
    platform::Vector2 to;
};

// Measures from a point slightly above the piece's position to the pointer, both in board space. A
// way of 1.2 units gives a distance of 120. atan2 answers with negative angles below the
// horizontal, so -90 becomes 270 to fit the table of directions.
Drag DragFrom(const RuleRooms& rooms, const M3Element& element, platform::Vector2 screenPoint) {
    const platform::Vector2 reference =
        rooms.board.GenerateM3Position(element.GetPosition()) + platform::Vector2{0, PieceMiddleOffset};
    const platform::Vector2 pointer = rooms.match3ContainerOffset.ToLocal(rooms.camera.ScreenToWorld(screenPoint));
    const platform::Vector2 way = pointer - reference;
    const double angle = std::atan2(way.y, way.x) * 180 / std::numbers::pi;
    return {way.Length() * 100, angle < 0 ? angle + 360 : angle, reference, pointer};
}

void ShowToDevelopers(const RuleRooms& rooms, const Drag& drag, platform::Vector2 touch) {
    rooms.inputMarkers.Mark(drag.from, drag.to);
    const platform::Vector2 screen = rooms.camera.ScreenSize();
    const auto text = [](platform::Vector2 point) { return fmt::format("({:.2f}, {:.2f})", point.x, point.y); };
    platform::LogInfo(
        "Screen = {}x{}, fromPos = {}, toPos = {}, touchPos = {}\nangle = {}, distance = {}, allowedDistance = {}",
        screen.x, screen.y, text(drag.from), text(drag.to), text(touch), drag.angle, drag.distance, MinTouchDistance);
}

}  // namespace

void LineStrategy::ProcessInput(InputType type, const PointerData& data) {
    // Once a pointer owns the chain, other fingers are ignored until it is released; with -1 any
    // pointer may start.
    if (type == InputType::Click || (_pointerID != -1 && _pointerID != data.pointerId)) return;
    if (type == InputType::TouchEnd)
        TouchEnd(data);
    else
        GameTouch(data);
}

// Clears only the state of the touch; the chain itself belongs to Selection and is not touched
// here.
void LineStrategy::Reset() {
    _pointerID = -1;
    preventSelection = false;
}

void LineStrategy::TouchEnd(const PointerData& data) {
    // The place where the finger lifts counts as a last move, so a piece reached only there can
    // still join. After a cut-off, preventSelection must still be set at this point, or lifting
    // the finger would start a new chain; it is cleared below.
    GameTouch(data);
    Selection& selection = rooms.selection;
    selection.OnTouchEnd();
    preventSelection = false;
    // A touch that selected nothing has no pointer to release, but a piece tapped once still needs
    // its selection finished.
    if (_pointerID != -1 || selection.OnceTappedElement()) FinishSelection();
    selection.ExpectSecondTap();
}

void LineStrategy::FinishSelection() {
    _pointerID = -1;
    rooms.selection.ProcessSelectionFinished();
}

void LineStrategy::GameTouch(const PointerData& gesture) {
    if (preventSelection) return;
    Selection& selection = rooms.selection;
    M3Element* under = rooms.input.GetTouchedElementSimple(gesture.position);
    std::vector<M3Element*> candidates;
    // No chain is under way, so this touch may start one. On an empty spot it only puts down a
    // selected booster.
    if (_pointerID == -1) {
        if (!under) {
            if (rooms.boosters.SelectedBooster() != M3BoosterKind::None)
                rooms.boosters.DeselectBooster(rooms.boosters.SelectedBooster(), true);
            return;
        }
        // The order matters, as the first test that succeeds uses up the touch: removing by cheat
        // comes before the question whether the piece may start a turn, and the bomb cheat and the
        // booster come after it. Only a touch that none of them takes goes on to select.
        if (rooms.cheats.TryProcessRemove(*under) || !rooms.boosters.CanStartNextTurnForElement(under) ||
            rooms.cheats.TryProcessCheatEvoBomb(*under) || rooms.boosters.TryProcessBooster(*under, nullptr))
            return;
        candidates = {under};
    } else {
        if (!selection.LastSelectedElement()) return;
        if (selection.IsTooFarToGoOn(DragFrom(rooms, *selection.LastSelectedElement(), gesture.position).distance))
            return CutOff();
        // Pieces found by the direction of the drag go first, the one right under the finger last,
        // so a drag can reach a neighbour before the finger is on it.
        candidates = GetTouchedElementsAdvanced(gesture);
        if (under && under != selection.LastSelectedElement()) candidates.push_back(under);
    }
    // At most one piece is added or taken back in one call: the first candidate that changes the
    // chain ends the loop, while a failed one gets its own action and the next is tried.
    for (M3Element* candidate : candidates) {
        if (!rooms.boosters.CanStartNextTurnForElement(candidate)) continue;
        const M3SelectionResult result = selection.SelectElement(*candidate);
        if (result == M3SelectionResult::Failed) selection.DoElementInteractiveAction(*candidate);
        if (result != M3SelectionResult::Selected && result != M3SelectionResult::Deselected) continue;
        // The pointer is claimed only once a piece has really been taken, so a touch that selects
        // nothing leaves the way open for another finger.
        if (_pointerID == -1) _pointerID = gesture.pointerId;
        if (result == M3SelectionResult::Selected) return rooms.tetris.CheckTetrisSelectHighlight();
        // Only a step back gets here; the bubble then shows the size of the shortened chain.
        rooms.ui.ShowMatchBubble(rooms.scores.GenerateScorePosition(candidate->GetPosition()),
                                 static_cast<int>(selection.SelectedElements().size()));
        return rooms.ui.RemoveTetrisElement(1);
    }
}

// The finger has gone too far from the chain, which is given up; the rest of the touch does nothing. A bomb or bonus at
// the chain's start still waits for a second tap.
void LineStrategy::CutOff() {
    Selection& selection = rooms.selection;
    rooms.ui.SetMatchBubbleLocked(true);
    // Selecting the last piece but one steps back by one, as when the finger returns along the
    // chain. A chain of 4 takes three rounds to come down to its first piece; the loop relies on
    // each call making the chain shorter.
    while (selection.SelectedElements().size() > 1) {
        selection.SelectElement(*selection.SelectedElements()[selection.SelectedElements().size() - 2]);
        rooms.ui.RemoveTetrisElement(-1);
    }
    FinishSelection();
    rooms.ui.SetMatchBubbleLocked(false);
    // Set after the selection is finished and held until TouchEnd, so further moves of this touch
    // return at once from GameTouch.
    preventSelection = true;
}

std::vector<M3Element*> LineStrategy::GetTouchedElementsAdvanced(const PointerData& gesture) const {
    const M3Element& last = *rooms.selection.LastSelectedElement();
    const Drag drag = DragFrom(rooms, last, gesture.position);
    if (rooms.inputMarkers.useDebugInput) ShowToDevelopers(rooms, drag, gesture.position);
    const auto next =
        std::ranges::find_if(DragDirections, [&](const auto& entry) { return entry.angle >= drag.angle; });
    if (next == DragDirections.end()) return {};
    const bool isFirst = next == DragDirections.begin();
    const DragDirection previous = isFirst ? DragDirection{0, {0, 1}, false} : *std::prev(next);

    const auto reached = [&](const DragDirection& direction) -> M3Element* {
        const double least = MinTouchDistance * (direction.isDiagonal ? DiagonalTouchDistanceMult : 1);
        // With 15 degrees to either side there are gaps between directions where nothing is
        // reached: 65 degrees is 20 from 45 and 25 from 90. At 100 degrees, a distance of 100 is
        // enough for the piece above.
        if (std::abs(drag.angle - direction.angle) > TouchMaxDeltaAngle || drag.distance < least) return nullptr;
        return rooms.board.GetElementAt(last.GetPosition() + direction.step);
    };
    std::array found{reached(*next), reached(previous)};
    // Puts the nearer direction first. At 100 degrees the next entry, 135, is 35 away, so 90 takes
    // the lead.
    if (next->angle - drag.angle > HalfSector) std::swap(found[0], found[1]);
    std::vector<M3Element*> elements;
    for (M3Element* element : found)
        if (element && std::ranges::find(elements, element) == elements.end()) elements.push_back(element);
    return elements;
}

// Pieces are hit one after the other along the chain. Only a finished selection is matched: the next chain may be
// growing while match loops between two turns run.
void LineStrategy::MatchElements(const std::vector<M3Element*>& chain, M3Element* lastSelected) {
    if (!rooms.selection.TakeFinished()) return;
    std::vector<M3Element*> selected = chain;
    // Compares pointers: a piece stays only if the board still holds that same piece at its
    // position.
    std::erase_if(selected, [this](const M3Element* element) {  // taken away while the chain waited
        return rooms.board.GetElementAt(element->GetPosition()) != element;
    });
    if (selected.empty()) return;
    const auto hit = [this](const M3Element& element, M3DamageType type, double delay, int count = 1) {
        rooms.damage.AddDamageTo({.cell = element.GetPosition(), .delay = delay, .type = type}, count);
    };
    double time = 0;
    double step = MatchDamageDelay;
    bool onlyBombs = true;
    for (M3Element* element : selected) {
        if (element != selected.front()) {
            // Each gap is 0.95 of the one before, so long chains speed up: the hits fall at 0,
            // 0.1, 0.195 and about 0.285.
            time += step;
            step *= MatchDamageDelayMultiplier;
        }
        // A bonus ends the matching here: later pieces get no hit, and the steps after the loop
        // are skipped.
        if (M3DataHelper::KindIsBonus(element->kind)) return hit(*element, M3DamageType::Activation, time);
        if (M3DataHelper::KindIsEvoBomb(element->kind)) {
            // Only a bomb at the front moves the time on, and all later hits start from there.
            // Bombs further along just follow in the rhythm of the chain.
            if (element == selected.front()) time = StartBombs(selected, time);
            hit(*element, M3DamageType::Activation, time, HitsOfAFiredBomb);
            continue;
        }
        onlyBombs = false;
        if (element == lastSelected) {
            // The last piece may turn into a bonus instead of being hit; the ordinary damage is
            // dealt only if none was spawned.
            if (!rooms.fireflies.TrySpawnBonusHelper(time, *element, false, false, true))
                hit(*element, M3DamageType::Default, time);
            if (const auto seen = rooms.visualizer.TryGetVisualPosition(*element)) rooms.scores.SetLastActionPos(*seen);
        } else {
            hit(*element, M3DamageType::Default, time);
        }
    }
    // Still true only if every piece left in the chain was a bomb, as a bonus would have returned
    // already.
    if (onlyBombs) {
        rooms.hints.OnBombsFired(selected.size());
        rooms.ui.HideMatchBubble();
    } else if (rooms.tetris.HaveTetrisTask()) {
        rooms.tetris.CheckSelection(selected);
    }
}

// Answers when the bombs' hits begin.
double LineStrategy::StartBombs(const std::vector<M3Element*>& bombs, double time) {
    M3Element& first = *bombs.front();
    if (bombs.size() >= 2) {
        int kites = 0;
        for (const M3Element* bomb : bombs) kites += BonusCombinations::GetKiteCount(*bomb);
        // The callback runs later, so it copies the kind and the kites instead of keeping a
        // reference to the bomb.
        rooms.mainFlow.InsertCallback(
            time, [this, kind = first.kind, kites] { rooms.ui.ShowSuperbonusMessage(kind, kites); });
        time += rooms.ui.SuperbonusMessageTime;
    } else {
        rooms.hints.OnBombFired(first, time);
    }
    rooms.visualizer.AnimateBombCollapse(time, first);
    // A single bomb at time 0 is hit at 0.83; with two or more, the time of the message comes on
    // top.
    return time + evoBombCollapseDelay;
}

BonusActivationResult LineStrategy::DamageBonus(M3Element& bonus, const std::vector<M3Element*>& selected, double delay,
                                                M3DamageType) {
    // Activation comes first and for every bonus; the combined effect follows only if this bonus
    // belongs to a chain of at least two. The quest is counted at the last piece alone, so one
    // chain counts once and not once per bonus.
    rooms.bonuses.ActivateBonus(bonus, delay);
    if (selected.size() < 2 || std::ranges::find(selected, &bonus) == selected.end()) return {};
    rooms.combinations.ActivateSuperBonus(bonus, delay);
    if (selected.back() == &bonus) rooms.goals.IncreaseQuestCountByKind(QuestKind::SuperBonus, M3Color::None, 1);
    return {};
}

// More than a question: the search clears the move hint and stores the turn it finds there.
bool LineStrategy::HasTurn() { return rooms.lineTurns.FindLineStrategyTurn({}); }

std::optional<HighlightData> LineStrategy::FindTurnToHighlight(const M3Filter& filter) {
    if (filter.limitColors.empty()) return rooms.moveHint.HighlightedTurn();  // HasTurn has found it
    // A search by colour replaces the stored hint, and one that fails leaves it empty.
    return rooms.lineTurns.FindLineStrategyTurn(filter) ? rooms.moveHint.HighlightedTurn() : std::nullopt;
}

bool LineStrategy::TryGenerateTurn(bool canRandomize, bool isTornado) {
    return rooms.lineTurns.GenerateTurn(canRandomize, isTornado);
}

M3ElementKind LineStrategy::GenerateBonus(int bonusPower) {
    // Tested from the top down: 9 and more give EvoBomb4, 7 and 8 EvoBomb3, 5 and 6 EvoBomb2, and
    // 4 or less no bonus.
    if (bonusPower > 8) return M3ElementKind::EvoBomb4;
    if (bonusPower > 6) return M3ElementKind::EvoBomb3;
    return bonusPower > 4 ? M3ElementKind::EvoBomb2 : M3ElementKind::None;
}

int LineStrategy::CalcPriorityForKite(M3Element& element, bool hasHoney) {
    // Asking has an effect for honey pots, whose high and low scores alternate, so asking twice
    // about one pot gives two different answers.
    return kitePriority.ForElement(element, hasHoney, true);
}

// Goes round in a ring, from EvoBomb2 through 3 and 4 to a marble; any other piece starts it at
// EvoBomb2.
M3ElementKind LineStrategy::GetNextCheatBonus(const M3Element& current) {
    switch (current.kind) {
        case M3ElementKind::EvoBomb2:
            return M3ElementKind::EvoBomb3;
        case M3ElementKind::EvoBomb3:
            return M3ElementKind::EvoBomb4;
        case M3ElementKind::EvoBomb4:
            return M3ElementKind::Marble;
        default:
            return M3ElementKind::EvoBomb2;
    }
}

}  // namespace engine
