/*
 * Checks what the settings report about the clock, the platform, this installation and the server
 * addresses, and how settings files and version numbers are read. The accessors of GameSettings
 * used here are static and answer from the component that the GameTest fixture adds, so a test
 * writes to a field behind the settings pointer and then asks the static method. The fixture does
 * not reset the device, so the tests that change it put it back themselves.
 */
#include "game/settings/game_settings.h"

#include "game/game_test.h"
#include "game/profile/identity.h"
#include "game/profile/level_progress.h"
#include "game/settings/unique_id.h"
#include "platform/device.h"
#include "platform/files.h"
#include "platform/object.h"
#include "platform/preferences.h"

namespace game {
namespace {

using testing::HasSubstr;
using testing::MatchesRegex;

class Settings : public GameTest {};

// The cheat seconds go into Timestamp alone, which also cuts the 999 ms off instead of rounding
// up. A stamp of 60 s is one minute after the epoch in UTC, and the fixture's zone adds 180
// minutes; that makes 181, with nothing from addTime.
TEST_F(Settings, ShiftOnlyTheClockOfTheGame) {
    now = platform::WallClock::Instant(std::chrono::milliseconds(1'615'107'600'999));
    GameSettings::addTime = 3600;
    EXPECT_EQ(GameSettings::Timestamp(), 1'615'107'600 + 3600);
    EXPECT_EQ(GameSettings::TimestampMilliseconds(), 1'615'107'600'999);
    EXPECT_EQ(GameSettings::StampToLocalDateTime(60).time_since_epoch(), std::chrono::minutes(181));
}

TEST_F(Settings, OfTheFirstSceneHoldForTheWholeRun) {
    LaunchSettings other;
    other.platform = "other";
    // This adds a second component while the fixture's own still exists, and the static accessor
    // has to keep to the first.
    platform::Object::Make("The scene once more").Add<GameSettings>(other, AppSettings(), InstallationSettings());
    EXPECT_EQ(GameSettings::Platform(), "android");
}

TEST_F(Settings, NameThisInstallation) {
    const std::string name = GameSettings::Password();
    EXPECT_THAT(name, MatchesRegex("[0-9a-f]{8}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{12}"));
    EXPECT_EQ(GameSettings::Password(), name);
    // With the preference gone a different name comes back, so the preference is what holds the
    // name from one call to the next.
    platform::Preferences::Delete("password");
    EXPECT_NE(GameSettings::Password(), name);
    EXPECT_EQ(HashText("abc"), "ungWv48Bz+pBQUDeXa4iI7ADYaOWF3qctBD/YfIAFa0=");
}

TEST_F(Settings, SaveTheProfileBeforeTheProgramStartsAnew) {
    StartGame();
    UserData::SetLevelIndex(3);
    std::string stored;
    // The hook reads the database at the very moment of the relaunch, so a profile saved any later
    // would be missing from stored.
    const auto relaunch = std::exchange(platform::Device::Here().relaunch, [&] { stored = StoredDocument(); });
    GameSettings::RestartApp();
    platform::Device::Here().relaunch = relaunch;
    EXPECT_THAT(stored, HasSubstr("\"levelIndex\":3"));
}

TEST_F(Settings, RegisterThisInstallationAtTheStudioServer) {
    StartGame();
    UserData::AdvertisingIdentifier = "ad";
    GameSettings::SetPassword("pw");
    // The bytes are MessagePack: 0x94 opens an array of four, and a short text starts with 0xa0
    // plus its length, so 0xa7 stands before the seven letters of android. The literals are split
    // because a hex escape takes in all hex digits that follow, and would swallow the a of
    // "android" and of "ad".
    EXPECT_EQ(GameSettings::AuthData(),
              "\x94\xa7"
              "android"
              "\xa0\xa2"
              "pw"
              "\xa2"
              "ad");
}

TEST_F(Settings, UseTheServerOnlyOnline) {
    EXPECT_TRUE(GameSettings::UseServer());
    platform::Device::Here().isOnline = false;
    EXPECT_FALSE(GameSettings::UseServer());
    platform::Device::Here().isOnline = true;
}

TEST_F(Settings, LookAtTheCloudCopyEveryHalfMinute) {
    int looks = 0;
    const platform::Subscription onLook = settings->sendToServer.Subscribe([&] { ++looks; });
    // Half a second is exact in binary, so the sum gathers no rounding error. Tick 59 is at 29.5 s
    // and brings no look, tick 60 brings the first and tick 120 the second.
    for (int tick = 1; tick <= 120; ++tick) {
        settings->CheckUserDataCallsDelayed(0.5F);
        EXPECT_EQ(looks, tick / 60);
    }
}

TEST_F(Settings, BuildTheAddressesOfTheServers) {
    settings->launch.gameURLName = "house";
    settings->launch.baseDomain = "example.org";
    settings->launch.baseConfigUrl = "https://content.example.org";
    settings->curAppSettings.environment = "vq_release";
    game::InstallationSettings& installation = settings->installation;
    // The host begins with a dot because the project id is put directly in front of it.
    installation.contentHost = ".host";
    installation.contentProjectId = "project";
    installation.developmentBucketId = "dev";
    installation.releaseBucketId = "rel";
    EXPECT_EQ(GameSettings::IdentityUrl(), "https://house-identity.example.org");
    EXPECT_EQ(GameSettings::ConfigVersionsURL(),
              "https://house.example.org/api/object/version/config/android_vq_release");
    EXPECT_EQ(GameSettings::BundleURL(), "https://content.example.org/bundles/android_vq_release_{0}");
    EXPECT_EQ(GameSettings::M3LevelsURL(7), "https://content.example.org/configs/android_vq_release_levels_v7.json");
    EXPECT_EQ(GameSettings::ContentCatalogueURL(),
              "https://project.host/client_api/v1/buckets/rel/release_by_badge/latest/entry_by_path/content/"
              "?path=/ServerData/Android");
    settings->curAppSettings.environment = "test";
    EXPECT_THAT(GameSettings::ContentCatalogueURL(), HasSubstr("/buckets/dev/"));
    // A custom bucket goes before the one that the environment selects.
    settings->launch.customBucketId = "own";
    EXPECT_THAT(GameSettings::ContentCatalogueURL(), HasSubstr("/buckets/own/"));
}

TEST_F(Settings, KeepTheirDefaultsWhenAFileSaysNothingOrCannotBeRead) {
    platform::Files::Write(content / "settings/game_settings.json", R"({"appType":0,"cachedLevelsVersion":4})");
    EXPECT_EQ(LoadLaunchSettings().appType, GameSettings::ApplicationType::Game);
    EXPECT_EQ(LoadLaunchSettings().cachedLevelsVersion, 4);
    EXPECT_EQ(LoadLaunchSettings().userDataServerCallsDelay, 30);
    EXPECT_TRUE(errors.empty());
    // The number for environment spoils the whole file: useCheats keeps its default although its
    // own value could be read.
    platform::Files::Write(content / "settings/app_settings.json", R"({"useCheats":true,"environment":5})");
    EXPECT_FALSE(LoadAppSettings().useCheats);
    EXPECT_EQ(errors.size(), 1);
}

TEST_F(Settings, CompareVersionsNumberByNumber) {
    EXPECT_LT(Version::Read("1.4.9"), Version::Read("1.5.0"));
    // A part that is absent ranks below a zero.
    EXPECT_LT(Version::Read("1.5"), Version::Read("1.5.0"));
    EXPECT_LT(Version::Read("1.9"), Version::Read("1.10"));
    // Refused are a lone number, an empty last part, a sign, a fifth part and a trailing letter.
    for (const char* text : {"", "1", "1.", "1.-2", "1.2.3.4.5", "1.2b"}) EXPECT_FALSE(Version::Read(text)) << text;
}

}  // namespace
}  // namespace game
