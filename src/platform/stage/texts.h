#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace stage {

// The texts of the game by their keys. The game puts its tables behind this door.
class Texts {
public:
    using Source = std::function<std::optional<std::string>(std::string_view key)>;
    static void SetSource(Source newSource);  // again for another language; what is shown by key follows

    static std::optional<std::string> Find(std::string_view key);
    static std::string Of(std::string_view key);  // the key itself, with a warning, when there is no text

    static unsigned Edition();  // another number whenever the source has been set
};

}  // namespace stage
