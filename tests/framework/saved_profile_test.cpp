/*
 * Checks how profiles are written as JSON, read back and kept on disk, and the rules of the game
 * that the profile applies. The tests of records compare exact texts, since the names, order and
 * form of members make up the saved format. Those with the SavedProfile fixture change or load a
 * profile and then decrypt the files in its folder, including those put aside. The rest call the
 * profile's methods in sequence, so later expectations build on earlier calls.
 */
#include "framework/core/local_storage/encryption.h"
#include "framework/profile/records/models.h"
#include "framework_test.h"
#include "platform/files.h"

namespace framework {

namespace {

using game::UserWinStreakModel;
using testing::ElementsAre;
using testing::HasSubstr;

class SavedProfile : public FrameworkTest {
protected:
    platform::Files::Path Stored() const { return folder / "data/LocalStorage/Files/Profiles/Current.tvr"; }
    void Store(const std::string& json) const { platform::Files::Write(Stored(), Encryption::Encrypt(json)); }
    // Files come in no fixed order, so compare several of them without regard to it.
    std::vector<std::string> Kept() const {  // also what was put aside
        std::vector<std::string> files;
        for (const auto& file : std::filesystem::directory_iterator(Stored().parent_path()))
            files.push_back(Encryption::Decrypt(*platform::Files::Read(file)));
        return files;
    }
};

TEST(SavedRecords, AreWrittenAsOthersReadThem) {
    game::RoomModel room;
    room.roomIndex = 2;
    // Set on purpose: the member must not show up in the text below.
    room.isCanShowClever = true;
    EXPECT_EQ(WriteSaved(room),
              R"({"roomIndex":2,"selectedItems":[],"isFinished":false,"finishMonthNumber":0,"finishYearNumber":0})");
    game::LevelsPathProgress path;
    // Ensure makes the entry if it is missing. The number 12 becomes the text "12", since JSON
    // keys are texts.
    path.mLevelAd.Ensure(12) = true;
    EXPECT_THAT(WriteSaved(path), HasSubstr(R"("mLevelAd":{"12":true})"));
    game::UserGeneralModel general;
    general.userName = "\"\n\x01ж";
    const std::string text = WriteSaved(general);
    // The quote and the line break are escaped, while the control character and the Cyrillic
    // letter go out as raw bytes. Reading must accept them in the same form.
    EXPECT_THAT(text, HasSubstr("\"userName\":\"\\\"\\n\x01ж\""));
    EXPECT_THAT(text, HasSubstr("\"coastCentsUSD\":-1,"));
    EXPECT_THAT(text, HasSubstr(R"("rewards":{"Default":{"dailyCount":0,"dailyMaxCount":-1,)"));
    EXPECT_EQ(ReadSaved<game::UserGeneralModel>(text)->userName, general.userName);

    models::M3ProgressModel copy;
    // Keys of an enumeration are written by name.
    copy.cachedRewards.Ensure(models::RewardType::Coin) = 750;
    EXPECT_THAT(WriteSaved(copy), HasSubstr(R"("cachedRewards":{"Coin":750})"));
    EXPECT_THAT(WriteSaved(copy), HasSubstr(R"("IsFirstLaunch":true,"levelsProgress":{}})"));
    EXPECT_THAT(WriteSaved(models::UserGeneralModel()),
                HasSubstr(R"("isUserDataRestored":false,"languageKey":"","language":"Unknown","callsGenerated":0})"));
}

TEST(SavedRecords, AreReadHoweverOldOrNewTheyAre) {
    // The time's nested value is skipped whole, though its number is beyond any double. isFree
    // stays false although the text says true, so it isn't read from saved text.
    const auto streak = ReadSaved<UserWinStreakModel>(
        R"( {"winStreakStarted":true,"isFree":true,"winStreakTimeEnd":[1,[2,null,{"a":-1e999}]], "userZodiakSign":4} )");
    EXPECT_TRUE(streak->winStreakStarted);
    EXPECT_EQ(streak->userZodiakSign, 4);
    EXPECT_FALSE(streak->isFree);
    // Of two equal keys the later one wins.
    EXPECT_EQ(ReadSaved<game::RoomModel>(R"({"roomIndex":1,"roomIndex":5})")->roomIndex, 5);
    // Keys are compared as they are written, without undoing escapes, so this one is unknown and
    // roomIndex keeps its default of -1.
    EXPECT_EQ(ReadSaved<game::RoomModel>(R"({"\u0072oomIndex":1})")->roomIndex, -1) << "another key";
    EXPECT_EQ(ReadSaved<game::RoomModel>(R"({"new":"\q","roomIndex":2})")->roomIndex, 2) << "nobody reads what is new";
    EXPECT_FALSE(ReadSaved<game::RoomModel>("null"));
    // The two escapes d83d and de00 are a surrogate pair and have to become one character.
    EXPECT_EQ(ReadSaved<game::UserGeneralModel>(R"({"idfa":"\u20ac \ud83d\ude00"})")->idfa, "€ 😀");
    const auto general = ReadSaved<game::UserGeneralModel>(R"({"rewards":{},"idfa":null,"lives":null})");
    // An empty object still gives the full set of six rewards, and a null for lives leaves the
    // default of five.
    EXPECT_EQ(general->rewards.size(), 6U);
    EXPECT_FALSE(general->idfa);
    EXPECT_EQ(general->lives.livesCount, 5);
    const auto nothing = ReadSaved<ProfileV1>(R"({"general":null,"bonuses":{"rewardedOrderIds":null}})");
    // A null empties an optional part, while a null list becomes an empty one.
    EXPECT_FALSE(nothing->general);
    EXPECT_TRUE(nothing->bonuses->rewardedOrderIds.empty());

    // A hundred thousand nested brackets would overflow the stack if unknown values were skipped
    // by one call per level.
    const std::string deep = R"({"new":)" + std::string(100000, '[') + std::string(100000, ']') + "}";
    EXPECT_TRUE(ReadSaved<game::RoomModel>(deep)) << "no depth is too deep";
    // Wrong types, fractions, numbers beyond an int and text after the end are refused. So is null
    // for a bool, and so are unknown values that are cut short or misspelt, though their contents
    // aren't used.
    for (const char* bad :
         {"", "{", "[]", "{}x", R"({"roomIndex":"1"})", R"({"roomIndex":1.5})", R"({"roomIndex":99999999999})",
          R"({"selectedItems":{}})", R"({"isFinished":null})", R"({"new":[1,})", R"({"new":tru})", "{\"new\":\"\\"})
        EXPECT_THROW(ReadSaved<game::RoomModel>(bad), SavedError) << bad;
    EXPECT_THROW(ReadSaved<game::UserGeneralModel>(R"({"rewards":[]})"), SavedError);
}

TEST(DailyUses, CountForOneDateOnly) {
    // Without the fixture, the test has to set the global clock and zone itself and clear them at
    // the end. The source reads day by reference, so assigning to day moves the date.
    platform::WallClock::SetZone([](auto) { return std::chrono::seconds(0); });
    std::chrono::sys_days day{std::chrono::year(2021) / 3 / 5};
    platform::WallClock::SetSource([&] { return platform::WallClock::Instant(day); });
    models::UserRewardModel uses;
    uses.dailyMaxCount = 1;
    EXPECT_TRUE(uses.UpdateRewardCounter());
    EXPECT_FALSE(uses.UpdateRewardCounter());
    day = std::chrono::year(2021) / 4 / 5;
    EXPECT_TRUE(uses.UpdateRewardCounter()) << "the same day of another month";
    platform::WallClock::SetSource({});
    platform::WallClock::SetZone({});
}

TEST_F(SavedProfile, IsOnDiskAfterEveryChange) {
    profile.AddCoins(70, game::TAnalyticsResourceFlowPlace::Shop);
    EXPECT_TRUE(profile.SpendCoins(20, game::CoinsSpendTargetKind::Shop));
    EXPECT_FALSE(profile.SpendCoins(51, game::CoinsSpendTargetKind::Shop));
    profile.Country = "de";
    profile.SetRoomSelectedObject(1, game::RoomObjectType::z3, 2);
    // Four changes, four signals: 70 coins in, 20 out, the country and the room's object. Spending
    // 51 of the remaining 50 is refused and signals nothing.
    EXPECT_THAT(fired, testing::SizeIs(4));
    EXPECT_EQ(Encryption::Decrypt(*platform::Files::Read(Stored())), profile.Serialize());

    client::UserData again(signals, std::make_unique<ProfileV1>());
    again.Load();
    EXPECT_EQ(again.CoinsCount(), 50);
    EXPECT_EQ(again.Country(), "de");
    EXPECT_EQ(again.GetRoomSelectedObjectByType(1, game::RoomObjectType::z3), 2);
    EXPECT_EQ(again.Serialize(), profile.Serialize());
    again.Country = "fr";
    // This profile was loaded from the file, so its save replaces it and puts nothing aside.
    EXPECT_THAT(Kept(), ElementsAre(again.Serialize()));

    client::UserData hasty(signals, std::make_unique<ProfileV1>());
    for (const char* country : {"it", "es"}) hasty.Country = country;  // and nobody has loaded it
    // A profile that never loaded the file puts it aside on its first save. The second change then
    // overwrites the profile's own file, so there are two files, not three.
    EXPECT_THAT(Kept(), testing::UnorderedElementsAre(again.Serialize(), hasty.Serialize()));
    client::UserData next(signals, std::make_unique<ProfileV1>());
    next.Country = "pt";
    // The file put aside now is hasty's, and it takes the place of the older one.
    EXPECT_THAT(Kept(), testing::UnorderedElementsAre(hasty.Serialize(), next.Serialize())) << "they don't pile up";
}

TEST_F(SavedProfile, OfALaterBuildIsPutAside) {
    // The first text has a version above ProfileV1's and a general of the wrong shape; the second
    // is no JSON at all.
    for (const std::string other : {R"({"Version":2,"general":[]})", "no profile"}) {
        Store(other);
        // A later version loads as a fresh profile without an error, while an unreadable text
        // throws. Either way the file must be put aside and not lost.
        if (other.starts_with('{'))
            profile.Load();
        else
            EXPECT_THROW(profile.Load(), SavedError);
        EXPECT_EQ(profile.CoinsCount(), 0);
        EXPECT_FALSE(exists(Stored()));
        EXPECT_THAT(Kept(), testing::Contains(other));

        Store(other);
        client::UserData hasty(signals, std::make_unique<ProfileV1>());
        hasty.Country = "de";
        EXPECT_EQ(Encryption::Decrypt(*platform::Files::Read(Stored())), hasty.Serialize());
        // One copy comes from the load above, the other from hasty's first save.
        EXPECT_THAT(Kept(), testing::Contains(other).Times(2)) << "though nobody has loaded it";
        remove(Stored());
    }
}

TEST_F(SavedProfile, KeepsTheRulesOfTheGame) {
    using game::PreBoosterType;
    profile.AddLives(-1, false);
    // The first life lost from a full five stamps the time, here in seconds.
    EXPECT_EQ(profile.LastLivesIncrementDate(), now.time_since_epoch().count() / 1000);
    profile.CacheLastIncLiveDate(7);
    profile.AddLives(-1, false);
    // A further loss keeps the stamp, so it doesn't start the wait for the next life anew.
    EXPECT_EQ(profile.LastLivesIncrementDate(), 7);
    profile.AddLives(-10, false);
    EXPECT_EQ(profile.GetLivesCount(), 0);
    profile.AddLives(10, false);
    // Lives are held between 0 and 5 however much is taken or given.
    EXPECT_EQ(profile.GetLivesCount(), 5);

    profile.AddPreBoosterCount(PreBoosterType::Bomb, -2);
    EXPECT_FALSE(profile.IsPreBoosterOpenedByType(PreBoosterType::Bomb));
    profile.AddPreBoosterCount(PreBoosterType::Bomb, 1);
    EXPECT_TRUE(profile.IsPreBoosterOpenedByType(PreBoosterType::Bomb));
    profile.AddPreBonusByType(PreBoosterType::Bomb, 3);
    // A call with 0 doesn't add nothing: it takes the 3 away again.
    profile.AddPreBonusByType(PreBoosterType::Bomb, 0);
    EXPECT_EQ(profile.IsHavePreBonusByType(PreBoosterType::Bomb), 0);

    for (const int message : {5, 6, 6}) profile.UpdateLastMessageIdForDialog(7, message);
    profile.InsertNewMessage(7);
    profile.UpdateLastMessageIdForDialog(7, 8);
    profile.InsertNewMessage(7);
    // The repeated 6 is kept once. InsertNewMessage appends -100, which the next update turns into
    // 8, and the second insertion appends a new -100.
    EXPECT_THAT(profile.GetSendedMessagesIdsForDialog(7), ElementsAre(5, 6, 8, -100));

    // Three hours ahead of UTC it is noon, still Sunday, and Sunday counts as 7.
    EXPECT_EQ(client::UserData::GetDayOfWeek(), 7) << "a Sunday";
    EXPECT_TRUE(profile.IsHasWeeklyBonus());
    profile.SetWeeklyBonusUsed();
    EXPECT_FALSE(profile.IsHasWeeklyBonus());
    profile.SetRoomIsCompleted(3);
    EXPECT_FALSE(profile.IsRoomFinished(3));

    EXPECT_TRUE(profile.IncreasePomexyOffer(5, 300));
    EXPECT_EQ(profile.GetOfferModelByType(game::OfferType::PomexyChest)->scores, 4);
    // The call that goes past 300 still succeeds; after it, further points are refused.
    EXPECT_TRUE(profile.IncreasePomexyOffer(500, 300));
    EXPECT_FALSE(profile.IncreasePomexyOffer(5, 300));

    EXPECT_FALSE(profile.IsDonater());
    profile.CacheLastPayDateNow();
    Pass(std::chrono::hours(24 * 7 + 1));
    // A payment still counts after 7 days and 1 hour, but no longer after 8 days and 1 hour.
    EXPECT_TRUE(profile.IsDonater());
    Pass(std::chrono::hours(24));
    EXPECT_FALSE(profile.IsDonater());
}

}  // namespace
}  // namespace framework
