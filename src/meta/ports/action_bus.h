#pragma once

#include <string_view>
#include <vector>

#include "platform/asked_names.h"
#include "platform/event.h"

namespace meta {

// What happens on the screens, told by name to whoever waits for it: tutorials, the story, tests. Code
// writes the name as "onLevelWin"_action, so that content can only wait for what happens.
class ActionBus {
public:
    using Ids = std::vector<int>;  // of the message, the object or the room that it is about

    static void OnAction(std::string_view name, const Ids& ids = {}) { Happened.Raise(name, ids); }

    static inline platform::Event<std::string_view, const Ids&> Happened;
};

}  // namespace meta
