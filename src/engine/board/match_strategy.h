/*
 * Sets the contract between the engine and the rule by which matches are made. The engine passes
 * input, piece changes, state changes and updates down to the rule, and asks it for decisions on
 * turns, slides, drops, bonuses and colours. Nearly every method is pure, so a rule has to answer
 * each of these questions before it can be created, and the engine can work through this interface
 * without knowing which rule is in play.
 */
#pragma once

#include <optional>
#include <vector>

#include "engine/board/m3_damage.h"
#include "engine/model/board_entities.h"
#include "engine/ports/highlight_data.h"
#include "engine/ports/match_input_base.h"

namespace engine {

// The fixed underlying type makes the enum complete here, so it can be passed by value without its
// list of values; the full definition must have the same type.
enum class M3GameState : int;

// Both defaults describe a bonus that adds no delay and whose end the rule has not shown.
struct BonusActivationResult {
    double activationDelay = 0;
    bool isSuperBonus = false;  // the rule has shown the bonus's end itself
};

// How the player forms a match. The engine asks its rule everything in which the game's ways of playing differ.
class IMatchStrategy {
public:
    // Lets a rule be destroyed through a pointer to this interface.
    virtual ~IMatchStrategy() = default;

    virtual void Initialize(int rows, int columns) = 0;
    virtual void OnElementsChanged() = 0;
    virtual void MatchElements(const std::vector<M3Element*>& selected, M3Element* lastSelected) = 0;
    virtual BonusActivationResult DamageBonus(M3Element& bonus, const std::vector<M3Element*>& selected, double delay,
                                              M3DamageType damageType) = 0;
    virtual bool HasTurn() = 0;
    // An empty answer stands for no turn to highlight, so test it before use.
    virtual std::optional<HighlightData> FindTurnToHighlight(const M3Filter& filter) = 0;
    virtual void ProcessInput(InputType type, const PointerData& data) = 0;
    virtual void Reset() = 0;
    virtual void OnUpdate() = 0;
    virtual bool IsSlideAllowed() = 0;
    virtual M3Cell* GetNextCell(Position from, M3Direction direction) = 0;
    virtual int GetDropRow(Position from) = 0;
    virtual bool IsDropShouldSkipBonus(Position at) = 0;
    virtual M3ElementKind GenerateBonus(int bonusPower) = 0;
    virtual int GetMinMatchedCountForBonusSpawn() = 0;
    virtual int CalcPriorityForKite(M3Element& element, bool hasHoney) = 0;
    virtual void HandleCheats() = 0;
    virtual M3ElementKind GetNextCheatBonus(const M3Element& current) = 0;
    virtual bool ShouldRotateSprings() = 0;
    virtual bool TryGenerateTurn(bool canRandomize, bool isTornado) = 0;
    virtual bool CanShuffle() const = 0;  // false only when TryGenerateTurn is sure to find nothing
    virtual void OnGameStateChanging(M3GameState from, M3GameState to) = 0;
    virtual void OnMainFlowStarting() = 0;
    virtual bool IsElementHasColor(M3ElementKind kind) = 0;
    virtual bool CanDamageNearby(const M3Element& element, const M3Element& target) = 0;
    virtual M3Color GenerateColorForElement(M3Element& element) = 0;
};

}  // namespace engine
