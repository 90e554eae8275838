#pragma once

#include <optional>

#include "tools/board/belt_drawing.h"
#include "tools/board/group_drawing.h"
#include "tools/board/piece_editing.h"
#include "tools/board/portal_drawing.h"

namespace tools {

using engine::LevelGridCellSide;

// Puts tools to the squares of a tier. It shows nothing: whoever listens to its tier sees what has changed. What an
// operation changes is one step of the history; new belts become a step with BeltDrawing::RecordLine().
class BoardEditor {
public:
    explicit BoardEditor(BoardListener& listener) : tier(listener) {}

    void Open(engine::M3Tier& opened, UndoStack& history);
    void Close();

    // The pointer on the squares.
    bool AddObjectToCell(Position at, LevelGridCellSide side, bool isJustClicked);
    bool RemoveObjectFromCell(Position at, LevelGridCellSide side);
    void ProcessCellSide(Position at, LevelGridCellSide side);  // the drawing pointer left the square here
    void AddFinished(bool isOverSquare);
    bool WouldAdd(Position at, LevelGridCellSide side) const;  // most tools are tried on a copy

    // The whole tier.
    void UndoOneAction();
    void RedoOneAction();
    void ShiftFieldTo(M3Direction direction);
    void ResetField(bool andFillIt);
    void PasteTier(const engine::M3TierModel& copied);
    bool SetColorUsed(M3Color color, bool isUsed);
    template <typename Setting>
    void Set(Setting& ofTheTier, Setting value) {
        if (ofTheTier == value) return;
        belts.RecordLine();
        tier.AsOneStep([&] {
            tier.Record(SettingChanged{
                [&ofTheTier, before = std::exchange(ofTheTier, std::move(value))] { ofTheTier = before; }});
            return true;
        });
    }
    void Resize(int rows, int columns);  // what no longer fits leaves

    void ResetMistToolLevel();
    bool ValidateConveyors();  // and write down the line that is being drawn

    std::optional<Tool> tool;  // at the pointer
    EditedTier tier;
    PortalDrawing portals{tier};
    BeltDrawing belts{tier, portals};
    GroupDrawing groups{tier};
    PieceEditing pieces{tier};

private:
    void EndDrawing();  // of all that takes more than one square
    bool IsDrawing() const;
    bool Draw(Position at);
    bool Add(Position at, LevelGridCellSide side, bool isJustClicked);
    bool AddBlocker(Position at, bool isJustClicked);
    bool Remove(Position at, LevelGridCellSide side);

    bool CreateCellAt(Position at);
    bool RemoveCellAt(Position at);
    bool CreateSpawnerAt(Position at, int level);
    bool CreateWallAt(Position at, LevelGridCellSide side);
    bool RemoveWallAt(Position at, LevelGridCellSide side);
    bool CreateCellBlockerAt(Position at);
    bool CreateCellDynamicBlockerAt(Position at);
    bool RemoveBlockerAt(Position at);
    bool CreateTopazAt(Position at);
    bool SetKeysBunchSpawnIgnore(Position at, bool isThere);
    bool TryChangeGravityAt(Position at, M3Direction direction);
    void CutConnections(M3Direction direction);
    void RemoveWhatWouldBeTorn(M3Direction direction);

    UndoStack* itsHistory = nullptr;
};

}  // namespace tools
