#pragma once

#include <array>
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace views {

// The texts as people write them in content/texts, for as long as nobody has put the game's tables behind the stage's
// door.
class TextFiles {
public:
    static constexpr std::array<std::string_view, 2> Languages{"ru", "en"};

    static void Read(const std::filesystem::path& folder);
    static std::vector<std::string> Keys();
    static void Speak(std::string_view language);  // puts these texts behind the stage's door
};

}  // namespace views
