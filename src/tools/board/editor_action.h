#pragma once

#include <array>
#include <functional>
#include <variant>
#include <vector>

#include "engine/model/goals.h"
#include "engine/model/level_records.h"
#include "engine/model/spawn_holder.h"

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
struct TierState {
    engine::M3TierModel record;
    std::array<engine::M3TaskHolder, 3> goals = {};  // also those without a number, which records leave out
    std::array<engine::M3SpawnHolder, 3> spawners = {};
};
struct TierReplaced {  // by another, or by itself in another size
    TierState before;
};
struct MarbleColorAdded {
    engine::M3Color color;
};
struct MarbleColorRemoved {
    engine::M3Color color;
};
struct KeysMarkChanged {  // where no keys fly to
    engine::Position at;
};
struct SettingChanged {  // a goal, how many moves ...
    std::function<void()> takeBack;
};

using EditorAction = std::variant<ThingCreated, ThingRemoved, CellChanged, FieldShifted, TierReplaced, MarbleColorAdded,
                                  MarbleColorRemoved, KeysMarkChanged, SettingChanged>;
using UndoRecord = std::vector<EditorAction>;  // what one step of the history has changed, in its order

struct UndoStack {
    std::vector<UndoRecord> steps;
    std::vector<TierState> takenBack;  // the tier before each undo, until something else is done
};

}  // namespace tools
