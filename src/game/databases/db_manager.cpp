/*
 * Controls when the four databases are opened and closed, and under which names. Each holder opens
 * its service at the first dereference, and closing it makes the next dereference open it again
 * with the name that is set then.
 */
#include "game/databases/db_manager.h"

#include <filesystem>
#include <stdexcept>

#include "game/settings/player_folders.h"
#include "platform/log.h"

namespace game {

DBManager& DBManager::Instance() {
    static DBManager instance;
    return instance;
}

void DBManager::SetupDB() {
    std::error_code error;
    std::filesystem::create_directories(UserData::ScreenshotsPath(), error);
    if (error) platform::LogWarning("There is no place for the player's pictures: {}", error.message());

    // With all four closed, each dereference below opens its file; the returned reference isn't
    // needed.
    NeedReload();
    *dialogsDB;
    *localizationDB;
    *userDataDB;
    *levelsDB;
}

// References taken from the holders before this call dangle after it.
void DBManager::NeedReload() {
    dialogsDB.Close();
    localizationDB.Close();
    userDataDB.Close();
    levelsDB.Close();
}

void DBManager::SetCustomDBNames(Names custom) {
    // Checked before the assignment, so a refused set leaves the former names in force.
    if (custom.dialogs.empty() || custom.localization.empty() || custom.userData.empty() || custom.levels.empty())
        throw std::invalid_argument("Undefined DB name(s).");
    names = std::move(custom);
}

}  // namespace game
