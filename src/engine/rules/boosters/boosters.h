/*
 * Describes the room that owns the booster selection for a match. Buttons enter through
 * BoosterButtonClicked and taps through TryProcessBooster, while other rules read the state
 * through getters and cannot set it directly. PutBack and Reset return it to no selection.
 */
#pragma once

#include "engine/board/room.h"
#include "engine/model/board_entities.h"
#include "engine/rules/boosters/booster_strikes.h"
#include "platform/routine.h"

namespace engine {

struct RuleRooms;

// NoCharges differs from NotAvailable in that the moment is right and just the charge is lacking,
// so the shop can be offered.
enum class BoosterSelectionResult { NotAvailable = 0, Activate = 1, NoCharges = 2 };

// The boosters of the match screen: a button selects one, the next tap on the board applies it.
class Boosters : public Room {
public:
    explicit Boosters(RuleRooms& allRooms) : rooms(allRooms), strikes(allRooms) {}

    void BoosterButtonClicked(M3BoosterKind kind);
    BoosterSelectionResult BoosterCanBeSelected(M3BoosterKind kind) const;
    void TrySelectBooster(M3BoosterKind kind);
    void DeselectBooster(M3BoosterKind kind, bool undarklightBack);
    void PutBack();  // the selected one, if any
    // The piece may be null, which asks whether any turn can start now.
    bool CanStartNextTurnForElement(const M3Element* element) const;
    bool ElementCanBeTargetOfBooster(const M3Element& element, M3BoosterKind kind) const;
    bool HasAnyFreeBooster() const;
    bool TryProcessBooster(M3Element& element, M3Cell* cell);
    void ElementSelectedForActiveBooster(M3Element* element, M3BoosterKind kind, M3Cell* cell);
    void OnAddMoves();      // bought
    void OnAddFreeMoves();  // for a video
    void ReportUse(M3BoosterKind kind, bool isFree, bool isPrebooster);
    void Reset(bool) override;

    M3BoosterKind SelectedBooster() const { return _selectedBooster; }
    bool IsBoosterUsed() const { return isBoosterUsed; }
    int TutorialBoosterUsedCount() const { return tutorialBoosterUsedCount; }  // free ones, outside a tutorial

private:
    void SelectBooster(M3BoosterKind kind);
    void SelectedBoosterUsed(M3BoosterKind kind, bool isFree);
    platform::Routine ShowBoosterIsNotAvailableTooltip(M3BoosterKind kind);

    RuleRooms& rooms;
    BoosterStrikes strikes;
    // Changed in SelectBooster and DeselectBooster alone, which keep the screen in step with it.
    M3BoosterKind _selectedBooster = M3BoosterKind::None;
    // Set by boosters used on the board; pre-boosters and added moves are reported without
    // touching it.
    bool isBoosterUsed = false;
    int tutorialBoosterUsedCount = 0;
    // Kept so that a new tooltip or a reset can stop the one still on screen.
    platform::Running showTutorialBubleCoroutine;
};

}  // namespace engine
