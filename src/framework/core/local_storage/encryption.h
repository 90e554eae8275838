#pragma once

#include <string>
#include <string_view>

namespace framework {

// Hides a text from who only glances at it: it is Base64, without any key.
struct Encryption {
    static std::string Encrypt(std::string_view bytes);
    static std::string Decrypt(std::string_view text);  // throws when it is no Base64
};

}  // namespace framework
