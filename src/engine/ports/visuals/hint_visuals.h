#pragma once

#include <functional>

#include "engine/ports/visuals/visuals.h"

namespace engine {

struct HighlightData;

// Answers to the player's finger, and hints of what it could do.
class HintVisuals : public virtual Visuals {
public:
    virtual bool TryAnimateSelected(M3Element&, bool /*selected*/) { return false; }
    virtual void AnimateElementSelected(M3Element&) {}
    virtual void AnimateElementNoAction(M3Element&) {}
    virtual void AnimateInteractiveAction(M3Element&, M3Element* /*lastInteracted*/) {}
    virtual void SetElementDarklighted(M3Element&, bool /*dark*/) {}
    virtual void UndarklightElements() {}
    virtual void ResetHighlighting(bool /*clearDarklighted*/) {}
    virtual void CreateConnectionLine(M3Element& /*from*/, M3Element& /*to*/) {}
    virtual void RemoveConnectionLine(M3Element&) {}
    virtual void TurnOnEvobombPreappearOnElement(M3Element&, int /*selectedCount*/) {}
    virtual void ResetEvobombPreappear() {}
    virtual void SetEvoBombEffectorActive(M3Cell&, bool /*animate*/) {}  // off, at once
    virtual void SetEvoBombEffectorActive(M3Cell&, double /*delay*/) {}  // off, on the turn's timeline
    virtual void SwapElements(M3Element&, M3Element&, std::function<void()> onComplete) { Now(onComplete); }
    virtual void ShowFailedSwap(M3Element&, Position /*direction*/, std::function<void()> onComplete) {
        Now(onComplete);
    }

    virtual void HighlightTurn(const HighlightData&, bool /*needPause*/) {}
    virtual void PlayHighlight() {}  // the hint that was prepared paused
    virtual void ResetTurnHighlighting() {}
};

}  // namespace engine
