/*
 * Gives a match rule harmless defaults, so that a derived rule overrides just the questions that
 * it answers differently. Event hooks do nothing, permissions are granted, and searches for a turn
 * find none. GenerateBonus and GetNextCheatBonus throw instead, so a rule whose matches leave
 * bonuses has to override them.
 */
#pragma once

#include <optional>
#include <vector>

#include "engine/board/match_strategy.h"

namespace engine {

struct RuleRooms;

// Neutral answers to most questions. A rule changes what it needs.
class CommonMatchStrategy : public IMatchStrategy {
public:
    explicit CommonMatchStrategy(RuleRooms& allRooms) : rooms(allRooms) {}

    void Initialize(int, int) override {}
    void OnElementsChanged() override {}
    void MatchElements(const std::vector<M3Element*>&, M3Element*) override {}
    // An empty result adds whatever BonusActivationResult holds by default; Destruction reads its
    // activationDelay and isSuperBonus after each bonus that it fires.
    BonusActivationResult DamageBonus(M3Element&, const std::vector<M3Element*>&, double, M3DamageType) override {
        return {};
    }
    bool HasTurn() override { return true; }
    std::optional<HighlightData> FindTurnToHighlight(const M3Filter&) override { return std::nullopt; }
    void ProcessInput(InputType, const PointerData&) override {}
    void Reset() override {}
    void OnUpdate() override {}
    bool IsSlideAllowed() override { return true; }
    M3Cell* GetNextCell(Position from, M3Direction direction) override;
    int GetDropRow(Position from) override;
    bool IsDropShouldSkipBonus(Position) override { return false; }
    M3ElementKind GenerateBonus(int bonusPower) override;
    int GetMinMatchedCountForBonusSpawn() override { return 5; }
    int CalcPriorityForKite(M3Element&, bool) override { return 1; }
    void HandleCheats() override {}
    M3ElementKind GetNextCheatBonus(const M3Element& current) override;
    bool ShouldRotateSprings() override { return true; }
    // False says that no turn was made, so a rule that can build one must override this.
    bool TryGenerateTurn(bool, bool) override { return false; }
    bool CanShuffle() const override { return true; }
    void OnGameStateChanging(M3GameState, M3GameState) override {}
    void OnMainFlowStarting() override {}
    bool IsElementHasColor(M3ElementKind kind) override { return kind == M3ElementKind::Marble; }
    bool CanDamageNearby(const M3Element& element, const M3Element& target) override;
    M3Color GenerateColorForElement(M3Element& element) override;

protected:
    // Held by reference and open to derived rules; the rooms must outlive the strategy.
    RuleRooms& rooms;
};

}  // namespace engine
