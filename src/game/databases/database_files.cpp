/*
 * Opens database files so that a caller gets a usable Database even when the disk fails it. A
 * shipped file is tried as the copy in the data folder, then as a fresh copy, then read-only in
 * the content folder, and at last gives way to one in memory. A file of the player's own is never
 * overwritten: a damaged one is renamed, and its new path goes to the caller's prepare function,
 * which runs on each database opened that way. DamagedDatabase starts the repair, while other
 * exceptions lead on to the next fallback.
 */
#include "game/databases/database_files.h"

#include <fmt/chrono.h>

#include <array>

#include "platform/files.h"
#include "platform/log.h"
#include "platform/wall_clock.h"

namespace game {
namespace {

using platform::Files;
using platform::LogError;
using platform::LogInfo;
using platform::LogWarning;

// What SQLite may keep beside a database: the rollback journal, the write-ahead log and its
// shared-memory index. Each is named by the whole file name plus the ending, so "Levels.db" has
// "Levels.db-wal".
constexpr std::array besides = {"-journal", "-wal", "-shm"};

Files::Path Shipped(const std::string& fileName) { return Files::ContentFolder() / "databases" / fileName; }

void DeleteWithJournal(const Files::Path& file) {
    for (const char* ending : besides) Files::Delete(file.string() + ending);
    Files::Delete(file);
}

// Reads the shipped bytes before it deletes anything, so when they are missing it throws and the
// old copy stays as it was.
void CopyShipped(const std::string& fileName) {
    const auto bytes = Files::Read(Shipped(fileName));
    if (!bytes) throw std::runtime_error("the game comes without it");
    const Files::Path file = Files::DataFolder() / fileName;
    DeleteWithJournal(file);
    Files::Write(file, *bytes);
    LogInfo("Database written");
}

// The stamp goes before the ending: "X.db-wal" becomes "X.db.damaged-STAMP-wal". SQLite looks for
// the log under the database's full name, so the renamed set still belongs together when prepare
// opens it.
Files::Path PutAside(const Files::Path& file) {
    // Without the rounding to whole seconds, %S would print the fraction into the file name too.
    const auto now = std::chrono::floor<std::chrono::seconds>(platform::WallClock::Now());
    const std::string aside = file.string() + fmt::format(".damaged-{:%Y%m%dT%H%M%S}", now);
    for (const std::string ending : besides)
        if (exists(Files::Path(file.string() + ending))) rename(Files::Path(file.string() + ending), aside + ending);
    rename(file, aside);
    return aside;
}

Database OpenChecked(const Files::Path& file, Database::Access access = Database::Access::ReadAndWrite) {
    Database database(file, access);
    database.Check();
    LogInfo("Final PATH: {}", file.string());
    return database;
}

// The ids in it are all that a login asks for, so only the player may read them.
Database OpenPrivate(const Files::Path& file, DatabaseFiles::Prepare prepare, const Files::Path& damaged) {
    Database database = OpenChecked(file);
    // A file system that refuses the permissions only fills this code, and the database is still
    // used.
    std::error_code notOurs;
    permissions(file, std::filesystem::perms::owner_read | std::filesystem::perms::owner_write, notOurs);
    prepare(database, damaged);
    return database;
}

}  // namespace

Database DatabaseFiles::OpenShipped(const std::string& fileName) {
    const Files::Path file = Files::DataFolder() / fileName;
    try {
        // SQLite opens a file of zero bytes as a valid database without tables, so an empty file
        // has to count as missing here.
        if (!exists(file) || is_empty(file)) {
            LogInfo("Database not in Persistent path");
            CopyShipped(fileName);
        }
        try {
            return OpenChecked(file);
        } catch (const DamagedDatabase& damage) {
            LogWarning("{} is damaged and copied afresh: {}", fileName, damage.what());
            CopyShipped(fileName);
            // A throw from within this handler isn't caught by the handler itself. It reaches the
            // outer catch, which turns to the shipped file.
            return OpenChecked(file);
        }
    } catch (const std::exception& error) {
        LogWarning("{} can't be kept in the data folder: {}", fileName, error.what());
    }
    try {
        return OpenChecked(Shipped(fileName), Database::Access::Read);
    } catch (const std::exception& error) {
        LogError("The game comes without a {} that can be read: {}", fileName, error.what());
        return Database::InMemory();
    }
}

Database DatabaseFiles::OpenOwn(const std::string& fileName, Prepare prepare) {
    const Files::Path file = Files::DataFolder() / fileName;
    // Empty until a file has been put aside, which tells prepare that there is nothing to save
    // from.
    Files::Path damaged;
    try {
        create_directories(file.parent_path());
        try {
            return OpenPrivate(file, prepare, damaged);
        } catch (const DamagedDatabase& damage) {
            damaged = PutAside(file);
            LogWarning("{} is damaged and begun anew; the old one is kept in {}: {}", fileName, damaged.string(),
                       damage.what());
            return OpenPrivate(file, prepare, damaged);
        }
    } catch (const std::exception& error) {
        LogError("{} can't be opened, so nothing that happens now will be kept: {}", fileName, error.what());
    }
    Database lasting = Database::InMemory();
    // If the file was put aside but the new one failed, damaged still holds its path, so prepare
    // can save the old content into memory.
    prepare(lasting, damaged);
    return lasting;
}

void DatabaseFiles::Delete(const std::string& fileName) { DeleteWithJournal(Files::DataFolder() / fileName); }

}  // namespace game
