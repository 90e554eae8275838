#pragma once

#include "platform/object.h"
#include "platform/routine.h"

namespace ui {

using platform::Object;

Object* ActiveScene();  // the one opened last or, before that, the one whose camera shows it; none when nothing is seen

// With what the scene's own components do when it comes or goes.
platform::Routine FinishLoading(platform::Ref<Object> scene);  // and makes it the active one
platform::Routine Unload(platform::Ref<Object> scene);

}  // namespace ui
