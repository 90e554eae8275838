#include "game/profile/wallet.h"

#include <algorithm>

#include "game/profile/balance.h"
#include "game/settings/game_settings.h"
#include "platform/wall_clock.h"

namespace game {
namespace {

void Gain(int UserGeneralModel::*balance, ResourcesType type, int count, TAnalyticsResourceFlowPlace place) {
    int& owned = Profile().general.*balance;
    owned = AddToBalance(owned, count);
    SaveProfile();
    ProfileStore::Current()->Host().OnResourceGained({place, count, type});
}

bool Spend(int UserGeneralModel::*balance, ResourcesType type, int count, CoinsSpendTargetKind target) {
    int& owned = Profile().general.*balance;
    if (owned < count) return false;
    owned = AddToBalance(owned, -std::int64_t{count});
    ProfileStore::Current()->Host().OnResourceSpent({target, count, type});
    SaveProfile();
    return true;
}

}  // namespace

int Wallet::CoinsCount() { return Profile().general.coins; }

void Wallet::AddCoins(int count, TAnalyticsResourceFlowPlace place) {
    Gain(&UserGeneralModel::coins, ResourcesType::Coins, count, place);
}

bool Wallet::SpendCoins(int count, CoinsSpendTargetKind target) {
    return Spend(&UserGeneralModel::coins, ResourcesType::Coins, count, target);
}

int Wallet::CrystalsCount() { return Profile().general.crystals; }

void Wallet::AddCrystals(int count, TAnalyticsResourceFlowPlace place) {
    Gain(&UserGeneralModel::crystals, ResourcesType::Crystals, count, place);
}

bool Wallet::SpendCrystals(int count, CoinsSpendTargetKind target) {
    return Spend(&UserGeneralModel::crystals, ResourcesType::Crystals, count, target);
}

std::int64_t Wallet::LastPayDate() { return Profile().general.lastPayDate; }

void Wallet::CacheLastPayDateNow() {
    Profile().general.lastPayDate = GameSettings::Timestamp();
    SaveProfile();
}

float Wallet::TotalSpendUSD() { return Profile().general.totalSpendUSD; }

void Wallet::CacheSpendUSD(float price) {
    float& total = Profile().general.totalSpendUSD;
    total = std::max(total, 0.0F) + price;
    SaveProfile();
}

bool Wallet::MadeAtLeastOneInApp() { return Profile().general.lastPayDate > 0; }

bool Wallet::IsDonater() {
    const auto sincePaid = platform::WallClock::LocalNow() - GameSettings::StampToLocalDateTime(LastPayDate());
    return std::chrono::duration_cast<std::chrono::days>(sincePaid).count() <= MaxDaysSinceLastPayForDonater;
}

bool Wallet::IsInappBuyed(const std::string& product) {
    const UserProgressModel* profile = LoadedProfile();
    return profile && std::ranges::count(profile->general.buyedInapps, product) > 0;
}

void Wallet::CacheBuyedInapp(const std::string& product) {
    if (!LoadedProfile()) return;
    Profile().general.buyedInapps.push_back(product);
    SaveProfile();
}

void Wallet::ClearCachedInapps() {
    if (!LoadedProfile()) return;
    Profile().general.buyedInapps.clear();
    SaveProfile();
}

std::string Wallet::GetLastInappId() {
    const UserProgressModel* profile = LoadedProfile();
    return profile && !profile->general.buyedInapps.empty() ? profile->general.buyedInapps.back() : "";
}

std::vector<std::string>& Wallet::RewardedOrderIds() { return Profile().bonuses.rewardedOrderIds; }

}  // namespace game
