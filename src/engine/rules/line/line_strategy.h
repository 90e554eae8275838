#pragma once

#include "engine/rules/common_match_strategy.h"
#include "engine/rules/line/line_kite_priority.h"

namespace engine {

// The player draws a chain of one colour through neighbouring pieces, also diagonally.
class LineStrategy : public CommonMatchStrategy {
public:
    explicit LineStrategy(RuleRooms& allRooms) : CommonMatchStrategy(allRooms), kitePriority(allRooms) {}

    void ProcessInput(InputType type, const PointerData& data) override;
    void Reset() override;
    void MatchElements(const std::vector<M3Element*>& selected, M3Element* lastSelected) override;
    BonusActivationResult DamageBonus(M3Element& bonus, const std::vector<M3Element*>& selected, double delay,
                                      M3DamageType damageType) override;
    bool HasTurn() override;
    std::optional<HighlightData> FindTurnToHighlight(const M3Filter& filter) override;
    bool TryGenerateTurn(bool canRandomize, bool isTornado) override;
    M3ElementKind GenerateBonus(int bonusPower) override;
    int CalcPriorityForKite(M3Element& element, bool hasHoney) override;
    M3ElementKind GetNextCheatBonus(const M3Element& current) override;

private:
    void GameTouch(const PointerData& gesture);
    void TouchEnd(const PointerData& data);
    void FinishSelection();
    void CutOff();
    std::vector<M3Element*> GetTouchedElementsAdvanced(const PointerData& gesture) const;
    double StartBombs(const std::vector<M3Element*>& bombs, double time);

    LineKitePriority kitePriority;
    int _pointerID = -1;            // of the gesture that owns the selection
    bool preventSelection = false;  // this touch was cut off and selects nothing more
};

}  // namespace engine
