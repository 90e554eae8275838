#pragma once

#include <variant>
#include <vector>

#include "engine/model/level_records.h"

namespace tools {

// A thing that came onto the board, or left it, as it was then.
using Thing = std::variant<engine::M3CellModel, engine::M3AnyElementModel, engine::M3WallModel, engine::M3TopazModel,
                           engine::M3PortalModel, std::vector<engine::M3ConveyorModel>>;
struct ThingCreated {
    Thing thing;
};
struct ThingRemoved {
    Thing thing;
};

struct CellChanged {  // its covers, spawner, exit or gravity
    engine::M3CellModel before;
};
struct FieldShifted {
    engine::M3Direction direction;
};
struct TierPasted {
    engine::M3TierModel replaced;
};
struct FieldResized {
    engine::M3TierModel before;  // of which the board comes back, and no setting
};
struct MarbleColorAdded {
    engine::M3Color color;
};
struct MarbleColorRemoved {
    engine::M3Color color;
};

using EditorAction = std::variant<ThingCreated, ThingRemoved, CellChanged, FieldShifted, TierPasted, FieldResized,
                                  MarbleColorAdded, MarbleColorRemoved>;
using UndoRecord = std::vector<EditorAction>;  // what one gesture has done, in its order
using UndoStack = std::vector<UndoRecord>;

}  // namespace tools
