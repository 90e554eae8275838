/*
 * Plays every level file of the content folder and checks that it can be won and lost, that its
 * goals match those shown beforehand, and that its lessons hold. The levels are found by their
 * place on the way and not by file name, and each place becomes a test parameter. A separate test
 * pins the pieces and tiers that the early hints rely on.
 */
#include <gmock/gmock.h>

#include "boardlab/auto_play.h"
#include "boardlab/lesson_check.h"
#include "engine/model/level_json.h"
#include "engine/model/m3_level.h"
#include "engine/rules/goal_progress.h"
#include "meta/level/before/level_tasks.h"
#include "platform/files.h"
#include "platform/frame_loop.h"

namespace boardlab {
namespace {

using namespace engine;

// Searches the folder anew on each call and returns an empty path when no file has that place.
// LevelCount takes this as the end.
std::filesystem::path FileOf(int level) {
    for (const auto& file : std::filesystem::directory_iterator(platform::Files::ContentFolder() / "levels"))
        if (file.path().extension() == ".json" && PlaceOnTheWay(file) == level) return file;
    return {};
}

// Stops at the first gap: with places 0, 1, 2 and 4 the count is 3, and place 4 would not be
// tested.
int LevelCount() {
    int count = 0;
    while (!FileOf(count).empty()) ++count;
    return count;
}

M3LevelModel ModelOf(int level) { return ParseRecord<M3LevelModel>(platform::Files::Read(FileOf(level)).value()); }

class GardenLevel : public testing::TestWithParam<int> {
protected:
    // Tries the seeds 1 to 50 and stops at the first game that ends as wanted, so true means that
    // such an end is possible, not that it is likely. The frame loop is reset so that no game
    // inherits frames from the one before.
    bool Ends(AutoStyle style, bool isWon) const {
        constexpr std::uint64_t Games = 50;
        for (std::uint64_t seed = 1; seed <= Games; ++seed) {
            platform::FrameLoop::Reset();
            LabSession session({.levelIndex = GetParam(), .seed = seed});
            session.Open(FileOf(GetParam()));
            if (PlayAlone(session, style).isWon == isWon) return true;
        }
        return false;
    }

    std::vector<std::string> problems;
    // Declared after problems and therefore destroyed first, so no log line can reach a list that
    // is already gone.
    platform::Subscription onLogLine = platform::Log::Written().Subscribe([this](const platform::LogLine& line) {
        if (line.level != platform::LogLevel::Info) problems.push_back(line.text);
    });
};

TEST_P(GardenLevel, CanBeWonAndLost) {
    EXPECT_TRUE(Ends(AutoStyle::Careful, true));
    EXPECT_TRUE(Ends(AutoStyle::Careless, false));
    EXPECT_THAT(problems, testing::IsEmpty());
}

TEST_P(GardenLevel, HasTheGoalsThatAreShownBefore) {
    platform::FrameLoop::Reset();
    LabSession session({.levelIndex = GetParam(), .seed = 1});
    session.Open(FileOf(GetParam()));
    std::map<std::string, int> played, shown;
    // What is left to do and not the full target, since opening a level may already count
    // something: a target of 10 with 2 done must be shown as 8.
    for (const auto& [kind, task] : session.Engine().goals.GetTasks())
        played[std::string(platform::NameOf(kind))] = task.targetProgress - task.curProgress;

    M3Level level;
    level.Config(ModelOf(GetParam()), GetParam());
    for (const M3TaskHolder& task : meta::LevelTasks(*level.firstTier))
        shown[std::string(platform::NameOf(task.kind))] = task.target;
    EXPECT_EQ(shown, played);
}

TEST_P(GardenLevel, HasWhatItsLessonsShow) {
    EXPECT_THAT(FaultsOfLessons(FileOf(GetParam()), GetParam()), testing::IsEmpty());
}

// Evaluated while the tests are registered, so the content folder has to be readable before any
// test runs. The upper end is excluded.
INSTANTIATE_TEST_SUITE_P(Levels, GardenLevel, testing::Range(0, LevelCount()));

// The hints of the first levels look for these.
TEST(Garden, HoldsWhatTheHintsPointAt) {
    std::vector<M3Level> levels(LevelCount());
    for (int i = 0; i < LevelCount(); ++i) levels[i].Config(ModelOf(i), i);
    // A cell may hold no piece, hence the check for null.
    const auto isBomb = [](const M3Element* piece) { return piece && piece->kind == M3ElementKind::EvoBomb3; };

    EXPECT_THAT(levels[0].firstTier->colors, testing::Contains(M3Color::Marble2));
    EXPECT_TRUE(std::ranges::any_of(levels[1].firstTier->elements, isBomb));
    EXPECT_TRUE(isBomb(levels[12].firstTier->elements.At({6, 3})));
    for (const int column : {0, 1, 2}) EXPECT_TRUE(isBomb(levels[15].firstTier->elements.At({3, column})));
    EXPECT_EQ(levels[15].secondTier->EndCol(), 7);
    for (const int two : {2, 9, 15}) EXPECT_GT(levels[two].secondTier->turnLimit, 0) << two;
}

}  // namespace
}  // namespace boardlab
