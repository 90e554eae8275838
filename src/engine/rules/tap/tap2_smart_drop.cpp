/*
 * Picks colours for new pieces in two ways. At level start GenerateColorOnLevelStart steers away
 * from the colours of large neighbouring groups; later on GenerateColorForElement copies the
 * colour of a partner that FindPartner draws from below or beside. The set of used pieces links
 * the calls of one refill: a marble in it no longer counts as single until OnElementsChanged
 * empties the set. Initialize must run first, as it loads the chances and the size from which a
 * group counts as large.
 */
#include "engine/rules/tap/tap2_smart_drop.h"

#include <algorithm>
#include <array>
#include <vector>

#include "engine/board/board.h"
#include "engine/board/match_strategy.h"
#include "engine/model/contains.h"
#include "engine/model/m3_tier.h"
#include "engine/rules/color_choice.h"
#include "engine/rules/rule_rooms.h"

namespace engine {
namespace {

constexpr std::array Directions{Position::Left, Position::Up, Position::Right, Position::Down};

// The order of the enum matters: a colour has to come after Random to count as a real one.
bool IsValidMarble(const M3Element* element) {
    return element && element->kind == M3ElementKind::Marble && element->color > M3Color::Random;
}

}  // namespace

void Tap2SmartDrop::Initialize() {
    // Back to the defaults first, so that nothing from an earlier tier remains when this one sets
    // few values or none.
    settings = {};
    if (const M3Tier* tier = rooms.level.cachedTier; tier && tier->SmartDropSettings) {
        const auto& own = *tier->SmartDropSettings;
        settings.generationAtStart = own.Bool("generation_at_start", settings.generationAtStart);
        settings.complimentDown = own.Number("compliment_down", settings.complimentDown);
        settings.complimentSideSingle = own.Number("compliment_side_single", settings.complimentSideSingle);
        settings.complimentSideAny = own.Number("compliment_side_any", settings.complimentSideAny);
    }
    const auto marbles = static_cast<std::size_t>(rooms.board.GetElementsOnFieldCountByKind(M3ElementKind::Marble));
    const std::size_t colors = rooms.colorChoice.Colors().size();
    // Half of an even share per colour, rounded down: 60 marbles in 5 colours give 60 / 10 = 6.
    // Without colours the division must not run.
    maxAreaSize = colors == 0 ? 0 : marbles / (2 * colors);
    usedComplimentaryElements.clear();
}

M3Color Tap2SmartDrop::GenerateColorOnLevelStart(M3Element& element) {
    ColorChoice& choice = rooms.colorChoice;
    if (!settings.generationAtStart) return choice.GetRandomAllowedWeightedColor();
    // The sizes below must match the board as it is now, including pieces that were coloured since
    // the last call.
    groups.RefreshAreas();
    std::vector<M3Color> excluded;
    for (const Position step : Directions) {
        const M3Element* neighbor = rooms.board.GetElementAt(element.GetPosition() + step);
        if (!IsValidMarble(neighbor) || groups.GetConnectedElements(*neighbor).size() < maxAreaSize) continue;
        const bool isTierColor = Contains(choice.Colors(), neighbor->color);
        // Kept free of duplicates and of colours outside the tier, because its size is compared
        // with the number of colours below.
        if (isTierColor && !Contains(excluded, neighbor->color)) excluded.push_back(neighbor->color);
    }
    // If the neighbours rule out every colour, none is ruled out, so that the choice never runs
    // dry.
    const bool leavesOne = !excluded.empty() && excluded.size() < choice.Colors().size();
    return leavesOne ? choice.GetRandomAllowedWeightedColor(excluded) : choice.GetRandomAllowedWeightedColor();
}

// A partner may itself be open; it is coloured first, and a ring of open pieces is broken by a random colour.
M3Color Tap2SmartDrop::GenerateColorForElement(M3Element& element) {
    if (element.color != M3Color::Random) return element.color;
    struct Waiting {
        M3Element* element;
        M3Element* partner;
    };
    // Works as a recursion without the call stack. If A finds the open piece B and B finds a red
    // marble, A waits below B on the stack, B turns red, and A then copies red from B.
    std::vector<Waiting> stack{{&element, nullptr}};
    std::set<const M3Element*> visited{&element};
    while (!stack.empty()) {
        const auto [open, known] = stack.back();
        stack.pop_back();
        usedComplimentaryElements.insert(open);
        // A piece that waited keeps the partner it found before; a new search would draw chances
        // again and might return another.
        M3Element* partner = known ? known : FindPartner(*open);
        if (partner && partner->color != M3Color::Random) {
            usedComplimentaryElements.insert(partner);
            open->color = partner->color;
        } else if (!partner || !visited.insert(partner).second) {
            open->color = rooms.colorChoice.GetRandomAllowedWeightedColor();
        } else {
            stack.push_back({open, partner});
            stack.push_back({partner, nullptr});
        }
    }
    return element.color;
}

// The chances are tried in turn, so with all three at 0.5 they win in about 50%, 25% and 12.5% of
// the calls. The first to win decides, even if its search finds nothing.
M3Element* Tap2SmartDrop::FindPartner(const M3Element& element) {
    const M3Cell* cell = rooms.board.GetCellAt(element.GetPosition());
    if (!cell) return nullptr;
    if (rooms.random.NextFloat() <= settings.complimentDown) return FindComplimetaryDown(*cell);
    if (rooms.random.NextFloat() <= settings.complimentSideSingle) return FindComplimentarySide(*cell, true);
    if (rooms.random.NextFloat() <= settings.complimentSideAny) return FindComplimentarySide(*cell, false);
    return nullptr;
}

M3Element* Tap2SmartDrop::FindComplimetaryDown(const M3Cell& origin) {
    std::set<const M3Cell*> seen;
    const auto next = [this](const M3Cell& cell) { return rooms.Rule().GetNextCell(cell.GetPosition(), cell.gravity); };
    // Follows the gravity of each cell it reaches; the set ends the walk if the path leads back to
    // a cell already seen.
    for (const M3Cell* cell = next(origin); cell && seen.insert(cell).second; cell = next(*cell)) {
        M3Element* element = rooms.board.GetElementAt(cell->GetPosition());
        if (!element) continue;
        // Other pieces do not end the walk: it goes past them to whatever lies further along.
        if (element->color == M3Color::Random || (IsValidMarble(element) && IsElementSingle(*element))) return element;
    }
    return nullptr;
}

M3Element* Tap2SmartDrop::FindComplimentarySide(const M3Cell& origin, bool findSingle) {
    // The coin decides which side is asked first, so neither is favoured when both would do.
    const Position side = Rotate(origin.gravity, rooms.random.Coin() ? Position::Left : Position::Right);
    const std::array candidates{rooms.board.GetElementAt(origin.GetPosition() + side),
                                rooms.board.GetElementAt(origin.GetPosition() - side)};
    for (M3Element* element : candidates)
        if (IsValidMarble(element) && (!findSingle || IsElementSingle(*element))) return element;
    // Open pieces come second: a coloured marble on either side wins over them.
    for (M3Element* element : candidates)
        if (element && element->color == M3Color::Random) return element;
    return nullptr;
}

bool Tap2SmartDrop::IsElementSingle(const M3Element& element) const {
    const auto& colors = rooms.colorChoice.Colors();
    // A marble already used as a partner is about to get company, so it is not offered as single
    // again.
    if (usedComplimentaryElements.contains(&element) || !Contains(colors, element.color)) return false;
    // A neighbour of any kind with the same colour counts, not just marbles.
    return std::ranges::none_of(Directions, [&](Position step) {
        const M3Element* neighbor = rooms.board.GetElementAt(element.GetPosition() + step);
        return neighbor && neighbor->color == element.color;
    });
}

}  // namespace engine
