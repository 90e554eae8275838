#pragma once

#include "game/profile/saved_value.h"

// Which variants of the game this player tests.
namespace game::UserData {

inline constexpr SavedValue<&UserABTests::userLevelsABTest, Asked::Early> GetUserLevelABTest{};
inline constexpr SavedValue<&UserABTests::adPlacementsAbTest, Asked::Early> GetAdsPlacementsABTest{};
inline constexpr SavedValue<&UserABTests::match3SlideABTest, Asked::Early> GetMatch3SlideABTest{};

// Both are stored with the next change.
void ConfigABTests();  // draws who gets the levels of LevelsContainer::branchB
void CloseABTests();   // everybody may be offered the video for extra moves

}  // namespace game::UserData
