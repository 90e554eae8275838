/*
 * Checks when the databases shipped with the build replace the copies in the data folder, and how
 * the tables for levels, texts and analytics treat their rows. Boot plays a start: it puts three
 * version numbers into the settings, lets CheckVersions compare them with versions.txt, and then
 * opens the databases with SetupDB. HeldLevel reads through DBManager, so it tells which file the
 * game really works with, whatever has been shipped since.
 */
#include "game/databases/db_manager.h"
#include "game/databases/level_set.h"
#include "game/databases/shipped_versions.h"
#include "game/game_test.h"
#include "game/profile/story_progress.h"
#include "game/profile/test_groups.h"
#include "platform/files.h"
#include "platform/frame_loop.h"
#include "platform/log.h"
#include "platform/preferences.h"

namespace game {
namespace {

using platform::Files;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;
using Branch = UserLevelsABTests;

constexpr auto Main = M3LevelKind::Main;

class Databases : public GameTest {
protected:
    // A database file with one row that tells it from others.
    void ShipLevel(const std::string& text) {
        // Makes room for the row with id 1, so that shipping again replaces the text.
        Ship("Levels.db", "DELETE FROM BDLevel");
        Ship("Levels.db", "INSERT INTO BDLevel VALUES(1, 0, '" + text + "', 0, 0)");
    }
    std::string HeldLevel() {
        const auto level = DBManager::Instance().levelsDB->GetLevelByIndex(0, Main, Branch::Old);
        return level ? level->json : "none";
    }
    void Boot(int localization, int dialogs, int levels) {
        settings->launch.cachedLocalizationVersion = localization;
        settings->launch.cachedDialogsVersion = dialogs;
        settings->launch.cachedLevelsVersion = levels;
        // Has to come before SetupDB, so that an outdated copy is replaced before it is opened.
        CheckVersions();
        DBManager::Instance().SetupDB();
    }
    std::string Versions() { return Files::Read(data / "versions.txt").value_or("none"); }
};

TEST_F(Databases, AreCopiedAfreshWhenTheBuildHasNewerOnes) {
    ShipLevel("first");
    Boot(3, 5, 2);
    EXPECT_EQ(HeldLevel(), "first");
    EXPECT_EQ(Versions(), R"({"cachedLocalizationVersion":3,"cachedDialogsVersion":5,"cachedLevelsVersion":2})");
    EXPECT_FALSE(GameSettings::NoodToRepairDialogs);

    ShipLevel("second");
    Ship("Dialogs.db", "INSERT INTO DBMessage(id) VALUES(1)");
    // The same numbers as before: the shipped files have changed, but the copies stay.
    Boot(3, 5, 2);
    EXPECT_EQ(HeldLevel(), "first");

    DBManager::Instance().levelsDB->LevelsBeginTransaction();  // levels are still being stored
    DBManager::Instance().levelsDB->UpdateOrInsertLevel(0, "unfinished", Main, Branch::Old);
    // Only the levels have a newer number. Their open transaction must not keep the old file in
    // place, and the dialogs stay as they were, without the row shipped above.
    Boot(3, 5, 3);
    EXPECT_EQ(HeldLevel(), "second");
    EXPECT_THAT(Versions(), HasSubstr("\"cachedLevelsVersion\":3"));
    EXPECT_FALSE(GameSettings::NoodToRepairDialogs);
    EXPECT_EQ(storage::Database(data / "Dialogs.db").Select("SELECT * FROM DBMessage").size(), 0);

    Boot(3, 6, 3);
    EXPECT_TRUE(GameSettings::NoodToRepairDialogs);
    EXPECT_EQ(storage::Database(data / "Dialogs.db").Select("SELECT * FROM DBMessage").size(), 1);

    ShipLevel("third");
    settings->launch.cachedLevelsVersion = 4;
    CheckVersions();
    EXPECT_EQ(HeldLevel(), "third");  // also for who asks before the boot has opened them
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(Databases, AskForTheRepairOfTheStoryUntilTheProfileKnows) {
    Boot(1, 1, 1);
    // Each round clears the flag as the end of the process would. The second finds version 2
    // already noted and must still ask for the repair, so the wish has to be kept on disk.
    for (int kill = 0; kill < 2; ++kill) {
        GameSettings::NoodToRepairDialogs = false;
        Boot(1, 2, 1);
        EXPECT_TRUE(GameSettings::NoodToRepairDialogs);
    }
    // Here the profile takes the wish over and the flag is cleared. From then on only the profile
    // decides, and a later start doesn't bring a finished repair back.
    StartGame();
    EXPECT_TRUE(UserData::NeedToRestoreDialogs());
    EXPECT_FALSE(GameSettings::NoodToRepairDialogs);
    UserData::NeedToRestoreDialogs = false;  // it is done
    Boot(1, 2, 1);
    StartGame();
    EXPECT_FALSE(UserData::NeedToRestoreDialogs());
}

TEST_F(Databases, ForgetWhichLevelsWereDownloadedWhenTheyAreCopiedAfresh) {
    Boot(1, 1, 1);
    platform::Preferences::SetWhole("LevelsVersion", 7);
    Boot(1, 1, 1);
    EXPECT_EQ(platform::Preferences::Whole("LevelsVersion"), 7);
    // Downloaded levels were stored in the file that is replaced now, so the number that says they
    // are there has to go with it.
    Boot(1, 1, 2);
    EXPECT_FALSE(platform::Preferences::Has("LevelsVersion"));
}

TEST_F(Databases, AreOpenedOnceAtAStart) {
    Boot(1, 1, 1);
    DBManager::Instance().NeedReload();
    int opened = 0;
    // Counts the openings by the line that each one logs. Boot and StartGame together must come to
    // 4, so the second may not open again what the first has opened.
    const platform::Subscription onLine = platform::Log::Written().Subscribe(
        [&](const platform::LogLine& line) { opened += line.text.starts_with("Final PATH") ? 1 : 0; });
    Boot(1, 1, 1);
    StartGame();
    EXPECT_EQ(opened, 4);
}

TEST_F(Databases, AreCopiedAfreshWhenTheirVersionsCannotBeRead) {
    Boot(1, 1, 1);
    // JSON that breaks off, and an empty file. Both count as unknown versions, so the files are
    // copied although the number is still 1, and the versions are written anew.
    for (const std::string damaged : {"{\"cachedLoc", ""}) {
        ShipLevel("new" + damaged);
        Files::Write(data / "versions.txt", damaged);
        Boot(1, 1, 1);
        EXPECT_EQ(HeldLevel(), "new" + damaged);
        EXPECT_THAT(Versions(), HasSubstr("\"cachedLevelsVersion\":1"));
    }
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(Databases, AreNotSpoiledByTheJournalOfAnOlderFile) {
    ShipLevel("old");
    Boot(1, 1, 1);
    {
        storage::Database killed(data / "Levels.db");  // in the middle of a large transaction
        // With room for a single page SQLite must write changed pages to the file before the
        // commit, and for that it first saves the old ones in the journal.
        killed.Run("PRAGMA cache_size = 1");
        killed.Begin();
        for (int i = 1; i < 200; ++i)
            killed.Run("INSERT INTO BDLevel VALUES(?, ?, ?, 0, 0)", {i + 1L, long{i}, std::string(999, 'x')});
        // Copied while the transaction is open, because closing the connection rolls it back and
        // removes the journal.
        copy_file(data / "Levels.db-journal", folder / "journal");
    }
    // Now the folder looks as a killed process leaves it. SQLite takes such a journal for that of
    // the file beside it and would write the old pages into the new database, so the copying has
    // to remove it.
    copy_file(folder / "journal", data / "Levels.db-journal");
    ShipLevel("new");
    Boot(1, 1, 2);
    EXPECT_EQ(HeldLevel(), "new");
    EXPECT_THAT(warnings, IsEmpty());
}

TEST_F(Databases, AreCopiedAfreshWhenTheyAreDamaged) {
    ShipLevel("whole");
    for (const std::string& damaged : {std::string(), std::string("half a da"), std::string(9000, 'x')}) {
        // Closed first, so that SetupDB has to open the damaged file. CheckVersions isn't called
        // and the versions haven't changed: SetupDB itself must notice the damage and copy the
        // file again.
        DBManager::Instance().levelsDB->CloseConnection();
        Files::Write(data / "Levels.db", damaged);
        DBManager::Instance().SetupDB();
        EXPECT_EQ(HeldLevel(), "whole") << damaged.size();
    }
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(Databases, KeepOneTextForEachLevelOfEachBranch) {
    StartGame();
    LevelsService& levels = *DBManager::Instance().levelsDB;
    levels.UpdateOrInsertLevel(0, "a", Main, Branch::Old);
    levels.UpdateOrInsertLevel(0, "b", Main, Branch::Old);
    levels.UpdateOrInsertLevel(1, "c", Main, Branch::Old);
    levels.UpdateOrInsertLevel(0, "d", Main, Branch::New);
    levels.UpdateOrInsertLevel(0, "e", M3LevelKind::Puzzle, Branch::Old);
    // Five calls, four rows: "b" has replaced "a", as index, kind and branch are the same.
    EXPECT_THAT(storage::Database(data / "Levels.db").Select("SELECT * FROM BDLevel"), SizeIs(4));

    // Calls that name no branch take it from the test group of the user.
    UserData::GetUserLevelABTest = Branch::Old;
    EXPECT_EQ(levels.GetLevelByIndex(0, Main)->json, "b");
    EXPECT_EQ(levels.GetLevelsCountByKind(Main), 2);
    UserData::GetUserLevelABTest = Branch::New;
    EXPECT_EQ(levels.GetLevelByIndex(0, Main)->json, "d");
    EXPECT_EQ(levels.GetLevelsCountByKind(Main), 1);
    // Level 1 exists only in the old branch, and the new one doesn't fall back on it.
    EXPECT_EQ(levels.GetLevelByIndex(1, Main), std::nullopt);
}

TEST_F(Databases, TakeADownloadedSetOfLevelsWhole) {
    LevelsService& levels = *DBManager::Instance().levelsDB;
    for (int i = 0; i < 5; ++i) levels.UpdateOrInsertLevel(i, "old", Main, Branch::Old);
    levels.UpdateOrInsertLevel(9, "other", M3LevelKind::Puzzle, Branch::Old);
    LevelsContainer set;
    set.levelsVersion = 7;
    set.defaultLevels = {"a", "b"};
    set.branchB = {"c"};
    platform::StartTask(SaveLevels(set));
    // The saving is spread over frames. The version is noted only at the end, so a set that was
    // cut off halfway isn't taken for stored.
    platform::FrameLoop::RunFrame(0.1);
    EXPECT_FALSE(platform::Preferences::Has("LevelsVersion"));
    for (int frame = 0; frame < 6; ++frame) platform::FrameLoop::RunFrame(0.1);
    EXPECT_EQ(platform::Preferences::Whole("LevelsVersion"), 7);
    // Two new levels over five old ones: 0 and 1 are replaced, and 2 to 4 stay.
    EXPECT_EQ(levels.GetLevelByIndex(1, Main)->json, "b");
    EXPECT_EQ(levels.GetLevelByIndex(4, Main)->json, "old") << "somebody may have come that far";
    EXPECT_EQ(levels.GetLevelsCountByKind(M3LevelKind::Puzzle), 1);
    EXPECT_EQ(levels.GetLevelByIndex(0, Main, Branch::New)->json, "c");
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(Databases, AnswerATextOrItsKey) {
    LocalizationTable& texts = DBManager::Instance().localizationDB->ui;
    texts.Insert({{1, "play", "en", "Play", ""}, {1, "play", "ru", "", ""}});
    EXPECT_EQ(texts.GetLocalization("play", "en"), "Play");
    // The key is bound as a value and not pasted into the SQL, so it is just another unknown key
    // and comes back as it is.
    EXPECT_EQ(texts.GetLocalization("' OR 1=1 --", "en"), "' OR 1=1 --");
    EXPECT_THAT(warnings, IsEmpty());
    // The key is known but its text is empty: the key comes back again, this time with a warning.
    EXPECT_EQ(texts.GetLocalization("play", "ru"), "play");
    EXPECT_THAT(warnings, ElementsAre("There are no 'ru' localization for key 'play'."));
    EXPECT_THAT(errors, IsEmpty());

    // Saving a language replaces its texts, so "play" is gone from the English ones. The batch
    // then changes "stop", and "go" with its empty text doesn't appear.
    texts.SaveLocalizationForLang({{1, "stop", "en", "Stop", ""}, {1, "stop", "ru", "", ""}}, "en");
    texts.UpdatedLocalizationsBatch({{1, "stop", "en", "Halt", ""}, {1, "go", "en", "", ""}}, false);
    const std::vector<DBLocalization> english = texts.GetAllLocalizationForLang("en");
    ASSERT_THAT(english, SizeIs(1));
    EXPECT_EQ(english[0].val, "Halt");
    EXPECT_THAT(texts.GetAllLocalization(), SizeIs(2));

    texts.DropTables();
    EXPECT_EQ(texts.GetLocalization("stop", "en"), "stop");
    EXPECT_THAT(errors, ElementsAre(HasSubstr("Cant't get localization key 'stop' for the 'en' language")));
}

TEST_F(Databases, ExchangeTextsAsJson) {
    const std::string rows = R"([{"id":1,"key":"play","lang":"ru","val":"Играть","keyHint":"a button"}])";
    Files::Write(content / "texts/Localization.json", rows);
    LocalizationService& texts = *DBManager::Instance().localizationDB;
    texts.ParseLocalizationToDB();
    const std::filesystem::path before = std::filesystem::current_path();
    // CreateJsonLocalization writes to the current folder. That belongs to the whole process, so
    // it is set back right after.
    current_path(folder);
    texts.CreateJsonLocalization();
    current_path(before);
    // Equal byte for byte, so the order of the fields and the unescaped Cyrillic letters count
    // too.
    EXPECT_EQ(Files::Read(folder / "Localization.json"), rows);
}

TEST_F(Databases, KeepAnalyticsOfTheProfileThatMadeThem) {
    StartGame();
    UserDataService& file = *DBManager::Instance().userDataDB;
    // The middle one holds the mark by which GetAnalyticsForRepair finds its rows.
    file.InsertAnalyticArray({"one", "BADCALL_LLACDAB", "three"});
    EXPECT_THAT(file.GetAnalytics(2), SizeIs(2));
    EXPECT_THAT(file.GetAnalyticsForRepair(), SizeIs(1));
    // The profile is kept as a JSON text inside a JSON string, hence the outer quote and the
    // backslash before the inner one.
    EXPECT_EQ(file.GetAnalytics()[0].userdata.substr(0, 5), R"("{\"r)");
    file.DeleteAnalytic(file.GetAnalyticsForRepair());
    EXPECT_THAT(file.GetAnalytics(), SizeIs(2));
    file.DeleteAllAnalytic();
    EXPECT_THAT(file.GetAnalytics(), IsEmpty());
}

}  // namespace
}  // namespace game
