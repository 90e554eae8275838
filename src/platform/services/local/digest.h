#pragma once

#include <string>
#include <string_view>

namespace services {

std::string Digest(std::string_view bytes);  // SHA-256 as 64 hexadecimal digits

}  // namespace services
