#pragma once

#include <string>
#include <string_view>

namespace data_build {

// Writers type straight quotation marks and apostrophes, players read curly ones.
std::string TypesetEnglish(std::string_view text);
// Keeps a short word on one line with the next word, and a number with what is counted, unless that gets too long for a
// narrow window. Titles and buttons break where they must.
std::string TypesetRussian(std::string_view text);

}  // namespace data_build
