#pragma once

#include <functional>
#include <string_view>

#include "platform/stage/sounds.h"

namespace views {

// What widgets call to play a sound. The game puts its own function here, which knows how loud the player wants it.
inline std::function<void(std::string_view name)>& WidgetSounds() {
    static std::function<void(std::string_view)> play = [](std::string_view name) { stage::Sounds::Play(name); };
    return play;
}

}  // namespace views
