/*
 * Stands in for the drawn board by tracking objects, positions and time. A piece is a pair of
 * nested objects, found by the address of its engine element, while cell covers are kept apart as
 * plain coordinates. Creating a view comes before showing or locating it, and asking for the place
 * of a piece without a view gives an empty result, not an error. Effects that have no object of
 * their own can still hold the turn's timeline open through LastUntil.
 */
#pragma once

#include <map>
#include <set>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/ports/match_visualizer_base.h"
#include "platform/ref.h"

namespace plain_board {

// The board in its simplest shape: nothing is drawn, but there is an object for every piece, which goes where the
// engine says, in the engine's time. What would only be seen still takes its time.
class PlainVisualizer : public engine::MatchVisualizerBase {
public:
    // The board as a whole.
    platform::Routine ResetViews() override;
    // The row weighs ten times as much as the column, so the order runs row by row and then along
    // the row.
    int GetSortOrderForElementAtRow(engine::Position at) const override;
    // Empty until the first piece view has been created, and again after ResetViews, so callers
    // must not index the result unchecked. Otherwise it holds the cell layer first and the piece
    // layer second.
    std::vector<platform::Object*> GetVisualContainers() const override;

    // Views, and where they are.
    void CreateM3CellView(engine::M3Cell& cell, engine::M3CellBlockerKind levelTileKind,
                          engine::M3Element* customSpawn) override;
    // Does nothing for an element of kind None. The position is read once, at creation; later
    // changes to the element's cell don't move the object by themselves.
    void CreateElementView(engine::M3Element& element) override;
    // Does nothing for an element without a view, so it has to follow CreateElementView to have an
    // effect.
    void ShowElementView(engine::M3Element& element) override;
    // For an element of kind None both steps fall through, and no view appears.
    void CreateAndShowElementView(engine::M3Element& element) override;
    // For a large piece this also removes the views of its fillers, worked out from the element's
    // present position. Call it before that position changes, or the fillers are looked for in the
    // wrong cells.
    bool TryRemoveM3ElementViewForElem(engine::M3Element& element) override;
    // Gives where the outer object is at the moment of the call, which need not be the element's
    // cell while it is on its way. Empty when the element has no view.
    std::optional<platform::Vector2> TryGetVisualPosition(const engine::M3Element& element) const override;
    // A blocker has no object of its own here, so it is found where its piece is.
    std::optional<platform::Vector2> GetBlockerVisualPosition(const engine::M3Element& element) const override;

    // Covers of cells.
    void UpdateCellBlockerViewDelayed(engine::M3Cell& cell, engine::M3Cell* topazCell, engine::M3CellBlockerKind kind,
                                      double timing) override;
    // Tells what the visualizer has recorded, not what the cell holds now. The two differ between
    // a change of the cell and the next call that creates or updates its cover.
    bool IsCellHasDynamicBlockerView(const engine::M3Cell& cell) const override;
    // Only adds: a cell without a dynamic blocker is passed over, and a second call for a covered
    // cell changes nothing.
    void CreateM3DynamicBlockerViewForCell(engine::M3Cell& cell) override;
    // Only removes: while the cell still has its blocker the record stays as it is, and a cell
    // that gains one must go through CreateM3DynamicBlockerViewForCell. The removal happens at
    // once, whatever the timing.
    void UpdateCellDynamicBlockerView(engine::M3Cell& cell, double timing) override;

