/*
 * Looks up delays by piece kind and effects by name in the board's configuration, checks its cell
 * size, and holds the MatchSettings that all callers share.
 */
#include "engine/ports/board_config.h"

namespace engine {

// The three bombs share one delay, and a kind without a case gets 0, so it goes off at once.
double M3BoardTimingsConfig::GetBonusActivationDelay(M3ElementKind kind) const {
    switch (kind) {
        case M3ElementKind::EvoBomb2:
        case M3ElementKind::EvoBomb3:
        case M3ElementKind::EvoBomb4:
            return BombActDelay;
        case M3ElementKind::Spring:
            return SpringActDelay;
        case M3ElementKind::Kite:
            return KiteActDelay;
        case M3ElementKind::Lightning:
            return LightingActDelay;
        default:
            return 0;
    }
}

// An empty text means no fault, which is what the default CellSize gives.
std::string M3BoardConfig::Fault() const {
    const bool fitsThePlaces = CellSize == platform::Vector2(CellPitch, CellPitch);
    return fitsThePlaces ? "" : "the board has places for cells of another size";
}

// Returns a copy, so the result doesn't depend on the entry staying in Effects.
EffectInfo M3BoardConfig::GetEffect(const std::string& name) const {
    const EffectInfo* found = Effects.Find(name);
    return found ? *found : EffectInfo{};
}

MatchSettings& MatchSettings::Instance() {
    static MatchSettings instance;
    return instance;
}

}  // namespace engine
