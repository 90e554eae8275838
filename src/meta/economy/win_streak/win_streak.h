#pragma once

namespace meta {

// Presents for levels that are won in a row.
void AddWinStreak();

}  // namespace meta
