#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "platform/named_enum.h"

namespace platform {

// Where a list has one entry for each kind: which kind stands there twice, or nothing.
template <typename Entry, NamedEnum Kind>
std::string FaultOfTwins(const std::vector<Entry>& entries, Kind Entry::*kind) {
    for (const Entry& entry : entries)
        if (std::ranges::count(entries, entry.*kind, kind) > 1) return NameOf(entry.*kind) + " stands there twice";
    return {};
}

}  // namespace platform
