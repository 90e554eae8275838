#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <variant>
#include <vector>

#include "platform/wall_clock.h"

namespace services {

// Values under names, in their order, as they are told to the world outside. std::monostate is written as null.
using NamedValue =
    std::variant<std::monostate, bool, int, std::int64_t, double, std::string, platform::WallClock::Instant>;
using NamedValues = std::vector<std::pair<std::string, NamedValue>>;

std::string WriteJson(const NamedValues& values);  // an object; a date is a text such as "2021-03-07T12:00:00Z"

}  // namespace services
