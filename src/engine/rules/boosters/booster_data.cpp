/*
 * Translates the designers' text description of a booster into the typed record that the rules
 * read.
 */
#include "engine/rules/boosters/booster_data.h"

#include <array>
#include <string_view>
#include <utility>

namespace engine {
namespace {

constexpr std::array<std::pair<std::string_view, M3BoosterKind>, 5> Names{{
    {"shovel", M3BoosterKind::Shovel},
    {"ufo", M3BoosterKind::UFO},
    {"tornado", M3BoosterKind::Tornado},
    {"cross", M3BoosterKind::Cross},
    {"reverseTurn", M3BoosterKind::ReverseTurn},
}};

}  // namespace

void M3BoosterData::Fill(const M3BoosterDataModel& model) {
    // A name that is not in the table leaves kind as it was, which is None in a fresh record.
    for (const auto& [name, named] : Names)
        if (name == model.Name) kind = named;
    chargingByTimer = model.ChargeType == "timer";
    // Old targets are dropped here alone, so another charge type keeps them. If a piece kind is
    // listed twice, the last value wins.
    if (model.ChargeType == "m3Destroy") {
        chargeElementTargets.clear();
        for (const ChargeTargetModel& target : model.ChargeTargets)
            if (target.Type == "elem") chargeElementTargets[target.Kind] = target.Value;
    }
    chargeCapacity = model.ChargeCapacity;
    price = model.Price;
}

}  // namespace engine
