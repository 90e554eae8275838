/*
 * Chooses the pictures for goals and for the pieces that fly to them, from settings read out of
 * JSON. Marble kinds are looked up by colour first, and the other kinds by task. The reader's
 * callback goes over the settings and the engine's goal traits, and logs what doesn't fit
 * together.
 */
#include "meta/level/goals/goals_config_object.h"

#include "engine/model/goal_traits.h"
#include "engine/model/piece_traits.h"
#include "platform/content_reader.h"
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
    return SharedSettings<GoalsConfigObject, "goals_config_object">();
}

}  // namespace platform

namespace meta {

using engine::M3TaskKind;

namespace {

// These checks only log. An entry that is present but empty is reported too, since the lookups
// below would return it as a picture.
const platform::ContentReader reader("settings/goals_config_object.json", [](const auto&) {
    const auto look = [](const char* list, const auto& icons) {
        for (const auto& [kind, icon] : icons)
            if (icon.empty()) platform::LogError("{}.{}: it needs a picture", list, platform::NameOf(kind));
    };
    look("MarbleIcons", GoalsConfigObject::Instance().MarbleIcons);
    look("TaskIcons", GoalsConfigObject::Instance().TaskIcons);
    for (const auto& [kind, name] : platform::EnumMembers<M3TaskKind>) {
        // Each member of M3TaskKind must have traits, as the result is used without a check.
        const engine::GoalTraits& goal = *engine::FindTraits(kind);
        if (goal.flight && !GoalsConfigObject::Instance().TaskIcons.Find(kind))
            platform::LogError("TaskIcons: {} needs its picture", name);
        // The two tables must agree: if a blocker goal names a piece, that piece's own traits have
        // to name the same goal.
        if (engine::M3TaskHolder{.kind = kind}.IsBlockerTask() && goal.piece != engine::M3ElementKind::None &&
            engine::TraitsOf(goal.piece).goal != kind)
            platform::LogError("piece_traits.cpp: {} doesn't count for the goal {}", platform::NameOf(goal.piece),
                               name);
    }
});

}  // namespace

const GoalsConfigObject& GoalsConfigObject::Instance() { return platform::Settings<GoalsConfigObject>(); }

// Null for other kinds, and for a marble whose colour has no icon; both callers then go on to the
// icons by task.
const std::string* GoalsConfigObject::MarbleIcon(M3TaskKind kind, engine::M3Color color) const {
    const bool isMarble =
        kind == M3TaskKind::MarbleOne || kind == M3TaskKind::MarbleTwo || kind == M3TaskKind::MarbleThree;
    return isMarble ? MarbleIcons.Find(color) : nullptr;
}

const std::string& GoalsConfigObject::GoalIcon(M3TaskKind kind, const engine::M3Task& task) const {
    if (const std::string* marble = MarbleIcon(kind, task.color)) return *marble;
    // Coloured Ground borrows the picture of Box, while plain Ground uses its own.
    const std::string* icon = TaskIcons.Find(kind == M3TaskKind::Ground && task.isColored ? M3TaskKind::Box : kind);
    return icon ? *icon : UnknownGoalIcon;
}

// Tries the marble's colour, then FlyingObjects, then the goal's own picture. Without a task there
// is no colour, so the first step is skipped. An entry in FlyingObjects counts only if TaskIcons
// has the kind as well.
const std::string* GoalsConfigObject::FlyingIcon(M3TaskKind kind, const engine::M3Task* task) const {
    if (const std::string* marble = task ? MarbleIcon(kind, task->color) : nullptr) return marble;
    const std::string* goal = TaskIcons.Find(kind);
    const std::string* own = goal ? FlyingObjects.Find(kind) : nullptr;
    return own ? own : goal;
}

}  // namespace meta
