#pragma once

#include <string>

#include "engine/model/goals.h"
#include "platform/content_names.h"
#include "platform/ordered_map.h"

namespace meta {

// The pictures of goals, and of what flies to them.
struct GoalsConfigObject {
    static const GoalsConfigObject& Instance();  // as content/settings/goals_config_object.json has them

    const std::string& GoalIcon(engine::M3TaskKind kind, const engine::M3Task& task) const;
    const std::string* FlyingIcon(engine::M3TaskKind kind,
                                  const engine::M3Task* task) const;  // none for a kind without a picture

    platform::PictureName UnknownGoalIcon;  // of a kind without a picture
    platform::PictureName CoinGoalIcon;
    platform::OrderedMap<engine::M3Color, platform::PictureName> MarbleIcons;
    platform::OrderedMap<engine::M3TaskKind, platform::PictureName> TaskIcons;
    platform::OrderedMap<engine::M3TaskKind, platform::PictureName> FlyingObjects;  // where they differ from the goal's

private:
    const std::string* MarbleIcon(engine::M3TaskKind kind, engine::M3Color color) const;
};

}  // namespace meta
