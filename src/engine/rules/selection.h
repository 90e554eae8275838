#pragma once

#include <functional>
#include <utility>
#include <vector>

#include "engine/board/room.h"
#include "engine/model/board_entities.h"
#include "platform/tween.h"

namespace engine {

struct RuleRooms;

enum class M3DeselectionMode { Unset = -1, DeselectOnlyLast = 0, DeselectToCurrent = 1, DeselectByDistance = 2 };

// What the player has selected, which piece may follow which, and the turn that waits while another still plays.
class Selection : public Room {
public:
    explicit Selection(RuleRooms& allRooms) : rooms(allRooms) {}

    bool IsElementSelectable(const M3Element& element) const;
    bool ElementCanBeSelectedFrom(const M3Element& element, const M3Element* previous, int selectedCount) const;
    bool CellCanBeConnectedFrom(Position cell, Position previous) const;  // neighbours with no wall between them
    std::vector<M3Element*> GetSelectableNeighborsForElement(const M3Element& target, int limit) const;
    std::vector<M3Cell*> GetConnectableNeighborCellsForCell(const M3Cell& target,
                                                            const std::vector<M3Cell*>& available) const;

    M3SelectionResult SelectElement(M3Element& element);
    void SetSelectedElements(std::vector<M3Element*> elements, M3Element* last);
    void SetVisualSelectedForElement(bool selected, M3Element& element, bool showPlus);
    void ProcessSelectionFinished();
    bool TakeFinished() { return std::exchange(isFinished, false); }  // a finished selection began this match loop
    void DeselectMatch();                                             // after the match has been computed
    bool IsOnceTappedEqualsSelectedBonus() const;

    void ResetSelectedElements(bool deselectView, bool clearDarklightedElements);
    void ResetSelectedEvoBomb(bool deselectView, bool undarklight, bool animateEffectors, bool removeEvoEffectors);
    void ResetSelectedSpring(bool deselectView, bool undarklight);
    void ResetOnceTappedElemDelayedDeselection(bool finish);
    void Reset(bool) override;

    // A turn may be asked for while the one before still plays: it waits for the player's turn.
    void DoDelayedTurnActionIfNeeded(std::function<void()> action);
    bool HasDelayedTurn() const { return bool(nextTurnDelayedTween); }
    void PlayDelayedTurn();

    void DoElementInteractiveAction(M3Element& element);  // how boxes, frozen pieces and the like answer a tap

    const std::vector<M3Element*>& SelectedElements() const { return selectedElements; }
    M3Element* LastSelectedElement() const { return lastSelectedElement; }
    M3Element* OnceTappedElement() const { return onceTappedElement; }  // waits for its second tap
    void OnTouchEnd() { lastInteractedElement = nullptr; }
    void ExpectSecondTap();                      // on a single bomb or bonus
    bool IsTooFarToGoOn(double distance) const;  // of the pointer from the last piece
    bool ForgetEvoEffector(M3Cell& cell);        // true when it was marked
    int ShortestMatch() const { return MinMatchLength; }

private:
    M3SelectionResult Append(M3Element& element);
    M3SelectionResult Deselect(M3Element& element);
    void RemoveLast();
    void WaitForSecondTap();
    void PlaySelectionSound();
    void UpdateEvoBombsEffectors(bool animate);
    std::vector<M3Element*> EvoBombTargets(M3Element& bomb, std::vector<M3Cell*>& marked) const;
    void UpdateElementsHighlightion();

    RuleRooms& rooms;
    std::vector<M3Element*> selectedElements;
    M3Element* lastSelectedElement = nullptr;  // of a line its end, of a tapped group the tapped piece
    M3Element* selectedBonus = nullptr;
    M3Element* selectedEvoBomb = nullptr;
    M3Element* onceTappedElement = nullptr;
    M3Element* lastInteractedElement = nullptr;
    std::vector<M3Cell*> m_evoEffectors;  // marked as hit by the selected evo bomb and by those that it sets off

    M3DeselectionMode DeselectionMode = M3DeselectionMode::DeselectOnlyLast;
    double DeselectionDistance = 0;
    double onceTappedElemDeselectionDelay = 1;
    int evoBombMinCount = 5;
    int MinMatchLength = 2;
    bool SelectionSoundRandomize = true;
    int SelectionFirstSoundIndex = 1;
    int SelectionLastSoundIndex = 19;

    platform::Tween onceTappedElemDeselectionTween;
    platform::Tween nextTurnDelayedTween;
    int _lastSelectionSoundIndexPlayed = -1;
    bool isFinished = false;
};

}  // namespace engine
