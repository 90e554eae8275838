/*
 * Gives scenes short access to the shared profile, worlds and config. The objects forward to the
 * managers and hold no data but the uid of a custom world, which takes the place of the profile's
 * own world while it is set.
 */
#pragma once

#include <optional>
#include <string>

#include "meta/level/template_profile/config_manager.h"
#include "meta/level/template_profile/user_data_manager.h"

namespace meta::template_profile {

// Through these a scene reaches the profile, a world and the config.
class ProfileProviderObject {
public:
    template_profile::Profile& Profile() const { return UserDataManager::Instance().Profile; }
    void Save() const { UserDataManager::Instance().SaveProfile(); }
    // The new profile is written at once over the saved one; its world is not.
    void Reset() const {
        UserDataManager::Instance().CreateProfile();
        Save();
    }
};

class WorldProviderObject {
public:
    template_profile::World& World() const { return UserDataManager::Instance().Worlds[Uid()]; }
    void Save() const { UserDataManager::Instance().SaveWorld(Uid()); }
    void LoadCustomWorld(const std::string& uid) {
        // Loaded before the switch, so if it throws, the former world stays chosen.
        UserDataManager::Instance().LoadWorld(uid, false);
        customWorldUid = uid;
    }
    // The world itself stays in memory.
    void UnloadCustomWorld() { customWorldUid.reset(); }

private:
    std::string Uid() const { return customWorldUid.value_or(ProfileProvider.Profile().WorldUid); }

    ProfileProviderObject ProfileProvider;
    std::optional<std::string> customWorldUid;
};

class ConfigProviderObject {
public:
    template_profile::Config& Config() const { return ConfigManager::Instance().Config; }
    void Reload() const { ConfigManager::Instance().Reload(); }
};

}  // namespace meta::template_profile
