#pragma once

namespace meta {

// Crystals, once a day.
void AddDailyReward();

}  // namespace meta
