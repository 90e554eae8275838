#pragma once

#include <vector>

#include "platform/event.h"
#include "platform/stage/place.h"

namespace stage {

class PointerTarget;

// The targets of active objects.
class PointerTargets {
public:
    static void Join(PointerTarget& target);
    static void Leave(PointerTarget& target);
    static PointerTarget* TopAt(Vector2 screen);               // a screen pixel from the lower left
    static std::vector<PointerTarget*> AllAt(Vector2 screen);  // the topmost first
    static platform::Event<const PointerTarget*>& Pressed();   // who takes a press, or none; before he hears of it
    static bool IsOver(const PointerTarget& target, Vector2 screen);
};

}  // namespace stage
