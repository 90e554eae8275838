/*
 * Collects the cheats that active components offer and wraps each in an action that can close the
 * menu. The constructor walks all root objects and passes itself to each provider, which adds
 * groups and actions to it. Every way of adding an action ends in AddInputButton, where closing
 * and the callback are joined.
 */
#include "meta/ports/cheat_menu.h"

#include <algorithm>
#include <cctype>

#include "platform/object.h"

namespace meta {
namespace {

// An inactive object cuts off its whole branch, so active children below it aren't asked either.
void AskAllIn(const platform::Object& object, CheatMenu& menu) {
    if (object.IsDestroyed() || !object.IsActiveSelf()) return;
    for (const auto& component : object.Components())
        if (auto* provider = dynamic_cast<ICheatMenuOptionProvider*>(component.get()))
            provider->AddCheatsMenuOptions(menu);
    for (const platform::Object* child : object.Children()) AskAllIn(*child, menu);
}

bool AreSame(std::string_view one, std::string_view other) {
    // The characters are taken as unsigned because tolower is undefined for negative values other
    // than EOF.
    return std::ranges::equal(one, other,
                              [](unsigned char a, unsigned char b) { return std::tolower(a) == std::tolower(b); });
}

}  // namespace

std::string CheatMenu::Action::Caption() const {
    const std::optional<std::string> name = nameGetter ? nameGetter() : std::nullopt;
    return name.value_or("Invalid name");
}

// ---- A group

void CheatMenu::CheatMenuGroup::AddAction(std::string caption, Callback callback) {
    AddAction(NameGetter([caption = std::move(caption)] { return caption; }), std::move(callback));
}

void CheatMenu::CheatMenuGroup::AddAction(NameGetter nameGetter, Callback callback) {
    AddButton(std::move(callback), true).nameGetter = std::move(nameGetter);
}

void CheatMenu::CheatMenuGroup::AddToggleAction(NameGetter nameGetter, Callback callback) {
    AddButton(std::move(callback), false).nameGetter = std::move(nameGetter);
}

void CheatMenu::CheatMenuGroup::AddInputAction(std::string caption, TextCallback callback) {
    AddInputButton(std::move(callback), true).nameGetter = [caption = std::move(caption)] { return caption; };
}

CheatMenu::Action& CheatMenu::CheatMenuGroup::AddButton(Callback callback, bool closeOnClick) {
    // The click always carries text; a plain button drops it and clears hasInput.
    Action& button = AddInputButton([callback = std::move(callback)](const std::string&) { callback(); }, closeOnClick);
    button.hasInput = false;
    return button;
}

CheatMenu::Action& CheatMenu::CheatMenuGroup::AddInputButton(TextCallback callback, bool closeOnClick) {
    // The closing callback is copied into the click, and a toggle gets an empty one in its place.
    const auto click = [close = closeOnClick ? closeCallback : [] {},
                        callback = std::move(callback)](const std::string& typed) {
        close();
        callback(typed);
    };
    // The reference stays valid when more actions follow, since a deque doesn't move its elements
    // when it grows at the end.
    return actions.emplace_back(Action{.nameGetter = {}, .callback = click, .hasInput = true});
}

// ---- The menu

CheatMenu::CheatMenu(Callback itsClosing) : closing(std::move(itsClosing)) {
    // The closing callback is set before anyone is asked, because each new group takes a copy of
    // it.
    for (const platform::Object* root : platform::Object::Roots()) AskAllIn(*root, *this);
}

CheatMenu::CheatMenuGroup& CheatMenu::AddGroup(std::string_view name, bool createNewAnyway) {
    const auto known =
        std::ranges::find_if(groups, [name](const CheatMenuGroup& group) { return AreSame(group.Name(), name); });
    // If several groups share a name, the first is found: after "Board" was added twice anew,
    // "board" gives the earlier one.
    return known == groups.end() || createNewAnyway ? groups.emplace_back(name, closing) : *known;
}

void CheatMenu::AddAction(std::string caption, Callback callback) {
    AddGroup("Ungrouped").AddAction(std::move(caption), std::move(callback));
}

}  // namespace meta
