#pragma once

#include <cstdint>

namespace meta {

// The season: a story in a room of its own, which the player visits from the house. The profile keeps how far he is;
// content/events says what happens at which point of the story.
namespace Season {

bool IsOffered();
std::int64_t End();  // of its countdowns; players in the first room lose the season earlier, all others keep it

void Enter();                  // goes on where the player has left it
void Leave(int crystals = 0);  // back to the house, with what was won
void OpenPage();               // the page that leads in; while the story runs, the room itself

}  // namespace Season

void AddSeason();
void RemindOfSeason();

}  // namespace meta
