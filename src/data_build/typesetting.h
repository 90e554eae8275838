#pragma once

#include <string>
#include <string_view>

namespace data_build {

// Writers type plain quotation marks and blanks, players read printed ones.
std::string TypesetEnglish(std::string_view text);
// No line ends with a short word or parts a number from what is counted. Titles and buttons break where they must.
std::string TypesetRussian(std::string_view text);

}  // namespace data_build
