#pragma once

#include <string_view>

#include "platform/event.h"
#include "platform/object.h"

namespace board_view {

// What those who watch the board can't see on its views.
struct Onlookers {
    static inline platform::Event<const platform::Object&, std::string_view> EffectNamed;  // asked for by this name
    static inline platform::Event<const platform::Object&> HintBegan;  // with the first piece that it moves
};

}  // namespace board_view
