#pragma once

#include "platform/object.h"
#include "platform/routine.h"

namespace ui {

using platform::Object;

Object* ActiveScene();  // that of the last FinishLoading, or else of the first camera; none without a camera

// Both also let the scene's own components do what they have to when it comes or goes (screen_hooks.h).
platform::Routine FinishLoading(platform::Ref<Object> scene);  // and makes it the active one
platform::Routine Unload(platform::Ref<Object> scene);

}  // namespace ui
