/*
 * Keeps a table of component types by class name and makes components from JSON values. AddType
 * enters a type with its adder and member readers, and AddWord gives it further words. Make finds
 * the type, adds the component to the object and has the matching word read each value, so a type
 * must be entered before Make is asked for it.
 */
#include "platform/component_types.h"

#include <algorithm>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "platform/class_name.h"

namespace platform {
namespace {

// The name is only a view, so its text must last as long as the table.
struct Word {
    std::string_view name;
    std::function<void(const JsonValue& value, void* component)> read;
};

}  // namespace

struct ComponentTypes::Type {
    Adder add;
    std::vector<Word> words;

    static std::map<std::string, Type, std::less<>>& All() {
        static std::map<std::string, Type, std::less<>> all;
        return all;
    }
};

ComponentTypes::Type& ComponentTypes::AddType(const std::type_info& type, Adder add,
                                              std::span<const JsonReader> members) {
    // Entering a class again replaces its entry, words included. The returned reference stays
    // valid while other types are added, since map nodes don't move.
    Type& added = Type::All()[ClassName(type)] = {add, {}};
    for (const JsonReader& member : members) added.words.push_back({member.key, member.read});
    return added;
}

void ComponentTypes::AddWord(Type& to, std::string_view name, Reader read, const void* word) {
    to.words.push_back({name, [=](const JsonValue& value, void* component) { read(word, value, component); }});
}

void ComponentTypes::Make(Object& object, std::string_view name, const JsonValue& values) {
    const auto type = Type::All().find(name);
    if (type == Type::All().end()) throw JsonError("there is no such component");
    const std::vector<Word>& words = type->second.words;
    // The component comes first, because the words write straight into it.
    void* const component = type->second.add(object);
    for (std::size_t i = 0; i < values.MemberCount(); ++i) {
        const JsonValue value = values.MemberAt(i);
        // The first match wins, so a member comes before a table word of the same name.
        const auto word = std::ranges::find(words, value.Key(), &Word::name);
        if (word == words.end()) {
            std::vector<std::string_view> known;
            for (const Word& one : words) known.push_back(one.name);
            value.Fail("this word is not understood" + InPlaceOf(value.Key(), known));
        }
        word->read(value, component);
    }
}

}  // namespace platform
