#include "ui/widgets/screens/screen_manager_config.h"

#include "platform/shared_settings.h"

using namespace ui;
using platform::JsonMember;

template <>
constexpr auto platform::JsonMembers<ScreenObject> = std::tuple{
    JsonMember{"type", &ScreenObject::Type},
    JsonMember{"parentType", &ScreenObject::PrefabParentType},
    JsonMember{"parent", &ScreenObject::CustomPrefabParentName},
    JsonMember{"scene", &ScreenObject::SceneName},
    JsonMember{"exclusive", &ScreenObject::Exclusive},
    JsonMember{"template", &ScreenObject::Prefab},
};

template <>
constexpr auto platform::JsonMembers<TransitionObject> =
    std::tuple{JsonMember{"scene", &TransitionObject::TransitionSceneName}};

template <>
constexpr auto platform::JsonMembers<ScreenManagerConfig> = std::tuple{
    JsonMember{"transitions", &ScreenManagerConfig::Transitions},
    JsonMember{"screens", &ScreenManagerConfig::Screens},
    JsonMember{"defaultTransition", &ScreenManagerConfig::DefaultTransition},
};

template <>
ScreenManagerConfig& platform::Settings<ScreenManagerConfig>() {
    return SharedSettings<ScreenManagerConfig, "screen_manager_config">();
}
