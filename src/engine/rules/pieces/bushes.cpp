/*
 * Spreads bushes over the board after a turn and keeps track of which sides of a bush are joined
 * to a neighbour. TakeTier reads the bushes from the board, and GenerateLevelBushDirections then
 * joins them. In TakeTurn, a Growth picks spots next to the bushes, and Grow puts a new bush on
 * each spot and joins it to its eater. OnDestroyed undoes the joints and sets the flag that makes
 * the next TakeTurn do nothing. Joints are stored on both sides, so a change to one bush must be
 * mirrored in its neighbour.
 */
#include "engine/rules/pieces/bushes.h"

#include <algorithm>
#include <array>
#include <utility>

#include "engine/board/board.h"
#include "engine/board/m3_data_helper.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/board/tiles.h"
#include "engine/model/contains.h"
#include "engine/model/piece_traits.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/pieces/ice_bombs.h"
#include "engine/rules/rule_rooms.h"
#include "platform/random.h"

namespace engine {
namespace {

constexpr std::array Sides{M3Direction::Left, M3Direction::Up, M3Direction::Right, M3Direction::Down};

bool IsBushAt(const Board& board, Position at) {
    const M3Element* element = board.GetElementAt(at);
    return element && IsGrowKind(element->kind);
}

template <typename T>
T TakeAny(std::vector<T>& items, platform::Random& random) {
    // The list must not be empty, or there is no index to draw. The item is copied before the
    // erase, which would leave a reference dangling.
    const auto index = random.Below(static_cast<int>(items.size()));
    const T taken = items[static_cast<std::size_t>(index)];
    items.erase(items.begin() + index);
    return taken;
}

}  // namespace

bool Bushes::ElementCanBeEatenByBush(const M3Element& element) {
    // The kind alone is not enough: a piece that is held or in ice is refused even when its kind
    // may be taken.
    return TraitsOf(element.kind).threat == PieceTraits::Taken && !IsHeld(element) && !IsInIce(element);
}

int Bushes::GetVineSpotPriority(const M3Element& element) {
    return M3DataHelper::ElemKindIsExplosiveBonus(element.kind) ? 1 : 0;
}

void Bushes::TakeTier() {
    bushes = rooms.board.GetAllElementsOfKind(M3ElementKind::Bush);
    immortalBushes = rooms.board.GetAllElementsOfKind(M3ElementKind::ImmortalBush);
}

const M3Element* Bushes::EatenBy(const M3Element& bush) const {
    const auto eaten = eatenByBushElements.find(&bush);
    return eaten == eatenByBushElements.end() ? nullptr : eaten->second;
}

bool Bushes::IsEaten(const M3Element& element) const {
    // The map is keyed by bush, so the swallowed piece has to be searched for among the values.
    return std::ranges::any_of(eatenByBushElements, [&](const auto& eaten) { return eaten.second == &element; });
}

M3DirectionGroup& Bushes::GetDirectionGroupForBushIsImmortal(const M3Element& bush, bool isImmortal) {
    // The first request for a bush creates an empty group. References stay valid when other bushes
    // are added, because std::map does not move its entries.
    return (isImmortal ? immortalBushDirectionGroups : bushDirectionGroups)[&bush];
}

M3DirectionGroup& Bushes::DirectionsOf(const M3Element& bush) {
    return GetDirectionGroupForBushIsImmortal(bush, bush.kind == M3ElementKind::ImmortalBush);
}

void Bushes::Reset(bool) {
    bushes.clear();
    immortalBushes.clear();
    eatenByBushElements.clear();
    bushDirectionGroups.clear();
    immortalBushDirectionGroups.clear();
    bushDestroyedThisTurn = false;
}

void Bushes::OnDestroyed(M3Element& bush, double delay) {
    // Each joined neighbour loses the side that points back here, but only after the delay, so its
    // joint lasts as long as the bush is still shown. The list and the flag below change at once.
    for (const M3Direction side : GetDirectionGroupForBushIsImmortal(bush, false).directions) {
        const M3Element* neighbour = IsSide(side) ? rooms.board.GetElementAt(bush.GetPosition() + side) : nullptr;
        if (!neighbour || !IsGrowKind(neighbour->kind)) continue;
        rooms.mainFlow.InsertCallback(
            delay, [this, neighbour, back = Invert(side)] { DirectionsOf(*neighbour).RemoveDirection(back); });
    }
    bushDestroyedThisTurn = true;
    std::erase(bushes, &bush);
}

// What the bushes may take in one turn: pieces by their rank, and free cells for when no piece is left.
class Bushes::Growth {
public:
    // One growth: the bush that spreads, what it swallows and where the new bush goes.
    struct Spot {
        M3Element* eater;
        M3Element* eaten;  // none in a free cell
        Position at;
    };

