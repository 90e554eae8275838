/*
 * Checks how the settings of the board are loaded: values named in the file replace the defaults,
 * a broken file leaves the defaults and logs one error, and the file that comes with the game has
 * all its motions. The fixture writes a file into a temporary content folder, loads it from there
 * and counts the errors logged meanwhile.
 */
#include "engine/ports/board_config.h"

#include <gtest/gtest.h>

#include "engine/ports/match_config_base.h"
#include "platform/files.h"
#include "platform/log.h"
#include "test_folder.h"

namespace engine {
namespace {

using platform::Files;

class BoardConfig : public testing::Test {
protected:
    // The content folder is shared by the whole process, and Read redirects it.
    ~BoardConfig() override { Files::SetContentFolder(shipped); }

    MatchDependencies Read(const std::string& text) {
        Files::Write(folder / "settings/match_dependencies.json", text);
        Files::SetContentFolder(folder);
        return MatchDependencies::Load();
    }

    // Taken when the fixture is made, before Read can change the folder.
    const Files::Path shipped = Files::ContentFolder();
    TestFolder folder;
    int errors = 0;
    // Declared after the counter, so it is destroyed before it and the callback can't write to a
    // counter that is gone.
    platform::Subscription listening = platform::Log::Written().Subscribe(
        [this](const platform::LogLine& line) { errors += line.level == platform::LogLevel::Error; });
};

TEST_F(BoardConfig, TakesFromItsFileWhatThatNames) {
    const MatchDependencies read = Read(R"({"DefaultMaxRows": 9, "BoardConfig": {"SpawnerHeight": 0.5,
        "Timings": {"DropTime": 0.2, "BombActDelay": 0.3}, "Effects": {"Boom": {"FlowDuration": 2}},
        "TweenFactories": {"KitePush": {"kind": 3, "Duration": 0.4}}}})");
    EXPECT_EQ(read.DefaultMaxRows, 9);
    // The file doesn't name the columns, so the default stays, as it does for MinDropTime inside a
    // group that is named in part.
    EXPECT_EQ(read.DefaultMaxColumns, 8);
    EXPECT_EQ(read.BoardConfig.SpawnerHeight, 0.5);
    EXPECT_EQ(read.BoardConfig.Timings.DropTime, 0.2);
    EXPECT_EQ(read.BoardConfig.Timings.MinDropTime, 0.07);
    EXPECT_EQ(read.BoardConfig.Timings.GetBonusActivationDelay(M3ElementKind::EvoBomb4), 0.3);
    EXPECT_EQ(read.BoardConfig.Timings.GetBonusActivationDelay(M3ElementKind::EvoBombRandom), 0);
    EXPECT_EQ(read.BoardConfig.GetEffect("Boom").FlowDuration, 2);
    // An effect that isn't in the file gives an entry with zero durations rather than an error.
    EXPECT_EQ(read.BoardConfig.GetEffect("Bang").FlowDuration, 0);
    const auto& push = read.BoardConfig.TweenFactories.GetFactoryForDestroyPush(M3ElementKind::Kite);
    ASSERT_TRUE(push);
    EXPECT_EQ(GetDuration(*push), 0.4);
    EXPECT_FALSE(read.BoardConfig.TweenFactories.GetFactoryForDestroyPush(M3ElementKind::Lightning));
    EXPECT_EQ(errors, 0);
}

TEST_F(BoardConfig, KeepsItsDefaultsWhenTheFileIsBroken) {
    // The first text breaks off after a valid value, and that 9 must not survive. The second is
    // valid JSON with a kind of motion that can't be made.
    for (const char* text :
         {"{\"DefaultMaxRows\": 9, ", R"({"BoardConfig": {"TweenFactories": {"KitePush": {"kind": 9}}}})"}) {
        EXPECT_EQ(Read(text).DefaultMaxRows, 8);
        // Sets the counter back to 0, so that each text is held to exactly one error of its own.
        EXPECT_EQ(std::exchange(errors, 0), 1);
    }
}

TEST_F(BoardConfig, ComesWithEveryMotion) {
    // Read isn't called here, so the content folder is still the one the tests started with.
    const TweenFactoriesConfig motions = MatchDependencies::Load().BoardConfig.TweenFactories;
    for (const auto& motion :
         {motions.FallBounce, motions.SlideLeftBounce, motions.SlideRightBounce, motions.BlockerFallBounce,
          motions.BlockerSlideLeftBounce, motions.BlockerSlideRightBounce, motions.EvoBomb2Push, motions.EvoBomb3Push,
          motions.EvoBomb4Push, motions.KitePush, motions.LinePush, motions.BonusSpawn, motions.PreboosterSpawn,
          motions.MarbleTurnHighlight}) {
        ASSERT_TRUE(motion);
        EXPECT_GT(GetDuration(*motion), 0);
    }
    EXPECT_EQ(errors, 0);
}

}  // namespace
}  // namespace engine
