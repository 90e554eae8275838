#pragma once

#include "platform/stage/keys.h"

namespace tools {

// The keys that change what others do.
struct ConstructorHelper {
    static bool CtrlPressed() { return stage::Keys::IsDown("Left Ctrl") || stage::Keys::IsDown("Right Ctrl"); }
    static bool ShiftPressed() { return stage::Keys::IsDown("Left Shift") || stage::Keys::IsDown("Right Shift"); }
};

}  // namespace tools
