#pragma once

#include <string>
#include <string_view>

#include "platform/content_names.h"
#include "platform/ordered_map.h"

namespace ui {

// Templates of overlays by the names that callers know them by. What a collection lacks is looked up in its parent, so
// that it can also replace what that one has. They stand in content/settings/overlays.json.
struct OverlayCollection {
    std::string ParentCollection;  // none for most
    platform::OrderedMap<std::string, platform::TemplateName> entries;

    static const OverlayCollection& Named(std::string_view collection);  // throws when there is none
    const std::string* Find(std::string_view name) const;                // none when neither it nor a parent has it
};

}  // namespace ui
