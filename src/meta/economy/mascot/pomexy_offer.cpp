#include "meta/economy/mascot/pomexy_offer.h"

#include <algorithm>
#include <utility>

#include "game/boot/web_controller.h"
#include "game/profile/level_progress.h"
#include "game/profile/offer_progress.h"
#include "game/profile/user_data.h"
#include "game/registry/data_manager.h"
#include "game/settings/game_settings.h"
#include "game/shop/offer_catalogue.h"
#include "meta/ports/ad_video_port.h"
#include "meta/windows/window_queue_manager.h"
#include "meta/windows/window_table.h"
#include "platform/log.h"

namespace meta {

namespace UserData = game::UserData;
using engine::M3ElementKind;
using game::OfferType;

namespace {

constexpr int MostScores = 300;
constexpr int Nothing = -1;
constexpr std::pair<M3ElementKind, int> Scores[]{{M3ElementKind::EvoBomb2, Nothing}, {M3ElementKind::EvoBomb3, 3},
                                                 {M3ElementKind::EvoBomb4, Nothing}, {M3ElementKind::Spring, 2},
                                                 {M3ElementKind::Kite, 1},           {M3ElementKind::Lightning, 4}};

const game::OfferItemModel& Suitcase() { return game::OfferCatalogue::GetOfferByType(OfferType::PomexyChest); }

// Once the suitcase is emptied, its presents lie open until the player has answered the offer, also when the game ends
// before that.
void Empty() {
    const game::SavePause together;
    UserData::ResetPomexyOffer();
    game::UserOfferModel& offer = *UserData::ChangeOfferModelByType(OfferType::PomexyChest);
    offer.startTime = game::GameSettings::Timestamp();
    offer.reloadTime = offer.startTime + Suitcase().timeToReload;
}

void Answer() { UserData::ChangeOfferModelByType(OfferType::PomexyChest)->startTime = -1; }
bool DoPresentsLieOpen() { return UserData::GetOfferModelByType(OfferType::PomexyChest)->startTime > 0; }
bool HasPresents() { return DoPresentsLieOpen() || MascotPort::Current().IsPomexyCompleted(); }

// Without videos the presents could only be bought, and without a level nobody could use them.
bool CanBeOpened() {
    return HasPresents() && AdVideoPort::Current().CanShowVideo() && game::WebController::HasInternetConnection() &&
           game::DataManager::Instance().IsLevelLeft();
}

// Offers the presents in the suitcase. It stays full until they can be offered, and until the player has answered those
// of the time before.
struct PresentsModel : WindowQueueModel {
    PresentsModel() : WindowQueueModel(WindowKind::OfferPopup) {}
    void Open() override {
        if (!CanBeOpened()) return;
        if (!DoPresentsLieOpen()) Empty();
        WindowTable::CreateOfferPopup(OfferType::PomexyChest, Answer, Answer);
    }
};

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
    const bool isBonus = known != std::end(Scores);
    if (isBonus && known->second != Nothing) return known->second;
    platform::Log::Write(isBonus ? platform::LogLevel::Warning : platform::LogLevel::Error,
                         "unknown kind for bonus: " + platform::NameOf(kind));
    return Nothing;
}

void PomexyOffer::OnLevelStarted() {
    const bool isFirstTry = UserData::RealAttemptCountForM3LevelKind(game::M3LevelKind::Main) <= 1;
    if (isFirstTry && UserData::GetLevelIndex() == Suitcase().activeFromLevelIndex) UserData::ResetPomexyOffer();
}

void PomexyOffer::IncreasePomexyOffer(M3ElementKind kind) {
    if (!IsPomexyAvaliable(-1)) return;
    const int scores = GetPomexyScoresByBonusKind(kind);
    if (scores <= 0) return;
    if (UserData::GetOfferModelByType(OfferType::PomexyChest)->scores < 0) UserData::ResetPomexyOffer();
    UserData::IncreasePomexyOffer(scores, MostScores);
}

// While the presents are shown they don't wait once more, as that would keep other offers out of the queue.
void PomexyOffer::CheckPomexyOffer() {
    WindowQueueManager& queue = WindowQueueManager::Instance();
    const bool areShown = dynamic_cast<const PresentsModel*>(queue.CurrentPopup());
    if (!areShown && CanBeOpened()) queue.EnqueueWindow(PresentsModel());
}

}  // namespace meta
