#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "platform/files.h"
#include "platform/object.h"

namespace platform {

// Trees of objects with their components and values, made by name. All components of one are made before Created is
// called on the first.
class Templates {
public:
    using Builder = std::function<void(Object& root)>;
    static void Add(std::string name, Builder builder, std::string file = {});  // replaces an earlier one of that name
    static void ReadFolder(const Files::Path& folder);  // in place of those read before; see template_file.h

    static bool Has(std::string_view name);
    static std::vector<std::string> Names();
    static const std::string& FileOf(std::string_view name);               // empty for one that code has made
    static Object& Make(std::string_view name, Object* parent = nullptr);  // throws when there is none of that name
    template <typename C>
    static C& Make(std::string_view name,
                   Object* parent = nullptr);                // throws when its top object has no such component
    static void Build(std::string_view name, Object& root);  // when that fails, the root is destroyed

private:
    static void Fill(std::string_view name, Object& root);
    [[noreturn]] static void Refuse(Object& made, const std::type_info& wanted);
};

template <typename C>
C& Templates::Make(std::string_view name, Object* parent) {
    Object& root = Make(name, parent);
    if (C* component = root.Find<C>()) return *component;
    Refuse(root, typeid(C));
}

}  // namespace platform
