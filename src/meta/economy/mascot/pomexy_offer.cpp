#include "meta/economy/mascot/pomexy_offer.h"

#include <algorithm>

#include "game/profile/level_progress.h"
#include "game/profile/offer_progress.h"
#include "game/profile/profile.h"
#include "game/profile/user_data.h"
#include "game/settings/game_settings.h"
#include "game/shop/offer_catalogue.h"
#include "meta/ports/ad_video_port.h"
#include "meta/windows/window_queue_models.h"

namespace meta {

namespace UserData = game::UserData;
using engine::M3ElementKind;
using game::OfferType;

namespace {

constexpr int MostScores = 300;
constexpr std::pair<M3ElementKind, int> Scores[]{
    {M3ElementKind::EvoBomb3, 3}, {M3ElementKind::Spring, 2}, {M3ElementKind::Kite, 1}, {M3ElementKind::Lightning, 4}};

const game::OfferItemModel& Suitcase() { return game::OfferCatalogue::GetOfferByType(OfferType::PomexyChest); }

// Only one offer waits at a time, and without videos nobody could get at the presents.
bool CanOfferPresents() {
    return !WindowQueueManager::Instance().IsWaiting(WindowKind::OfferPopup) && AdVideoPort::Current().CanShowVideo();
}

}  // namespace

bool PomexyOffer::IsPomexyAvaliable(int levelIndex) const {
    const game::UserOfferModel* offer = UserData::GetOfferModelByType(OfferType::PomexyChest);
    return offer && (levelIndex < 0 ? UserData::GetLevelIndex() : levelIndex) >= Suitcase().activeFromLevelIndex &&
           game::GameSettings::Timestamp() >= offer->reloadTime;
}

MascotPort::PomexyChest PomexyOffer::GetPomexyChest() const {
    const game::UserOfferModel* offer = UserData::GetOfferModelByType(OfferType::PomexyChest);
    return {.scores = offer ? std::max(offer->scores, 0) : 0, .scoresTarget = Suitcase().scoresTarget};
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
    if (!game::LoadedProfile() || !IsPomexyCompleted() || !CanOfferPresents()) return;
    {
        const game::SavePause together;
        UserData::ResetPomexyOffer();
        UserData::ChangeOfferModelByType(OfferType::PomexyChest)->reloadTime =
            game::GameSettings::Timestamp() + Suitcase().timeToReload;
    }
    WindowQueueManager::Instance().EnqueueWindow(OfferPopupModel(OfferType::PomexyChest));
}

}  // namespace meta
