/*
 * Finds a turn for the line rule, or changes the board so that there is one. The search draws
 * pieces at random, tries the promising starts around each and keeps doubtful ones for a last
 * round, in two lists that are emptied when a search begins. GenerateTurn either recolours waiting
 * pieces or shuffles marbles; both first look for a chain among free cells alone, then for one
 * that includes fixed pieces. Search and generation alike leave their turn in the move hint.
 */
#include "engine/rules/line/line_turn_finder.h"

#include <algorithm>

#include "engine/board/board.h"
#include "engine/board/m3_data_helper.h"
#include "engine/model/contains.h"
#include "engine/rules/color_choice.h"
#include "engine/rules/move_hint.h"
#include "engine/rules/rule_rooms.h"
#include "engine/rules/selection.h"
#include "engine/rules/shuffling.h"

namespace engine {
namespace {

using Elements = std::vector<M3Element*>;
using Cells = std::vector<M3Cell*>;

void Append(Elements& items, const Elements& more) { items.insert(items.end(), more.begin(), more.end()); }

// The vector must not be empty. The item is removed as it is drawn, so loops that draw until
// nothing is left come to an end.
template <typename T>
T TakeRandom(std::vector<T>& items, platform::Random& random) {
    const auto drawn = items.begin() + random.Below(static_cast<int>(items.size()));
    T item = std::move(*drawn);
    items.erase(drawn);
    return item;
}

// Skips colours with too few pieces: with lists of 4, 2 and 0 pieces, atLeast 3 keeps one colour
// and the default keeps two.
std::vector<M3Color> ColorsOf(const auto& pieces, std::size_t atLeast = 1) {
    std::vector<M3Color> colors;
    for (const auto& [color, elements] : pieces)
        if (elements.size() >= atLeast) colors.push_back(color);
    return colors;
}

}  // namespace

bool LineTurnFinder::FindLineStrategyTurn(const M3Filter& filter) {
    expectedLoopStart.clear();
    unusableForTurn.clear();
    // Emptied before the search, so that a failed one leaves no old turn behind.
    rooms.moveHint.SetTurn(std::nullopt);

    Elements candidates;
    Elements bonuses;
    Elements bombs;
    for (M3Element* element : rooms.board.EnumerateElements()) {
        if (!rooms.selection.IsElementSelectable(*element) || !filter.IsElementMatchByColor(*element)) continue;
        candidates.push_back(element);
        if (M3DataHelper::KindIsBonus(element->kind)) bonuses.push_back(element);
        if (M3DataHelper::KindIsEvoBomb(element->kind)) bombs.push_back(element);
    }
    const auto found = [&](Elements chain) {
        const auto bonus = std::ranges::find_if(chain, [](M3Element* e) { return M3DataHelper::KindIsBonus(e->kind); });
        if (bonus != chain.end()) chain = {*bonus};  // it joins no chain, but goes off alone
        rooms.moveHint.SetTurn(HighlightData{.HighlightElements = std::move(chain)});
        return true;
    };
    // With two or more bombs, only a chain of them is preferred. If they can't be joined, the
    // general search below follows and single bonuses get no priority; with fewer bombs, any bonus
    // is a turn at once.
    if (bombs.size() >= 2) {
        Elements superBonus = GetSelectableSuperBonus();
        if (superBonus.size() >= 2) {
            rooms.moveHint.SetTurn(HighlightData{.HighlightElements = std::move(superBonus), .IsSuperBonus = true});
            return true;
        }
    } else if (!bonuses.empty()) {
        return found({rooms.random.Pick(bonuses)});
    }

    // Fills chain as well as answering, so the caller can pass on the line that was just measured.
    const auto isLongEnough = [&](M3Element& start, Elements& chain) {
        chain = rooms.colorChoice.GetMaxLineForElement(start);
        return IsLongEnough(chain.size());
    };
    Elements chain;
    while (!candidates.empty()) {
        M3Element* element = TakeRandom(candidates, rooms.random);
        // A bomb is a turn by itself, whatever lies around it.
        if (M3DataHelper::KindIsEvoBomb(element->kind)) return found({element});
        if (Contains(unusableForTurn, element)) continue;
        for (M3Element* start : StartsFor(*element))
            if (isLongEnough(*start, chain)) return found(chain);
    }
    // Starts put off by StartsFor get their try only now, when every candidate has been drawn
    // without success.
    for (M3Element* start : expectedLoopStart)
        if (isLongEnough(*start, chain)) return found(chain);
    return false;
}

// From which pieces a chain through this one is worth trying at once. Some neighbours are kept for the end, useless
// ones are remembered.
Elements LineTurnFinder::StartsFor(M3Element& element) {
    const Selection& selection = rooms.selection;
    const auto follows = [&](M3Element* next, M3Element* previous) {
        // Asks about next as if previous were the end of the chain, without changing the
        // selection.
        return selection.ElementCanBeSelectedFrom(*next, previous, -1);
    };
    // The switch below goes no higher than the 4 passed here.
    const Elements neighbors = selection.GetSelectableNeighborsForElement(element, 4);
    // A piece with one neighbour that leads on is the end of a line, so the chain is measured from
    // it.
    if (CheckForTurnEdge(neighbors)) return {&element};
    const auto isEdge = [&](M3Element* neighbor) {
        return CheckForTurnEdge(selection.GetSelectableNeighborsForElement(*neighbor, 2));
    };
    switch (neighbors.size()) {
        case 4:
            // With this many ways out no start is clearly best, so all four wait for the final
            // round.
            Append(expectedLoopStart, neighbors);
            return {};
        case 3: {
            M3Element* p = neighbors[0];
            M3Element* q = neighbors[1];
            M3Element* r = neighbors[2];
            // Neighbours that follow one another, as q, p, r or r, p, q or r, q, p, form a line
            // that this piece can start. They need no try of their own any more.
            if ((follows(p, q) && follows(r, p)) || (follows(p, r) && follows(q, p)) ||
                (follows(q, r) && follows(p, q))) {
                Append(unusableForTurn, neighbors);
                return {&element};
            }
            Elements starts;
            // Otherwise this piece is a crossing, and only those neighbours count as starts from
            // which it is the single way on.
            for (M3Element* edge : neighbors)
                if (isEdge(edge)) starts.push_back(edge);
            return starts;
        }
        case 2: {
            // Here the piece and its two neighbours all touch, so one try from the piece covers
            // them.
            if (follows(neighbors[0], neighbors[1])) {
                Append(unusableForTurn, neighbors);
                return {&element};
            }
            const bool firstIsEdge = isEdge(neighbors[0]);
            // One end is enough to try both neighbours. If neither is an end, as in a closed loop,
            // both are put off.
            if (firstIsEdge || isEdge(neighbors[1])) return neighbors;
            Append(expectedLoopStart, neighbors);
            return {};
        }
        default:
            return {};
    }
}

// An end of a line: its only neighbour leads on.
bool LineTurnFinder::CheckForTurnEdge(const Elements& neighbors) {
    if (neighbors.size() != 1) return false;
    // The neighbour is remembered even if the answer turns out to be no, so a call also changes
    // what the search will skip.
    unusableForTurn.push_back(neighbors.front());
    // The neighbour counts this piece among its own, so more than one means that the line goes on.
    // Two pieces with only each other are no edge.
    return rooms.selection.GetSelectableNeighborsForElement(*neighbors.front(), 2).size() > 1;
}

Elements LineTurnFinder::GetAllBombsOnField() const {
    Elements bombs;
    // The board's list can hold empty places, which are skipped.
    for (M3Element* element : rooms.board.Elements())
        if (element && M3DataHelper::KindIsEvoBomb(element->kind)) bombs.push_back(element);
    return bombs;
}

// A chain of three bombs, or else of two.
Elements LineTurnFinder::GetSelectableSuperBonus() const {
    const auto follows = [this](M3Element* next, M3Element* previous) {
        return next != previous && rooms.selection.ElementCanBeSelectedFrom(*next, previous, -1);
    };
    const Elements bombs = GetAllBombsOnField();
    Elements pair;
    for (M3Element* a : bombs) {
        for (M3Element* b : bombs) {
            if (!follows(b, a)) continue;
            // The first pair is only kept as a fallback; the loops go on looking for three.
            if (pair.empty()) pair = {a, b};
            for (M3Element* c : bombs) {
                if (c == a || c == b) continue;
                if (follows(c, b)) return {a, b, c};
                // The third bomb joins at a instead of b, so a has to stand in the middle of the
                // chain.
                if (follows(c, a)) return {b, a, c};
            }
        }
    }
    return pair;
}

bool LineTurnFinder::GenerateTurn(bool canRandomize, bool needToAnimate) {
    Elements pieces = rooms.board.EnumerateElements();
    std::erase_if(pieces, [this](const M3Element* piece) { return !rooms.selection.IsElementSelectable(*piece); });
    // Too few selectable pieces can't make a chain in any order, so nothing is changed.
    if (!IsLongEnough(pieces.size())) return false;
    return canRandomize ? RecolorTurn(pieces) : ShuffleTurn(pieces, needToAnimate);
}

// Recolours pieces whose colour the level leaves open, so that there is a chain of them alone or together with others.
bool LineTurnFinder::RecolorTurn(const Elements& pieces) {
    Cells free;
    ByColor fixed;
    for (M3Element* piece : pieces) {
        // Waiting pieces give free cells, as their colour can still be chosen; the others are
        // grouped by the colour they have.
        if (Contains(rooms.colorChoice.WaitingPieces(), piece))
            free.push_back(rooms.board.GetCellAt(piece->GetPosition()));
        else
            fixed.Ensure(piece->color).push_back(piece);
    }
    Chain chain{.cells = FindFreeChain(free)};
    // A chain of free cells alone can take any allowed colour. One that includes fixed pieces must
    // take theirs, and as recolouring has no supply to run out of, every number of cells can be
    // filled.
    if (chain.cells.empty())
        chain = FindChainAtFixedPieces(free, fixed, [](M3Color, std::ptrdiff_t) { return true; });
    else
        chain.color = rooms.colorChoice.GetRandomAllowedWeightedColor();
    if (chain.cells.empty()) return false;

    HighlightData hint;
    for (const M3Cell* cell : chain.cells) {
        M3Element* piece = rooms.board.GetElementAt(cell->GetPosition());
        hint.HighlightElements.push_back(piece);
        // Fixed pieces in the chain have its colour already, so only those that were waiting are
        // changed.
        if (rooms.colorChoice.StopWaiting(*piece)) piece->color = chain.color;
    }
    rooms.moveHint.SetTurn(std::move(hint));
    return true;
}

// Moves every free marble to a free cell, some of them so that they form a chain.
bool LineTurnFinder::ShuffleTurn(const Elements& pieces, bool needToAnimate) {
    Cells free;
    Elements toShuffle;
    ByColor marbles;  // those to shuffle, by their colours
    ByColor fixed;
    for (M3Element* piece : pieces) {
        // Pieces that must not move are kept as fixed; a chain may be built onto them.
        const bool moves = IsShufflable(*piece);
        (moves ? marbles : fixed).Ensure(piece->color).push_back(piece);
        if (!moves) continue;
        toShuffle.push_back(piece);
        free.push_back(rooms.board.GetCellAt(piece->GetPosition()));
    }
    const int length = rooms.selection.ShortestMatch();
    // A chain of free cells needs all its marbles from one colour: if the shortest match is 3, a
    // colour with 2 marbles is left out here, though it may still complete a chain at fixed
    // pieces.
    const std::vector<M3Color> colors = ColorsOf(marbles, static_cast<std::size_t>(length));
    Chain chain;
    if (!colors.empty()) chain.cells = FindFreeChain(free);
    if (chain.cells.empty()) {
        chain = FindChainAtFixedPieces(free, fixed, [&](M3Color color, std::ptrdiff_t cells) {
            // Shuffling makes no new marbles, so a colour fits only if enough of them can move.
            return std::ssize(marbles.Ensure(color)) >= cells;
        });
    } else {
        // Keeps the last cells of the chain, as many as the shortest match, because the colour is
        // only known to have that many marbles. FindFreeChain returns no shorter line, so the
        // range to erase is valid.
        chain.cells.erase(chain.cells.begin(), chain.cells.end() - length);
        chain.color = rooms.random.Pick(colors);
    }
    if (chain.cells.empty()) return false;

    HighlightData hint;
    std::vector<std::pair<M3Element*, M3Cell*>> places;
    while (!chain.cells.empty()) {
        M3Cell* cell = TakeRandom(chain.cells, rooms.random);
        // Taking the cell out of free also keeps the marbles left over from being put there.
        if (std::erase(free, cell) == 0) continue;  // a fixed piece stands there
        M3Element* marble = TakeRandom(marbles.Ensure(chain.color), rooms.random);
        std::erase(toShuffle, marble);
        hint.HighlightElements.push_back(marble);
        places.emplace_back(marble, cell);
    }
    // Marbles and free cells were collected in pairs and taken away in pairs, so there is exactly
    // one cell left for each marble.
    for (M3Element* marble : toShuffle) places.emplace_back(marble, TakeRandom(free, rooms.random));
    // Every marble gets its new position before the first animation starts, so none is animated
    // while the board is half changed.
    for (const auto& [marble, cell] : places) rooms.board.SetElementPosition(*marble, cell->GetPosition());
    for (const auto& [marble, cell] : places) rooms.shuffling.AnimateElementShuffle(*marble, needToAnimate);
    rooms.moveHint.SetTurn(std::move(hint));
    return true;
}

bool LineTurnFinder::IsLongEnough(std::size_t chain) const {
    return static_cast<int>(chain) >= rooms.selection.ShortestMatch();
}

Cells LineTurnFinder::FindFreeChain(const Cells& free) {
    if (!IsLongEnough(free.size())) return {};
    // Each free cell is tried once as a start, in random order, so the chain doesn't favour one
    // part of the board.
    for (Cells starts = free; !starts.empty();) {
        Cells line = GetLineOfCellsFrom(*TakeRandom(starts, rooms.random), free, rooms.selection.ShortestMatch());
        if (IsLongEnough(line.size())) return line;
    }
    return {};
}

LineTurnFinder::Chain LineTurnFinder::FindChainAtFixedPieces(const Cells& free, const ByColor& fixed,
                                                             const CanFill& canFill) {
    for (auto colors = ColorsOf(fixed); !colors.empty();) {
        const M3Color color = TakeRandom(colors, rooms.random);
        // A colour that the level doesn't use, or that can't fill even one cell, is dropped before
        // any line is searched.
        if (!Contains(rooms.colorChoice.Colors(), color) || !canFill(color, 1)) continue;
        Elements starts = fixed.Get(color);
        Cells available = free;
        // Fixed cells of this colour join the free ones, so the line may run through several of
        // them.
        for (const M3Element* piece : starts) available.push_back(rooms.board.GetCellAt(piece->GetPosition()));
        while (!starts.empty()) {
            M3Cell* start = rooms.board.GetCellAt(TakeRandom(starts, rooms.random)->GetPosition());
            Cells line = GetLineOfCellsFrom(*start, available, rooms.selection.ShortestMatch());
            // Only the free cells of the line need a piece: a line of 3 with one fixed piece asks
            // for 2.
            const auto toFill = std::ranges::count_if(line, [&](M3Cell* cell) { return Contains(free, cell); });
            if (IsLongEnough(line.size()) && canFill(color, toFill)) return {std::move(line), color};
        }
    }
    return {};
}

Cells LineTurnFinder::GetLineOfCellsFrom(M3Cell& cell, const Cells& available, int length) {
    Cells best;
    std::vector<Cells> partial;
    // A line that runs on from the start in one direction is enough. Otherwise partial holds what
    // each way out gave.
    if (Extend(cell, {}, available, length, best, &partial)) return best;
    // Two ways out of the first cell make one line through it.
    while (partial.size() > 1) {
        const Cells drawn = TakeRandom(partial, rooms.random);
        // The drawn way is gone from partial already, so it isn't joined with itself and no pair
        // is tried twice.
        std::vector<Cells> others = partial;
        rooms.random.Shuffle(others);
        for (const Cells& other : others) {
            // Both parts contain the start, hence the minus one: two parts of 2 cells make a line
            // of 3.
            const bool isLong = static_cast<int>(other.size() + drawn.size()) - 1 >= length;
            const bool crosses =
                std::any_of(other.begin() + 1, other.end(), [&](M3Cell* c) { return Contains(drawn, c); });
            if (!isLong || crosses) continue;
            // One part is turned round so that it ends at the start, and the other follows without
            // its first cell: start-a and start-b become a-start-b.
            Cells joined(drawn.rbegin(), drawn.rend());
            joined.insert(joined.end(), other.begin() + 1, other.end());
            return joined;
        }
    }
    // The lone cell tells the caller that there is no line; it is dropped by the check of length.
    return {&cell};
}

// Searches in depth for a path of the wanted length that uses no cell twice. Each call has its own
// copy of line, so a dead end leaves nothing behind for the next try; on success best holds the
// path. Only the outermost call collects partial ways, as deeper ones are given nullptr.
bool LineTurnFinder::Extend(M3Cell& cell, Cells line, const Cells& available, int length, Cells& best,
                            std::vector<Cells>* partial) {
    line.push_back(&cell);
    best = line;
    if (static_cast<int>(line.size()) >= length) return true;
    Cells neighbors = rooms.selection.GetConnectableNeighborCellsForCell(cell, available);
    while (!neighbors.empty()) {
        M3Cell* next = TakeRandom(neighbors, rooms.random);
        if (Contains(line, next)) continue;
        if (Extend(*next, line, available, length, best, nullptr)) return true;
        if (partial) partial->push_back(best);
    }
    best = line;
    return false;
}

}  // namespace engine
