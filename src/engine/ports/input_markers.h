#pragma once

#include "platform/object.h"

namespace engine {

// Marks for developers of touch input: where a drag is measured from, and where the finger is.
struct InputMarkers {
    void Prepare() const {
        Show(fromInputDebug, useDebugInput);
        Show(toInputDebug, useDebugInput);
        Show(inputDebugContainer, false);
    }
    void OnLevelRuns(bool isRunning) const { Show(inputDebugContainer, isRunning && useDebugInput); }
    void Mark(platform::Vector2 from, platform::Vector2 to) const {
        if (fromInputDebug) fromInputDebug->SetPosition(from);
        if (toInputDebug) toInputDebug->SetPosition(to);
    }

    bool useDebugInput = false;
    platform::Object* inputDebugContainer = nullptr;
    platform::Object* fromInputDebug = nullptr;
    platform::Object* toInputDebug = nullptr;

    static void Show(platform::Object* marker, bool shown) {
        if (marker) marker->SetActive(shown);
    }
};

}  // namespace engine
