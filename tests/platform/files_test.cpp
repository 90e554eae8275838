/*
 * Tests files, preferences and folder locks on a real disk, also when a write is blocked, the disk
 * is full or a program is killed. The fixture points Files at a folder of its own and back again
 * afterwards. Forked children play the programs that get killed, and the parent then looks at what
 * they left behind.
 */
#include "platform/files.h"

#include <gtest/gtest.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdlib>
#include <system_error>

#include "full_disk.h"
#include "platform/folder_lock.h"
#include "platform/frame_loop.h"
#include "platform/preferences.h"
#include "test_folder.h"

namespace platform {
namespace {

class DataFolder : public testing::Test {
protected:
    DataFolder() { Files::SetDataFolder(folder); }
    ~DataFolder() override { Files::SetDataFolder(before); }

    // Initialised before the constructor's body runs, so it still gets the old folder.
    Files::Path before = Files::DataFolder();
    TestFolder folder;
};

TEST_F(DataFolder, ReplacesFilesInOneGo) {
    const Files::Path file = folder / "rooms" / "one";
    EXPECT_EQ(Files::Read(file), std::nullopt);
    // The explicit length keeps the zero byte, at which a plain literal would end.
    Files::Write(file, std::string("a\0b", 3));
    // A leftover under the name used for writing must neither stop the next write nor survive it.
    Files::Write(file.string() + ".new", "left over by a killed run");
    Files::Write(file, std::string(100000, 'x'));
    EXPECT_EQ(Files::Read(file), std::string(100000, 'x'));
    EXPECT_FALSE(Files::Read(file.string() + ".new"));
    // A missing file reads as nullopt, but a folder in the place of a file is an error, both for
    // writing and for reading.
    EXPECT_THROW(Files::Write(folder / "rooms", "a folder is in the way"), std::system_error);
    EXPECT_THROW(Files::Read(folder), std::system_error);
    Files::Delete(file);
    // Deleting what is already gone is no error.
    Files::Delete(file);
    EXPECT_FALSE(Files::Read(file));
}

TEST_F(DataFolder, PreferencesSurviveAKillRightAfterTheSet) {
    if (const pid_t child = fork(); child == 0) {
        Preferences::SetText("password", "größe \"7\"");
        Preferences::SetWhole("LevelsVersion", 12);
        Preferences::SetNumber("sound", 0.25);
        Preferences::SetNumber("music", 1);
        Preferences::Delete("music");
        // SIGKILL cannot be caught, so no destructor or exit handler gets to save anything: each
        // call above must have reached the disk before it returned.
        raise(SIGKILL);
    } else {
        int status = 0;
        waitpid(child, &status, 0);
        ASSERT_TRUE(WIFSIGNALED(status));
    }
    EXPECT_EQ(Preferences::Text("password"), "größe \"7\"");
    EXPECT_EQ(Preferences::Whole("LevelsVersion", -1), 12);
    EXPECT_EQ(Preferences::Number("sound", 1), 0.25);
    EXPECT_EQ(Preferences::Number("music", 1), 1);
    // The key exists but holds a number, so asking for text gives the fallback.
    EXPECT_EQ(Preferences::Text("LevelsVersion", "none"), "none");
    struct stat about {};
    ASSERT_EQ(stat((folder / "preferences.json").c_str(), &about), 0);
    // Only the owner may read or write the file.
    EXPECT_EQ(about.st_mode & 0777, 0600U);
}

TEST_F(DataFolder, PreferencesHoldWhereNothingCanBeWritten) {
    create_directory(folder / "preferences.json.new");  // in the way
    Preferences::SetWhole("sound", 1);
    EXPECT_EQ(Preferences::Whole("sound"), 1);
    EXPECT_FALSE(exists(folder / "preferences.json"));
    remove(folder / "preferences.json.new");
    // The same value is set again and must still be written, since the first attempt never reached
    // the disk.
    Preferences::SetWhole("sound", 1);
    EXPECT_EQ(Files::Read(folder / "preferences.json"), "{\n \"sound\": 1\n}");
}

TEST_F(DataFolder, BelongsToOneProgramAtATime) {
    int taken[2];
    ASSERT_EQ(pipe(taken), 0);
    const pid_t first = fork();
    if (first == 0) {
        const FolderLock lock(folder / "data");
        // IsTaken says that somebody else holds the folder, so the first to come gets false.
        const bool isTaken = lock.IsTaken();
        // The pipe tells the parent that the lock is held; pause then keeps the child alive with
        // it.
        if (write(taken[1], &isTaken, sizeof(isTaken)) == sizeof(isTaken)) pause();
        _exit(1);
    }
    bool isTaken = true;
    // Blocks until the child has tried for the lock, so the check below cannot come too early.
    ASSERT_EQ(read(taken[0], &isTaken, sizeof(isTaken)), sizeof(isTaken));
    EXPECT_FALSE(isTaken);
    EXPECT_TRUE(FolderLock(folder / "data").IsTaken());
    kill(first, SIGKILL);
    // Waits until the child is really gone; its lock goes with it.
    waitpid(first, nullptr, 0);
    EXPECT_FALSE(FolderLock(folder / "data").IsTaken());
}

// A new folder may belong to a program that starts beside this one.
TEST_F(DataFolder, ThatAKilledProgramLeftGoesWithTheNextOne) {
    using Path = std::filesystem::path;
    const Path place = folder;
    const PassingFolder used(place);
    const Path left = place / "passing-garden.killed", fresh = place / "passing-garden.begins", own = place / "own";
    for (const Path& made : {left, fresh, own}) create_directories(made / "data");
    // These three look two hours old, while `fresh` keeps its present time.
    for (const Path& old : {Path(used), left, own})
        last_write_time(old, std::filesystem::file_time_type::clock::now() - std::chrono::hours(2));
    const PassingFolder next(place);
    // Only `left` is old, bears the name of a passing folder and is held by nobody. `used` is
    // still held, `fresh` is too young and `own` is named differently.
    EXPECT_FALSE(exists(left));
    for (const Path& stays : {Path(used), fresh, own}) EXPECT_TRUE(exists(stays)) << stays;
}

TEST_F(DataFolder, PreferencesWaitForRoomOnAFullDisk) {
    {
        const FullDisk full(0);
        Preferences::SetWhole("sound", 1);
        FrameLoop::RunFrame(6);
        // The value holds in memory although it could not be saved.
        EXPECT_EQ(Preferences::Whole("sound"), 1);
    }
    EXPECT_FALSE(exists(folder / "preferences.json"));
    // With room on the disk again a later frame saves it, without another Set.
    FrameLoop::RunFrame(6);
    EXPECT_TRUE(Files::Read(folder / "preferences.json").value_or("").find("sound") != std::string::npos);
}

TEST_F(DataFolder, PreferencesThatAreBrokenAreKeptAside) {
    Files::Write(folder / "preferences.json", "{\"sound\":");
    EXPECT_FALSE(Preferences::Has("sound"));
    Preferences::SetWhole("sound", 1);
    // The unreadable text is moved aside whole before new preferences take its name.
    EXPECT_EQ(Files::Read(folder / "preferences.json.broken"), "{\"sound\":");
}

}  // namespace
}  // namespace platform
