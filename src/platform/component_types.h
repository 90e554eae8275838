#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "platform/class_name.h"
#include "platform/json_record.h"
#include "platform/object.h"

namespace platform {

// A word that a template can say of a component, where a plain member does not serve:
//     constexpr TemplateWord<Group> GroupWords[]{{"alpha", [](auto& group, auto& value) { group.Fade(value.Number());
//     }}};
template <typename C>
struct TemplateWord {
    std::string_view name;
    void (*read)(C& component, const JsonValue& value);
};

// The kinds of components that a template can name, each under the name of its class. They know the members that
// JsonMembers lists for them, and the words of the tables.
class ComponentTypes {
public:
    template <std::derived_from<Component>... C>
    static void Add() {
        (AddMaker(ClassName(typeid(C)), Make<C>), ...);
    }
    template <std::derived_from<Component> C, typename... Base, std::size_t... Count>
    static void Add(const TemplateWord<Base> (&... tables)[Count]) {  // which must last
        AddMaker(ClassName(typeid(C)),
                 [&tables...](Object& object, const JsonValue& values) { Make<C>(object, values, tables...); });
    }

    static void Make(Object& object, std::string_view name, const JsonValue& values);

private:
    using Maker = std::function<void(Object&, const JsonValue&)>;
    static void AddMaker(std::string name, Maker maker);

    template <typename C, typename... Table>
    static void Make(Object& object, const JsonValue& values, const Table&... tables);
    template <typename C>
    static bool ReadMember(const JsonValue& value, C& to);
};

// ---- What follows is how it is done.

template <typename C, typename... Table>
void ComponentTypes::Make(Object& object, const JsonValue& values, const Table&... tables) {
    C& component = object.Add<C>();
    for (std::size_t i = 0; i < values.MemberCount(); ++i) {
        const JsonValue value = values.MemberAt(i);
        [[maybe_unused]] const auto readBy = [&](const auto& table) {
            for (const auto& word : table)
                if (word.name == value.Key()) return word.read(component, value), true;
            return false;
        };
        if (ReadMember(value, component) || (readBy(tables) || ...)) continue;
        std::vector<std::string_view> known;
        if constexpr (JsonRecord<C>) known = KeysOf<C>();
        [[maybe_unused]] const auto addWords = [&](const auto& table) {
            for (const auto& word : table) known.push_back(word.name);
        };
        (addWords(tables), ...);
        value.Fail("this word is not understood" + InPlaceOf(value.Key(), known));
    }
}

template <typename C>
bool ComponentTypes::ReadMember(const JsonValue& value, C& to) {
    if constexpr (JsonRecord<C>) {
        const auto read = [&](const auto& described) {
            if (described.key != value.Key()) return false;
            ReadJsonValue(value, to.*described.member);
            return true;
        };
        return std::apply([&](const auto&... described) { return (read(described) || ...); }, JsonMembers<C>);
    } else {
        return false;
    }
}

}  // namespace platform
