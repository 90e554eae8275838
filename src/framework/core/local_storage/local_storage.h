#pragma once

#include <memory>
#include <string>
#include <vector>

#include "framework/core/local_storage/db_table_connector.h"
#include "framework/core/local_storage/file_system_connector.h"
#include "framework/core/local_storage/player_prefs_connector.h"
#include "platform/preferences.h"

namespace framework {

// What the framework keeps on this device: files, preferences, and tables of records. Each Get makes a new connector.
struct LocalStorage {
    static FileSystemConnector GetFileSystemConnector(const std::string& directory) {
        return FileSystemConnector(directory);
    }
    static PlayerPrefsConnector GetPlayerPrefsConnector(const std::string& subject,
                                                        const std::vector<std::string>& possibleKeys) {
        return PlayerPrefsConnector(subject, possibleKeys);
    }
    static void ClearPlayerPrefs() { platform::Preferences::DeleteAll(); }  // those of the whole game

    static std::shared_ptr<DbConnector> GetDbConnectorByName(const std::string& name) {
        return std::make_shared<DbConnector>(DbConnector::FromDbName(name));
    }
    static std::shared_ptr<DbConnector> GetDbConnectorByPath(const std::filesystem::path& path) {
        return std::make_shared<DbConnector>(DbConnector::FromDbPath(path));
    }

    // The connector is a DbTableConnector or of a class that adds to it.
    template <typename Row, typename TableConnector = DbTableConnector<Row>>
    static TableConnector GetDbTableConnector(std::shared_ptr<DbConnector> dbConnector) {
        TableConnector table;
        table.Initialize(std::move(dbConnector));
        return table;
    }
    template <typename Row, typename TableConnector = DbTableConnector<Row>>
    static TableConnector GetDbTableConnector(const std::string& databaseName) {
        return GetDbTableConnector<Row, TableConnector>(GetDbConnectorByName(databaseName));
    }
};

}  // namespace framework
