/*
 * Keeps the state of booster use in one match: which booster is selected, whether one has been
 * used, and how many were used in a tutorial. Selection and use go through the same object, so a
 * tap can be judged by the booster chosen before it. The strikes on the board are left to a member
 * that works on the same engine.
 */
#pragma once

#include "engine/model/board_entities.h"
#include "engine/rules/booster_strikes.h"
#include "platform/routine.h"

namespace engine {

class M3EngineLine;

// NotAvailable is zero, so a value-initialised result refuses the selection.
enum class BoosterSelectionResult { NotAvailable = 0, Activate = 1, NoCharges = 2 };

// The boosters of the match screen: a button selects one, the next tap on the board applies it.
class Boosters {
public:
    explicit Boosters(M3EngineLine& owner) : engine(owner), strikes(owner) {}

    void BoosterButtonClicked(M3BoosterKind kind);
    BoosterSelectionResult BoosterCanBeSelected(M3BoosterKind kind) const;
    void TrySelectBooster(M3BoosterKind kind);
    void DeselectBooster(M3BoosterKind kind, bool undarklightBack);
    bool CanStartNextTurnForElement(const M3Element* element) const;
    bool ElementCanBeTargetOfBooster(const M3Element& element, M3BoosterKind kind) const;
    bool HasAnyFreeBooster() const;
    bool TryProcessBooster(M3Element& element, M3Cell* cell);
    void ElementSelectedForActiveBooster(M3Element* element, M3BoosterKind kind, M3Cell* cell);
    void OnAddMoves();      // bought
    void OnAddFreeMoves();  // for a video
    void ReportUse(M3BoosterKind kind, bool isFree, bool isPrebooster);
    void Reset();

    // None stands for no selection; a booster counts as selected as long as another value is here.
    M3BoosterKind _selectedBooster = M3BoosterKind::None;
    bool isBoosterUsed = false;
    int tutorialBoosterUsedCount = 0;

private:
    void SelectBooster(M3BoosterKind kind);
    bool IsTaughtHere(M3BoosterKind kind) const;
    void FinishTeaching(M3BoosterKind kind);
    bool Apply(M3Element* element, M3BoosterKind kind, M3Cell* cell);
    void SelectedBoosterUsed(M3BoosterKind kind);
    platform::Routine ShowBoosterIsNotAvailableTooltip(M3BoosterKind kind);

    // Held by reference and also handed to strikes, so the engine has to outlive this object.
    M3EngineLine& engine;
    BoosterStrikes strikes;
    platform::Running showTutorialBubleCoroutine;
};

}  // namespace engine
