/*
 * Chooses the picture for a goal, and for a piece that flies to it, by kind and, for marbles, by
 * color. The tables are members of one settings object, bound here to their JSON names and reached
 * through Instance. A flying picture falls back on the goal's picture, and that one in the end on
 * UnknownGoalIcon.
 */
#include "meta/level/hud/goals_config_object.h"

#include "platform/shared_settings.h"

namespace platform {

using meta::GoalsConfigObject;

template <>
constexpr auto JsonMembers<GoalsConfigObject> = std::tuple{
    JsonMember{"UnknownGoalIcon", &GoalsConfigObject::UnknownGoalIcon},
    JsonMember{"CoinGoalIcon", &GoalsConfigObject::CoinGoalIcon},
    JsonMember{"MarbleIcons", &GoalsConfigObject::MarbleIcons}, JsonMember{"TaskIcons", &GoalsConfigObject::TaskIcons},
    JsonMember{"FlyingObjects", &GoalsConfigObject::FlyingObjects}};

template <>
GoalsConfigObject& Settings<GoalsConfigObject>() {
    return SharedSettings<GoalsConfigObject>("goals_config_object");
}

}  // namespace platform

namespace meta {

const GoalsConfigObject& GoalsConfigObject::Instance() { return platform::Settings<GoalsConfigObject>(); }

const std::string& GoalsConfigObject::GoalIcon(engine::M3TaskKind kind, engine::M3Color color, bool isColored) const {
    using enum engine::M3TaskKind;
    const bool isMarble = kind == MarbleOne || kind == MarbleTwo || kind == MarbleThree;
    if (const std::string* marble = isMarble ? MarbleIcons.Find(color) : nullptr) return *marble;
    // A marble whose color has no entry also comes here and is looked up by its kind. Ground with
    // isColored set takes the entry of Box.
    const std::string* icon = TaskIcons.Find(kind == Ground && isColored ? Box : kind);
    return icon ? *icon : UnknownGoalIcon;
}

const std::string& GoalsConfigObject::FlyingIcon(engine::M3TaskKind kind, engine::M3Color color, bool isColored) const {
    const std::string* icon = FlyingObjects.Find(kind);
    return icon ? *icon : GoalIcon(kind, color, isColored);
}

}  // namespace meta
