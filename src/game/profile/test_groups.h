#pragma once

#include "game/profile/saved_value.h"

namespace game {

// Which variants of the game this player tests.
class TestGroups {
    template <auto member>
    using Group = SavedValue<&UserProgressModel::abTests, member, true>;

public:
    static constexpr Group<&UserABTests::userLevelsABTest> GetUserLevelABTest{};
    static constexpr Group<&UserABTests::adPlacementsAbTest> GetAdsPlacementsABTest{};
    static constexpr Group<&UserABTests::match3SlideABTest> GetMatch3SlideABTest{};

    static void ConfigABTests();  // draws the group that plays other levels
    static void CloseABTests();   // everybody sees the advertisements
};

}  // namespace game
