/*
 * Keeps texts by key and language in three tables of one database, all handled by the same table
 * class, which holds a reference to the service and the name of its table. Nothing is cached: a
 * call builds its table access afresh and asks the file. Lookups of a single text fall back to the
 * key or to nothing instead of throwing, while the writing methods let errors out to the caller.
 * The JSON export and import work on the texts of the screens alone.
 */
#include "game/databases/localization_service.h"

#include "platform/files.h"
#include "platform/log.h"
#include "storage/database_files.h"
#include "storage/table.h"

using game::DBLocalization;
using platform::JsonMember;

template <>
constexpr auto platform::JsonMembers<DBLocalization> = std::tuple{
    JsonMember{"id", &DBLocalization::id},           JsonMember{"key", &DBLocalization::key},
    JsonMember{"lang", &DBLocalization::lang},       JsonMember{"val", &DBLocalization::val},
    JsonMember{"keyHint", &DBLocalization::keyHint},
};

namespace game {
namespace {

storage::Table<DBLocalization> Texts(storage::DataService& service, const std::string& name) {
    return {service.File(), name};
}

std::optional<DBLocalization> Find(const storage::Table<DBLocalization>& texts, const std::string& key,
                                   const std::string& lang) {
    return texts.First("key = ? AND lang = ?", {key, lang});
}

}  // namespace

void LocalizationTable::CreateTables() {
    Texts(owner, name).Create();
    Texts(owner, name).Index({"key", "lang"});
}
void LocalizationTable::DropTables() { Texts(owner, name).Drop(); }
void LocalizationTable::ResetTables() {
    DropTables();
    CreateTables();
}

std::vector<DBLocalization> LocalizationTable::GetAllLocalization() { return Texts(owner, name).Select(); }

std::vector<DBLocalization> LocalizationTable::GetAllLocalizationForLang(const std::string& lang) {
    return Texts(owner, name).Select("lang = ?", {lang});
}

std::vector<DBLocalization> LocalizationTable::GetDefaultLocalization() {
    return GetAllLocalizationForLang(DefaultLanguage);
}

std::string LocalizationTable::GetLocalization(const std::string& key, const std::string& lang) {
    // An absent row, an empty text and a failed query all arrive here as nullopt, so the key is
    // shown for each of them.
    const std::optional<DBLocalization> text = GetLocalizationRecord(key, lang);
    return text ? text->val : key;
}

std::optional<DBLocalization> LocalizationTable::GetLocalizationRecord(const std::string& key,
                                                                       const std::string& lang) {
    try {
        std::optional<DBLocalization> text = Find(Texts(owner, name), key, lang);
        // A missing row leaves here silently as nullopt, and a filled one as it is; a row with an
        // empty text goes on to the warning and then counts as absent.
        if (!text || !text->val.empty()) return text;
        platform::LogWarning("There are no '{}' localization for key '{}'.", lang, key);
    } catch (const std::exception& error) {
        platform::LogError("Cant't get localization key '{}' for the '{}' language:\n{}", key, lang, error.what());
    }
    return std::nullopt;
}

void LocalizationTable::SaveLocalizationForLang(const std::vector<DBLocalization>& rows, const std::string& lang) {
    storage::Table<DBLocalization> texts = Texts(owner, name);
    owner.File().Together([&] {
        // The language is emptied first, so a key that is not in rows disappears from it. Rows of
        // other languages are skipped: for "en", a list with one "en" and one "ru" row replaces
        // the "en" texts with one row and leaves "ru" alone.
        texts.Delete("lang = ?", {lang});
        for (const DBLocalization& row : rows)
            if (row.lang == lang) texts.Insert(row);
    });
}

void LocalizationTable::UpdatedLocalizationsBatch(const std::vector<DBLocalization>& rows, bool addAbsent) {
    storage::Table<DBLocalization> texts = Texts(owner, name);
    owner.File().Together([&] {
        for (const DBLocalization& row : rows) {
            // The stored row is changed and written back, so it keeps its own id whatever id the
            // incoming row carries. Without addAbsent, rows with an unknown key are dropped.
            if (std::optional<DBLocalization> stored = Find(texts, row.key, row.lang)) {
                stored->val = row.val;
                stored->keyHint = row.keyHint;
                texts.Update(*stored);
            } else if (addAbsent) {
                texts.Insert(row);
            }
        }
    });
}

void LocalizationTable::Insert(const std::vector<DBLocalization>& rows) {
    owner.File().Together([&] {
        for (const DBLocalization& row : rows) Texts(owner, name).Insert(row);
    });
}

LocalizationService::LocalizationService(const std::string& fileName)
    : storage::DataService(storage::DatabaseFiles::OpenShipped(fileName)) {}

void LocalizationService::CreateJsonLocalization() {
    platform::Files::Write("Localization.json",
                           platform::WriteJson(ui.GetDefaultLocalization(), platform::JsonStyle::Whole));
}

void LocalizationService::ParseLocalizationToDB() {
    const auto text = platform::Files::Read(platform::Files::ContentFolder() / "texts/Localization.json");
    if (!text) return;
    std::vector<DBLocalization> rows;
    // Parsing ends before anything is inserted, so a malformed file throws and leaves the table as
    // it was.
    platform::ReadJson(*text, rows);
    ui.Insert(rows);
}

}  // namespace game
