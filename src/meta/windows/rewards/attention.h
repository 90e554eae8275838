#pragma once

#include <functional>

#include "platform/object.h"
#include "platform/tween.h"

namespace meta {

// A button that wants to be looked at: bounces once, or beats until the tween is killed.
platform::Tween BounceOnce(platform::Object& button, std::function<void()> onDone);
platform::Tween BeatOn(platform::Object& button);

}  // namespace meta
