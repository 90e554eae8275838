#pragma once

#include <concepts>
#include <span>
#include <string_view>
#include <typeinfo>

#include "platform/json_record.h"
#include "platform/object.h"

namespace platform {

// A word that a template can say of a component, where a plain member does not serve:
//     constexpr TemplateWord<SpriteView> SpriteWords[]{
//         {"fill", [](auto& view, auto& value) { view.SetFill(value.Number()); }}};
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
        (static_cast<void>(AddType<C>()), ...);
    }
    template <std::derived_from<Component> C, typename... Base, std::size_t... Count>
    static void Add(const TemplateWord<Base> (&... tables)[Count]) {  // the tables aren't copied and must last
        Type& type = AddType<C>();
        (AddWords<C, Base>(type, tables), ...);
    }

    static void Make(Object& object, std::string_view name, const JsonValue& values);

private:
    struct Type;
    using Adder = void* (*)(Object& object);
    using Reader = void (*)(const void* word, const JsonValue& value, void* component);
    static Type& AddType(const std::type_info& type, Adder add, std::span<const JsonReader> members);
    static void AddWord(Type& to, std::string_view name, Reader read, const void* word);

    template <typename C>
    static Type& AddType() {
        std::span<const JsonReader> members;
        if constexpr (JsonRecord<C>) members = JsonReaders<C>();
        return AddType(
            typeid(C), [](Object& object) -> void* { return &object.Add<C>(); }, members);
    }
    template <typename C, typename Base>
    static void AddWords(Type& to, std::span<const TemplateWord<Base>> table) {
        const Reader read = [](const void* word, const JsonValue& value, void* component) {
            static_cast<const TemplateWord<Base>*>(word)->read(*static_cast<C*>(component), value);
        };
        for (const TemplateWord<Base>& word : table) AddWord(to, word.name, read, &word);
    }
};

}  // namespace platform
