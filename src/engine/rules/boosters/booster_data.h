#pragma once

#include <cstdint>
#include <map>

#include "engine/model/level_records.h"

namespace engine {

// What charges a booster and what it costs, as the designers have described it.
struct M3BoosterData {
    void Fill(const M3BoosterDataModel& model);

    M3BoosterKind kind = M3BoosterKind::None;
    bool chargingByTimer = false;
    std::int64_t chargeCapacity = 0;
    int price = 0;
    std::map<M3ElementKind, int> chargeElementTargets;  // what each destroyed piece adds to the charge
};

}  // namespace engine
