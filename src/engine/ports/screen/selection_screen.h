/*
 * Shows the current selection as a bubble with a count and as a row of coloured elements that are
 * added, removed or collected. The defaults only record these calls through OnCalled.
 */
#pragma once

#include "engine/model/vocabulary.h"
#include "engine/ports/port.h"
#include "platform/vector2.h"

namespace engine {

// What the player is selecting.
class SelectionScreen : public virtual Port {
public:
    virtual void ShowMatchBubble(platform::Vector2, int /*count*/) { OnCalled(__func__); }
    virtual void SetMatchBubbleLocked(bool) { OnCalled(__func__); }
    virtual void HideMatchBubble() { OnCalled(__func__); }
    virtual void AddTetrisElement(platform::Vector2, M3Color) { OnCalled(__func__); }
    virtual void RemoveTetrisElement(int /*count, -1: all*/) { OnCalled(__func__); }
    virtual void CollectTetrisElement(M3TaskKind) { OnCalled(__func__); }
};

}  // namespace engine
