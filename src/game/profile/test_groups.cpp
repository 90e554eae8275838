/*
 * Puts the player into test groups by changing the loaded profile without asking for a save.
 */
#include "game/profile/test_groups.h"

#include "platform/random.h"

namespace game {

void UserData::ConfigABTests() {
    // One of four equally likely draws leads to the new levels.
    const bool isNew = platform::Random::Shared().Below(4) == 3;
    ChangeProfileWithoutSaving().abTests.userLevelsABTest = isNew ? UserLevelsABTests::New : UserLevelsABTests::Old;
}

void UserData::CloseABTests() { ChangeProfileWithoutSaving().abTests.adPlacementsAbTest = AdPlacementsABTest::Enable; }

}  // namespace game
