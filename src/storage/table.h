#pragma once

#include <fmt/ranges.h>

#include <algorithm>
#include <concepts>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/json_record.h"
#include "platform/log.h"
#include "storage/database.h"

namespace storage {

// A table whose rows are records. It has a column for each member of the record's JSON form, under the same name, and
// `id` is its key, which SQLite chooses for a new row unless Insert gets Id::Own.
template <typename Row>
class Table {
public:
    Table(Database& database, std::string tableName) : file(database), name(std::move(tableName)) {}

    void Create() {  // a table of an older build only gets the columns that it lacks
        std::string columns = "\"id\" integer primary key autoincrement not null";
        ForEach(Row(), [&](std::string_view column, const auto& value) {
            if (column != "id") columns += fmt::format(", \"{}\" {}", column, TypeOf(value));
        });
        file.Run(fmt::format("CREATE TABLE IF NOT EXISTS \"{}\"({})", name, columns));
        const std::vector<SqlRow> there = file.Select("SELECT name FROM pragma_table_info(?)", {name});
        ForEach(Row(), [&](std::string_view column, const auto& value) {
            if (column != "id" && std::ranges::find(there, SqlRow{std::string(column)}) == there.end())
                file.Run(fmt::format("ALTER TABLE \"{}\" ADD COLUMN \"{}\" {}", name, column, TypeOf(value)));
        });
    }
    void Index(const std::vector<std::string>& columns) {  // for finding rows by them
        try {
            file.Run(fmt::format("CREATE INDEX IF NOT EXISTS \"{0}_{1}\" ON \"{0}\"(\"{2}\")", name,
                                 fmt::join(columns, "_"), fmt::join(columns, "\", \"")));
        } catch (const std::exception& error) {
            platform::LogWarning("{} is searched without an index: {}", name, error.what());
        }
    }
    void Drop() { file.Run(fmt::format("DROP TABLE IF EXISTS \"{}\"", name)); }

    // The condition names columns and has a ? for each value. Rows come in the order of their keys.
    std::vector<Row> Select(const std::string& condition = "1", const SqlRow& values = {}) const {
        return Find(condition + " ORDER BY id", values);
    }
    std::optional<Row> First(const std::string& condition = "1", const SqlRow& values = {}) const {
        std::vector<Row> rows = Find(condition + " ORDER BY id LIMIT 1", values);
        return rows.empty() ? std::nullopt : std::optional(std::move(rows.front()));
    }
    int Count(const std::string& condition, const SqlRow& values) const {
        const auto rows = file.Select(fmt::format("SELECT count(*) FROM \"{}\" WHERE {}", name, condition), values);
        return static_cast<int>(std::get<std::int64_t>(rows.at(0).at(0)));
    }

    enum class Id { New, Own };
    void Insert(const Row& row, Id id = Id::New) {
        std::string columns, places;
        SqlRow values;
        ForEach(row, [&](std::string_view column, const auto& value) {
            if (column == "id" && id == Id::New) return;
            columns += fmt::format("{}\"{}\"", values.empty() ? "" : ", ", column);
            places += values.empty() ? "?" : ", ?";
            values.push_back(ToSql(value));
        });
        file.Run(fmt::format("INSERT INTO \"{}\"({}) VALUES({})", name, columns, places), values);
    }
    bool Update(const Row& row) {  // false when there is no row with its key
        std::string changes;
        SqlRow values;
        ForEach(row, [&](std::string_view column, const auto& value) {
            if (column == "id") return;
            changes += fmt::format("{}\"{}\" = ?", values.empty() ? "" : ", ", column);
            values.push_back(ToSql(value));
        });
        values.push_back(ToSql(row.id));
        return file.Run(fmt::format("UPDATE \"{}\" SET {} WHERE id = ?", name, changes), values) > 0;
    }
    void Delete(const std::string& condition = "1", const SqlRow& values = {}) {
        file.Run(fmt::format("DELETE FROM \"{}\" WHERE {}", name, condition), values);
    }

private:
    template <typename Record, typename Visit>
    static void ForEach(Record&& row, Visit&& visit) {
        std::apply([&](const auto&... column) { (visit(column.key, row.*column.member), ...); },
                   platform::JsonMembers<Row>);
    }

    std::vector<Row> Find(const std::string& condition, const SqlRow& values) const {
        std::string columns;  // in brackets: SQLite takes a missing column in quotes for a text
        ForEach(Row(), [&](std::string_view column, const auto&) {
            columns += fmt::format("{}[{}]", columns.empty() ? "" : ", ", column);
        });
        std::vector<Row> rows;
        for (const SqlRow& found :
             file.Select(fmt::format("SELECT {} FROM \"{}\" WHERE {}", columns, name, condition), values)) {
            auto value = found.begin();
            ForEach(rows.emplace_back(), [&](std::string_view, auto& member) { FromSql(*value++, member); });
        }
        return rows;
    }

    template <typename Value>
    static const char* TypeOf(const Value&) {
        return std::same_as<Value, std::string> ? "varchar" : std::floating_point<Value> ? "float" : "integer";
    }
    template <typename Value>
    static SqlValue ToSql(const Value& value) {
        if constexpr (std::same_as<Value, std::string>)
            return value;
        else if constexpr (std::floating_point<Value>)
            return double{value};
        else
            return static_cast<std::int64_t>(value);
    }
    // A value of another kind, as an empty column has, leaves the member as it is.
    template <typename Value>
    static void FromSql(const SqlValue& value, Value& member) {
        if constexpr (std::same_as<Value, std::string>) {
            if (const auto* text = std::get_if<std::string>(&value)) member = *text;
        } else {
            if (const auto* whole = std::get_if<std::int64_t>(&value)) member = static_cast<Value>(*whole);
            if constexpr (std::floating_point<Value>)
                if (const auto* number = std::get_if<double>(&value)) member = static_cast<Value>(*number);
        }
    }

    Database& file;
    std::string name;
};

}  // namespace storage
