/*
 * Keeps lists of the pieces that die together and takes a group off the board once its last living
 * piece is dead. TakeTier builds the lists from the board, DamageElementGroup checks the group of
 * a given piece, and the two remaining counters read the lists. A finished group is dropped from
 * its list before its cells are cleared, its animation is started and Destruction is told once for
 * the whole group. FindRootOfMulticellElement stands apart: it searches the board and uses no
 * list.
 */
#include "engine/rules/element_groups.h"

#include <algorithm>

#include "engine/board/board.h"
#include "engine/model/contains.h"
#include "engine/model/directions.h"
#include "engine/ports/board_config.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/rules/destruction.h"
#include "engine/rules/rule_rooms.h"

namespace engine {
namespace {

bool IsDead(const M3Element* element) { return element->lives <= 0; }

bool Covers(const M3MulticellElement& root, Position at) { return Contains(root.Fillers, at - root.GetPosition()); }

}  // namespace

// The lists hold bare pointers to pieces, and TakeTier only adds to them, so they must be emptied
// before another tier is taken.
void ElementGroups::Reset(bool) {
    cupcakes.clear();
    matchAroundGroups.clear();
}

// The first piece of each group, row by row, brings the others along.
void ElementGroups::TakeTier() {
    const auto isGrouped = [](const auto& groups, const M3Element* piece) {
        return std::ranges::any_of(groups, [piece](const auto& group) { return Contains(group, piece); });
    };
    // Holds the plain piece lists, because isGrouped searches lists of pieces while cupcakes
    // stores M3CupcakeGroup. Each list is added here and a group is built from it in the same
    // step.
    std::vector<std::vector<M3CupcakeElem*>> joined;
    for (M3Element* element : rooms.board.Elements()) {
        if (auto* around = dynamic_cast<MatchAroundElement*>(element)) {
            if (!isGrouped(matchAroundGroups, around)) matchAroundGroups.push_back(GetMatchAroundGroup(*around));
        } else if (auto* cupcake = dynamic_cast<M3CupcakeElem*>(element)) {
            if (!isGrouped(joined, cupcake)) cupcakes.emplace_back(joined.emplace_back(GetFullCupcakeFrom(*cupcake)));
        }
    }
}

void ElementGroups::DamageElementGroup(M3Element& element, double delay, double damageDelay, M3DamageType type) {
    if (element.kind == M3ElementKind::MatchRound)
        DamageMatchAround(element, delay, damageDelay, type);
    else if (element.kind == M3ElementKind::Cupcake)
        DamageCupcake(element, delay, damageDelay);
}

void ElementGroups::DamageMatchAround(M3Element& element, double delay, double damageDelay, M3DamageType type) {
    const auto found =
        std::ranges::find_if(matchAroundGroups, [&](const auto& group) { return Contains(group, &element); });
    // A group waits until each piece in it is dead: with lives of 0, 0, 1 and 0 nothing happens
    // yet. A piece that is in no group is ignored, also one whose group has already gone.
    if (found == matchAroundGroups.end() || !std::ranges::all_of(*found, IsDead)) return;
    // Copied before the erase, which destroys the list that found points to.
    const std::vector<M3Element*> group(found->begin(), found->end());
    matchAroundGroups.erase(found);

    for (const M3Element* piece : group) LeaveBoard(*piece, delay);
    constexpr double EffectDuration = 1;
    M3Element& first = *group.front();
    const double end = rooms.visualizer.AnimateDestroyMatchAround(group, damageDelay);
    rooms.visualizer.ShowMatchAroundEffect(end, first);
    // The whole group counts once. Its goal flight starts when both the animation and the effect
    // are over: an animation that ends at 2 gives 2 + 1 = 3.
    rooms.destruction.OnElementDestroy(element, type, first.GetPosition(), end + EffectDuration);
}

void ElementGroups::DamageCupcake(M3Element& element, double delay, double damageDelay) {
    const auto found =
        std::ranges::find_if(cupcakes, [&](const M3CupcakeGroup& group) { return Contains(group.elements, &element); });
    if (found == cupcakes.end() || !std::ranges::all_of(found->elements, IsDead)) return;
    M3CupcakeGroup group = std::move(*found);
    cupcakes.erase(found);

    for (const M3CupcakeElem* piece : group.elements) LeaveBoard(*piece, delay);
    M3Element& first = *group.elements.front();
    const double end = rooms.visualizer.AnimateDestroyAnimationForCupcakeGroup(group, damageDelay);
    // One call for the whole cupcake, so it counts once, however many pieces it had.
    rooms.destruction.OnElementDestroy(first, M3DamageType::Default, first.GetPosition(), end);
}

void ElementGroups::LeaveBoard(const M3Element& piece, double delay) {
    rooms.board.SetElementAt(piece.GetPosition(), nullptr);
    rooms.board.SetCellMinDelay(piece.GetPosition(), delay + rooms.Timings().MatchCellDelay);
}

M3MulticellElement* ElementGroups::FindRootOfMulticellElement(const M3Element& filler) const {
    const Position at = filler.GetPosition();
    const auto rootAt = [&](Position place) -> M3MulticellElement* {
        auto* root = dynamic_cast<M3MulticellElement*>(rooms.board.GetElementAt(place));
        // The piece found may be the root of another group of cells, so it is taken only if its
        // fillers reach the cell asked for.
        return root && Covers(*root, at) ? root : nullptr;
    };
    for (const Position step : {Position::Up, Position::UpRight, Position::UpLeft, Position::Right, Position::Down,
                                Position::DownRight, Position::DownLeft, Position::Left})
        if (M3MulticellElement* root = rootAt(at + step)) return root;
    for (const Position place : rooms.board.EnumerateCoordinates())  // a piece may reach further than its neighbours
        if (M3MulticellElement* root = rootAt(place)) return root;
    return nullptr;
}

std::vector<M3CupcakeElem*> ElementGroups::GetFullCupcakeFrom(M3CupcakeElem& element) const {
    std::vector<M3CupcakeElem*> fullCupcake;
    std::vector<M3CupcakeElem*> waiting{&element};
    while (!waiting.empty()) {
        M3CupcakeElem* piece = waiting.back();
        waiting.pop_back();
        // A piece can be pushed by several neighbours before its turn comes. Without this check
        // two connected pieces would push each other for ever.
        if (Contains(fullCupcake, piece)) continue;
        fullCupcake.push_back(piece);
        const auto& sides = piece->connectDirections.directions;
        for (auto side = sides.rbegin(); side != sides.rend(); ++side) {  // the first side is followed first
            if (!IsSide(*side)) continue;
            auto* near = dynamic_cast<M3CupcakeElem*>(rooms.board.GetElementAt(piece->GetPosition() + *side));
            if (near && near->kind == M3ElementKind::Cupcake) waiting.push_back(near);
        }
    }
    return fullCupcake;
}

// A square of two by two, of which the given piece is the upper left one.
std::vector<MatchAroundElement*> ElementGroups::GetMatchAroundGroup(MatchAroundElement& element) const {
    std::vector<MatchAroundElement*> group{&element};
    // Relies on TakeTier going row by row, which meets the upper left piece first. A place without
    // such a piece is left out, so the group can be smaller than four.
    for (const Position step : {Position::Right, Position::Down, Position::DownRight})
        if (auto* near = dynamic_cast<MatchAroundElement*>(rooms.board.GetElementAt(element.GetPosition() + step)))
            group.push_back(near);
    return group;
}

// Counts living pieces, not cupcakes; a dead piece whose cupcake still stands is left out.
int ElementGroups::CountRemainingCupcakeElements() const {
    int remaining = 0;
    for (const M3CupcakeGroup& group : cupcakes)
        remaining += static_cast<int>(std::ranges::count_if(group.elements, std::not_fn(IsDead)));
    return remaining;
}

int ElementGroups::CountRemainingMatchAroundLives() const {
    int lives = 0;
    for (const auto& group : matchAroundGroups)
        for (const MatchAroundElement* piece : group) lives += piece->lives;
    return lives;
}

}  // namespace engine
