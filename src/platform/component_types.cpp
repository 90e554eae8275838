#include "platform/component_types.h"

#include <map>

namespace platform {
namespace {

std::map<std::string, std::function<void(Object&, const JsonValue&)>, std::less<>>& Makers() {
    static std::map<std::string, std::function<void(Object&, const JsonValue&)>, std::less<>> makers;
    return makers;
}

}  // namespace

void ComponentTypes::AddMaker(std::string name, Maker maker) { Makers()[std::move(name)] = std::move(maker); }

void ComponentTypes::Make(Object& object, std::string_view name, const JsonValue& values) {
    const auto maker = Makers().find(name);
    if (maker == Makers().end()) throw JsonError("there is no such component");
    maker->second(object, values);
}

}  // namespace platform
