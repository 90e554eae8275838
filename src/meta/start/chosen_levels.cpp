/*
 * Sets up a small game around a list of level files and plays them in a circle. The constructor
 * builds the managers, fills the profile and makes the match scene. From then on the scene drives
 * the flow: it asks for its level through chooseLevel, and onLeft leads back to Begin, which picks
 * the next file.
 */
#include "meta/start/chosen_levels.h"

#include <utility>

#include "engine/board/turn_facts.h"
#include "engine/model/levels_utils.h"
#include "engine/ports/board_config.h"
#include "game/databases/db_manager.h"
#include "game/profile/boosters.h"
#include "game/profile/level_progress.h"
#include "game/profile/lives.h"
#include "game/profile/pre_boosters.h"
#include "game/profile/user_data.h"
#include "game/registry/data_manager.h"
#include "game/settings/game_settings.h"
#include "meta/economy/economy.h"
#include "meta/windows/ui_manager.h"
#include "platform/templates.h"
#include "ui/sounds/sound_manager.h"

namespace meta {

namespace UserData = game::UserData;

ChosenLevels::ChosenLevels(std::vector<std::filesystem::path> files, ChosenLevelsOptions theOptions)
    : levels(std::move(files)), options(std::move(theOptions)) {
    for (const auto& file : levels) engine::ReadLevelFile(file);  // throws at once when one can't be read
    const game::StartSettings& settings = process.settings;
    // The managers come before the profile and the scene, which work through them.
    Object& surroundings = Object::Make("Settings");
    surroundings.Add<game::GameSettings>(settings.launch, settings.app, settings.installation);
    surroundings.Add<game::DataManager>();
    surroundings.Add<UIManager>();
    surroundings.Add<Economy>();
    game::DBManager::Instance().SetupDB();
    UserData::Config();
    for (const auto& [kind, count] : options.boosters) UserData::SetBoosterCount(kind, count);
    for (const auto& [type, count] : options.preBoosters) UserData::AddPreBonusByType(type, count);
    scene = &platform::Templates::Make<MatchGameStart>(engine::MatchDependencies::Instance().MatchSceneName);
    scene->dialogs = options.dialogs;
    // Both callbacks hold this, so the object must stay in its place.
    scene->chooseLevel = [this] {
        scene->Engine().SetMatchStrategy(options.rule);
        return ReadLevel();
    };
    scene->onLeft = [this] { Begin(); };
}

ChosenLevels::~ChosenLevels() = default;

void ChosenLevels::Play(std::size_t first) {
    // The list must not be empty. With 5 files, a first of 7 starts at file 2, while the level
    // index is 7.
    current = first % levels.size();
    placeOfCurrent = static_cast<int>(first);
    // Begin compares with this index, so equal values keep the chosen file.
    UserData::SetLevelIndex(placeOfCurrent);
    Begin();
}

bool ChosenLevels::IsPlayersTurn() const {
    return !scene->IsStarting() && Engine().turn.GameState() == engine::M3GameState::PlayerTurn;
}

// After a win the player's level index is higher, and the next file comes. Else it is the same one again.
void ChosenLevels::Begin() {
    if (UserData::GetLevelIndex() > placeOfCurrent) current = (current + 1) % levels.size();
    // places needs an entry for each file.
    if (!options.places.empty()) UserData::SetLevelIndex(options.places[current]);
    placeOfCurrent = UserData::GetLevelIndex();
    UserData::AddLives(UserData::MaxLives, false);
    UserData::IsLevelStarted = true;
    scene->PlayLevel(
        [] { return UIManager::Instance().HideLoadingScreen([] { ui::SoundManager::Instance().PlayMatch3Music(); }); });
}

std::unique_ptr<engine::M3Level> ChosenLevels::ReadLevel() const {
    auto level = std::make_unique<engine::M3Level>();
    // The content comes from the file, the number from the profile.
    level->Config(engine::ReadLevelFile(levels[current]), UserData::GetLevelIndex());
    return level;
}

}  // namespace meta
