/*
 * Ties the JSON members of a text to its fields, with both languages required and the hint not
 * marked so.
 */
#pragma once

#include "data_build/texts.h"
#include "platform/json_record.h"

template <>
constexpr auto platform::JsonMembers<data_build::Text> = std::tuple{
    JsonMember{"en", &data_build::Text::en, JsonNeed::Required},
    JsonMember{"ru", &data_build::Text::ru, JsonNeed::Required}, JsonMember{"hint", &data_build::Text::hint}};
