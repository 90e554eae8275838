#include "platform/component_types.h"

#include <algorithm>

namespace platform {

std::map<std::string, ComponentTypes::Type, std::less<>>& ComponentTypes::All() {
    static std::map<std::string, Type, std::less<>> all;
    return all;
}

void ComponentTypes::Add(Type type) { All().insert_or_assign(type.name, std::move(type)); }

void ComponentTypes::Make(Object& object, std::string_view name, const JsonValue& values) {
    const auto type = All().find(name);
    if (type == All().end()) throw JsonError("there is no such component");
    const std::vector<Word>& words = type->second.words;
    void* const component = type->second.add(object);
    for (std::size_t i = 0; i < values.MemberCount(); ++i) {
        const JsonValue value = values.MemberAt(i);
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
