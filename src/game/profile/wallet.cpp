/*
 * Keeps the player's coins and crystals, the time and sum of payments, and the products bought.
 * Both currencies go through Gain and Spend, which get the member to change as a pointer, so one
 * set of limits and reports holds for either. Reads go through Profile() and changes through
 * ChangeProfile(), and a changed balance is then reported to the host.
 */
#include "game/profile/wallet.h"

#include <algorithm>
#include <optional>

#include "game/profile/profile_store.h"
#include "game/records/balance.h"
#include "game/settings/game_settings.h"
#include "platform/wall_clock.h"

namespace game {
namespace {

// An offer of several products has no id of its own. It is kept as null.
std::optional<std::string> Kept(const std::string& product) {
    return product.empty() ? std::nullopt : std::optional(product);
}

void Gain(int UserGeneralModel::*balance, ResourcesType type, int count, TAnalyticsResourceFlowPlace place) {
    int& owned = ChangeProfile().general.*balance;
    owned = AddToBalance(owned, count);
    ProfileStore::Current()->Host().OnResourceGained({place, count, type});
}

bool Spend(int UserGeneralModel::*balance, ResourcesType type, int count, CoinsSpendTargetKind target) {
    // The test reads through Profile(), so a refusal changes no balance and reports nothing. A
    // price equal to the balance passes and leaves 0.
    if (Profile().general.*balance < count) return false;
    int& owned = ChangeProfile().general.*balance;
    // Widened before the minus, since the smallest int has no counterpart above zero.
    owned = AddToBalance(owned, -std::int64_t{count});
    ProfileStore::Current()->Host().OnResourceSpent({target, count, type});
    return true;
}

}  // namespace

int UserData::CoinsCount() { return Profile().general.coins; }

void UserData::AddCoins(int count, TAnalyticsResourceFlowPlace place) {
    Gain(&UserGeneralModel::coins, ResourcesType::Coins, count, place);
}

bool UserData::SpendCoins(int count, CoinsSpendTargetKind target) {
    return Spend(&UserGeneralModel::coins, ResourcesType::Coins, count, target);
}

int UserData::CrystalsCount() { return Profile().general.crystals; }

void UserData::AddCrystals(int count, TAnalyticsResourceFlowPlace place) {
    Gain(&UserGeneralModel::crystals, ResourcesType::Crystals, count, place);
}

bool UserData::SpendCrystals(int count, CoinsSpendTargetKind target) {
    return Spend(&UserGeneralModel::crystals, ResourcesType::Crystals, count, target);
}

std::int64_t UserData::LastPayDate() { return Profile().general.lastPayDate; }
void UserData::CacheLastPayDateNow() { ChangeProfile().general.lastPayDate = GameSettings::Timestamp(); }

float UserData::TotalSpendUSD() { return Profile().general.totalSpendUSD; }

void UserData::CacheSpendUSD(float price) { ChangeProfile().general.totalSpendUSD += price; }

bool UserData::MadeAtLeastOneInApp() { return LastPayDate() > 0; }

bool UserData::IsDonater() {
    const auto sincePaid = platform::WallClock::LocalNow() - GameSettings::StampToLocalDateTime(LastPayDate());
    // Cut to whole days: 7 days and 23 hours count as 7 and still pass, 8 full days do not.
    return std::chrono::duration_cast<std::chrono::days>(sincePaid).count() <= MaxDaysSinceLastPayForDonater;
}

bool UserData::IsInappBuyed(const std::string& product) {
    // Null equals null, so an empty product matches once an offer without an id is in the list.
    return LoadedProfile() && std::ranges::count(Profile().general.buyedInapps, Kept(product)) > 0;
}

void UserData::CacheBuyedInapp(const std::string& product) {
    // Appended even when it is there already, which keeps the latest purchase at the back for
    // GetLastInappId.
    if (LoadedProfile()) ChangeProfile().general.buyedInapps.push_back(Kept(product));
}

void UserData::ClearCachedInapps() {
    if (LoadedProfile()) ChangeProfile().general.buyedInapps.clear();
}

std::string UserData::GetLastInappId() {
    const UserProgressModel* profile = LoadedProfile();
    // Empty stands for three cases: no profile is loaded, nothing is listed, or the last purchase
    // had no id.
    return profile && !profile->general.buyedInapps.empty() ? profile->general.buyedInapps.back().value_or("") : "";
}

const std::vector<std::string>& UserData::RewardedOrderIds() { return Profile().bonuses.rewardedOrderIds; }
void UserData::AddRewardedOrderId(const std::string& order, const std::string& product) {
    UserProgressModel& profile = ChangeProfile();
    profile.bonuses.rewardedOrderIds.push_back(order);
    // The order is listed by now, so an empty product leaves out only the entry in paidOrders.
    if (product.empty()) return;
    if (!profile.paidOrders) profile.paidOrders.emplace();
    profile.paidOrders->Ensure(order) = product;
}

}  // namespace game
