#pragma once

#include <vector>

#include "tools/board/edited_tier.h"
#include "tools/board/portal_drawing.h"

namespace tools {

// Lays belts behind the pointer. A line that was begun can be gone on with after the button is up; it is written down
// before anything else happens.
class BeltDrawing {
public:
    BeltDrawing(EditedTier& itsTier, PortalDrawing& itsPortals) : tier(itsTier), portals(itsPortals) {}

    bool CanDraw(Position at) const;
    bool DrawConveyor(Position at, engine::M3Direction direction);  // on the square that the pointer leaves
    bool RemoveConveyorAt(Position at);                             // and its whole line
    void RecordLine();                                              // what is not in the history yet
    void EndConveyorDrawing();
    void Forget();

    // False unless each line is a ring or a single belt, or has portals at both ends. Those are turned the way it runs.
    bool ValidateConveyors();

private:
    bool IsOfLine(Position at) const;
    bool HasBelt(Position at) const { return tier->conveyors.At(at) != nullptr; }
    void TakeUpLine(Position at, engine::M3Direction direction);
    void Lay(Position at, engine::M3Direction direction);
    void RemoveWallsAcross(Position at, engine::M3Direction direction);
    bool ValidateLine(const std::vector<engine::M3Conveyor*>& line);

    EditedTier& tier;
    PortalDrawing& portals;
    std::vector<Position> curDrawingConveyors;
    std::vector<engine::M3ConveyorModel> recorded;  // the line as the history has it
    UndoRecord wallsAcross;                         // removed for the line, and not in the history yet
    bool isRecorded = true;
};

}  // namespace tools
