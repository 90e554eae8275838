/*
 * Checks which levels the game holds after a download, after a later start without a network and
 * after a broken delivery, and what a level in progress turns into when the game starts again.
 * ServeEasyLevel writes the levels that a host would offer and has to run before StartGame, which
 * takes the options. The data folder is kept between starts, so each new game finds what the one
 * before has stored.
 */
#include "auto_player/auto_player.h"
#include "engine/board/turn_facts.h"
#include "engine/turn/m3_engine_line.h"
#include "game/databases/levels_container.h"
#include "game/registry/data_manager.h"
#include "lab_test.h"
#include "meta/room/room_manager.h"
#include "platform/files.h"
#include "platform/scenes.h"

// Which levels there are, and what happens when the game starts again in the middle of one.
namespace gamelab {
namespace {

class LevelRoad : public LabTest {
protected:
    // The first level with so many moves that nobody can lose it, as the only one that can be downloaded.
    void ServeEasyLevel() {
        Json level =
            Json::parse(platform::Files::Read(platform::Files::ContentFolder() / "levels/garden_1.json").value());
        level["ft"]["trn"] = 90;
        // Kept as the exact text that is served, because the tests compare it with the text the
        // game holds.
        easyLevel = level.dump();
        const std::vector<std::string> levels{easyLevel};
        options.host = folder / "host";
        // The same single level stands in the default list and in branch B, while branch C stays
        // empty.
        platform::Files::Write(options.host / "Levels.json", game::WriteLevelsContainer({.levelsVersion = 1000,
                                                                                         .hardLevelsIndexes = {0},
                                                                                         .defaultLevels = levels,
                                                                                         .branchB = levels,
                                                                                         .branchC = {}}));
    }
    void StartLevel() {
        meta::RoomManager::Instance().PlayMainLevel(true);
        Do(R"(until "Match3 Start Panel" 10)");
        Do(R"(gone "Match3 Start Panel" 10)");
    }

    std::string easyLevel;
};

TEST_F(LevelRoad, KeepsDownloadedLevelsForTheNextStart) {
    const auto held = [] { return game::DataManager::Instance().GetLevelByIndex(0, game::M3LevelKind::Main); };
    ServeEasyLevel();
    StartGame();
    ReachRoom();
    EXPECT_EQ(held(), easyLevel);
    EXPECT_EQ(game::DataManager::Instance().GetLevelsVersion(), 1000);

    // Without a network the level can only come from what the first start has stored.
    options.isOnline = false;
    StartGame();
    ReachRoom();
    EXPECT_EQ(held(), easyLevel);
    // The download had one level only. It replaces the first, and the game's own levels after it
    // must remain.
    EXPECT_GT(game::DataManager::Instance().GetLevelsCountByKind(game::M3LevelKind::Main), 1) << "those beyond stay";
}

TEST_F(LevelRoad, HasDownloadedLevelsAlsoWhereTheyCannotBeStored) {
    ServeEasyLevel();
    // A folder of this name blocks the place where downloaded levels are stored. They still have
    // to be usable in the running game.
    std::filesystem::create_directories(options.data / "Levels.db");  // so the game only reads the file it came with
    StartGame();
    ReachRoom();
    EXPECT_EQ(game::DataManager::Instance().GetLevelByIndex(0, game::M3LevelKind::Main), easyLevel);
    // Other lines in the log are accepted here; only those marked as errors fail the test.
    for (const Json& line : Do("errors")) EXPECT_NE(line["level"], "error") << line;
}

TEST_F(LevelRoad, KeepsTheLevelThatCanBeReadWhenANewerOneIsBroken) {
    const auto text = [](int index) {
        return game::DataManager::Instance().GetLevelByIndex(index, game::M3LevelKind::Main);
    };
    options.isOnline = false;
    StartGame();
    ReachRoom();
    // The second level and the count are noted before anything is downloaded, as the measure for
    // what must survive.
    const auto second = text(1);
    const int count = game::DataManager::Instance().GetLevelsCountByKind(game::M3LevelKind::Main);

    ServeEasyLevel();
    // With 100 levels of its own the game is offered 103, at indexes 0 to 102. Index 1 cannot be
    // parsed, so its own level stays there. Index 101 is empty, so the list ends before it: index
    // 100 is gained, and the good level at 102 is out of reach. That makes 101, or count + 1.
    std::vector<std::string> levels(static_cast<std::size_t>(count) + 3, easyLevel);
    levels[1] = R"({"ft":)";
    levels[levels.size() - 2] = "{}";  // the game has no level of its own there
    platform::Files::Write(options.host / "Levels.json", game::WriteLevelsContainer({.levelsVersion = 1001,
                                                                                     .hardLevelsIndexes = {},
                                                                                     .defaultLevels = levels,
                                                                                     .branchB = levels,
                                                                                     .branchC = {}}));
    for (const bool isOnline : {true, false}) {  // as it comes, and as it was stored
        options.isOnline = isOnline;
        StartGame();
        ReachRoom();
        Do("wait 4");
        EXPECT_EQ(text(0), easyLevel);
        EXPECT_EQ(text(1), second);
        EXPECT_EQ(game::DataManager::Instance().GetLevelsCountByKind(game::M3LevelKind::Main), count + 1);
    }
}

TEST_F(LevelRoad, IsOpenAgainWhenTheGameStartsAnewInTheMiddleOfALevel) {
    StartGame();
    ReachRoom();
    StartLevel();
    // Loads the first scene again inside the same running game, without destroying it as StartGame
    // would.
    platform::Scenes::Load("StartupScene");
    Do("wait 0.1");
    ReachRoom();
    Do("wait 1");
    EXPECT_EQ(Do("screen")["scene"], "Room");
    StartLevel();
    EXPECT_EQ(Do("board")["state"], "PlayerTurn");
    const Json attempts = Do("profile")["progress"]["levelsProgress"]["Main"];
    // Both starts count, the one that was cut off and the one after it.
    EXPECT_EQ(attempts["attemptsCount"], 2);
    EXPECT_EQ(attempts["realAttemptsCount"], 2);
}

TEST_F(LevelRoad, TakesALifeFromWhoLeavesTheGameInTheMiddle) {
    StartGame();
    ReachRoom();
    StartLevel();
    // Refers to the engine of the game that runs now, so it must not be used after StartGame below
    // has replaced that game.
    engine::M3EngineLine& level = *engine::M3EngineLine::SharedEngine;
    const engine::Position cell = auto_player::AutoPlayer(level).BestMove().value();
    Do("tap " + std::to_string(cell.Row) + " " + std::to_string(cell.Column));
    Do("wait 4");
    StartGame();
    ReachRoom();
    Do("wait 1");
    const Json profile = Do("profile");
    // The new game finds the level begun in the stored profile. It takes the life and clears the
    // mark.
    EXPECT_EQ(profile["general"]["lives"]["livesCount"], 4);
    EXPECT_EQ(profile["progress"]["isLevelStarted"], false);
}

}  // namespace
}  // namespace gamelab
