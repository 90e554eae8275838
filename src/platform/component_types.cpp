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

void ComponentTypes::Make(Object& object, const JsonValue& component) {
    const auto type = component.Member("type");
    if (!type) component.Fail("\"type\" is missing");
    const auto maker = Makers().find(type->Text());
    if (maker == Makers().end()) type->Fail("there is no such component");
    maker->second(object, component);
}

}  // namespace platform
