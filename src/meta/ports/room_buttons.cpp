/*
 * Keeps the program's one list of room buttons.
 */
#include "meta/ports/room_buttons.h"

#include <algorithm>
#include <utility>

namespace meta {
namespace {

std::vector<RoomButton> all;

}  // namespace

void RoomButtons::Add(RoomButton button) {
    // A button whose view is known takes over the old one's place in the order.
    const auto known = std::ranges::find(all, button.view, &RoomButton::view);
    if (known == all.end())
        all.push_back(std::move(button));
    else
        *known = std::move(button);
}

const std::vector<RoomButton>& RoomButtons::All() { return all; }

}  // namespace meta
