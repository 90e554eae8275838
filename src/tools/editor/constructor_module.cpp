/*
 * Keeps the constructor's settings in the shared settings under "constructor_config", with their
 * JSON names, and checks the custom aspect when a level is tried.
 */
#include "tools/editor/constructor_module.h"

#include "platform/log.h"
#include "platform/shared_settings.h"

namespace platform {

using tools::ConstructorConfig;

template <>
constexpr auto JsonMembers<ConstructorConfig> =
    std::tuple{JsonMember{"CustomMatchScreenAspect", &ConstructorConfig::CustomMatchScreenAspect},
               JsonMember{"MatchScreenAspect", &ConstructorConfig::MatchScreenAspect}};

template <>
ConstructorConfig& Settings<ConstructorConfig>() {
    return SharedSettings<ConstructorConfig, "constructor_config">();
}

}  // namespace platform

namespace tools {

void AspectConfigurator::OnSwitchingToMatchScreen() {
    // These names bind in the order in which ConstructorConfig declares its members, so both must
    // change together.
    const auto& [isCustom, aspect] = platform::Settings<ConstructorConfig>();
    if (isCustom && (aspect.x <= 0 || aspect.y <= 0)) platform::LogError("Invalid custom aspect ratio.");
}

}  // namespace tools
