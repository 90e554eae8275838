#include "meta/ports/cheat_menu.h"

#include <algorithm>
#include <cctype>

#include "platform/object.h"

namespace meta {
namespace {

void AskAllIn(const platform::Object& object, CheatMenu& menu) {
    if (object.IsDestroyed() || !object.IsActiveSelf()) return;
    for (const auto& component : object.Components())
        if (auto* provider = dynamic_cast<ICheatMenuOptionProvider*>(component.get()))
            provider->AddCheatsMenuOptions(menu);
    for (const platform::Object* child : object.Children()) AskAllIn(*child, menu);
}

bool AreSame(std::string_view one, std::string_view other) {
    return std::ranges::equal(one, other,
                              [](unsigned char a, unsigned char b) { return std::tolower(a) == std::tolower(b); });
}

}  // namespace

CheatMenu::CheatMenu() {
    for (const platform::Object* root : platform::Object::Roots()) AskAllIn(*root, *this);
}

CheatMenu::CheatMenuGroup& CheatMenu::AddGroup(std::string_view name, bool createNewAnyway) {
    const auto known =
        std::ranges::find_if(groups, [name](const CheatMenuGroup& group) { return AreSame(group.Name(), name); });
    return known == groups.end() || createNewAnyway ? groups.emplace_back(name) : *known;
}

}  // namespace meta
