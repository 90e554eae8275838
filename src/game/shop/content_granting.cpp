/*
 * Carries a bought product over into the profile. GrantContent passes each line of the content to
 * Grant, which starts a time, sets a look or caches a reward; then it does what hangs on the
 * product's id and records the payment.
 */
#include "game/shop/content_granting.h"

#include <algorithm>
#include <string_view>

#include "game/profile/cached_rewards.h"
#include "game/profile/identity.h"
#include "game/profile/offer_progress.h"
#include "game/profile/room_progress.h"
#include "game/profile/season.h"
#include "game/profile/user_data.h"
#include "game/profile/wallet.h"
#include "game/profile/win_streak.h"
#include "game/records/reward_traits.h"

namespace game {
namespace {

// The types must be spelled as in the content lines of the offer catalogue.
constexpr struct {
    std::string_view type;
    MainAuthorEmotionsVariants look;
} Looks[]{{"character_pack_02", MainAuthorEmotionsVariants::TypeB},
          {"character_pack_03", MainAuthorEmotionsVariants::TypeC}};

// What is no reward itself counts as coins: a look, and what this version doesn't know.
RewardType RewardOf(std::string_view type) {
    // Compares the word with the shopWord of each reward. Empty text is caught separately, so it
    // never picks a reward whose shopWord is empty.
    const auto reward = std::ranges::find(AllRewards(), type, &RewardTraits::shopWord);
    return type.empty() || reward == AllRewards().end() ? RewardType::Coin : reward->type;
}

void Grant(const ShopItemContentItem& line) {
    // A length of time, not a reward to be counted: it must return before CacheReward, or its
    // seconds would be cached as coins.
    if (line.type == "clever") return UserData::AddRoomObjectsCleverTime(line.count);
    for (const auto& [type, look] : Looks)
        if (type == line.type) {
            UserData::CharacterVariant = look;
            UserData::ChangeOfferModelByType(OfferType::Hairs)->isBought = true;
        }
    // A look comes here too, after it has been set: {"character_pack_02", 1} also caches one coin.
    UserData::CacheReward(RewardOf(line.type), line.count, false);
}

}  // namespace

void GrantContent(const ShopItemModel& item) {
    // Lives to the end of the function, so that the goods and the record of the payment fall under
    // the same pause.
    const SavePause together;
    for (const ShopItemContentItem& line : item.content) Grant(line);
    // This product and the next have no content in the offer catalogue, so the loop above gives
    // nothing for them and the id decides.
    if (item.inappId == "winstreak_new_sale") UserData::StartWinStreak(UserData::MostWinStreakLevel);
    if (item.inappId == "haloween_restart") UserData::AddPaidRun();
    UserData::CacheLastPayDateNow();
    UserData::CacheSpendUSD(item.defaultPrice);
    UserData::CacheBuyedInapp(item.inappId);
}

}  // namespace game
