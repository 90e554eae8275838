#include "framework/core/local_storage/db_connector.h"

#include <stdexcept>

#include "platform/files.h"

namespace framework {

DbConnector::DbConnector(const std::filesystem::path& pathWithoutEnding, Access access)
    : dbPath(pathWithoutEnding.string() + ".db") {
    if (access == Access::ReadAndWrite && dbPath.has_parent_path()) create_directories(dbPath.parent_path());
    connection.emplace(dbPath, access);
    if (access == Access::ReadAndWrite) {  // it may hold profiles, which nobody else may read
        using enum std::filesystem::perms;
        std::error_code notOurs;
        permissions(dbPath, owner_read | owner_write, notOurs);
    }
}

std::filesystem::path DbConnector::GetDbFilePath(const std::string& name) {
    return platform::Files::DataFolder() / "LocalStorage" / "Databases" / name;
}

storage::Database& DbConnector::Connection() {
    if (!connection) throw std::logic_error(dbPath.filename().string() + " is closed");
    return *connection;
}

void DbConnector::CloseAndClear() {
    Close();
    RemoveDbFile();
}

// With what SQLite keeps beside it, which would be rolled into the next one of that name.
void DbConnector::RemoveDbFile() const {
    for (const char* ending : {"-journal", "-wal", "-shm", ""}) platform::Files::Delete(dbPath.string() + ending);
}

}  // namespace framework
