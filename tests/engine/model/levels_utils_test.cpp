/*
 * Levels are written to disk and read back, names that lead out of the resource folder are
 * refused, and loading through a thread or a routine has to hand over the model or the error. The
 * fixture points platform::Files at subfolders of its test folder, a static setting that SaveLevel
 * and LoadLevel rely on for resources. LevelsManager is tested without files, with level texts
 * from a small local class.
 */
#include "engine/model/levels_utils.h"

#include <gmock/gmock.h>

#include <filesystem>

#include "engine/model/levels_manager.h"
#include "level_text.h"
#include "platform/files.h"
#include "test_folder.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

class LevelFiles : public testing::Test {
protected:
    // The members are built before this body runs, so folder can already be used. The setting is
    // static, and each test sets it anew for its own folder.
    LevelFiles() {
        platform::Files::SetDataFolder(folder / "data");
        platform::Files::SetContentFolder(folder / "content");
    }

    TestFolder folder;
    const M3LevelModel level = ParseRecord<M3LevelModel>(LevelText(TierText("{}", R"({"k":2,"clr":4,"l":1})")));
};

TEST_F(LevelFiles, AreReadAsTheyWereWritten) {
    const std::string path = folder / "a/level.json";
    // The test makes no folder "a" itself, and the second save has to replace what the first one
    // left.
    LevelsUtils::SaveLevel(LevelLocation::File, path, M3LevelModel());
    LevelsUtils::SaveLevel(LevelLocation::File, path, level);
    EXPECT_EQ(LevelsUtils::LoadLevel(LevelLocation::File, path), level);
    LevelsUtils::SaveLevel(LevelLocation::Resources, "tests/level", level);
    EXPECT_TRUE(fs::exists(folder / "data/Resources/tests/level"));
    // Resources are saved below the data folder but found here as levels/<name>.json in the
    // content folder.
    platform::Files::Write(folder / "content/levels/first.json", ToJson(level));
    EXPECT_EQ(LevelsUtils::LoadLevel(LevelLocation::Resources, "first"), level);
}

TEST_F(LevelFiles, StayInTheirFolder) {
    // The last name goes down one folder and up two, so it ends outside although it does not begin
    // with "..".
    for (const std::string name : {"", "/etc/passwd", "..", "../level", "a/../../level"}) {
        EXPECT_THROW(LevelsUtils::WriteRaw(LevelLocation::Resources, name, "x"), std::invalid_argument) << name;
        EXPECT_THROW(LevelsUtils::LoadRaw(LevelLocation::Resources, name), std::invalid_argument) << name;
    }
    EXPECT_ANY_THROW(LevelsUtils::LoadRaw(LevelLocation::Resources, "missing"));
    EXPECT_THROW(LevelsUtils::LoadRaw(static_cast<LevelLocation>(2), "level"), std::logic_error);
}

TEST_F(LevelFiles, AreParsedOnAThreadThatHandsOverItsError) {
    EXPECT_EQ(AsyncLevelLoader(ToJson(level)).Result(), level);
    // An exception that leaves a thread's function ends the process, so the loader has to carry
    // the error over to the caller.
    EXPECT_THROW(AsyncLevelLoader("{").Result(), platform::JsonError);

    const std::string path = folder / "level.json";
    LevelsUtils::SaveLevel(LevelLocation::File, path, level);
    int loaded = 0;
    // The callback refers to locals of this test, so the routine has to be finished before they
    // go. The counter shows that it ran exactly once.
    LevelsUtils::LoadLevelRoutine(LevelLocation::File, path, [&](const M3LevelModel& model) {
        EXPECT_EQ(model, level);
        ++loaded;
    }).CompleteNow();
    EXPECT_EQ(loaded, 1);
}

TEST(LevelsManager, HasNoLevelWithoutAText) {
    struct Texts : LevelTexts {
        std::optional<std::string> GetLevelByIndex(int index, M3LevelKind) override {
            if (index > 0) return std::nullopt;
            return LevelText(UnusedTier);
        }
        int GetLevelsCountByKind(M3LevelKind) override { return 1; }
    } texts;
    LevelsManager manager(texts);
    EXPECT_EQ(manager.GetLevel(0, M3LevelKind::Main)->Udid, 7);
    EXPECT_FALSE(manager.GetLevel(1, M3LevelKind::Main));
}

}  // namespace
}  // namespace engine
