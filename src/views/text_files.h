#pragma once

#include <array>
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace views {

// The texts as people write them in content/texts. stage::Texts gives these until the game puts its own tables in their
// place.
class TextFiles {
public:
    static constexpr std::array<std::string_view, 2> Languages{"ru", "en"};

    static void Read(const std::filesystem::path& folder);
    static std::vector<std::string> Keys();
    static void Speak(std::string_view language);  // from then on stage::Texts gives the texts in this language
};

}  // namespace views
