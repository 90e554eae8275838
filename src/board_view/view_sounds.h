#pragma once

#include <functional>
#include <string_view>

namespace board_view {

// The one way in which views ask for a sound. The visualizer leads it to the board's sound port; without one they are
// silent.
std::function<void(std::string_view clip, double volume)>& ViewSounds();

inline void PlayViewSound(std::string_view clip, double volume = 1) {
    if (const auto& play = ViewSounds()) play(clip, volume);
}

}  // namespace board_view
