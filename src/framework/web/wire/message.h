#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "framework/web/wire/wire_value.h"

namespace framework {

// A record as one message, and back. Both are there for every request and response of api/.
template <typename Record>
std::string WriteMessage(const Record& record);

template <typename Record>
std::optional<Record> ReadMessage(std::string_view bytes);  // none for nil; throws WireError, and then nothing was read

}  // namespace framework
