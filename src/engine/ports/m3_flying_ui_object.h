#pragma once

#include <optional>

#include "engine/model/goals.h"
#include "engine/model/vocabulary.h"
#include "platform/vector2.h"

namespace engine {

// A flight from the board to the goal panel or to the mascot's suitcase.
struct M3FlyingUIObject {
    FlyingObjectKind kind = FlyingObjectKind::None;
    int count = 1;
    int height = 1;
    int width = 1;
    platform::Vector2 pos;  // in the world
    M3Color color = M3Color::None;
    std::optional<M3Task> task;  // the goal as it stood when the flight was computed
    M3TaskKind taskKind = M3TaskKind::None;
    bool isHidden = false;             // only the goal's counter is updated
    bool isFinished = false;           // the goal's checkmark
    bool needCheckmarkWindow = false;  // the last goal was completed
    bool allGoalsFinished = false;
    bool randomSize = false;
};

}  // namespace engine
