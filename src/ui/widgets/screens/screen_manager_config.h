#pragma once

#include <string>

#include "platform/content_names.h"
#include "platform/named_enum.h"
#include "platform/ordered_map.h"

namespace ui {

NAMED_ENUM(ScreenType, Scene = 0, Prefab = 1);
NAMED_ENUM(ScreenPrefabParentType, SceneRoot = 0, Custom = 1);

// What can be opened: a scene of its own, or a template that is added to what is there.
struct ScreenObject {
    ScreenType Type = ScreenType::Scene;
    ScreenPrefabParentType PrefabParentType = ScreenPrefabParentType::SceneRoot;
    platform::ObjectName CustomPrefabParentName = {};
    platform::TemplateName SceneName = {};
    bool Exclusive = false;  // it takes the place of the scene before
    platform::TemplateName Prefab = {};
};

// A scene that runs the change, and may cover it.
struct TransitionObject {
    platform::TemplateName TransitionSceneName;
};

// Screens and transitions by their names, in content/settings/screen_manager_config.json.
struct ScreenManagerConfig {
    platform::OrderedMap<std::string, TransitionObject> Transitions;
    platform::OrderedMap<std::string, ScreenObject> Screens;
    std::string DefaultTransition;
};

}  // namespace ui
