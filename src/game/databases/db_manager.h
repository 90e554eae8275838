#pragma once

#include <optional>
#include <string>

#include "game/databases/dialogs_service.h"
#include "game/databases/levels_service.h"
#include "game/databases/localization_service.h"
#include "game/databases/user_data_service.h"

namespace game {

struct DatabaseNames {
    std::string dialogs = "Dialogs.db";
    std::string localization = "Localization.db";
    std::string userData = "UserData.db";
    std::string levels = "Levels.db";
};

// Holds the four databases open, from the first use to the end of the process.
class DBManager {
public:
    using Names = DatabaseNames;

    static DBManager& Instance();  // opens them at the first call

    void SetupDB();                               // closes them and opens them anew
    void NeedReload() { isReloadNeeded = true; }  // at the next call of Instance

    // Hold from the next opening on.
    static void SetCustomDBNames(Names names);
    static void SetDefaultDBNames() { SetCustomDBNames({}); }
    static const Names& DBNames() { return names; }

    std::optional<DialogsService> dialogsDB;
    std::optional<LocalizationService> localizationDB;
    std::optional<UserDataService> userDataDB;
    std::optional<LevelsService> levelsDB;

private:
    DBManager() = default;

    static inline Names names;
    bool isReloadNeeded = true;
};

}  // namespace game
