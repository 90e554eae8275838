#pragma once

#include <filesystem>
#include <functional>
#include <string>

#include "storage/database.h"

namespace storage {

// Finds, copies, repairs and deletes the files of the databases. A database file always goes together with what SQLite
// keeps beside it: the journal of an old file would be rolled into the next one.
class DatabaseFiles {
public:
    // A database that the game comes with. It is copied to the data folder when it is missing there or damaged. When
    // that is impossible the game reads it where it is. `beforeCopying` runs while the old one is still there.
    static Database OpenShipped(
        const std::string& fileName, const std::function<void()>& beforeCopying = [] {});

    // A database that is made on this device.
    struct Own {
        Database file;
        bool isLasting;  // not when the file can't be used at all, and a database in memory stands in for it
    };
    // A damaged one is put aside, and a new one takes its place as soon as it is whole. `prepare` makes the tables and
    // saves what it can from the damaged file, if there is one.
    using Prepare = void (*)(Database& opened, const std::filesystem::path& damaged);
    static Own OpenOwn(const std::string& fileName, Prepare prepare);

    static void Delete(const std::string& fileName);

    // Where something damaged is kept, under a name that nothing has yet.
    static std::filesystem::path PlaceAside(const std::string& fileName, const std::string& ending = "");
};

}  // namespace storage
