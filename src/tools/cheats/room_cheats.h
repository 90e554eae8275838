#pragma once

#include <functional>

namespace tools {

// What developers may do to the player's state, by subject. Each fills its sections.
void AddResourceCheats();  // coins, crystals, lives
void AddStoryCheats();     // rooms, their story and what is collected for them
void AddLevelCheats();     // the next level, the one that runs, boosters
void AddOfferCheats();     // popups, events, services outside
void AddClockCheats();     // time, language, test groups, reminders

inline constexpr int cheatsAddCoinsCount = 1000;
void AddCoinsCheat();

// For what takes progress away. The copy in the cloud would undo that, so a new one is sent.
void TakeProgress(const std::function<void()>& change);

}  // namespace tools
