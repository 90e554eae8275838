/*
 * Fills the one shared Config from configs/config.json; the struct has no members yet, so the list
 * of JSON members is empty.
 */
#include "meta/level/template_profile/config_manager.h"

#include "platform/files.h"
#include "platform/json_record.h"

template <>
constexpr auto platform::JsonMembers<meta::template_profile::Config> = std::tuple<>{};

namespace meta::template_profile {

using platform::Files;

ConfigManager& ConfigManager::Instance() {
    static ConfigManager manager = [] {
        ConfigManager fresh;
        fresh.Reload();
        return fresh;
    }();
    return manager;
}

void ConfigManager::Reload() {
    // Set back first, so a missing file leaves the defaults and not the former values.
    Config = {};
    if (const auto text = Files::Read(Files::ContentFolder() / "configs" / "config.json"))
        platform::ReadJson(*text, Config);
}

}  // namespace meta::template_profile
