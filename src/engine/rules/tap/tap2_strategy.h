/*
 * Holds the state that the tap rules keep between calls: the labelled groups, a preview for each
 * cell and whether a touch may still become a tap. The overrides are the hooks of
 * CommonMatchStrategy, while kite scores, drop colours and shuffles sit in helper members.
 * Initialize has to size the groups and the preview grid before the other hooks use them.
 */
#pragma once

#include "engine/model/grid.h"
#include "engine/rules/common_match_strategy.h"
#include "engine/rules/tap/group_labels.h"
#include "engine/rules/tap/kite_priority_calculator.h"
#include "engine/rules/tap/tap2_smart_drop.h"
#include "engine/rules/tap/tap_shuffle.h"

namespace engine {

// The player taps a group of marbles of one colour, or a bonus.
class Tap2Strategy : public CommonMatchStrategy {
public:
    explicit Tap2Strategy(RuleRooms& allRooms);

    // May be called again for a new board, as the helpers are set up anew with it.
    void Initialize(int rows, int columns) override;
    void OnElementsChanged() override;
    void MatchElements(const std::vector<M3Element*>& selected, M3Element* lastSelected) override;
    BonusActivationResult DamageBonus(M3Element& bonus, const std::vector<M3Element*>& selected, double delay,
                                      M3DamageType damageType) override;
    bool HasTurn() override;
    std::optional<HighlightData> FindTurnToHighlight(const M3Filter& filter) override;
    void ProcessInput(InputType type, const PointerData& data) override;
    void Reset() override;
    bool IsSlideAllowed() override;
    M3Cell* GetNextCell(Position from, M3Direction direction) override;  // across gaps without a cell
    // -1 if the piece cannot drop.
    int GetDropRow(Position from) override;
    M3ElementKind GenerateBonus(int bonusPower) override;
    int CalcPriorityForKite(M3Element& element, bool hasHoney) override;
    void HandleCheats() override;
    M3ElementKind GetNextCheatBonus(const M3Element& current) override;
    // canRandomize is ignored by these rules.
    bool TryGenerateTurn(bool canRandomize, bool isTornado) override;
    bool CanShuffle() const override;
    void OnMainFlowStarting() override;
    bool IsElementHasColor(M3ElementKind kind) override;
    M3Color GenerateColorForElement(M3Element& element) override;

private:
    // The bonus that a cell's group would leave, shown on its marbles.
    struct SpawnData {
        // None is the resting state: filling the grid with default values wipes all previews.
        M3ElementKind kind = M3ElementKind::None;
        // The longest flowDelay among the group's marbles.
        double delay = 0;
        // Drawn by chance for a Spring, true for the other bonuses.
        bool isHorizontal = false;
    };
    void AnswerOnSquare(const PointerData& data);
    void AnswerEarlyTouch(InputType type, const PointerData& data);
    void Tap(const PointerData& data);
    void TapEmptyPlace(M3Cell* cell);
    std::vector<double> DelaysFrom(const M3Element& tapped, const std::vector<M3Element*>& group) const;
    BonusActivationResult FireTogether(M3Element& bonus, const std::vector<M3Element*>& selected, double delay);
    M3Element* FireCombination(M3Element& bonus, M3Element& first, M3Element& second, double time);

    KitePriorityCalculator kitePriority;
    // Must stay above smartDrop, which keeps a reference to it; members are built in this order
    // and destroyed in reverse.
    GroupLabels groups;
    Tap2SmartDrop smartDrop;
    TapShuffle shuffle;
    // Indexed by board position, so a preview belongs to the cell and not to the marble on it.
    Grid<SpawnData> spawnData;
    bool touchStarted = false;  // in the player's turn, and not moved since
};

}  // namespace engine
