/*
 * Fills one goal view with the icon for its kind and task, and the target amount as digits.
 */
#include "meta/level/before/goal_preview.h"

#include "meta/level/goals/goals_config_object.h"

namespace meta {

void GoalPreview::Setup(engine::M3TaskKind kind, const engine::M3Task& task) {
    image->SetSprite(GoalsConfigObject::Instance().GoalIcon(kind, task));
    counter->SetText(std::to_string(task.targetProgress));
}

}  // namespace meta
