#pragma once

#include <string>

#include "engine/model/goals.h"
#include "platform/ordered_map.h"

namespace meta {

// The pictures of goals, on the screen and on their way there.
struct GoalsConfigObject {
    static const GoalsConfigObject& Instance();  // as content/settings/goals_config_object.json has them

    const std::string& GoalIcon(engine::M3TaskKind kind, const engine::M3Task& task) const;
    const std::string* FlyingIcon(engine::M3TaskKind kind,
                                  const engine::M3Task* task) const;  // none for what doesn't fly

    std::string UnknownGoalIcon;  // of a kind without a picture
    std::string CoinGoalIcon;
    platform::OrderedMap<engine::M3Color, std::string> MarbleIcons;
    platform::OrderedMap<engine::M3TaskKind, std::string> TaskIcons;
    platform::OrderedMap<engine::M3TaskKind, std::string> FlyingObjects;  // where they differ from the goal's

private:
    const std::string* MarbleIcon(engine::M3TaskKind kind, engine::M3Color color) const;
};

}  // namespace meta
