#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/rules/common_match_strategy.h"
#include "engine/rules/swap/match_processor.h"
#include "engine/rules/swap/swap_detector.h"
#include "engine/rules/tap/kite_priority_calculator.h"
#include "platform/random.h"

namespace engine {

// The player swaps two neighbours, by a drag or by tapping one after the other. Matches that the refill makes are
// resolved in match loops of their own, which cost no move.
class SwapStrategy : public CommonMatchStrategy {
public:
    explicit SwapStrategy(RuleRooms& allRooms)
        : CommonMatchStrategy(allRooms), matchProcessor(allRooms), kitePriority(allRooms) {}

    void Initialize(int rows, int columns) override;
    void Reset() override;
    void OnElementsChanged() override;
    void OnUpdate() override;
    void ProcessInput(InputType type, const PointerData& data) override;
    void MatchElements(const std::vector<M3Element*>& selected, M3Element* lastSelected) override;
    BonusActivationResult DamageBonus(M3Element& bonus, const std::vector<M3Element*>& selected, double delay,
                                      M3DamageType damageType) override;
    bool HasTurn() override;
    M3ElementKind GenerateBonus(int bonusPower) override;
    bool TryGenerateTurn(bool canRandomize, bool isTornado) override;
    int CalcPriorityForKite(M3Element& element, bool hasHoney) override;
    bool CanDamageNearby(const M3Element& element, const M3Element& target) override;
    bool ShouldRotateSprings() override { return false; }
    void HandleCheats() override;
    M3ElementKind GetNextCheatBonus(const M3Element& current) override;

private:
    enum class State { Matching = 0, WaitInput = 1, Swapping = 2 };

    void TouchStart(const PointerData& data);
    void TouchMove(const PointerData& data);
    void TouchEnd(const PointerData& data);
    void Select(M3Element* element);
    void Swap(M3Element& element, M3Element& other);
    void ProcessSwap(M3Element& element, M3Element& other);
    void ActivateBonuses(M3Element& element, M3Element& other);
    std::function<void()> OnThisBoard(std::function<void()> callback) const;

    void RefreshMatches();
    void RemoveMatchesAtLevelStart();
    bool HasOpenColors() const;
    bool HasTurnWith(const M3Element& element) const;

    void FireTogether(M3Element& bonus, M3Element& partner, double delay);
    void FireCombination(M3Element& bonus, M3Element& partner, double time, bool createHoney);

    MatchProcessor matchProcessor;
    KitePriorityCalculator kitePriority;
    SwapDetector swapDetector;
    State state = State::Matching;
    std::vector<MatchData> matches;
    M3Element* selectedElement = nullptr;
    bool levelStarted = false;        // what matched from the start has been coloured anew
    bool isNeedElementsTurn = false;  // a move was made; one more match loop follows when nothing matches
    // Each reset makes a new one, so that what still moves on the old board calls nobody back.
    std::shared_ptr<const bool> boardLife = std::make_shared<const bool>(true);
};

}  // namespace engine
