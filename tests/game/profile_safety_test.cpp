/*
 * Puts the stored profile through what can happen on a device: a killed process, a full disk,
 * folders that are read only or gone, damaged databases and documents. The usual course is to play
 * and save, close what is open, do the damage, start again and compare the level with the stored
 * document. Aside finds what was put away as damaged, ReadOnly takes write access away, and
 * RunFrame lets the time pass after which a failed save is repeated. Where nothing can be kept the
 * game must still run, and a profile made for want of the real one must not replace it.
 */
#include <array>
#include <csignal>
#include <fstream>
#include <random>

#include <sys/wait.h>
#include <unistd.h>

#include "full_disk.h"
#include "game/databases/db_manager.h"
#include "game/game_test.h"
#include "game/profile/cached_rewards.h"
#include "game/profile/identity.h"
#include "game/profile/level_progress.h"
#include "game/profile/pre_boosters.h"
#include "game/profile/story_progress.h"
#include "game/profile/wallet.h"
#include "game/profile/win_streak.h"
#include "game/records/profile_document.h"
#include "platform/files.h"
#include "platform/frame_loop.h"

namespace game {
namespace {

using platform::Files;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

class ProfileSafety : public GameTest {
protected:
    std::vector<std::filesystem::path> Aside() {
        std::vector<std::filesystem::path> found;
        for (const auto& file : std::filesystem::directory_iterator(data))
            if (file.path().string().find("damaged") != std::string::npos) found.push_back(file.path());
        return found;
    }
};

// The folder and all in it can be read only, also when the tests are run by root.
class ReadOnly {
public:
    explicit ReadOnly(const std::filesystem::path& folder) : kept(folder) {
        using std::filesystem::perms;
        // The user without rights has to get through the parent to reach the folder.
        permissions(folder.parent_path(), perms(0755));
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
            permissions(entry, entry.is_directory() ? perms(0555) : perms(0444));
        permissions(folder, perms(0555));
        // Permission bits don't hold root back, so the effective user becomes another one. This
        // comes last, because that user can't change the permissions of files it doesn't own.
        if (getuid() == 0 && seteuid(nobody) != 0) throw std::runtime_error("root can't give its rights up");
    }
    ~ReadOnly() {
        // The real user is still root, so the rights can be had back, and they are needed before
        // the permissions are restored. A destructor must not throw, and later tests would run as
        // the wrong user, hence the abort.
        if (getuid() == 0 && seteuid(0) != 0) std::abort();
        for (const auto& entry : std::filesystem::recursive_directory_iterator(kept))
            permissions(entry, std::filesystem::perms(0755));
        permissions(kept, std::filesystem::perms(0755));
    }

private:
    static constexpr uid_t nobody = 65534;
    std::filesystem::path kept;
};

// Plays on from the stored profile and says each level that was saved, until it is killed.
[[noreturn]] void SaveForEver(ProfileHost& host, int saved) {
    ProfileStore store(host);
    UserData::Config();
    while (true) {
        UserData::IncreaseLevelIndex();
        UserData::UpdateLastMessageIdForDialog(1, UserData::GetLevelIndex());
        store.Write();
        const int level = UserData::GetLevelIndex();
        // A level is told only after Write has come back, so the reader of the pipe is at most one
        // save behind. _exit skips the clean-up of the test program that fork has copied.
        if (write(saved, &level, sizeof(level)) != sizeof(level)) _exit(1);
    }
}

TEST_F(ProfileSafety, KilledAtAnyMomentTheLastSavedProfileIsThere) {
    StartGame();
    UserData::UpdateLastMessageIdForDialog(1, 0);
    std::vector<int>& shown = ChangeProfile().dialogs.dialogs.front().sendedMessages;
    for (int message = 1; message < 4000; ++message) shown.push_back(-message);  // several pages, as of an old player
    // SQLite forbids carrying a connection across fork, so the parent lets go of its store before
    // it makes children.
    store.reset();
    DBManager::Instance().NeedReload();

    std::mt19937 chance(2026);
    int lastSaved = 0;
    for (int life = 0; life < 100; ++life) {
        int saved[2];
        ASSERT_EQ(pipe(saved), 0);
        const pid_t player = fork();
        if (player == 0) SaveForEver(host, saved[1]);
        // If the parent kept this end open, the loop that empties the pipe would never see its
        // end.
        close(saved[1]);
        // One to three saves are awaited, so that the player is surely at work; up to 4
        // milliseconds more then move the kill to some point of a later save.
        for (auto left = 1 + chance() % 3; left > 0; --left)
            ASSERT_EQ(read(saved[0], &lastSaved, sizeof(lastSaved)), sizeof(lastSaved));
        usleep(chance() % 4000);
        kill(player, SIGKILL);
        while (read(saved[0], &lastSaved, sizeof(lastSaved)) == sizeof(lastSaved)) continue;
        close(saved[0]);
        waitpid(player, nullptr, 0);

        const int found = ReadProfile(StoredDocument()).progress.levelIndex;
        // One more than was told is right, too: the player can die between the save and its
        // report. A lower level would be a lost save.
        ASSERT_THAT(found, testing::AnyOf(lastSaved, lastSaved + 1)) << "in life " << life;
    }
    EXPECT_THAT(Aside(), IsEmpty());
}

TEST_F(ProfileSafety, OnlyThePlayerMayReadTheProfile) {
    // The owner may read and write, others nothing. No game is started here, so the file must have
    // these permissions from its setup on.
    EXPECT_EQ(status(data / "UserData.db").permissions(), std::filesystem::perms(0600));
}

TEST_F(ProfileSafety, AFullDiskKeepsTheLastSavedProfile) {
    StartGame();
    const std::string before = StoredDocument();
    {
        const FullDisk full(1000);
        UserData::SetLevelIndex(1);
        store->Write();
        UserData::SetLevelIndex(2);
        UserData::AddPreBonusByType(PreBoosterType::Lightning, 1);
        // Without room, a start goes on from the profile in memory. It turns the bonus into a
        // pre-booster, and two starts must not make two of it.
        for (int restart = 0; restart < 2; ++restart) StartGame();  // inside the process
        EXPECT_EQ(UserData::GetLevelIndex(), 2);
        EXPECT_EQ(UserData::IsHavePreBonusByType(PreBoosterType::Lightning), 0);
        EXPECT_EQ(UserData::GetPreBoosterCountByType(PreBoosterType::Lightning), 1);
    }
    EXPECT_EQ(StoredDocument(), before);
    EXPECT_THAT(errors, ElementsAre(HasSubstr("The profile can't be saved")));
    // The next save that finds room also brings what was only in memory until now, such as the
    // level.
    UserData::AddCoins(5, TAnalyticsResourceFlowPlace::Shop);
    store->Write();
    EXPECT_THAT(StoredDocument(), HasSubstr(R"("levelIndex":2)"));
}

TEST_F(ProfileSafety, AReadOnlyFolderIsPlayedFromAndLeftAsItIs) {
    StartGame(R"({"progress":{"levelIndex":30}})");
    store.reset();
    const std::string before = StoredDocument();
    {
        const ReadOnly readOnly(data);
        // A file that is already open would keep its write access, so the databases are set up
        // again after the permissions have changed.
        DBManager::Instance().SetupDB();
        StartGame();
        EXPECT_EQ(UserData::GetLevelIndex(), 30);
        UserData::IncreaseLevelIndex();
        store->Write();
    }
    EXPECT_EQ(StoredDocument(), before);
    EXPECT_THAT(errors, ElementsAre(HasSubstr("The profile can't be saved")));
}

TEST_F(ProfileSafety, WithoutAPlaceForItsFilesTheGameStillRuns) {
    DBManager::Instance().userDataDB->CloseConnection();
    remove_all(data);
    create_directories(data);
    // Here the folder is empty as well, so there is no file to read from either, and the level
    // counts in memory alone.
    const ReadOnly readOnly(data);
    DBManager::Instance().SetupDB();
    StartGame();
    UserData::IncreaseLevelIndex();
    store->Write();
    EXPECT_EQ(UserData::GetLevelIndex(), 1);
    EXPECT_THAT(errors,
                ElementsAre(HasSubstr("UserData.db can't be opened, so nothing that happens now will be kept")));
}

TEST_F(ProfileSafety, OnADiskThatIsFullFromTheStartTheGameStillRunsAndIsKeptOnceThereIsRoom) {
    DBManager::Instance().userDataDB->CloseConnection();
    remove_all(data);
    create_directories(data);
    {
        const FullDisk full(0);
        DBManager::Instance().SetupDB();
        StartGame();
        UserData::IncreaseLevelIndex();
        store->Write();
        // Time for a repeated try while the disk is still full: it must neither report a second
        // error nor leave a half-made file behind.
        platform::FrameLoop::RunFrame(6);
        EXPECT_EQ(UserData::GetLevelIndex(), 1);
    }
    EXPECT_THAT(errors,
                ElementsAre(HasSubstr("UserData.db can't be opened, so nothing that happens now will be kept")));
    EXPECT_FALSE(exists(data / "Levels.db.new"));
    platform::FrameLoop::RunFrame(6);
    EXPECT_EQ(ReadProfile(StoredDocument()).progress.levelIndex, 1);
}

TEST_F(ProfileSafety, ADamagedDatabaseIsPutAside) {
    StartGame();
    store.reset();
    // Nothing can be read from 9000 letters, as they have no SQLite header. They must be kept byte
    // for byte under another name, with a warning but no error.
    Files::Write(data / "UserData.db", std::string(9000, 'x'));
    DBManager::Instance().SetupDB();
    StartGame();
    EXPECT_EQ(UserData::GetLevelIndex(), 0);
    EXPECT_THAT(Aside(), SizeIs(1));
    EXPECT_EQ(Files::Read(Aside().at(0)), std::string(9000, 'x'));
    EXPECT_THAT(warnings, Contains(HasSubstr("UserData.db is damaged and begun anew")));
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(ProfileSafety, AProfileInADamagedDatabaseGoesOnWhenItCanBeRead) {
    StartGame(R"({"progress":{"levelIndex":30}})");
    // An entry of 20000 bytes spreads over several pages of 4096, so one of them can be spoilt
    // without touching the profile.
    DBManager::Instance().userDataDB->InsertAnalyticArray({std::string(20000, 'a')});
    DBManager::Instance().userDataDB->CloseConnection();
    store.reset();
    std::string bytes = *Files::Read(data / "UserData.db");
    std::fill(bytes.end() - 4096, bytes.end(), '\xff');  // a page of the analytics
    Files::Write(data / "UserData.db", bytes);
    {
        // There is no room for a new file, so the profile, and then its copy from the cloud, go on in memory.
        const FullDisk full(10);
        DBManager::Instance().SetupDB();
        StartGame();
        EXPECT_EQ(UserData::GetLevelIndex(), 30);
        UserProgressModel restored;
        restored.progress.levelIndex = 40;
        // This replaces the rescued profile while neither is in a file, and has to outlast one
        // more setup and start.
        UserData::SetCustomUserData(restored);
        DBManager::Instance().SetupDB();
        StartGame();
        EXPECT_EQ(UserData::GetLevelIndex(), 40);
    }
    platform::FrameLoop::RunFrame(6);
    EXPECT_EQ(ReadProfile(StoredDocument()).progress.levelIndex, 40);
    EXPECT_EQ(UserData::ServerId(), "old id");
    EXPECT_THAT(Aside(), SizeIs(1));
}

TEST_F(ProfileSafety, AnUnreadableProfileIsKeptBesideTheDatabase) {
    // The closing braces are missing, so this is no JSON at all. The server id isn't part of it
    // and must be unharmed.
    const std::string broken = R"({"progress":{"levelIndex":30)";
    StartGame(broken);
    EXPECT_EQ(UserData::GetLevelIndex(), 0);
    EXPECT_EQ(UserData::ServerId(), "old id");
    EXPECT_THAT(Aside(), SizeIs(1));
    EXPECT_EQ(Files::Read(Aside().at(0)), broken);
    EXPECT_THAT(warnings, Contains(HasSubstr("The profile is damaged")));
    EXPECT_THAT(errors, IsEmpty());

    StoreDocument(broken);
    remove(Aside().at(0));
    {
        const FullDisk full(10);  // there is no room to keep it, so it stays where it is
        StartGame();
        UserData::IncreaseLevelIndex();
    }
    // There is room now, but the broken text couldn't be put aside before, so what is in the
    // database is its only copy and this run must not write over it.
    store->Write();
    EXPECT_EQ(StoredDocument(), broken);
    EXPECT_THAT(errors, ElementsAre(HasSubstr("The profile can't be read, so nothing that happens now will be kept")));
}

TEST_F(ProfileSafety, WhatIsNotUnderstoodCostsOnlyItself) {
    // Parrot is no known key. The start leaves out this one entry, keeps the rest and puts the
    // whole document aside.
    const std::string newer = R"({"progress":{"levelIndex":30,"cachedRewards":{"Coin":750,"Parrot":1}}})";
    StartGame(newer);
    EXPECT_EQ(UserData::GetLevelIndex(), 30);
    EXPECT_EQ(UserData::GetCachedReward(RewardType::Coin), 750);
    EXPECT_EQ(Files::Read(Aside().at(0)), newer);
    StartGame(newer);
    EXPECT_THAT(Aside(), SizeIs(1)) << "the same one is kept once";
    StartGame(R"({"progress":{"levelIndex":30},"general":{"coins":"many","crystals":12}})");
    EXPECT_EQ(UserData::GetLevelIndex(), 30);
    EXPECT_EQ(UserData::CrystalsCount(), 12);
    EXPECT_THAT(Aside(), SizeIs(2));  // also within one second
    EXPECT_THAT(warnings, Contains("Left out of the profile: progress.cachedRewards.Parrot: the key is not known"));
    EXPECT_EQ(ReadProfile(newer).progress.levelIndex, 30);  // unknown keys are skipped here, too
}

TEST_F(ProfileSafety, HoldsNoNumberThatCannotBe) {
    // Each number is brought to the nearest that can be: the streak from 4 to 3, the negative ones
    // to 0.
    StartGame(
        R"({"progress":{"levelIndex":-2147483648},"general":{"coins":-3,"crystals":-1},"winStreak":{"winStreakLevel":4}})");
    EXPECT_EQ(UserData::WinStreakLevel(), 3);
    EXPECT_EQ(UserData::GetLevelIndex(), 0);
    EXPECT_EQ(UserData::CoinsCount(), 0);
    EXPECT_EQ(UserData::CrystalsCount(), 0);
}

TEST_F(ProfileSafety, NoDamageOfTheDatabaseCostsProgress) {
    StartGame(R"({"progress":{"levelIndex":30}})");
    for (int message = 0; message < 900; ++message) UserData::UpdateLastMessageIdForDialog(1, message);
    store.reset();
    DBManager::Instance().userDataDB.Close();
    const std::string whole = *Files::Read(data / "UserData.db");
    // This copy is what a start falls back on when the database yields nothing, as at the end of
    // the test, where the whole file is spoilt.
    const std::string copy = *Files::Read(data / "UserData.db.copy.json");
    std::mt19937 chance(2026);
    for (int run = 0; run < 100; ++run) {
        std::string bytes = whole;
        constexpr std::size_t formats[]{47, 18, 19};  // places of the formats: of tables, for writers, for readers
        // The first three runs begin at a header byte and write 0x63, that is 99, a format unknown
        // to SQLite. Later ones put random bytes at a random place. The seed is fixed, so the
        // number of a failed run is enough to find its damage again.
        const std::size_t start = run < 3 ? formats[run] : chance() % bytes.size();
        const std::size_t longest = std::array{1, 64, 4096}.at(chance() % 3);
        for (std::size_t at = start; at < std::min(bytes.size(), start + longest); ++at)
            bytes[at] = run < 3 ? '\x63' : static_cast<char>(chance());
        // Runs 9, 19 and so on also lose all that follows the start of the damage, like a file
        // that was cut off.
        if (run % 10 == 9) bytes.resize(start);
        // Both files are put back as they were, so no run inherits the level or the repairs of the
        // one before, and 30 is right each time.
        remove_all(data);
        Files::Write(data / "UserData.db.copy.json", copy);
        Files::Write(data / "UserData.db", bytes);
        StartGame();
        ASSERT_EQ(UserData::GetLevelIndex(), 30) << "in run " << run;
        UserData::IncreaseLevelIndex();
        ASSERT_TRUE(UserData::SaveNow()) << "in run " << run;
        store.reset();
        DBManager::Instance().userDataDB.Close();
    }
    remove_all(data);
    Files::Write(data / "UserData.db.copy.json", copy);
    Files::Write(data / "UserData.db", std::string(9000, 'x'));
    StartGame();
    EXPECT_EQ(UserData::GetLevelIndex(), 30);
    EXPECT_EQ(UserData::ServerId(), "old id");
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(ProfileSafety, ADatabaseThatIsDamagedOrGoneWhileItIsOpenIsMadeAnew) {
    StartGame();
    for (const char* damage : {"trash", ""}) {
        // On POSIX systems an open file outlives its deletion, so a save could succeed in a file
        // that has no name any more. SaveNow has to notice this and make one that can be found.
        Files::Delete(data / "UserData.db");
        // Only the first letter is used: 9000 times t. For the empty string nothing is written,
        // and the file stays gone.
        if (*damage) std::ofstream(data / "UserData.db") << std::string(9000, *damage);
        UserData::IncreaseLevelIndex();
        EXPECT_TRUE(UserData::SaveNow());
        EXPECT_EQ(ReadProfile(StoredDocument()).progress.levelIndex, UserData::GetLevelIndex());
    }
    EXPECT_THAT(errors, IsEmpty());
}

// A rescue is the making of a new file, its naming, the putting aside of the old one, and the move into its place.
TEST_F(ProfileSafety, KilledWhileADamagedDatabaseIsReplacedTheProfileIsThere) {
    StartGame(R"({"progress":{"levelIndex":30}})");
    store.reset();
    DBManager::Instance().userDataDB.Close();
    // Without the copy, the level can come only from one of the database files.
    Files::Delete(data / "UserData.db.copy.json");
    const std::string whole = *Files::Read(data / "UserData.db");
    const std::string damaged(9000, 'x');
    struct Moment {
        std::string file, made, named;
    };
    // First a good database beside a half-made new file, which must be ignored; then a damaged one
    // with its rescue complete; then none at all, as the old one is aside and the move is still to
    // come.
    for (const auto& [file, made, named] :
         std::vector<Moment>{{whole, whole.substr(0, 5000), ""}, {damaged, damaged, whole}, {"", "", whole}}) {
        remove_all(data);
        create_directories(data);
        if (!file.empty()) Files::Write(data / "UserData.db", file);
        if (!made.empty()) Files::Write(data / "UserData.db.new", made);
        if (!named.empty()) Files::Write(data / "UserData.db.rescued", named);
        StartGame();
        EXPECT_EQ(UserData::GetLevelIndex(), 30);
        store.reset();
        DBManager::Instance().userDataDB.Close();
        EXPECT_FALSE(exists(data / "UserData.db.rescued"));
    }
}

TEST_F(ProfileSafety, AStandInIsNeverWrittenOverTheRealProfile) {
    StartGame(R"({"progress":{"levelIndex":30}})");
    store.reset();
    DBManager::Instance().userDataDB.Close();
    rename(data / "UserData.db", data / "elsewhere");
    Files::Delete(data / "UserData.db.copy.json");
    create_directory(data / "UserData.db");  // can't be opened
    StartGame();
    EXPECT_FALSE(UserData::IsProfileReal());
    EXPECT_EQ(UserData::GetLevelIndex(), 0);
    UserData::IncreaseLevelIndex();
    EXPECT_FALSE(UserData::SaveNow());

    remove(data / "UserData.db");
    rename(data / "elsewhere", data / "UserData.db");
    // The database can be opened again, but the profile in memory was made without it. Saving it
    // would put level 2 over the 30 in the file, so it is refused until a start has read the real
    // one.
    DBManager::Instance().SetupDB();
    UserData::IncreaseLevelIndex();
    EXPECT_FALSE(UserData::SaveNow());
    StartGame();
    EXPECT_TRUE(UserData::IsProfileReal());
    EXPECT_EQ(UserData::GetLevelIndex(), 30);
}

TEST_F(ProfileSafety, ADiskThatWasAwayForAWhileGetsWhatWasEarnedMeanwhile) {
    StartGame();
    for (int level = 1; level <= 2; ++level) {
        rename(data, folder / "elsewhere");
        // A file now has the folder's name, so the folder can't simply be made anew.
        std::ofstream(data) << "no folder";
        UserData::SetLevelIndex(level);
        EXPECT_FALSE(UserData::SaveNow());
        if (level == 1) platform::FrameLoop::RunFrame(6);
        EXPECT_FALSE(UserData::SaveNow());
        EXPECT_FALSE(UserData::CanBeSaved());
        remove(data);
        rename(folder / "elsewhere", data);
        // The level is stored in two ways: by the repeated save after some seconds, and in the
        // second round by closing the store, which writes what is still waiting.
        if (level == 1)
            platform::FrameLoop::RunFrame(6);
        else
            store.reset();  // the game is closed
        EXPECT_EQ(ReadProfile(StoredDocument()).progress.levelIndex, level);
    }
}

TEST_F(ProfileSafety, ATableOfAnOlderBuildGetsWhatItLacks) {
    StartGame(R"({"progress":{"levelIndex":30}})");
    store.reset();
    DBManager::Instance().userDataDB.Close();
    // This connection ends with the statement, before the game opens the file. The setup must add
    // the lacking column and not take the file for damaged.
    storage::Database(data / "UserData.db").Run("ALTER TABLE BDUserData DROP COLUMN currentReportId");
    DBManager::Instance().SetupDB();
    StartGame();
    EXPECT_EQ(UserData::GetLevelIndex(), 30);
    EXPECT_EQ(UserData::ServerId(), "old id");
    EXPECT_TRUE(UserData::SaveNow());
    EXPECT_THAT(Aside(), IsEmpty());
}

TEST_F(ProfileSafety, AFailedSaveIsTriedAgain) {
    StartGame();
    {
        const FullDisk full(1000);
        UserData::IncreaseLevelIndex();
        EXPECT_FALSE(UserData::SaveNow());
    }
    // One second is too early for the next try; six in all are enough.
    platform::FrameLoop::RunFrame(1);
    EXPECT_THAT(StoredDocument(), HasSubstr(R"("levelIndex":0)"));
    platform::FrameLoop::RunFrame(5);
    EXPECT_THAT(StoredDocument(), HasSubstr(R"("levelIndex":1)"));

    // SaveNow tells whether everything is stored, not whether it wrote: in a pause it is true as
    // long as nothing has changed.
    const SavePause pause;
    EXPECT_TRUE(UserData::SaveNow());
    UserData::IncreaseLevelIndex();
    EXPECT_FALSE(UserData::SaveNow());
}

TEST_F(ProfileSafety, AnotherProgramThatReadsTheFileHoldsNoFrameUp) {
    StartGame();
    storage::Database reader(data / "UserData.db", storage::Database::Access::Read);
    reader.Begin();
    // A read in an open transaction holds a lock that keeps others from committing. The save gives
    // up instead of waiting, and is repeated within half a second, sooner than after a full disk.
    reader.Select("SELECT * FROM BDUserData");
    UserData::IncreaseLevelIndex();
    EXPECT_FALSE(UserData::SaveNow());
    reader.Commit();
    platform::FrameLoop::RunFrame(0.5);
    EXPECT_THAT(StoredDocument(), HasSubstr(R"("levelIndex":1)"));

    storage::Database writer(data / "UserData.db");
    // This lock shuts readers out as well, so GetUserData throws after the 5 milliseconds that
    // SQLite is told to wait. A busy database is not logged as an error.
    writer.Run("BEGIN EXCLUSIVE");
    constexpr std::int64_t LeastOfAFrame = 5;  // milliseconds
    EXPECT_EQ(std::get<std::int64_t>(DBManager::Instance().userDataDB->File().Select("PRAGMA busy_timeout")[0][0]),
              LeastOfAFrame);
    EXPECT_THROW(DBManager::Instance().userDataDB->GetUserData(), storage::BusyDatabase);
    EXPECT_THAT(errors, IsEmpty());
}

}  // namespace
}  // namespace game
