#pragma once

#include <ranges>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "game/records/resource_flow.h"
#include "game/settings/vocabulary.h"

namespace game {

// A reward under all its names: a row of the one table of rewards. Boosters stand there, too. A reward without a
// row does not compile.
struct RewardTraits {
    struct Booster {
        M3BoosterKind kind = M3BoosterKind::None;
        ResourcesType resource = ResourcesType::None;  // as the studio hears of it
        int firstLevel = 0;                            // that has it, counted from 0
        int place = 0;                                 // from 1: the order in which they are recommended and listed
        const char* help = "";                         // the key of the text that says what it does
    };

    RewardType type;
    std::string_view shopWord;                         // by which a product holds it; empty where none can
    const char* picture;                               // none for what is never shown
    Booster booster = {};                              // used inside a level
    PreBoosterType preBooster = PreBoosterType::None;  // brought along into one
};

std::span<const RewardTraits> AllRewards();  // in the order in which they fly home
const RewardTraits& TraitsOf(RewardType type);
std::string FaultOfGift(RewardType type);             // why content can't give it
const RewardTraits* FindBooster(M3BoosterKind kind);  // none for what is never given
std::vector<M3BoosterKind> BoostersByPlace();

inline auto Boosters() {
    return AllRewards() | std::views::filter([](const auto& row) { return row.booster.kind != M3BoosterKind::None; });
}
inline auto PreBoosters() {
    return AllRewards() | std::views::filter([](const auto& row) { return row.preBooster != PreBoosterType::None; });
}

}  // namespace game
