/*
 * Checks what the game looks up about itself: rooms, languages, texts and levels, and also how
 * install data is read. The lookups go through DataManager, which draws on its list of rooms, on
 * the databases of DBManager and on the profile in UserData. Each test therefore fills these
 * sources first and then asks. The install data takes another path, through a DeeplinksHandler
 * that turns strings or JSON into typed values.
 */
#include <fstream>

#include "game/boot/deeplinks_handler.h"
#include "game/databases/db_manager.h"
#include "game/game_test.h"
#include "game/profile/identity.h"
#include "game/profile/test_groups.h"
#include "game/registry/data_manager.h"
#include "game/registry/localization.h"
#include "game/registry/m3_levels_json_generator.h"
#include "platform/device.h"
#include "platform/object.h"
#include "platform/services/local/local_publisher.h"

// What there is in the game, and where its player came from.
namespace game {
namespace {

class Registry : public GameTest {
protected:
    Registry() { StartGame(); }

    // Bound before the constructor's body runs, so Instance is called before StartGame, and the
    // object must stay the same one through the start.
    DataManager& registry = DataManager::Instance();
};

TEST_F(Registry, KnowsTheLastRoomBeforeThoseOfEvents) {
    registry.rooms.clear();
    for (int i = 0; i < 10; ++i) registry.rooms.emplace_back().roomIndex = i;
    // The event rooms make the list twelve long, yet room 9 is still the last and index 10 finds
    // nothing. A plain position in the list, or its size, would give the wrong answer here.
    for (int i = 0; i < 2; ++i) registry.rooms.emplace_back().isEvent = true;
    EXPECT_FALSE(registry.IsLastRoom(8));
    EXPECT_TRUE(registry.IsLastRoom(9));
    // The profile is new, so the player is in room 0 and the next one is room 1.
    EXPECT_EQ(registry.GetNextRoom(), registry.GetRoomByIndex(1));
    EXPECT_EQ(registry.GetRoomByIndex(10), nullptr);
}

TEST_F(Registry, SpeaksTheLanguageOfTheFirstStart) {
    struct Case {
        const char* device;
        const char* stored;
        const char* expected;
    };
    // A stored language that the game knows wins over the device: "de" with "ru" gives "ru". If it
    // is empty or unknown, the device decides, where "uk" and "be" lead to "ru" and "de" to "en".
    for (const auto& [device, stored, expected] :
         {Case{"uk", "", "ru"}, Case{"be", "", "ru"}, Case{"de", "", "en"}, Case{"de", "ru", "ru"},
          Case{"ru", "en", "en"}, Case{"ru", "from another game", "ru"}}) {
        platform::Device::Here().language = device;
        UserData::Language = stored;
        registry.CheckLocalizationLanguage();
        EXPECT_EQ(registry.localizationLanguage, expected) << device << ' ' << stored;
        // The choice is also written back to the profile, in place of an unknown value.
        EXPECT_EQ(UserData::Language(), expected);
    }
    EXPECT_THROW(Localization::GetLanguageName(static_cast<Localization::Language>(2)), std::out_of_range);
}

TEST_F(Registry, AnswersWithTheKeyWhereThereIsNoText) {
    LocalizationService& texts = *DBManager::Instance().localizationDB;
    for (LocalizationTable* table : {&texts.dialogs, &texts.shortAnswers}) table->CreateTables();
    texts.dialogs.Insert({{1, "short_answer_none", "ru", "Сказать", ""}});
    texts.shortAnswers.Insert({{1, "yes", "ru", "Да", ""}, {1, "yes", "en", "Yes", ""}});
    EXPECT_EQ(DataManager::GetUILocalization("nowhere"), "nowhere");
    // An empty answer takes its text from the dialogs, under the key short_answer_none, and not
    // from the table of short answers.
    EXPECT_EQ(DataManager::GetShortAnswer(""), "Сказать");
    EXPECT_EQ(DataManager::GetShortAnswer("yes"), "Да");
    EXPECT_EQ(DataManager::GetShortAnswer("yes", "en"), "Yes");
}

TEST_F(Registry, FindsTheLevelsOfThePlayersGroup) {
    LevelsService& levels = *DBManager::Instance().levelsDB;
    // The same index is stored once for each group. The lookup and the count must both keep to the
    // player's group, so the count is 1 although there are two levels.
    levels.UpdateOrInsertLevel(0, "old", M3LevelKind::Main, UserLevelsABTests::Old);
    levels.UpdateOrInsertLevel(0, "new", M3LevelKind::Main, UserLevelsABTests::New);
    UserData::GetUserLevelABTest = UserLevelsABTests::New;
    EXPECT_EQ(registry.GetLevelByIndex(0, M3LevelKind::Main), "new");
    EXPECT_EQ(registry.GetLevelByIndex(1, M3LevelKind::Main), std::nullopt);
    EXPECT_EQ(registry.GetLevelsCountByKind(M3LevelKind::Main), 1);

    EXPECT_EQ(M3LevelsJsonGenerator::LevelKindForKey("lotd"), M3LevelKind::LevelOfTheDay);
    EXPECT_EQ(M3LevelsJsonGenerator::LevelKeyForKind(M3LevelKind::Roulette), "roulette");
    // A key that belongs to no kind gives Unset instead of an exception.
    EXPECT_EQ(M3LevelsJsonGenerator::LevelKindForKey("none"), M3LevelKind::Unset);
}

TEST_F(Registry, HearsWhereThePlayerCameFrom) {
    services::LocalAttribution attribution;
    DeeplinksHandler& install = platform::Object::Make("Install").Add<DeeplinksHandler>();
    install.OnConversionData({{"campaign", "spring"}});
    EXPECT_EQ(install.Data(), nullptr) << "a campaign alone says nothing";

    // The values come as text. The install time is read as UTC, so noon on that day gives
    // 1615118400, and a time that can't be read becomes -1 without spoiling the other fields.
    install.OnConversionData({{"campaign", "spring"},
                              {"campaign_id", "42"},
                              {"install_time", "2021-03-07 12:00:00.000"},
                              {"click_time", "soon"},
                              {"cost_cents_USD", "1.5"}});
    ASSERT_TRUE(install.Data());
    EXPECT_EQ(install.Data()->campaignId, 42);
    EXPECT_EQ(install.Data()->installTime, 1615118400);
    EXPECT_EQ(install.Data()->clickTime, -1);
    EXPECT_EQ(install.Data()->costCentUSD, 1.5F);

    // JSON may hold the id as a number, not just as text. New data replaces the old, but text that
    // can't be parsed leaves the last good data in place.
    install.didReceiveConversionData(R"({"campaign": "summer", "campaign_id": 7})");
    EXPECT_EQ(install.Data()->campaignName, "summer");
    EXPECT_EQ(install.Data()->campaignId, 7);
    install.didReceiveConversionData("no JSON");
    EXPECT_EQ(install.Data()->campaignName, "summer");
}

}  // namespace
}  // namespace game
