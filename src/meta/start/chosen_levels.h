#pragma once

#include <filesystem>
#include <map>
#include <vector>

#include "game/settings/vocabulary.h"
#include "meta/level/match_game_start.h"
#include "meta/start/game_process.h"
#include "meta/start/passing_data_folder.h"

namespace meta {

// How the chosen levels are played, and what their player owns.
struct ChosenLevelsOptions {
    engine::MatchStrategyType rule = engine::MatchStrategyType::Tap2;
    std::map<game::M3BoosterKind, int> boosters = {};
    std::map<game::PreBoosterType, int> preBoosters = {};  // taken into the first level
    std::optional<engine::DialogsHolder> dialogs = {};     // what the characters say in the levels
    // Each level's index on the player's way, by which lessons come. When empty, it counts up with each win.
    std::vector<int> places = {};
};

// Plays levels one after the other with nothing of the house around them. Their player has a profile of his own, which
// is forgotten at the end. The content has to be loaded before.
class ChosenLevels {
public:
    explicit ChosenLevels(std::vector<std::filesystem::path> files, ChosenLevelsOptions theOptions = {});
    ~ChosenLevels();
    ChosenLevels(const ChosenLevels&) = delete;
    ChosenLevels& operator=(const ChosenLevels&) = delete;

    void Play(std::size_t first);  // returns at once; the levels run with the frames
    bool IsPlayersTurn() const;
    engine::M3EngineLine& Engine() const { return scene->Engine(); }

private:
    void Begin();
    std::unique_ptr<engine::M3Level> ReadLevel() const;

    PassingDataFolder folder;  // for the databases
    std::vector<std::filesystem::path> levels;
    std::size_t current = 0;
    int placeOfCurrent = 0;
    ChosenLevelsOptions options;
    GameProcess process;
    MatchGameStart* scene = nullptr;
};

}  // namespace meta
