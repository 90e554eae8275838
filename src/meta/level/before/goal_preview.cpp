#include "meta/level/before/goal_preview.h"

#include "board_window/goal_picture.h"

namespace meta {

void GoalPreview::Setup(engine::M3TaskKind kind, const engine::M3Task& task) {
    image->SetSprite(board_window::GoalPicture(kind, task.color));
    counter->SetText(std::to_string(task.targetProgress));
}

}  // namespace meta
