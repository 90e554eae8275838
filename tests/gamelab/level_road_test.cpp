#include "auto_player/auto_player.h"
#include "engine/board/turn_facts.h"
#include "game/databases/levels_container.h"
#include "game/registry/data_manager.h"
#include "lab_test.h"
#include "platform/files.h"

// From the room into a level and back.
namespace gamelab {
namespace {

using testing::Ge;
using testing::IsEmpty;

class LevelRoad : public LabTest {
protected:
    // The first level with so many moves that nobody can lose it, as the only one that can be downloaded.
    void ServeEasyLevel() {
        Json level =
            Json::parse(platform::Files::Read(platform::Files::ContentFolder() / "levels/garden_1.json").value());
        level["ft"]["trn"] = 90;
        easyLevel = level.dump();
        const std::vector<std::string> levels{easyLevel};
        options.host = folder / "host";
        platform::Files::Write(options.host / "Levels.json", game::WriteLevelsContainer({.levelsVersion = 1000,
                                                                                         .hardLevelsIndexes = {0},
                                                                                         .defaultLevels = levels,
                                                                                         .branchB = levels,
                                                                                         .branchC = {}}));
    }
    void OpenLevel() {
        StartGame();
        Do(R"(until "Welcome Window" 10)");
        Do(R"(set tutorials.rooms [{"roomIndex": 0, "tutorialStepId": 101}])");
        ReachRoom();
        Do(R"(until "Play Button" 5)");
        Do(R"(press "Play Button")");
        Do(R"(until "Board Hud" 20)");
        Do(R"(gone "Loading Screen" 5)");
    }

    void Tap(engine::Position cell) { Do("tap " + std::to_string(cell.Row) + " " + std::to_string(cell.Column)); }
    // With a finger that waits for its turn.
    void PlayToTheEnd() {
        const auto_player::AutoPlayer player(game->Level().Engine());
        while (!game->Level().HasEnded()) {
            const std::optional<engine::Position> move = player.BestMove();
            ASSERT_TRUE(move);
            Tap(*move);
            ASSERT_TRUE(game->PlayUntil([&] { return game->Level().IsPlayersTurn() || game->Level().HasEnded(); }, 60));
        }
    }

    std::string easyLevel;
};

TEST_F(LevelRoad, BringsTheCoinsOfAWonLevelIntoTheRoom) {
    ServeEasyLevel();
    OpenLevel();
    EXPECT_EQ(Do("screen")["scene"], "Match");
    PlayToTheEnd();
    ASSERT_EQ(Do("board")["result"], "won");
    const int coins = Do("profile")["progress"]["cachedRewards"]["Coin"];
    EXPECT_THAT(coins, Ge(1125)) << "it is a hard one";

    Do("wait 2");
    Do("press BoardHud.OnNextClicked 1");
    Do("wait 10");
    const Json profile = Do("profile");
    EXPECT_EQ(profile["general"]["coins"], coins);
    EXPECT_EQ(profile["progress"]["levelIndex"], 1);
    EXPECT_EQ(profile["general"]["lives"]["livesCount"], 5);
    EXPECT_EQ(Do("room")["entered"], true);
    EXPECT_EQ(Do("screen")["scene"], "Room");
}

TEST_F(LevelRoad, KeepsDownloadedLevelsForTheNextStart) {
    const auto held = [] { return game::DataManager::Instance().GetLevelByIndex(0, game::M3LevelKind::Main); };
    ServeEasyLevel();
    StartGame();
    ReachRoom();
    EXPECT_EQ(held(), easyLevel);
    EXPECT_EQ(game::DataManager::Instance().GetLevelsVersion(), 1000);

    options.isOnline = false;
    StartGame();
    ReachRoom();
    EXPECT_EQ(held(), easyLevel);
    EXPECT_EQ(game::DataManager::Instance().GetLevelsCountByKind(game::M3LevelKind::Main), 1);
}

TEST_F(LevelRoad, TakesALifeOnlyFromWhoHasMoved) {
    OpenLevel();
    Do("press BoardHud.OnNextClicked");
    Do("wait 5");
    EXPECT_EQ(Do("profile")["general"]["lives"]["livesCount"], 5);

    Do(R"(press "Play Button")");
    Do(R"(until "Board Hud" 20)");
    Do(R"(gone "Loading Screen" 5)");
    Tap(auto_player::AutoPlayer(game->Level().Engine()).BestMove().value());
    Do("wait 4");
    StartGame();  // the player has left in the middle
    ReachRoom();
    Do("wait 1");
    const Json profile = Do("profile");
    EXPECT_EQ(profile["general"]["lives"]["livesCount"], 4);
    EXPECT_EQ(profile["progress"]["isLevelStarted"], false);
}

}  // namespace
}  // namespace gamelab
