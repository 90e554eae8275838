#pragma once

#include <optional>
#include <string>
#include <vector>

#include "storage/data_service.h"

namespace game {

// A text in one language.
struct DBLocalization {
    int id = 1;
    std::string key;
    std::string lang;
    std::string val;
    std::string keyHint;  // for translators
};

// One of the tables of texts.
class LocalizationTable {
public:
    static constexpr const char* DefaultLanguage = "ru";

    LocalizationTable(storage::DataService& service, std::string tableName)
        : owner(service), name(std::move(tableName)) {}

    void CreateTables();
    void DropTables();
    void ResetTables();

    std::vector<DBLocalization> GetAllLocalization();
    std::vector<DBLocalization> GetAllLocalizationForLang(const std::string& lang);
    std::vector<DBLocalization> GetDefaultLocalization();

    std::string GetLocalization(const std::string& key, const std::string& lang);  // the key itself without a text
    std::optional<DBLocalization> GetLocalizationRecord(const std::string& key, const std::string& lang);

    void SaveLocalizationForLang(const std::vector<DBLocalization>& rows, const std::string& lang);
    void UpdatedLocalizationsBatch(const std::vector<DBLocalization>& rows, bool addAbsent);
    void Insert(const std::vector<DBLocalization>& rows);

private:
    storage::DataService& owner;
    std::string name;
};

// "Localization.db".
class LocalizationService : public storage::DataService {
public:
    explicit LocalizationService(const std::string& fileName);
    explicit LocalizationService(storage::Database opened) : storage::DataService(std::move(opened)) {}

    void CreateJsonLocalization();  // writes the Russian texts of the screens to "Localization.json"
    void ParseLocalizationToDB();   // adds the texts of content/texts/Localization.json, if there is one

    LocalizationTable ui{*this, "DBLocalization"};
    LocalizationTable dialogs{*this, "DBDialogLocalization"};
    LocalizationTable shortAnswers{*this, "DBShortAnswersLocalization"};
};

}  // namespace game
