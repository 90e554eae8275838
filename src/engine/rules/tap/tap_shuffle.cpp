/*
 * Deals the marbles out again over the places they already hold, so that at least two of one
 * colour touch. TryGenerateTurn gathers the marbles and retries, first without the predefined ones
 * and then with them. SmartShuffle plans a whole layout and writes it to the board only if it has
 * a pair. The animations start once a layout has been accepted.
 */
#include "engine/rules/tap/tap_shuffle.h"

#include <algorithm>
#include <map>
#include <set>

#include "engine/board/board.h"
#include "engine/model/contains.h"
#include "engine/rules/rule_rooms.h"
#include "engine/rules/shuffling.h"

namespace engine {
namespace {

// The attempts use 0.8, 0.85, 0.9 and so on; from the fifth one, at 1.0, SmartShuffle's upper
// limit of 0.999 applies.
constexpr int Attempts = 10;
constexpr double FirstAssist = 0.8;
constexpr double AssistStep = 0.05;
constexpr int MostTries = 100;  // chance may miss the only two places that touch

// The marbles of one colour that have no place yet. A group leaves the list when its last marble
// is dealt.
struct ColorGroup {
    M3Color color;
    std::vector<M3Element*> left;
};

// At least one weight must be above zero, or there is nothing to return. With weights 0.8, 0.2,
// 0.2 and 0.9 drawn, the first takes off 0.8 and the remaining 0.1 falls to the second.
ColorGroup& DrawWeighted(std::vector<ColorGroup>& groups, const auto& weightOf, M3EngineRandom& random) {
    double total = 0;
    for (const ColorGroup& group : groups) total += weightOf(group);
    double drawn = random.NextFloat() * total;
    ColorGroup* last = nullptr;
    for (ColorGroup& group : groups) {
        const double weight = weightOf(group);
        if (weight <= 0) continue;
        if (drawn < weight) return group;
        drawn -= weight;
        last = &group;  // rounding may leave a little over
    }
    return *last;
}

}  // namespace

bool TapShuffle::TryGenerateTurn(bool isBooster) {
    std::vector<M3Element*> elements = GetShuffleElements(false);
    // Captures the list by reference, so the retries below work on the larger list once it is
    // replaced. A booster makes one shuffle per try, the other case up to ten.
    const auto tryOn = [&] { return isBooster ? SmartShuffle(elements, 1) : GenerateTurn(elements); };
    if (!tryOn()) {
        elements = GetShuffleElements(true);
        // The first try needs no check. After a failure the loop goes on only while a pair is
        // possible at all, and for 100 tries at most.
        for (int i = 1; !tryOn(); ++i)
            if (i == MostTries || !CanGenerateTurn()) return false;
    }
    for (M3Element* element : elements) rooms.shuffling.AnimateElementShuffle(*element, isBooster);
    return true;
}

bool TapShuffle::CanGenerateTurn() const {
    const std::vector<M3Element*> marbles = GetShuffleElements(true);
    std::set<M3Color> colors;
    for (const M3Element* marble : marbles) colors.insert(marble->color);
    // Right and down are enough: of two touching places, one always has the other on one of these
    // sides.
    const auto touchesAnother = [&](const M3Element* marble) {
        return Contains(marbles, rooms.board.GetElementAt(marble->GetPosition() + Position::Right)) ||
               Contains(marbles, rooms.board.GetElementAt(marble->GetPosition() + Position::Down));
    };
    // Fewer colours than marbles means that at least two share one: red, red, blue gives 2 < 3.
    return colors.size() < marbles.size() && std::ranges::any_of(marbles, touchesAnother);
}

// Marbles under a blocker stay where they are in either case; the flag frees the predefined ones
// alone.
std::vector<M3Element*> TapShuffle::GetShuffleElements(bool forceShufflePredefined) const {
    std::vector<M3Element*> elements = rooms.board.GetAllElementsOfKind(M3ElementKind::Marble);
    std::erase_if(elements, [=](const M3Element* element) {
        return element->blocker || (element->isPredefined && !forceShufflePredefined);
    });
    return elements;
}

bool TapShuffle::GenerateTurn(const std::vector<M3Element*>& elements) {
    for (int i = 0; i < Attempts; ++i)
        if (SmartShuffle(elements, FirstAssist + AssistStep * i)) return true;
    return false;
}

bool TapShuffle::SmartShuffle(const std::vector<M3Element*>& elements, double assistValue) {
    // Both assist and 1 - assist stay above zero, so a draw succeeds even if no colour fits or all
    // of them do.
    const double assist = std::clamp(assistValue, 0.001, 0.999);
    std::vector<ColorGroup> colors;
    std::vector<Position> places;
    for (M3Element* element : elements) {
        places.push_back(element->GetPosition());
        auto group = std::ranges::find(colors, element->color, &ColorGroup::color);
        if (group == colors.end()) group = colors.insert(colors.end(), {element->color, {}});
        group->left.push_back(element);
    }
    // Without two marbles of one colour no layout can have a pair; an empty list ends here as
    // well.
    if (std::ranges::none_of(colors, [](const ColorGroup& group) { return group.left.size() >= 2; })) return false;

    // Row by row from the left, so the places above and to the left of the current one are dealt
    // before it.
    std::ranges::sort(places, {}, [](Position at) { return std::pair(at.Row, at.Column); });
    std::map<std::pair<int, int>, M3Element*> placed;
    const auto placedAt = [&](Position at) {
        const auto found = placed.find({at.Row, at.Column});
        return found == placed.end() ? nullptr : found->second;
    };
    bool hasPair = false;
    for (const Position at : places) {
        const M3Element* above = placedAt(at + Position::Up);
        const M3Element* left = placedAt(at + Position::Left);
        const auto fits = [&](const ColorGroup& group) {
            return (above && group.color == above->color) || (left && group.color == left->color);
        };
        const bool isAlone = !above && !left;
        // A place with no dealt neighbour takes any colour with equal chance. Otherwise fitting
        // colours weigh more: with assist 0.8, red above and red, blue and green left, red has 0.8
        // of 1.2, or two in three.
        ColorGroup& group =
            isAlone ? rooms.random.Pick(colors)
                    : DrawWeighted(
                          colors, [&](const ColorGroup& c) { return fits(c) ? assist : 1 - assist; }, rooms.random);
        // Must be read before the erasing below, which can move or remove the group that the
        // reference names.
        hasPair |= fits(group);
        const auto drawn = group.left.begin() + rooms.random.Below(static_cast<int>(group.left.size()));
        placed[{at.Row, at.Column}] = *drawn;
        group.left.erase(drawn);
        std::erase_if(colors, [](const ColorGroup& c) { return c.left.empty(); });
    }
    // Up to here the layout exists only in the map, so a failed try leaves the board as it was.
    if (!hasPair) return false;
    for (const auto& [at, element] : placed) rooms.board.SetElementPosition(*element, {at.first, at.second});
    return true;
}

}  // namespace engine
