#pragma once

#include <string_view>
#include <vector>

#include "platform/asked_names.h"
#include "platform/event.h"

namespace meta {

// What happens on the screens, told by name to whoever waits for it: rooms' scripts, things in rooms, the season,
// tests. Code writes the name as "onLevelWin"_action, so that the check of the content finds scripts that wait in vain.
class ActionBus {
public:
    using Ids = std::vector<int>;  // a message's id, or how many choices have been made

    static void OnAction(std::string_view name, const Ids& ids = {}) { Happened.Raise(name, ids); }

    static inline platform::Event<std::string_view, const Ids&> Happened;
};

}  // namespace meta
