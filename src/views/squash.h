#pragma once

#include <functional>

#include "platform/object.h"
#include "platform/tween.h"

namespace views {

// How a button gives way under the finger and springs back to the scale it was made with.
class Squash {
public:
    void Begin(platform::Object& whose);  // its scale now is the one at rest

    void Press();
    void Release(std::function<void()> atRest = {});  // what goes on when it is over
    void Click(std::function<void()> atRest = {});    // the whole way, in and out

    void Stop();  // at rest at once, as when the button goes

    // Where a finger would be if the button had not shrunk under it: it must not lose a press on its edge.
    platform::Vector2 AtRest(platform::Vector2 finger) const;

private:
    void Play(const platform::Sequence& steps, std::function<void()> atRest);

    platform::Ref<platform::Object> object;
    platform::Vector2 rest;
    platform::Tween playing;
    bool isPressed = false;
};

}  // namespace views
