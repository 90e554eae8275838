#pragma once

#include <string>

#include "platform/json_record.h"

namespace game {

// A text as people write it: {"en": "Moves", "ru": "Ходы", "hint": "under the number of moves"}.
struct WrittenText {
    std::string en;
    std::string ru;
    std::string hint;  // for translators
};

}  // namespace game

template <>
inline constexpr auto platform::JsonMembers<game::WrittenText> = std::tuple{
    JsonMember{"en", &game::WrittenText::en, JsonNeed::Required},
    JsonMember{"ru", &game::WrittenText::ru, JsonNeed::Required}, JsonMember{"hint", &game::WrittenText::hint}};
