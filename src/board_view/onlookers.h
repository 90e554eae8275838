#pragma once

#include <string_view>

#include "platform/event.h"
#include "platform/object.h"

namespace board_view {

// What those who watch the board can't see on its views.
struct Onlookers {
    // With the name by which the effect was asked for; its template may have another.
    static inline platform::Event<const platform::Object&, std::string_view> EffectNamed;
    static inline platform::Event<const platform::Object&> HintBegan;  // with the view of the hint's first piece
};

}  // namespace board_view
