#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "platform/files.h"
#include "platform/object.h"

namespace platform {

// Trees of objects with their components and values, made by name. All components of one are made before the first is
// created.
class Templates {
public:
    using Builder = std::function<void(Object& root)>;
    static void Add(std::string name, Builder builder);  // takes the place of the one before
    static void ReadFolder(const Files::Path& folder);   // every template in its files, see template_file.h

    static bool Has(std::string_view name);
    static Object& Make(std::string_view name, Object* parent = nullptr);  // throws when there is none of that name
    static void Build(std::string_view name, Object& root);                // when that fails, the root is destroyed
};

}  // namespace platform
