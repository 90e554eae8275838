#pragma once

#include <array>
#include <string>
#include <string_view>

namespace game {

// The languages that the game speaks.
class Localization {
public:
    enum class Language { Rus = 0, Eng = 1 };

    static constexpr Language DefaultLanguage = Language::Rus;
    static constexpr std::array<std::string_view, 2> ValidNames{"ru", "en"};  // by language

    static std::string GetLanguageName(Language language);
    static bool IsValidLanguageName(std::string_view code);

    static std::string OfDevice();  // the one that its owner reads best
};

}  // namespace game
