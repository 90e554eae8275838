#pragma once

#include <string>

namespace game {

// Where the studio server and the content host keep things. A {0} in an address stands for a version that its caller
// fills in. The game itself asks for none of these.
class ServerAddresses {
public:
    static std::string BaseUrl();
    static std::string IdentityUrl();
    static std::string ServerAPIURL();
    static std::string RegisterURL();
    static std::string UserDataURL();
    static std::string UserDataOldURL();
    static std::string AdressablesURL();
    static std::string AnalyticsURL();
    static std::string ChangeIDFAUrl();
    static std::string PrizesURLGet();
    static std::string PrizesURLApply();
    static std::string BaseConfigVersionUrl();
    static std::string BaseBundleVersionUrl();
    static std::string ConfigVersionsURL();
    static std::string ConfigURL();
    static std::string BundleURL();
    static std::string M3LevelsFileName();
    static std::string M3LevelsURL(int version);
    static std::string M3LevelsVersionsURL();
    static std::string LocalizationVersionsURL();
    static std::string LocalizationURL();
    static std::string ContentCatalogueURL();
};

}  // namespace game
