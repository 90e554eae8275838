#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "meta/level/template_profile/profile.h"
#include "meta/level/template_profile/world.h"
#include "platform/files.h"

namespace meta::template_profile {

// Keeps the profile and its worlds, each in a file of its own. The profile is read, or made, at first use.
class UserDataManager {
public:
    static UserDataManager& Instance();

    void LoadProfile();
    void SaveProfile();
    void CreateProfile();

    static bool WorldExists(const std::string& uid);
    void LoadWorld(const std::string& uid, bool strict);
    void SaveWorld(const std::string& uid) const;

    static platform::Files::Path GetProfileDirectory();
    static template_profile::Profile LoadProfileFromFile(const platform::Files::Path& file);
    static template_profile::Profile LoadProfileFromData(std::string_view data);
    static std::string SerializeProfile(const template_profile::Profile& profile);
    static void SaveProfile(const template_profile::Profile& profile, const platform::Files::Path& file);

    template_profile::Profile Profile;
    std::map<std::string, World> Worlds;

private:
    static platform::Files::Path WorldFile(const std::string& uid);
};

}  // namespace meta::template_profile
