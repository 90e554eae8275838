#pragma once

#include <fmt/format.h>

#include <string>
#include <string_view>
#include <vector>

#include "framework/core/texts/language.h"

namespace framework {

// The framework's texts, by key and language, from "Localization.db" in the folder of the content. The game's own are
// those of game::DataManager. Until a language is set, every key stands for itself.
class Localization {
public:
    static Language CurrentLanguage();
    static void ConfigureAvailableLocales(std::vector<Language> languages);  // English always is
    static bool IsLanguageAvailable(Language language);
    static Language DetectLanguage();  // the device's, Russian for Ukrainian and Belarusian, or English
    static void SetLanguage(Language language);

    static std::string Localize(const std::string& key);  // the key itself when there is no text
    template <typename... Args>
    static std::string LocalizeFormat(const std::string& formatKey, const Args&... args) {
        return Fill(Localize(formatKey), {fmt::format("{}", args)...});
    }

private:
    static std::string Fill(std::string_view text, const std::vector<std::string>& values);
};

// The same under short names, and the codes of languages.
struct LocalizationExtensions {
    static std::string Loc(const std::string& key) { return Localization::Localize(key); }
    template <typename... Args>
    static std::string LocF(const std::string& key, const Args&... args) {
        return Localization::LocalizeFormat(key, args...);
    }
    static std::string GetStringRepresentation(Language language);  // "en"; empty for an unknown one
    static Language TryParseLanguage(std::string_view text);
};

}  // namespace framework
