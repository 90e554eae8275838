#pragma once

#include <optional>
#include <string>

#include "game/databases/dialogs_service.h"
#include "game/databases/levels_service.h"
#include "game/databases/localization_service.h"
#include "game/databases/user_data_service.h"
#include "storage/database_files.h"

namespace game {

struct DatabaseNames {
    std::string dialogs = "Dialogs.db";
    std::string localization = "Localization.db";
    std::string userData = "UserData.db";
    std::string levels = "Levels.db";
};

// Opens each of the four databases when it is first used, and keeps it open until somebody closes it.
class DBManager {
public:
    using Names = DatabaseNames;

    template <typename Service>
    class Held {
    public:
        explicit Held(std::string Names::*fileName) : name(fileName) {}

        Service& operator*() { return service ? *service : service.emplace(names.*name); }
        Service* operator->() { return &**this; }
        void Close() { service.reset(); }
        void Delete() {  // the file as well
            Close();
            storage::DatabaseFiles::Delete(names.*name);
        }

    private:
        std::string Names::*name;
        std::optional<Service> service;
    };

    static DBManager& Instance();

    void SetupDB();     // closes them and opens them anew
    void NeedReload();  // closes them; they are opened anew at their next use

    // The names count from the next opening on.
    static void SetCustomDBNames(Names names);
    static void SetDefaultDBNames() { SetCustomDBNames({}); }

    Held<DialogsService> dialogsDB{&Names::dialogs};
    Held<LocalizationService> localizationDB{&Names::localization};
    Held<UserDataService> userDataDB{&Names::userData};
    Held<LevelsService> levelsDB{&Names::levels};

private:
    DBManager() = default;

    static inline Names names;
};

}  // namespace game