    // Candidates are gathered once, around the bushes that stood before the turn. A bush grown
    // during the turn adds no new spots.
    Growth(RuleRooms& rooms, const std::vector<M3Element*>& acting) : board(rooms.board), random(rooms.random) {
        for (const M3Element* bush : acting)
            for (const M3Direction side : Sides) AddCandidate(bush->GetPosition() + side);
    }

    std::optional<Spot> Next() {
        // Rank 0 is used up before rank 1, and both before the free cells. A drawn piece leaves
        // its list, so it cannot be offered twice in a turn.
        for (auto& rank : elements) {
            while (!rank.empty()) {
                M3Element* eaten = TakeAny(rank, random);
                if (M3Element* eater = FindEater(eaten->GetPosition())) return Spot{eater, eaten, eaten->GetPosition()};
            }
        }
        while (!cells.empty()) {
            const Position at = TakeAny(cells, random);
            std::erase(cells, at);  // one next to two bushes is listed twice
            if (M3Element* eater = FindEater(at)) return Spot{eater, nullptr, at};
        }
        return std::nullopt;
    }

private:
    void AddCandidate(Position at) {
        if (M3Element* element = board.GetElementAt(at)) {
            // A piece that cannot be eaten also closes its cell: the return keeps the position
            // from being listed as free.
            if (!ElementCanBeEatenByBush(*element) || IsMulticellKind(element->kind)) return;
            auto& rank = elements[static_cast<std::size_t>(GetVineSpotPriority(*element))];
            // A piece between two bushes is listed once and gets no better odds. A free cell is
            // listed once per bush: beside one other cell, a cell with two bushes is drawn in 2 of
            // 3 cases.
            if (!Contains(rank, element)) rank.push_back(element);
            return;
        }
        const M3Cell* cell = board.GetCellAt(at);
        // Places off the board end here with no cell. Slime is the one blocker that keeps a bush
        // out of an empty cell.
        if (cell && (!cell->blocker || cell->blocker->cellBlockerKind != M3CellBlockerKind::Slime)) cells.push_back(at);
    }

    M3Element* FindEater(Position at) const {
        // Tries the four sides in random order without repeats, so that no side is favoured when
        // several bushes touch the spot. It reads the board as it is now, which includes bushes
        // grown earlier this turn.
        std::vector<M3Direction> sides(Sides.begin(), Sides.end());
        while (!sides.empty())
            if (const Position near = at + TakeAny(sides, random); IsBushAt(board, near))
                return board.GetElementAt(near);
        return nullptr;
    }

