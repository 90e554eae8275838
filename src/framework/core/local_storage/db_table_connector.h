/*
 * Reads and writes the records of one type as rows of one SQLite table, over a DbConnector that
 * several tables may share. Initialize makes the table and only then keeps the connector; until
 * that has happened, whatever touches rows ends in Table(), which throws. Reads load whole rows
 * into vectors, and the predicate versions filter these in memory. Changes to one row are wrapped
 * into a list of one, so that single and many take the same way through Together.
 */
#pragma once

#include <memory>
#include <optional>
#include <utility>
#include <vector>

#include "framework/core/local_storage/db_connector.h"
#include "storage/table.h"

namespace framework {

// A table of records. The record names it, as in `static constexpr const char* TableName = "BDAnalytic";`, and has an
// `id` as its key. To find rows by a predicate, all are read.
template <typename Row>
class DbTableConnector {
public:
    DbTableConnector() = default;  // one that works once it is initialized
    explicit DbTableConnector(std::shared_ptr<DbConnector> dbConnector) { Initialize(std::move(dbConnector)); }

    // Stays true after the shared database was closed; the next access then throws from
    // DbConnector::Connection().
    bool IsInitialized() const { return connector != nullptr; }
    const std::shared_ptr<DbConnector>& Connector() const { return connector; }
    void Initialize(std::shared_ptr<DbConnector> dbConnector) {  // the first one counts
        if (connector) return;
        // Create comes before the connector is kept: if it throws, this object still counts as
        // uninitialized and may be given a connector again. The pointer must not be null, as it is
        // used here unchecked.
        storage::Table<Row>(dbConnector->Connection(), Row::TableName).Create();
        connector = std::move(dbConnector);
    }

    template <std::predicate<const Row&> Predicate>
    std::optional<Row> First(Predicate predicate) const {
        for (Row& row : FetchAll())
            if (predicate(row)) return std::move(row);
        return std::nullopt;
    }
    template <std::predicate<const Row&> Predicate>
    std::vector<Row> Fetch(Predicate predicate) const {
        std::vector<Row> rows = FetchAll();
        std::erase_if(rows, [&](const Row& row) { return !predicate(row); });
        return rows;
    }
    std::vector<Row> Fetch(int count) const {
        // The inner query picks the lowest ids: with ids 3, 5 and 9 and a count of 2, the rows 3
        // and 5 are read. A negative count is no limit to SQLite and gives all rows. The table's
        // name can't be bound as a value, so it is written into the text.
        const std::string first = fmt::format("id IN (SELECT id FROM \"{}\" ORDER BY id LIMIT ?)", Row::TableName);
        return Table().Select(first, {std::int64_t{count}});
    }
    std::vector<Row> FetchAll() const { return Table().Select(); }

    // The condition "1" holds for each row.
    int Count() const { return Table().Count("1", {}); }
    template <std::predicate<const Row&> Predicate>
    int Count(Predicate predicate) const {
        return static_cast<int>(Fetch(predicate).size());
    }

    void Insert(const Row& row) { Insert(std::vector{row}); }
    int Insert(const std::vector<Row>& rows) {
        Together(rows, [](storage::Table<Row>& table, const Row& row) { table.Insert(row); });
        // The number of records handed over, reached only when no insertion has thrown.
        return static_cast<int>(rows.size());
    }
    void Delete(const Row& row) { Delete(std::vector{row}); }
    void Delete(const std::vector<Row>& rows) {
        // Only the id decides which row goes; the other members of the record may differ from what
        // is stored.
        Together(rows,
                 [](storage::Table<Row>& table, const Row& row) { table.Delete("id = ?", {std::int64_t{row.id}}); });
    }
    void DeleteAll() { Table().Delete(); }
    void Update(const Row& row) { Update(std::vector{row}); }
    void Update(const std::vector<Row>& rows) {
        Together(rows, [](storage::Table<Row>& table, const Row& row) { table.Update(row); });
    }

private:
    storage::Table<Row> Table() const {
        if (!connector) throw std::logic_error(fmt::format("{} has no database yet", Row::TableName));
        return storage::Table<Row>(connector->Connection(), Row::TableName);
    }
    template <typename Change>
    void Together(const std::vector<Row>& rows, Change change) {
        // Made before the group of changes begins, so a missing or closed database throws before
        // any row is touched.
        storage::Table<Row> table = Table();
        connector->Connection().Together([&] {
            for (const Row& row : rows) change(table, row);
        });
    }

    std::shared_ptr<DbConnector> connector;
};

}  // namespace framework
