/*
 * Searches a range by linear scan, and uses that to append only items not yet present.
 */
#pragma once

#include <algorithm>
#include <iterator>

namespace engine {

constexpr bool Contains(const auto& items, const auto& item) {
    return std::ranges::find(items, item) != std::ranges::end(items);
}

void AddOnce(auto& items, const auto& item) {
    if (!Contains(items, item)) items.push_back(item);
}

}  // namespace engine
