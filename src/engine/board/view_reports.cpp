/*
 * Keeps at most one icon for a piece, under the piece's address; replacing or resetting hides an
 * icon, while taking it hands it over still shown.
 */
#include "engine/board/view_reports.h"

#include <utility>

namespace engine {

void ViewReports::AddLightingBonus(const M3Element& element, LightingLineRef icon) {
    // A piece without an entry gets an empty one first, so its first icon replaces null and
    // nothing is hidden.
    if (const LightingLineRef replaced = std::exchange(lightingsBonuses[&element], std::move(icon)))
        replaced->HideBonus();
}

LightingLineRef ViewReports::TakeLightingBonus(const M3Element& element) {
    const auto taken = lightingsBonuses.extract(&element);
    return taken ? taken.mapped() : nullptr;
}

void ViewReports::Reset(bool) {
    isAwesomeWordActive = false;
    // The map is already empty when the first icon is hidden. The last word of praise outlives the
    // reset.
    for (const auto& [element, left] : std::exchange(lightingsBonuses, {})) left->HideBonus();
}

}  // namespace engine
