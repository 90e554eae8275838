#include "meta/economy/mascot/pomexy_offer.h"

#include <algorithm>

#include "game/profile/cached_rewards.h"
#include "game/profile/level_progress.h"
#include "game/profile/offer_progress.h"
#include "game/profile/profile.h"
#include "game/profile/user_data.h"
#include "game/settings/game_settings.h"

namespace meta {

namespace UserData = game::UserData;
using engine::M3ElementKind;
using game::OfferType;
using game::RewardType;

namespace {

constexpr int activeFromLevelIndex = 22;
constexpr int scoresTarget = 150, MostScores = 300;
constexpr std::int64_t timeToReload = 86400;
constexpr std::pair<M3ElementKind, int> Scores[]{
    {M3ElementKind::EvoBomb3, 3}, {M3ElementKind::Spring, 2}, {M3ElementKind::Kite, 1}, {M3ElementKind::Lightning, 4}};
constexpr RewardType Presents[]{RewardType::Prebooster_Lightning, RewardType::Prebooster_Bomb_Line,
                                RewardType::Prebooster_DoubleKite};

}  // namespace

bool PomexyOffer::IsPomexyAvaliable(int levelIndex) const {
    const game::UserOfferModel* offer = UserData::GetOfferModelByType(OfferType::PomexyChest);
    return offer && (levelIndex < 0 ? UserData::GetLevelIndex() : levelIndex) >= activeFromLevelIndex &&
           game::GameSettings::Timestamp() >= offer->reloadTime;
}

MascotPort::PomexyChest PomexyOffer::GetPomexyChest() const {
    const game::UserOfferModel* offer = UserData::GetOfferModelByType(OfferType::PomexyChest);
    return {.scores = offer ? std::max(offer->scores, 0) : 0, .scoresTarget = scoresTarget};
}

int PomexyOffer::GetPomexyScoresByBonusKind(M3ElementKind kind) const {
    const auto* known = std::ranges::find(Scores, kind, &std::pair<M3ElementKind, int>::first);
    return known == std::end(Scores) ? -1 : known->second;
}

void PomexyOffer::IncreasePomexyOffer(M3ElementKind kind) {
    const int scores = GetPomexyScoresByBonusKind(kind);
    if (scores <= 0 || !IsPomexyAvaliable(-1)) return;
    if (UserData::GetOfferModelByType(OfferType::PomexyChest)->scores < 0) UserData::ResetPomexyOffer();
    UserData::IncreasePomexyOffer(scores, MostScores);
}

void PomexyOffer::CheckPomexyOffer() {
    if (!game::LoadedProfile() || !IsPomexyCompleted()) return;
    const game::SavePause together;
    for (const RewardType present : Presents) UserData::CacheReward(present, 1, false);
    UserData::ResetPomexyOffer();
    UserData::ChangeOfferModelByType(OfferType::PomexyChest)->reloadTime =
        game::GameSettings::Timestamp() + timeToReload;
}

}  // namespace meta
