#pragma once

#include <string>
#include <string_view>

#include "platform/named_enum.h"

namespace framework {

// The saved profile keeps a language by its name, and the preferences by its number.
NAMED_ENUM(Language, Unknown = 0, English = 1, Russian = 2, French = 3, Italian = 4, Spanish = 5, German = 6,
           Portuguese = 7);

}  // namespace framework
