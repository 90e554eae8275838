/*
 * Holds one Database and lends it out by reference, leaving construction and destruction to
 * derived classes.
 */
#pragma once

#include <functional>

#include "storage/database.h"

namespace storage {

// One of the game's databases.
class DataService {
public:
    DataService(const DataService&) = delete;
    DataService& operator=(const DataService&) = delete;

    // File still returns the object afterwards, but its Run and Select throw std::logic_error.
    void CloseConnection() { file.Close(); }
    Database& File() { return file; }

    static void RunInNewThread(std::function<void()> action);

protected:
    explicit DataService(Database opened) : file(std::move(opened)) {}
    ~DataService() = default;

private:
    Database file;
};

}  // namespace storage
