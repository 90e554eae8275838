#pragma once

#include <functional>
#include <optional>

#include "engine/ports/highlight_data.h"
#include "engine/ports/m3_effect.h"

namespace engine {

class M3EngineLine;

// Looks whether the board still holds a move, hints it, and shuffles when there is none.
class TurnCheck {
public:
    explicit TurnCheck(M3EngineLine& owner) : engine(owner) {}

    bool CheckTurn(bool atStart, bool highlightPause);
    void HighlightTurn(bool needPause);
    void PlayHighlight();
    bool Shuffle(bool showMessage, M3Element* tapped);
    void AnimateElementShuffle(M3Element& element, bool isTornado);
    void Reset();
    void SwapElements(M3Element& first, M3Element& second, std::function<void()> onComplete);

    std::optional<HighlightData> highlightedTurn;
    double ShuffleDuration = 1;
    int shufflesInARow = 0;    // since the player last had the turn
    M3EffectRef toranoEffect;  // the shuffle booster's effect while it runs

private:
    void StartTornado();

    M3EngineLine& engine;
};

}  // namespace engine
