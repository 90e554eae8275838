#pragma once

namespace meta::template_profile {

// What the scenes of levels could be told by configs/config.json. So far there is nothing to tell.
struct Config {};

class ConfigManager {
public:
    static ConfigManager& Instance();  // read at first use

    void Reload();

    template_profile::Config Config;
};

}  // namespace meta::template_profile
