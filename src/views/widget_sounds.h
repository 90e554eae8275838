#pragma once

#include <functional>
#include <string_view>

#include "platform/stage/sounds.h"

namespace views {

// The one way in which widgets ask for a sound. The game leads it to its own, which knows how loud the player wants it.
inline std::function<void(std::string_view name)>& WidgetSounds() {
    static std::function<void(std::string_view)> play = [](std::string_view name) { stage::Sounds::Play(name); };
    return play;
}

}  // namespace views