    const Board& board;
    platform::Random& random;
    std::array<std::vector<M3Element*>, 2> elements;  // bonuses last
    std::vector<Position> cells;
};

void Bushes::TakeTurn(double delay) {
    // Reading the flag also clears it, so a destroyed bush or SkipTurn costs one growth and not
    // the ones after it.
    if (std::exchange(bushDestroyedThisTurn, false)) return;
    std::vector<M3Element*> acting = bushes;
    acting.insert(acting.end(), immortalBushes.begin(), immortalBushes.end());
    const std::size_t before = bushes.size();
    // Three immortal bushes give three growths; with none or one there is a single growth.
    const std::size_t growths = std::max<std::size_t>(immortalBushes.size(), 1);
    constexpr double GrowthSpacing = 0.001;

    Growth growth(rooms, acting);
    for (std::size_t grown = 0; grown < growths; ++grown) {
        const auto spot = growth.Next();
        if (!spot) break;
        Grow(*spot->eater, spot->eaten, spot->at, delay);
        delay += GrowthSpacing;
    }
    // The goal rises by the bushes really added: from 4 to 6 it rises by 2. The delay has moved on
    // by 0.001 per growth, so this comes after the last of them.
    if (bushes.size() > before)
        rooms.goals.RaiseTarget(M3TaskKind::Bush, static_cast<int>(bushes.size() - before), delay);
}

void Bushes::Grow(M3Element& eater, M3Element* eaten, Position at, double delay) {
    constexpr double AppearDelay = 0.15;
    Board& board = rooms.board;
    M3Element& bush = board.MakePiece(M3ElementKind::Bush);
    bush.ResetLiveTimings(delay + AppearDelay);
    board.SetElementPosition(bush, at);
    bushes.push_back(&bush);
    // The spot must touch the eater, since the result is used without a check; FindEater ensures
    // this. If the eater stands left of the spot, it is joined to the right and the new bush to
    // the left.
    const auto towards =
        std::ranges::find_if(Sides, [&](M3Direction side) { return eater.GetPosition() + side == at; });
    Connect(eater, *towards, bush);

    // The old content disappears at the delay and the bush appears 0.15 later: with a delay of 1,
    // its view and the joined pictures around it come at 1.15.
    rooms.mainFlow.InsertCallback(delay, [this, at] {
        rooms.visualizer.CreateDestroyAnimationForBush(rooms.board.GenerateM3Position(at),
                                                       rooms.visualizer.GetSortOrderForElementAtRow(at) + 1, false);
    });
    if (eaten) {
        eatenByBushElements[&bush] = eaten;
        rooms.iceBombs.Remove(*eaten);
        rooms.visualizer.HideEatenElement(delay, *eaten);
    }
    rooms.visualizer.CreateBushView(at, bush, delay + AppearDelay);
    rooms.visualizer.UpdateTileableElements(rooms.tiles.GetNearElementsOfSameKind(bush, delay + AppearDelay, false),
                                            delay + AppearDelay);
}

void Bushes::Connect(const M3Element& bush, M3Direction side, const M3Element& neighbour) {
    DirectionsOf(bush).AddDirection(side);
    DirectionsOf(neighbour).AddDirection(Invert(side));
}

platform::Routine Bushes::GenerateLevelBushDirections() {
    if (rooms.CheckCoroutineCounter()) co_await platform::NextStep();
    // The loops hold iterators across the pauses, so neither list may change until the routine has
    // ended.
    for (const auto* list : {&bushes, &immortalBushes}) {
        for (const M3Element* bush : *list) {
            if (rooms.CheckCoroutineCounter()) co_await platform::NextStep();
            GenerateBushDirections(*bush);
        }
    }
}

// Ordinary bushes join some neighbours by chance, immortal ones all of them.
void Bushes::GenerateBushDirections(const M3Element& bush) {
    constexpr int StartMinConnections = 1;
    constexpr int StartMaxConnections = 2;
    constexpr double ConnectionAppearChance = 0.75;
    const bool isImmortal = bush.kind == M3ElementKind::ImmortalBush;
    const int count = DirectionsOf(bush).Count();
    int must = isImmortal ? 4 : std::max(0, StartMinConnections - count);
    // Joints made earlier from the neighbours' side count too. This may go below zero: an ordinary
    // bush with 3 joints gets 2 - 3 = -1, and the loop below does not run.
    const int can = (isImmortal ? 4 : StartMaxConnections) - count;

    std::vector<std::pair<M3Direction, M3Element*>> partners;
    for (const M3Direction side : {M3Direction::Up, M3Direction::Left, M3Direction::Right, M3Direction::Down}) {
        if (DirectionsOf(bush).Contains(side)) continue;
        if (M3Element* near = rooms.tiles.GetElementOfKindLikeAt(bush.GetPosition() + side, bush, 0, false))
            partners.emplace_back(side, near);
    }
    // An ordinary bush with no joints and three partners gets two tries: the first always joins,
    // the second with a chance of 0.75. A failed try is used up. An immortal bush has enough
    // forced joints to take all its partners.
    for (int left = std::min(can, static_cast<int>(partners.size())); left > 0; --left) {
        if (must > 0)
            --must;
        else if (rooms.random.Real(0, 1) > ConnectionAppearChance)
            continue;
        const auto [side, partner] = TakeAny(partners, rooms.random);
        Connect(bush, side, *partner);
    }
}

}  // namespace engine
