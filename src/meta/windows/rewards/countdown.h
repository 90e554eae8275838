#pragma once

#include <cstdint>
#include <functional>

#include "platform/event.h"
#include "platform/stage/text_view.h"

namespace meta {

// Tells on a text how much time is left, by the game's clock.
class Countdown {
public:
    // Asks for the end at every tick, as it may be put off.
    void Follow(stage::TextView& label, std::function<std::int64_t()> endsAt, std::function<void()> onOver = {});
    // On a plate that is only there while time is left.
    void Follow(platform::Object& plate, stage::TextView& label, std::function<std::int64_t()> endsAt);
    void Stop() { onTick.End(); }

private:
    void Show();

    stage::TextView* timerLbl = nullptr;
    std::function<std::int64_t()> end;
    std::function<void()> over;
    platform::Subscription onTick;
};

}  // namespace meta
