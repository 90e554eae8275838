#pragma once

#include <string>
#include <string_view>

#include "platform/ordered_map.h"

namespace platform {

// Settings whose names a record does not know beforehand: each keeps its value as it stands in the JSON document.
class FreeValues {
public:
    bool Bool(std::string_view name, bool otherwise) const;
    double Number(std::string_view name, double otherwise) const;
    void SetBool(std::string_view name, bool value) { texts.Ensure(std::string(name)) = value ? "true" : "false"; }
    void SetNumber(std::string_view name, double value);

    bool operator==(const FreeValues&) const = default;

    OrderedMap<std::string, std::string> texts;
};

}  // namespace platform
