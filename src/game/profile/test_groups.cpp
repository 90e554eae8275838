#include "game/profile/test_groups.h"

#include "platform/random.h"

namespace game {

void TestGroups::ConfigABTests() {
    const bool isNew = platform::Random::Shared().Below(4) == 3;
    Profile().abTests.userLevelsABTest = isNew ? UserLevelsABTests::New : UserLevelsABTests::Old;
}

void TestGroups::CloseABTests() { Profile().abTests.adPlacementsAbTest = AdPlacementsABTest::Enable; }

}  // namespace game
