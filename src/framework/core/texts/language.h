#pragma once

#include <string>
#include <string_view>

#include "platform/named_enum.h"

namespace framework {

// A stored profile knows them by number and by name.
NAMED_ENUM(Language, Unknown = 0, English = 1, Russian = 2, French = 3, Italian = 4, Spanish = 5, German = 6,
           Portuguese = 7);

}  // namespace framework
