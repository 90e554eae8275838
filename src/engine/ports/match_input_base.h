#pragma once

#include <functional>

#include "engine/model/vocabulary.h"
#include "engine/ports/port.h"
#include "platform/vector2.h"

namespace engine {

struct PointerData {
    int pointerId = 0;
    platform::Vector2 position;  // in screen pixels from the lower left
};

using InputHandler = std::function<void(InputType, const PointerData&)>;

// The board's input panel: hands every pointer event on the board to one handler.
class MatchInputBase : public virtual Port {
public:
    virtual void Subscribe(InputHandler) { OnCalled(__func__); }  // takes the place of the one before
    virtual void Unsubscribe() { OnCalled(__func__); }
    virtual void SetActive(bool) { OnCalled(__func__); }
};

class DummyInput : public MatchInputBase {};

}  // namespace engine
