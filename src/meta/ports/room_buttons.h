#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "game/settings/vocabulary.h"
#include "platform/content_names.h"

namespace meta {

// The moments at which the room's screen looks at its buttons.
enum class RoomMoment { Refresh, ChoiceMade, RoomBuilt, RewardsGiven };

// A button beside the room that comes and goes. Who owns it makes it known once, when the program starts, and the
// room's screen keeps a place for it.
struct RoomButton {
    enum class Side { Left, Right };

    platform::TemplateName view;  // shows it, and calls `operation`
    std::string operation;        // by this name the room manager knows it
    std::function<bool()> isOn;
    std::function<void()> open;
    Side side = Side::Right;
    std::vector<RoomMoment> looked = {RoomMoment::Refresh};
    std::string hides = {};                         // the view of another one, which gives way to it
    std::optional<game::RewardType> collects = {};  // rewards of this type fly to it
};

class RoomButtons {
public:
    static void Add(RoomButton button);  // below those of its side that are known; replaces its namesake
    static const std::vector<RoomButton>& All();
};

}  // namespace meta
