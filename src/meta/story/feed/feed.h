#pragma once

namespace meta {

// Makes the picture feed and the player's own page known: their views, their windows and the button beside the room.
void AddFeed();

}  // namespace meta
