#pragma once

#include <filesystem>
#include <string>

#include "game/databases/database.h"

namespace game {

// Finds, copies, repairs and deletes the files of the databases. A database file always goes together with what SQLite
// keeps beside it: the journal of an old file would be rolled into the next one.
class DatabaseFiles {
public:
    // A database that the game comes with. It is copied to the data folder when it is missing there or damaged. When
    // that is impossible the game reads it where it is.
    static Database OpenShipped(const std::string& fileName);

    // A database that is made on this device. A damaged one is put aside and a new one begun. When the file can't be
    // used at all, the database lasts as long as the program. `prepare` makes the tables and saves what it can from the
    // damaged file, if there was one.
    using Prepare = void (*)(Database& opened, const std::filesystem::path& damaged);
    static Database OpenOwn(const std::string& fileName, Prepare prepare);

    static void Delete(const std::string& fileName);
};

}  // namespace game
