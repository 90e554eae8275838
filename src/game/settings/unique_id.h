#pragma once

#include <string>
#include <string_view>

namespace game {

// A random identifier in its usual form: 32 hexadecimal digits in five groups.
std::string NewGuid();

// The SHA-256 digest of a text, as Base64.
std::string HashText(std::string_view text);

}  // namespace game
