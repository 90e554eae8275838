#pragma once

#include <cstdint>

namespace meta {

// The season: a story in a room of its own, which the player visits from the house. How far he is stands in the
// profile, what happens when in content/events.
namespace Season {

bool IsOffered();
std::int64_t End();  // of its countdowns; the first room loses it earlier, and all later ones keep it

void Enter();                  // goes on where the player has left it
void Leave(int crystals = 0);  // back to the house, with what was won
void OpenPage();               // the one that leads in

}  // namespace Season

void AddSeason();
void RemindOfSeason();

}  // namespace meta
