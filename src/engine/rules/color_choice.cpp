/*
 * Chooses colours for spawned pieces from the colours of the current tier. SetTierColors has to
 * run first, as it fills the palette and its weights, empties the list of waiting pieces and sets
 * how deep lines are searched. RandomizeElementsColors then goes through that list and asks the
 * roulette, the rule or the weight table for each piece. The weight table tries each colour on the
 * piece, measures the line it would form and draws a colour by the resulting weights.
 */
#include "engine/rules/color_choice.h"

#include <algorithm>
#include <array>

#include "engine/board/board.h"
#include "engine/board/match_strategy.h"
#include "engine/ports/board_config.h"
#include "engine/rules/pieces/room_objects.h"
#include "engine/rules/roulette/roulette.h"
#include "engine/rules/rule_rooms.h"
#include "engine/rules/selection.h"
#include "platform/log.h"

namespace engine {

void ColorChoice::SetTierColors(const std::vector<M3Color>& tierColors) {
    const std::vector<M3Color>& allowed = rooms.BoardConfig().AllowedColors;
    colors = tierColors;
    colorsWeighet = {};
    for (const M3Color color : colors) {
        // A forbidden colour is only logged and stays in the palette. An empty list of allowed
        // colours forbids nothing.
        if (!allowed.empty() && std::ranges::find(allowed, color) == allowed.end())
            platform::LogWarning("Level has forbidden color {} and should not be used for this specific board!",
                                 NameOf(color));
        colorsWeighet.Add(color);
    }
    randomSpawnedElements.clear();
    constexpr int Deepest = 3;
    const int count = static_cast<int>(colors.size());
    // Two colours add 0 to the shortest match, three add 1, four add 2, and any other count adds
    // 3. With a shortest match of 3 and four colours the limit is 5.
    colorRandomizerLineDeepLimit = rooms.selection.ShortestMatch() + (count >= 2 && count <= 4 ? count - 2 : Deepest);
}

void ColorChoice::RandomizeElementsColors() {
    // Goes over a copy, so the loop holds even if a call inside changes the list.
    for (M3Element* piece : std::vector(randomSpawnedElements)) {
        if (rooms.level.levelKind == M3LevelKind::Roulette) {
            rooms.roulette.RandomizeRouletteColor(*piece);
        } else {
            piece->color = useWeightColorGenerationMethod ? ColorByWeightTable(*piece)
                                                          : rooms.Rule().GenerateColorForElement(*piece);
            rooms.roomObjects.GiveToMarble(*piece);
        }
        rooms.Rule().OnElementsChanged();  // the next piece's choice sees the colours chosen so far
    }
}

M3Color ColorChoice::GetRandomedColor() { return rooms.random.Pick(colors); }

M3Color ColorChoice::GetRandomAllowedWeightedColor() { return colorsWeighet.GetRandomWeighted(rooms.random); }

M3Color ColorChoice::GetRandomAllowedWeightedColor(const std::vector<M3Color>& exceptColors) {
    return colorsWeighet.GetRandomWeighted(exceptColors, rooms.random);
}

// Searches depth first for a long line that starts with the element. The path is passed by value,
// so each branch keeps its own record of visited pieces. The result can be one longer than
// enoughLength: with 3, a fourth piece finds three on the path and still returns itself.
std::vector<M3Element*> ColorChoice::GetMaxLineForElement(M3Element& element, std::vector<M3Element*> path,
                                                          int enoughLength) {
    if (enoughLength == -1) enoughLength = rooms.selection.ShortestMatch();
    std::vector<M3Element*> line{&element};
    if (static_cast<int>(path.size()) >= enoughLength) return line;
    path.push_back(&element);
    std::vector<M3Element*> longest;
    for (M3Element* neighbor : rooms.selection.GetSelectableNeighborsForElement(element, 8)) {
        if (std::ranges::find(path, neighbor) != path.end()) continue;
        std::vector<M3Element*> found = GetMaxLineForElement(*neighbor, path, enoughLength);
        if (found.size() <= longest.size()) continue;
        longest = std::move(found);
        // A line that is long enough ends the search early, so the result need not be the longest
        // on the board.
        if (static_cast<int>(longest.size()) >= enoughLength) break;
    }
    line.insert(line.end(), longest.begin(), longest.end());
    return line;
}

int ColorChoice::InLineForColorAt(M3Color color, Position at) const {
    return static_cast<int>(std::ranges::count_if(
        std::array{Position::Up, Position::Down, Position::Left, Position::Right}, [&](Position step) {
            const M3Element* neighbor = rooms.board.GetElementAt(at + step);
            // A missing cell counts like a neighbour of the same colour, so edges and holes weigh
            // as a match. The diagonal count below leaves them out.
            return !rooms.board.GetCellAt(at + step) || (neighbor && neighbor->color == color);
        }));
}

int ColorChoice::InCrossForColorAt(M3Color color, Position at) const {
    return static_cast<int>(std::ranges::count_if(
        std::array{Position::UpLeft, Position::UpRight, Position::DownLeft, Position::DownRight}, [&](Position step) {
            const M3Element* neighbor = rooms.board.GetElementAt(at + step);
            return neighbor && neighbor->color == color;
        }));
}

M3Color ColorChoice::ColorByWeightTable(M3Element& element) {
    if (weightsForCount.empty()) return GetRandomAllowedWeightedColor();
    const auto attempts = static_cast<int>(weightsForCount.size());
    // With three tables, attempt 1 uses the first and attempt 2 the second. Attempt 3, later ones
    // and anything below 1 use the last.
    const bool hasOwnTable = rooms.level.attemptNumber >= 1 && rooms.level.attemptNumber < attempts;
    const auto& table =
        weightsForCount[static_cast<std::size_t>(hasOwnTable ? rooms.level.attemptNumber - 1 : attempts - 1)];
    std::vector<double> weights;
    double total = 0;
    for (const M3Color color : colors) {
        // The line search works on the piece itself, so it has to wear the colour being tried. It
        // is left with the last one, and the caller must assign the returned colour.
        element.color = color;
        const std::size_t length = GetMaxLineForElement(element, {}, colorRandomizerLineDeepLimit).size();
        // Lines longer than the table share its last entry, so a table needs at least one. Entry 0
        // isn't reached, because a line has at least the piece itself.
        double weight = table[std::min(length, table.size() - 1)];
        if (useCrossGenerationMethod) {
            // Each straight match divides the weight once: with a divider of 2, two matches turn 8
            // into 2. Diagonal matches multiply it in the same way.
            for (int i = InLineForColorAt(color, element.GetPosition()); i > 0; --i) weight /= lineWeightDevider;
            for (int i = InCrossForColorAt(color, element.GetPosition()); i > 0; --i) weight *= crossWeightMultiplier;
        }
        // Comes after the neighbour factors so that they can't push a weight out of the range.
        // minWeight must not exceed maxWeight.
        if (useMinMaxWeights) weight = std::clamp(weight, minWeight, maxWeight);
        weights.push_back(weight);
        total += weight;
    }
    // With weights 1 and 3 a draw of 2.5 passes the first, leaves 1.5 and picks the second colour.
    double drawn = rooms.random.Real(0, total);
    for (std::size_t i = 0; i < colors.size(); ++i) {
        if (drawn <= weights[i]) return colors[i];
        drawn -= weights[i];
    }
    // Reached when there are no colours, or when rounding leaves a remainder beyond the last
    // weight.
    return M3Color::Random;
}

}  // namespace engine