    // Movement.
    platform::Tween CreateElementMoveTween(engine::M3Element& element, double duration, platform::Vector2 target,
                                           int sortRow, platform::Ease ease, bool changeSortOrder) override;
    bool StartSpiralMoveCoroutine(engine::M3Element& element, double duration, platform::Vector2 target,
                                  int row) override;
    platform::Tween CreateJumpBeforeDropTween(engine::M3Element& element, platform::Vector2 offset) override;
    platform::Tween CreateElementSpawnAnimation(engine::M3Element& element, engine::Position from,
                                                double duration) override;
    std::function<void()> CreateTeleportOutTween(engine::M3Element& element, double duration) override;
    std::optional<engine::Arrival> AnimateTeleportIn(engine::M3Element& element, engine::M3Cell& to,
                                                     engine::M3Direction direction, double duration,
                                                     double delay) override;
    void HandleTeleportedElement(engine::M3Element& element, double delay, engine::M3Cell& from) override;
    void AnimateFallEnd(engine::M3Element& element) override;

    // Answers to the player's finger, and hints.
    bool TryAnimateSelected(engine::M3Element& element, bool selected) override;
    void AnimateElementSelected(engine::M3Element& element) override;
    void AnimateElementNoAction(engine::M3Element& element) override;
    void SwapElements(engine::M3Element& first, engine::M3Element& second, std::function<void()> onComplete) override;
    void ShowFailedSwap(engine::M3Element& element, engine::Position direction,
                        std::function<void()> onComplete) override;
    // The parameter has the same name as the member sequence, so a body that keeps this name
    // reaches the member only through this->hint.
    void HighlightTurn(const engine::HighlightData& hint, bool needPause) override;
    void PlayHighlight() override;
    void ResetTurnHighlighting() override;

    // Hits, destruction, bonuses and what flies.
    void AnimateDamageForElement(engine::M3Element& element, int livesBefore, engine::Position from,
                                 platform::Vector2 position, platform::Vector2 impulse) override;
    void AnimateDamageForElementBlocker(engine::M3Element& element, engine::M3ElementBlockerKind kind, int lives,
                                        engine::Position from, platform::Vector2 position) override;
    platform::Tween CreateElementMerge(engine::M3Element& element, engine::Position target, double duration) override;
    // The span only borrows the caller's list, so work put off to a later time needs its own copy
    // of the pointers.
    double AnimateDestroyMatchAround(std::span<engine::M3Element* const> group, double delay) override;
    double AnimateDestroyAnimationForCupcakeGroup(engine::M3CupcakeGroup& group, double delay) override;
    void CreateDestroyAnimationForMoldGroup(engine::M3MoldGroup& group, double delay) override;
    void CellGlowEffect(engine::M3ElementKind kind, platform::Vector2 place, double delay) override;
    void ShowBonusIcon(engine::M3Element& element, engine::M3ElementKind bonus, double delay,
                       bool isHorizontal) override;
    void AnimateBonusSpawn(engine::M3Element& bonus, double delay) override;
    void AnimatePreboosterSpawn(engine::M3Element& bonus, double delay, bool playNow) override;
    platform::Tween CreateBonusMergeSequence(engine::M3Element& positionTarget, engine::M3Element& visualTarget,
                                             const engine::ElementList& bonuses, double duration) override;
    engine::M3EffectRef CreateLineEffect(double delay, engine::M3Element& spring,
                                         engine::M3Direction direction) override;
    bool TryAnimateSpringView(engine::M3SpringElement& spring, double turnDelay) override;
    void SetSpringViewDirection(double delay, engine::M3SpringElement& spring) override;
    void ShowKiteEffect(double delay, engine::Position target, platform::Vector2 from, double yOffset,
                        engine::M3ElementKind carried) override;
    void ShowHoneyPotKiteEffect(double delay, engine::Position target, platform::Vector2 from) override;
    double ShowKeysBunchKeySpawnEffect(double delay, engine::Position target, platform::Vector2 from,
                                       engine::M3Element* keysBunch) override;
    double ShowLightningEffect(engine::M3Element& from, engine::M3Element& to, double delay, bool isHorizontal,
                               engine::M3ElementKind extra) override;
    double CreateFirefly(const engine::Firefly& firefly, platform::Vector2 from) override;
    engine::FireflyFlight MoveFirefly(const engine::Firefly& firefly, engine::Position target,
                                      double minDelay) override;

