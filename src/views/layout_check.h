#pragma once

#include "platform/object.h"
#include "platform/stage/canvas.h"

namespace views {

// Tells the log of texts that somebody before the screen couldn't read, buttons that nobody could press, and windows
// that nobody could leave. All parts are shown afterwards.
void LookAtLayout(platform::Object& made, const stage::Canvas& screen);

}  // namespace views
