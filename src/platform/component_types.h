#pragma once

#include <functional>
#include <map>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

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
        (Add(Named<C>()), ...);
    }
    template <std::derived_from<Component> C, typename... Base, std::size_t... Count>
    static void Add(const TemplateWord<Base> (&... tables)[Count]) {
        Type type = Named<C>();
        (AddWords<C, Base>(type, tables), ...);
        Add(std::move(type));
    }

    static void Make(Object& object, std::string_view name, const JsonValue& values);

private:
    struct Word {
        std::string_view name;
        std::function<void(const JsonValue& value, void* component)> read;
    };
    struct Type {
        std::string name;
        void* (*add)(Object& object);
        std::vector<Word> words;
    };
    static void Add(Type type);
    static std::map<std::string, Type, std::less<>>& All();

    template <typename C>
    static Type Named();
    template <typename C, typename Base>
    static void AddWords(Type& to, std::span<const TemplateWord<Base>> table);
};

// ---- What follows is how it is done.

template <typename C>
ComponentTypes::Type ComponentTypes::Named() {
    Type type{ClassName(typeid(C)), [](Object& object) -> void* { return &object.Add<C>(); }, {}};
    if constexpr (JsonRecord<C>)
        for (const JsonReader& member : JsonReaders<C>()) type.words.push_back({member.key, member.read});
    return type;
}

template <typename C, typename Base>
void ComponentTypes::AddWords(Type& to, std::span<const TemplateWord<Base>> table) {
    for (const TemplateWord<Base>& word : table)
        to.words.push_back({word.name, [read = word.read](const JsonValue& value, void* component) {
                                read(*static_cast<C*>(component), value);
                            }});
}

}  // namespace platform
