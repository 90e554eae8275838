#pragma once

#include <optional>
#include <string>

#include "game/profile/conversion_data.h"
#include "platform/component.h"
#include "platform/services/attribution.h"

namespace game {

// Keeps what the attribution service tells of the install, for the profile to take over. The first handler made stays
// for the whole run, and only that one listens.
class DeeplinksHandler : public platform::Component {
public:
    static DeeplinksHandler* Instance();  // none before the boot scene

    void OnConversionData(const services::Attribution::Facts& facts);  // does nothing when they say nothing
    // The same facts as JSON. Data() is there afterwards even when they say nothing.
    void didReceiveConversionData(const std::string& json);

    const ConversionData* Data() const { return data ? &*data : nullptr; }  // none until it has arrived

protected:
    void Created() override;

private:
    std::optional<ConversionData> data;
    platform::Subscription onInstalled, onOpened;
};

}  // namespace game
