/*
 * Declares the part of the board that plays touch answers and hints for the engine, together with
 * the state that must outlast a call. HighlightTurn builds a hint, PlayHighlight starts one that
 * was built paused, and ResetTurnHighlighting ends it. The bases are virtual, so a class that
 * joins several such parts still has one CellBuilding and one set of views.
 */
#pragma once

#include <map>
#include <utility>

#include "board_view/visualizer/cell_building.h"
#include "engine/ports/highlight_data.h"
#include "engine/ports/visuals/hint_visuals.h"

namespace board_view {

// How the board answers the player's finger, and the hints of what it could do.
class FingerAnswers : public virtual CellBuilding, public virtual engine::HintVisuals {
public:
    FingerAnswers();

    bool TryAnimateSelected(M3Element& element, bool selected) override;
    void AnimateElementSelected(M3Element& element) override;
    void AnimateElementNoAction(M3Element& element) override;
    void AnimateInteractiveAction(M3Element& element, M3Element* lastInteracted) override;
    void SetElementDarklighted(M3Element& element, bool dark) override;
    void UndarklightElements() override;
    void ResetHighlighting(bool clearDarklighted) override;
    void CreateConnectionLine(M3Element& from, M3Element& to) override { CreateLine(from, to); }
    void RemoveConnectionLine(M3Element& element) override { RemoveLine(element); }
    void TurnOnEvobombPreappearOnElement(M3Element& element, int selectedCount) override;
    void ResetEvobombPreappear() override;
    void SetEvoBombEffectorActive(M3Cell& cell, bool animate) override;
    // The type of the second argument alone separates this from the overload above, so a flag must
    // be a bool and a delay a double.
    void SetEvoBombEffectorActive(M3Cell& cell, double delay) override;
    void SwapElements(M3Element& first, M3Element& second, std::function<void()> onComplete) override;
    void ShowFailedSwap(M3Element& element, Position direction, std::function<void()> onComplete) override;

    void HighlightTurn(const engine::HighlightData& data, bool needPause) override;
    void PlayHighlight() override;
    void ResetTurnHighlighting() override;
    void ShowTurnHighlightEffect(const M3Element& element, Vector2 place);

protected:
    void ShowCellGlow(M3ElementKind kind, Vector2 place, double delay, bool isBonus);

private:
    bool CanAnswer(const M3Element& element) const;
    platform::Sequence SwapTween(const M3Element& element, bool isUpper);
    void SpawnElementEffectInteractiveAction(const M3Element& element, Vector2 world);

    // The pieces are not owned. A piece is listed at most once, because SetElementDarklighted
    // ignores a piece that is dark already.
    std::vector<M3Element*> darklightedElements;
    std::vector<Spawned<M3ElementView>> highlightedElements;  // that the running hint touches
    // The piece pointer serves for comparison and is not followed.
    std::vector<std::pair<const M3Element*, Spawned<M3Effect>>> m_elementEffects;
    // An entry stays after its light has ended, and ShowCellGlow fills its empty handle again.
    std::map<std::pair<double, double>, Spawned<M3Effect>> lights;  // of squares, by their place
    Spawned<> evoBombPreappear;
    platform::Sequence turnHighlightTween;
    platform::Sequence bonusGlow;  // goes on when the hint is taken back
    bool turnHighlighted = false;  // the hint has begun to show
    // Declared last, so it is destroyed before the members that its handler touches.
    platform::Subscription onCleared;
};

}  // namespace board_view
