#pragma once

#include <filesystem>
#include <optional>
#include <string>

#include "storage/database.h"

namespace framework {

// One SQLite database, opened at once. A missing file is made, unless it is only to be read.
class DbConnector {
public:
    using Access = storage::Database::Access;

    explicit DbConnector(const std::filesystem::path& pathWithoutEnding, Access access = Access::ReadAndWrite);

    static DbConnector FromDbName(const std::string& name) { return DbConnector(GetDbFilePath(name)); }
    static DbConnector FromDbPath(const std::filesystem::path& path) { return DbConnector(path); }
    static DbConnector InMemory() { return DbConnector(storage::Database::InMemory()); }
    static std::filesystem::path GetDbFilePath(const std::string& name);  // without its ending

    bool IsValid() const { return connection.has_value(); }
    storage::Database& Connection();  // throws when it is closed

    void Close() { connection.reset(); }
    void CloseAndClear();  // deletes the file, too
    void RemoveDbFile() const;

private:
    explicit DbConnector(storage::Database opened) : connection(std::move(opened)) {}

    std::filesystem::path dbPath;
    std::optional<storage::Database> connection;
};

}  // namespace framework
