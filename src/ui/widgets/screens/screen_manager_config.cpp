/*
 * Ties the fields of the screen settings to their names in JSON, and gives access to the one
 * shared ScreenManagerConfig. The content reader at the end belongs to the settings file, and its
 * check compares the default transition with the transitions that are there.
 */
#include "ui/widgets/screens/screen_manager_config.h"

#include "platform/content_reader.h"
#include "platform/known_words.h"
#include "platform/shared_settings.h"

using namespace ui;
using platform::JsonMember;

// A field of ScreenObject has a name in JSON only if it is listed here, so a new one needs its own
// entry.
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

// Has to stand before the reader below, since a template must be specialized before its first use
// in a file.
template <>
ScreenManagerConfig& platform::Settings<ScreenManagerConfig>() {
    return SharedSettings<ScreenManagerConfig, "screen_manager_config">();
}

namespace {

// A default that isn't among the transitions is only logged here. OpenScreen throws later, when it
// is called without a transition and needs that default.
const platform::ContentReader reader("settings/screen_manager_config.json", [](const auto&) {
    const auto& config = platform::Settings<ScreenManagerConfig>();
    if (config.DefaultTransition.empty() || config.Transitions.Find(config.DefaultTransition)) return;
    std::vector<std::string_view> names;
    for (const auto& [name, transition] : config.Transitions) names.push_back(name);
    platform::LogError("defaultTransition: there is no transition {}{}", config.DefaultTransition,
                       platform::InPlaceOf(config.DefaultTransition, names));
});

}  // namespace
