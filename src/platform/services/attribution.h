#pragma once

#include <string>

#include "platform/event.h"
#include "platform/ordered_map.h"
#include "platform/services/service.h"

namespace services {

// Knows through which campaign a player came to the game.
class Attribution : public Service<Attribution> {
public:
    using Facts = platform::OrderedMap<std::string, std::string>;

    struct Settings {
        std::string developerKey;
        std::string applicationId;
        bool isDebug = false;
    };

    virtual void Start(const Settings& settings) = 0;

    platform::Event<const Facts&> Installed;  // in every run, not only the first; it may come late
    platform::Event<const Facts&> Opened;     // by a link
};

}  // namespace services
