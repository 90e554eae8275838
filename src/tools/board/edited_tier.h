#pragma once

#include <algorithm>
#include <iterator>
#include <string>
#include <utility>

#include "engine/model/m3_tier.h"
#include "tools/board/editor_action.h"

namespace tools {

using engine::Position;

// Hears what an edit has changed.
class BoardListener {
public:
    virtual ~BoardListener() = default;
    virtual void OnSquareChanged(Position) {}
    virtual void OnBoardChanged() {}  // all of it
    virtual void OnRocketMade(int /*id*/) {}
    virtual void OnHeartDrawn() {}       // the way of a heart that is not placed yet
    virtual void OnSettingsChanged() {}  // the tier's settings were taken back, or all of it replaced
    virtual void OnLevelChanged() {}     // it has something to save
};

// The tier that is being edited. Things come and go one by one; changes are told to the listener and written down, so
// that they can be taken back. What belongs together, and what is allowed, BoardEditor knows.
class EditedTier {
public:
    explicit EditedTier(BoardListener& whoListens) : listener(whoListens) {}

    void Open(engine::M3Tier& opened, UndoStack& itsHistory);
    void Close() { tier = nullptr; }
    bool IsOpen() const { return tier != nullptr; }
    engine::M3Tier& operator*() const { return *tier; }
    engine::M3Tier* operator->() const { return tier; }
    BoardListener& Listener() const { return listener; }

    // What the deed does becomes one step of the history, when it says that it has changed something.
    template <typename Deed>
    bool AsOneStep(Deed deed) {
        StartUndoRecord();
        return deed() && (CommitUndoRecord(), true);
    }
    // What the editor puts right by itself is taken back together with the step before.
    template <typename Deed>
    void AsPartOfLastStep(Deed deed) {
        StartUndoRecord();
        deed();
        if (!history->steps.empty()) std::ranges::move(curUndoRecord, std::back_inserter(history->steps.back()));
        StartUndoRecord();
    }
    void StartUndoRecord() { curUndoRecord.clear(); }
    void CommitUndoRecord();
    void Record(EditorAction action);
    void UndoOneAction();
    void RedoOneAction();

    void ToggleKeysMark(Position at);
    void PutCell(const engine::M3CellModel& cell);
    void TakeCell(engine::M3Cell& cell);
    template <typename Change>
    void ChangeCell(engine::M3Cell& cell, Change change) {
        Record(CellChanged{cell.ToModel()});
        change(cell);
        listener.OnSquareChanged(cell.GetPosition());
    }

    engine::M3Element& PutPiece(const engine::M3AnyElementModel& piece);  // a heart comes with its way and its pair
    void TakePiece(engine::M3Element& piece);
    template <typename Piece, typename Change>
    void ChangePiece(Piece& piece, Change change) {
        Record(ThingRemoved{piece.ToModel()});
        change(piece);
        Record(ThingCreated{piece.ToModel()});
        listener.OnSquareChanged(piece.GetPosition());
    }

    void PutWall(const engine::M3WallModel& wall);
    void TakeWall(engine::M3Wall& wall);
    void PutTopaz(const engine::M3TopazModel& topaz);
    void TakeTopaz(engine::M3Cell& anyOfItsCells);
    void PutPortals(const engine::M3PortalModel& pair);
    void TakePortals(engine::M3Portal& oneOfThem);

    // These write nothing down, since a whole line of belts becomes one record.
    void PutBelt(const engine::M3ConveyorModel& belt);
    void TakeBelt(engine::M3Conveyor& belt);

    // Moves everything but belts and the marks for keys. What leaves on one side comes in on the other.
    void Shift(engine::M3Direction direction);
    void UpdateMolds();  // exactly one piece of each counts
    TierState State() const;
    void Replace(const TierState& with);
    int NextRocketId() { return lastRocketId++; }

private:
    void TakeBack(const EditorAction& action);
    void Put(const Thing& thing);
    void Take(const Thing& thing);
    void PrepareOpened();

    BoardListener& listener;
    engine::M3Tier* tier = nullptr;
    UndoStack* history = nullptr;
    UndoRecord curUndoRecord;
    bool isReplaying = false;
    int lastRocketId = 0;
};

}  // namespace tools
