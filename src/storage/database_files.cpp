/*
 * Opens databases through a chain of fallbacks, where a file counts as usable once Check has
 * passed. OpenShipped tries the copy in the data folder, then a fresh copy, then the shipped file
 * read-only, and at last an empty database in memory. OpenOwn tries the file, then a successor
 * filled by `prepare`, then memory. The inner handlers take only DamagedDatabase, so a file that
 * is merely busy goes to the outer fallback and is not replaced.
 */
#include "storage/database_files.h"

#include <fmt/chrono.h>

#include <array>

#include "platform/files.h"
#include "platform/log.h"
#include "platform/wall_clock.h"

namespace storage {
namespace {

using platform::Files;
using platform::LogError;
using platform::LogInfo;
using platform::LogWarning;

constexpr std::array besides = {"-journal", "-wal", "-shm"};

Files::Path Shipped(const std::string& fileName) { return Files::ContentFolder() / "databases" / fileName; }

void DeleteWithJournal(const Files::Path& file) {
    // The database goes last, so an interruption leaves no journal without its database to meet
    // the next file of that name.
    for (const char* ending : besides) Files::Delete(file.string() + ending);
    Files::Delete(file);
}

void CopyShipped(const std::string& fileName, const std::function<void()>& beforeCopying) {
    // Read before anything is deleted: when the shipped file can't be read, the old copy stays
    // untouched.
    const auto bytes = Files::Read(Shipped(fileName));
    if (!bytes) throw std::runtime_error("the game comes without it");
    beforeCopying();
    const Files::Path file = Files::DataFolder() / fileName;
    DeleteWithJournal(file);
    Files::Write(file, *bytes);
    LogInfo("Database written");
}

// When Check throws, the local database closes its file on the way out, so the caller's handler
// can delete or rename it.
Database OpenChecked(const Files::Path& file, Database::Access access = Database::Access::ReadAndWrite) {
    Database database(file, access);
    database.Check();
    LogInfo("Final PATH: {}", file.string());
    return database;
}

// The ids in it are all that a login asks for, so only the player may read them.
Database OpenPrivate(const Files::Path& file, DatabaseFiles::Prepare prepare, const Files::Path& damaged = {}) {
    Database database = OpenChecked(file);
    // With an error code, a failure to set the permissions doesn't end the opening. They are set
    // before `prepare` writes anything.
    std::error_code notOurs;
    permissions(file, std::filesystem::perms::owner_read | std::filesystem::perms::owner_write, notOurs);
    prepare(database, damaged);
    return database;
}

// The new file lies here once it is whole, until it takes the place of the damaged one. When the game is killed before
// that, the next start does it.
Files::Path Successor(const Files::Path& file) { return file.string() + ".rescued"; }

void MakeSuccessor(const Files::Path& damaged, DatabaseFiles::Prepare prepare) {
    const Files::Path second = damaged.string() + ".new";
    // An earlier attempt may have been interrupted and left a half-made file here.
    DeleteWithJournal(second);
    // Closed before the rename, so that SQLite no longer works under the old name. For a.db the
    // new file is called a.db.new, then a.db.rescued, then a.db.
    OpenPrivate(second, prepare, damaged).Close();
    rename(second, Successor(damaged));
}

void LetSuccessorTakeOver(const Files::Path& file) {
    if (exists(file)) {
        const Files::Path aside = DatabaseFiles::PlaceAside(file.filename());
        // The companions move first and keep their endings, so the old database can still be read
        // with its journal, and the new one doesn't meet it.
        for (const std::string ending : besides)
            if (const Files::Path beside = file.string() + ending; exists(beside))
                rename(beside, aside.string() + ending);
        rename(file, aside);
        LogWarning("{} is damaged and begun anew; the old one is kept in {}", file.filename().string(), aside.string());
    }
    // If the game stops just before this, the next start finds no file but a successor, skips the
    // block above and only renames.
    rename(Successor(file), file);
}

}  // namespace

Database DatabaseFiles::OpenShipped(const std::string& fileName, const std::function<void()>& beforeCopying) {
    const Files::Path file = Files::DataFolder() / fileName;
    try {
        // An empty file is a valid database without tables to SQLite and would pass Check, so it
        // is treated as missing.
        if (!exists(file) || is_empty(file)) {
            LogInfo("Database not in Persistent path");
            CopyShipped(fileName, beforeCopying);
        }
        try {
            return OpenChecked(file);
        } catch (const DamagedDatabase& damage) {
            LogWarning("{} is damaged and copied afresh: {}", fileName, damage.what());
            CopyShipped(fileName, beforeCopying);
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

DatabaseFiles::Own DatabaseFiles::OpenOwn(const std::string& fileName, Prepare prepare) {
    const Files::Path file = Files::DataFolder() / fileName;
    try {
        create_directories(file.parent_path());
        if (exists(Successor(file))) LetSuccessorTakeOver(file);
        try {
            return {OpenPrivate(file, prepare), true};
        } catch (const DamagedDatabase& damage) {
            LogWarning("{}: {}", fileName, damage.what());
            MakeSuccessor(file, prepare);
            LetSuccessorTakeOver(file);
            // `prepare` runs again on the finished successor, now with an empty path, so it must
            // cope with tables that exist already.
            return {OpenPrivate(file, prepare), true};
        }
    } catch (const std::exception& error) {
        LogError("{} can't be opened, so nothing that happens now will be kept: {}", fileName, error.what());
    }
    Database standIn = Database::InMemory();
    std::error_code cantBeSeen;
    prepare(standIn, exists(file, cantBeSeen) ? file : Files::Path());
    return {std::move(standIn), false};
}

void DatabaseFiles::Delete(const std::string& fileName) { DeleteWithJournal(Files::DataFolder() / fileName); }

Files::Path DatabaseFiles::PlaceAside(const std::string& fileName, const std::string& ending) {
    const auto now = std::chrono::floor<std::chrono::seconds>(platform::WallClock::Now());
    const std::string name = (Files::DataFolder() / fileName).string() + fmt::format(".damaged-{:%Y%m%dT%H%M%S}", now);
    Files::Path place = name + ending;
    // Names within the same second are numbered from 2: x.damaged-T, x.damaged-T-2, x.damaged-T-3,
    // each followed by the ending. The name is only found free, not reserved.
    for (int other = 2; exists(place); ++other) place = fmt::format("{}-{}{}", name, other, ending);
    return place;
}

}  // namespace storage
