#pragma once

namespace meta {

// Presents for levels that are won in a row.
void AddWinStreak();
void RemindOfWinStreak();  // when its next sale opens

}  // namespace meta