    // Special pieces.
    bool HasHalfHeartView(const engine::M3Element& element) const override;
    void AnimateHeartSwap(const engine::HeartStep& step) override;
    double AnimateHeartSwapScale(engine::M3Element& element, double scaleDuration, double scaleDelay) override;
    double AnimateHeartConnect(const engine::HeartStep& step, engine::M3Element& other, bool isHead) override;
    void ReplaceIceBombView(engine::M3Element& bomb, double delay, engine::M3Element& marble) override;
    void CreateIceBlockerView(double delay, engine::M3Element& element) override;
    void CreateVineBlockerView(double delay, engine::M3Element& element) override;
    void CreateBushView(engine::Position at, engine::M3Element& bush, double delay) override;
    void HideEatenElement(double delay, engine::M3Element& element) override;
    // An absent delay is a different request from a delay of zero, so test the optional itself and
    // not just its value.
    void SetTaskAmount(engine::M3Element& rocket, int amount, std::optional<double> delay) override;
    // The map runs through its times in ascending order and holds one entry for each distinct
    // time.
    void ActivateRocket(engine::M3Element& rocket, engine::M3Direction direction,
                        std::function<void(platform::Vector2)> onLeft, const std::map<double, bool>& bushHits) override;

    // Boosters, and words of praise.
    double GetShovelDelay(engine::M3DamageType type) const override;
    double ShovelEffect(double delay, engine::M3Element& element, engine::M3DamageType type) override;
    void ShowBoosterCrossEffect(engine::M3Cell& cell, double delay, bool showCellEffect) override;
    void MoveIntoVacuum(engine::M3Element& element, double delay, double duration) override;
    void CreateAwesomeWordEffect(double delay, engine::Position at, engine::AwesomeWordType last) override;

private:
    // The outer object stands and moves on the board, the body in it is scaled and pushed.
    struct PieceView {
        // Not owned through this pointer: erasing the entry frees nothing, so whoever removes a
        // single view calls Destroy on this object first.
        platform::Object* place = nullptr;
        // Made as a child of place and switched off until ShowElementView. Changing it leaves the
        // position reported for the piece alone, since that is read from place.
        platform::Object* body = nullptr;
        // Starts again from 0 when a view is recreated, because the whole entry is replaced.
        int moves = 0;  // asked for so far, so that a spiral ends with the next one
    };

    // Expects one of the two layer names, since the child it finds is dereferenced without a
    // check. It also needs rooms to be set, as the root is made inside its container.
    platform::Object& Layer(const char* name);
    void RemoveFillerView(engine::Position at);  // of a large piece
    // Null when there is no view. The pointer leads into the map: it survives insertions, but not
    // the removal of that element's entry.
    const PieceView* Find(const engine::M3Element& element) const;
    // The time and the callback go on to rooms, so rooms must be set before anything is scheduled.
    void At(double time, std::function<void()> callback);  // on the turn's timeline
    void LastUntil(double time);                           // the turn's timeline lasts at least so long
    void Pulse(const engine::M3Element& element, double change, double duration);
    platform::Tween Glide(engine::M3Element& element, engine::Position target, double duration);
    void RemoveGroup(const std::vector<engine::M3Element*>& group, double delay);

    // Doubles as the sign that the layers exist: Layer and GetVisualContainers test it before they
    // look for children.
    platform::Ref<platform::Object> root;
    // The keys are dereferenced when a filler is looked for by cell, so an element has to stay
    // alive for as long as it has an entry here.
    std::unordered_map<const engine::M3Element*, PieceView> pieces;
    // Row first, then column. Removing a piece doesn't touch this set, as a cover belongs to the
    // cell and not to what lies in it.
    std::set<std::pair<int, int>> mists;
    // Killed at the start of ResetViews, before the pieces and the root go.
    platform::Sequence hint;
};

}  // namespace plain_board
