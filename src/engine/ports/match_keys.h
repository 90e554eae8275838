#pragma once

#include "engine/ports/port.h"
#include "platform/vector2.h"

namespace engine {

// Keys that developers use on the board.
enum class Key { LeftControl, B, W, L, J, K, S, R, D, Z, X, C, V };

// The pointer and the keys in this frame.
class MatchKeys : public virtual Port {
public:
    virtual bool WasPointerPressedInThisFrame() const { return false; }
    virtual platform::Vector2 PointerPosition() const { return {}; }
    virtual bool WentDown(Key) const { return false; }
    virtual bool WentUp(Key) const { return false; }
};

}  // namespace engine
