/*
 * Keeps pointers to guests, each once, without owning them, so a guest must outlive its use.
 */
#include "meta/ports/room_guest.h"

#include <algorithm>

namespace meta {
namespace {

std::vector<RoomGuest*> all;

}  // namespace

void RoomGuest::Add(RoomGuest& guest) {
    if (std::ranges::find(all, &guest) == all.end()) all.push_back(&guest);
}

const std::vector<RoomGuest*>& RoomGuest::All() { return all; }

}  // namespace meta
