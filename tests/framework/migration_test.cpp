/*
 * Checks that a profile is carried through its versions one step after another. Two made-up
 * versions stand beside ProfileV1, each listing its saved members, and the test registers all
 * three, with an extra step of its own for the second. It then migrates a filled first version and
 * looks at what was copied, converted or left at its default.
 */
#include "framework/profile/records/migration.h"

#include <gtest/gtest.h>

#include "framework/profile/records/member_places.h"
#include "framework/profile/records/saved_records.h"

namespace framework {

// Two later versions of the profile, as a later build may have them.
struct Basket {
    int apples = 0;
};
struct Hamper {
    // These defaults differ from Basket's, which lets the test tell a carried value from a fresh
    // one.
    int apples = 5;
    int pears = 7;
};
struct ProfileV2 : BaseProfile {
    std::optional<game::RoomsModel> rooms = game::RoomsModel();
    std::optional<Basket> lunch = Basket();
    int stars = 0;
    int letters = 1;
    ProfileV2() : BaseProfile(2) {}
    std::vector<MemberPlace> Members() override;
};
struct ProfileV3 : BaseProfile {
    std::optional<game::RoomsModel> rooms = game::RoomsModel();
    std::optional<Hamper> lunch = Hamper();
    int stars = 0;
    // It shares its name with a number in ProfileV2, but not its type.
    std::string letters;
    ProfileV3() : BaseProfile(3) {}
    std::vector<MemberPlace> Members() override;
};

// Ties Hamper to Basket, so that lunch can be carried over although its class changes.
template <>
struct PreviousVersion<Hamper> {
    using Type = Basket;
};
template <>
constexpr auto SavedMembers<Basket> = std::tuple{SavedMember{"apples", &Basket::apples}};
template <>
constexpr auto SavedMembers<Hamper> =
    std::tuple{SavedMember{"apples", &Hamper::apples}, SavedMember{"pears", &Hamper::pears}};
template <>
constexpr auto SavedMembers<ProfileV2> =
    std::tuple{SavedMember{"rooms", &ProfileV2::rooms},       SavedMember{"lunch", &ProfileV2::lunch},
               SavedMember{"stars", &ProfileV2::stars},       SavedMember{"letters", &ProfileV2::letters},
               SavedMember{"Version", &BaseProfile::Version}, SavedMember{"core", &BaseProfile::core}};
template <>
constexpr auto SavedMembers<ProfileV3> =
    std::tuple{SavedMember{"rooms", &ProfileV3::rooms},       SavedMember{"lunch", &ProfileV3::lunch},
               SavedMember{"stars", &ProfileV3::stars},       SavedMember{"letters", &ProfileV3::letters},
               SavedMember{"Version", &BaseProfile::Version}, SavedMember{"core", &BaseProfile::core}};

// Defined down here because PlacesOf needs the lists above, and those need the complete classes.
std::vector<MemberPlace> ProfileV2::Members() { return PlacesOf(*this); }
std::vector<MemberPlace> ProfileV3::Members() { return PlacesOf(*this); }

namespace {

TEST(Migrations, StepFromVersionToVersion) {
    Migration::RegisterType<ProfileV1>(1);
    Migration::RegisterType<ProfileV2>(2, [](BaseProfile& from, BaseProfile& to) {
        // Stars move from inside general to the profile itself, which matching by name can't do. A
        // cast to a wrong version would throw std::bad_cast.
        dynamic_cast<ProfileV2&>(to).stars = dynamic_cast<ProfileV1&>(from).general->stars;
        dynamic_cast<ProfileV2&>(to).lunch->apples = 3;
    });
    Migration::RegisterType<ProfileV3>(3);
    auto old = std::make_unique<ProfileV1>();
    old->general->stars = 9;
    old->core->country = "de";
    old->rooms->currentRoomIndex = 4;
    old->rooms->roomItems.emplace_back().isCanShowClever = true;

    // Migration takes over the profile it is given, so a copy goes in and old can serve again
    // below.
    const Migration::Profile latest = Migration::MigrateToLatest(std::make_unique<ProfileV1>(*old));
    const auto& third = dynamic_cast<ProfileV3&>(*latest);
    EXPECT_EQ(third.Version, 3);
    EXPECT_EQ(third.stars, 9);
    EXPECT_EQ(third.core->country, "de");
    EXPECT_EQ(third.rooms->currentRoomIndex, 4);
    EXPECT_TRUE(third.rooms->roomItems.front().isCanShowClever);
    // Apples go from 3 in Basket to 3 in Hamper, past the default of 5; pears have no forerunner
    // and keep 7.
    EXPECT_EQ(third.lunch->apples, 3) << "from a record of another class";
    EXPECT_EQ(third.lunch->pears, 7);
    EXPECT_EQ(third.letters, "") << "it was a number";

    EXPECT_EQ(Migration::MigrateTo(std::make_unique<ProfileV1>(*old), 2)->Version, 2);
    EXPECT_EQ(Migration::MigrateTo(std::make_unique<ProfileV1>(*old), 1)->Version, 1);
    // There is no way back to an earlier version.
    EXPECT_THROW(Migration::MigrateTo(std::make_unique<ProfileV3>(), 1), std::invalid_argument);
    // Registrations are shared by the process and would otherwise reach later tests.
    Migration::Clear();
}

}  // namespace
}  // namespace framework
