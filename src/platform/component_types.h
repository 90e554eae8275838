#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "platform/json_record.h"
#include "platform/object.h"

namespace platform {

// The kinds of components that a template can name, each with what reads its values.
class ComponentTypes {
public:
    template <std::derived_from<Component> C>
    static void Add(std::string name, std::function<void(C&, const JsonValue&)> read) {
        AddMaker(std::move(name), [read](Object& object, const JsonValue& values) { read(object.Add<C>(), values); });
    }
    template <std::derived_from<Component> C>
    static void Add(std::string name) {  // with the members that JsonMembers<C> lists, when it does
        Add<C>(std::move(name), [](C& component, const JsonValue& values) {
            if constexpr (JsonRecord<C>) ReadJsonMembers(values, component);
        });
    }

    // Reads one of a template's components: {"type": "SpriteView", "sprite": "dust"}.
    static void Make(Object& object, const JsonValue& component);

private:
    using Maker = std::function<void(Object&, const JsonValue&)>;
    static void AddMaker(std::string name, Maker maker);
};

}  // namespace platform
