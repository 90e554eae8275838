#pragma once

#include <cstdint>
#include <string>

namespace game {

// Where the install came from, as the attribution service tells it.
struct ConversionData {
    std::string campaignName;
    std::string mediaSource;
    int campaignId = -1;
    std::int64_t installTime = -1;
    std::int64_t clickTime = -1;
    float costCentUSD = -1;
    std::string conversionType;
};

}  // namespace game
