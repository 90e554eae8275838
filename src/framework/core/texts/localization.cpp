/*
 * Finds the framework's texts for the current language and fills values into them. The language,
 * the list of available ones and the opened database live in one shared State, made on first use.
 * SetLanguage changes the language and saves its number, and Localize then looks for the row with
 * that language and the key. The database is opened on the first lookup and again whenever the
 * content folder changes.
 */
#include "framework/core/texts/localization.h"

#include <algorithm>
#include <array>
#include <cctype>
#include <charconv>
#include <optional>

#include "framework/core/local_storage/local_storage.h"
#include "platform/device.h"
#include "platform/files.h"

namespace framework {

struct LocalizationRecord {
    static constexpr const char* TableName = "LocalizationRecord";
    int id = 0;
    std::string Key;
    // The type is written in full because the member takes over its name within the struct.
    framework::Language Language = framework::Language::Unknown;
    std::string Localized;
};

}  // namespace framework

template <>
constexpr auto platform::JsonMembers<framework::LocalizationRecord> = std::tuple{
    JsonMember{"id", &framework::LocalizationRecord::id},
    JsonMember{"Key", &framework::LocalizationRecord::Key},
    JsonMember{"Language", &framework::LocalizationRecord::Language},
    JsonMember{"Localized", &framework::LocalizationRecord::Localized},
};

namespace framework {
namespace {

using platform::NameOf;

// The place of a code is the number of its Language, so both must keep the same order: "ru" stands
// at 2, as Russian does.
constexpr std::array<std::string_view, 8> Codes = {"", "en", "ru", "fr", "it", "es", "de", "pt"};
constexpr const char* LanguageKey = "Language";

struct State {
    Language current = Language::Unknown;
    std::vector<Language> available;
    PlayerPrefsConnector preferences = LocalStorage::GetPlayerPrefsConnector("Localization", {LanguageKey});
    platform::Files::Path openedIn;  // the content folder whose texts these are
    std::optional<DbTableConnector<LocalizationRecord>> texts;
};

State& Shared() {
    static State state;
    return state;
}

// None when the content has no Localization.db. It is never made here, as nothing writes to the content.
const std::optional<DbTableConnector<LocalizationRecord>>& Texts() {
    State& state = Shared();
    const platform::Files::Path folder = platform::Files::ContentFolder();
    // The folder is noted even when it holds no database, so the file is looked for once per
    // folder; one that appears there later is not noticed until the folder changes.
    if (std::exchange(state.openedIn, folder) == folder) return state.texts;
    state.texts.reset();
    if (exists(folder / "Localization.db"))
        state.texts.emplace(std::make_shared<DbConnector>(folder / "Localization", DbConnector::Access::Read));
    return state.texts;
}

}  // namespace

Language Localization::CurrentLanguage() { return Shared().current; }

void Localization::ConfigureAvailableLocales(std::vector<Language> languages) {
    Shared().available = std::move(languages);
}

bool Localization::IsLanguageAvailable(Language language) {
    // English is the fallback of DetectLanguage and SetLanguage, so it counts as available even
    // when the configured list lacks it.
    return language == Language::English || std::ranges::count(Shared().available, language) > 0;
}

Language Localization::DetectLanguage() {
    const std::string& device = platform::Device::Here().language;
    Language detected =
        device == "uk" || device == "be" ? Language::Russian : LocalizationExtensions::TryParseLanguage(device);
    if (detected == Language::Unknown) detected = Language::English;
    // Checked after the mapping: a device in "uk" asks for Russian, and gets English when Russian
    // is not configured. The result is only returned, not set.
    if (IsLanguageAvailable(detected)) return detected;
    platform::LogInfo("[Localization] Auto detected language {} is not available, using English as fallback.",
                      NameOf(detected));
    return Language::English;
}

void Localization::SetLanguage(Language language) {
    // Corrected before it is stored, so memory and the preference hold the language that is really
    // used.
    if (!IsLanguageAvailable(language)) {
        platform::LogInfo("[Localization] There is no localization for {}! Set language to English.", NameOf(language));
        language = Language::English;
    }
    Shared().current = language;
    Shared().preferences.WriteInt(LanguageKey, static_cast<int>(language));
}

std::string Localization::Localize(const std::string& key) {
    const auto& texts = Texts();
    if (!texts || key.empty()) return key;
    const auto isAsked = [&](const LocalizationRecord& row) {
        return row.Key == key && row.Language == CurrentLanguage();
    };
    // Each call reads the whole table through First, so a text that is needed often is better kept
    // by the caller. A row with an empty text counts as found and gives that empty text, not the
    // key.
    const std::optional<LocalizationRecord> found = texts->First(isAsked);
    return found ? found->Localized : key;
}

// {0} is the first value. What has none stays as it is.
std::string Localization::Fill(std::string_view text, const std::vector<std::string>& values) {
    // With the one value "Ann", "Hi {0}{5}" becomes "Hi Ann{5}". Inserted values go straight to
    // the result and are not searched for braces again.
    std::string filled;
    while (!text.empty()) {
        const std::size_t open = std::min(text.find('{'), text.size());
        filled += text.substr(0, open);
        text.remove_prefix(open);
        const std::size_t close = text.find('}');
        // The number of values stands for "no value", as it is one past the last place.
        std::size_t place = values.size();
        if (close != text.npos) {
            const auto [end, error] = std::from_chars(text.data() + 1, text.data() + close, place);
            // Reset because "{0:x}" parses a 0 before it stops at the colon, and would otherwise
            // count as the first value.
            if (error != std::errc() || end != text.data() + close) place = values.size();
        }
        if (place < values.size()) {
            filled += values[place];
            text.remove_prefix(close + 1);
        } else if (!text.empty()) {
            // Only the brace is taken over, which moves the loop on and still finds a place
            // further in: "{a{0}" becomes "{a" and the first value.
            filled += text.front();
            text.remove_prefix(1);
        }
    }
    return filled;
}

std::string LocalizationExtensions::GetStringRepresentation(Language language) {
    // A negative number turns into a huge one here, so the single comparison below covers both
    // ends.
    const auto number = static_cast<std::size_t>(language);
    return std::string(number < Codes.size() ? Codes[number] : "");
}

Language LocalizationExtensions::TryParseLanguage(std::string_view text) {
    std::string code(text);
    std::ranges::transform(code, code.begin(), [](unsigned char letter) { return std::tolower(letter); });
    const auto found = code.empty() ? Codes.end() : std::ranges::find(Codes, code);
    // "DE" is lowered to "de", found at 6 and returned as German.
    return found == Codes.end() ? Language::Unknown : static_cast<Language>(found - Codes.begin());
}

}  // namespace framework
