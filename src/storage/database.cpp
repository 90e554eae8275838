/*
 * Wraps one SQLite connection. Run and Select go through Open, which refuses a closed database,
 * then through Prepare, which compiles the text and binds the values in order; Told around them
 * turns SQLite's error codes into exceptions that callers can act on. Begin, Commit and the
 * waiting time go to the connection directly, so their SQLite errors arrive untranslated.
 */
#include "storage/database.h"

#include <SQLiteCpp/SQLiteCpp.h>
#include <sqlite3.h>

#include <fstream>

namespace storage {
namespace {

constexpr int longestWait = 1000;  // milliseconds, while another program uses the file

// SQLite opens such a file, and then refuses every change.
bool IsOfLaterFormat(const std::string& file) {
    constexpr int placeOfFormat = 18;
    constexpr int latest = 2;
    std::ifstream header(file, std::ios::binary);
    // A missing file fails at seekg, and one that is too short gives end-of-file, which is
    // negative: both count as not later.
    return header.seekg(placeOfFormat) && header.get() > latest;
}

struct Bind {
    SQLite::Statement& statement;
    int place;

    void operator()(std::monostate) { statement.bind(place); }
    // SQLite keeps only a pointer to the text, so the row of values must live until the statement
    // has run. Run and Select finish theirs before they return.
    void operator()(const std::string& text) { statement.bindNoCopy(place, text); }
    void operator()(auto number) { statement.bind(place, number); }
};

// Runs the action, and throws BusyDatabase or DamagedDatabase where callers can do something about it. SQLITE_ERROR
// comes when a table or a column is missing, or when the file has a format that SQLite can't read.
template <typename Action>
auto Told(Action&& action) {
    try {
        return action();
    } catch (const SQLite::Exception& error) {
        const int code = error.getErrorCode();
        if (code == SQLITE_BUSY) throw BusyDatabase(error.what());
        // A file that was cut short reports a general I/O error; only the extended code tells it
        // from other failures of the disk.
        const bool endsTooEarly = error.getExtendedErrorCode() == SQLITE_IOERR_SHORT_READ;
        if (code == SQLITE_NOTADB || code == SQLITE_CORRUPT || code == SQLITE_ERROR || endsTooEarly)
            throw DamagedDatabase(error.what());
        throw;
    }
}

// A blob passes all three tests and comes back as a string of its bytes.
SqlValue Read(const SQLite::Column& column) {
    if (column.isInteger()) return column.getInt64();
    if (column.isFloat()) return column.getDouble();
    if (column.isNull()) return std::monostate();
    return column.getString();
}

}  // namespace

struct Database::Connection {
    SQLite::Database file;

    SQLite::Statement Prepare(const std::string& text, const SqlRow& values) const {
        SQLite::Statement statement(file, text);
        int place = 0;
        // SQLite counts places from 1, hence the increment before use: the value at index 0 goes
        // to the first question mark. A question mark without a value stays NULL.
        for (const SqlValue& value : values) std::visit(Bind{statement, ++place}, value);
        return statement;
    }
};

// SQLite reads the content only with the first statement, so a damaged file can get through here
// and is found by Check.
Database::Database(const std::filesystem::path& file, Access access) {
    const int mode = access == Access::Read ? SQLite::OPEN_READONLY : SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE;
    connection.reset(new Connection{SQLite::Database(file.string(), mode, longestWait)});
}

void Database::Check() const {
    if (IsOfLaterFormat(Open().file.getFilename())) throw DamagedDatabase("its format can't be written");
    const std::string state = Told([&] { return Open().file.execAndGet("PRAGMA quick_check(1)").getString(); });
    if (state != "ok") throw DamagedDatabase(state);
}

void Database::WaitAtMost(std::chrono::milliseconds longest) {
    Open().file.setBusyTimeout(static_cast<int>(longest.count()));
}

Database::Database(std::unique_ptr<Connection> opened) : connection(std::move(opened)) {}

Database Database::InMemory() {
    return Database(std::unique_ptr<Connection>(
        new Connection{SQLite::Database(":memory:", SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE)}));
}

// These are defaulted here and not in the header because unique_ptr needs the complete Connection
// to delete it.
Database::Database(Database&&) noexcept = default;
Database& Database::operator=(Database&&) noexcept = default;
Database::~Database() = default;

void Database::Close() { connection = nullptr; }

// A database that has been moved from counts as closed too.
Database::Connection& Database::Open() const {
    if (!connection) throw std::logic_error("The database is closed");
    return *connection;
}

int Database::Run(const std::string& statement, const SqlRow& values) {
    return Told([&] { return Open().Prepare(statement, values).exec(); });
}

std::vector<SqlRow> Database::Select(const std::string& statement, const SqlRow& values) const {
    return Told([&] {
        SQLite::Statement query = Open().Prepare(statement, values);
        std::vector<SqlRow> rows;
        while (query.executeStep()) {
            SqlRow& row = rows.emplace_back();
            for (int column = 0; column < query.getColumnCount(); ++column)
                row.push_back(Read(query.getColumn(column)));
        }
        return rows;
    });
}

void Database::Begin() { Open().file.exec("BEGIN"); }
void Database::Commit() { Open().file.exec("COMMIT"); }

// tryExec returns a code instead of throwing, so the exception that Together is passing on
// survives.
void Database::Undo() noexcept {
    connection->file.tryExec("ROLLBACK");  // fails where SQLite has undone it already, as with a full disk
}

}  // namespace storage
