#pragma once

#include <chrono>
#include <cstdint>
#include <filesystem>
#include <memory>
#include <stdexcept>
#include <string>
#include <variant>
#include <vector>

namespace storage {

using SqlValue = std::variant<std::monostate, std::int64_t, double, std::string>;
using SqlRow = std::vector<SqlValue>;

// The file can't be used as it is: it has to be replaced or put aside.
struct DamagedDatabase : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Another program uses the file just now.
struct BusyDatabase : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// One open SQLite file. What a caller looks for or stores is always bound, never part of the statement's text.
class Database {
public:
    enum class Access { ReadAndWrite, Read };
    explicit Database(const std::filesystem::path& file, Access access = Access::ReadAndWrite);
    static Database InMemory();
    Database(Database&&) noexcept;
    Database& operator=(Database&&) noexcept;
    ~Database();

    void Close();
    void Check() const;                                  // throws DamagedDatabase
    void WaitAtMost(std::chrono::milliseconds longest);  // for another program; Run and Select then throw BusyDatabase

    int Run(const std::string& statement, const SqlRow& values = {});  // how many rows it changed
    std::vector<SqlRow> Select(const std::string& statement, const SqlRow& values = {}) const;

    // A transaction may stay open for many frames; what has not been committed when the file is closed is undone.
    void Begin();
    void Commit();

    // Runs the changes as one: all of them are stored or, when one throws, none.
    template <typename Changes>
    void Together(Changes&& changes) {
        Begin();
        try {
            changes();
            Commit();
        } catch (...) {
            Undo();
            throw;
        }
    }

private:
    struct Connection;
    explicit Database(std::unique_ptr<Connection> opened);
    Connection& Open() const;  // throws when it is closed
    void Undo() noexcept;

    std::unique_ptr<Connection> connection;
};

}  // namespace storage
