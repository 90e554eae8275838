/*
 * Reads the saved profile and keeps coins, crystals and lives. Amounts are added through
 * AddToBalance, and a spend is refused before anything changes. Lives also carry a date, which is
 * set when they are full, when a loss from full begins the recovery, or when the caller asks for
 * it.
 */
#include "framework/profile/client/user_data.h"

#include <algorithm>

#include "game/records/balance.h"
#include "game/settings/game_clock.h"

namespace framework::client {

using namespace game;

// Registered twice, version 1 would also come after later ones, and MigrateToLatest would end with it.
void UserData::Config() {
    if (!Migration::GetTypeForVersion(1)) Migration::RegisterType<ProfileV1>(1);
}

Migration::Profile UserData::DeserializeProfile(const std::string& json, int version) {
    // Null stands both for a version other than 1 and for text that can't be read as this profile.
    if (version != 1) return nullptr;
    std::optional<ProfileV1> profile = ReadSaved<ProfileV1>(json);
    return profile ? std::make_unique<ProfileV1>(std::move(*profile)) : nullptr;
}

UserLevelsABTests UserData::GetUserLevelABTest() {
    return HasProfile() ? Part<UserABTests>().userLevelsABTest : UserLevelsABTests::Old;
}

// ---- Currencies and lives

void UserData::AddCoins(int count, TAnalyticsResourceFlowPlace) {
    General().coins = AddToBalance(General().coins, count);
    OnUserDataChanged();
}

void UserData::AddCrystals(int count, TAnalyticsResourceFlowPlace) {
    General().crystals = AddToBalance(General().crystals, count);
    OnUserDataChanged();
}

bool UserData::Spend(int& balance, int count) {
    if (balance < count) return false;
    // The count is widened before its sign is turned, as the negative of the lowest int doesn't
    // fit in an int.
    balance = AddToBalance(balance, -std::int64_t{count});
    OnUserDataChanged();
    return true;
}

bool UserData::SpendCoins(int count, CoinsSpendTargetKind) { return Spend(General().coins, count); }
bool UserData::SpendCrystals(int count, CoinsSpendTargetKind) { return Spend(General().crystals, count); }

void UserData::AddLives(int livesCount, bool cacheIncTime) {
    int& lives = General().lives.livesCount;
    const int before = lives;
    lives = std::clamp(AddToBalance(lives, livesCount), 0, MaxLives);
    // Only a loss from full lives starts the date anew. A further loss keeps it, so the time
    // already waited isn't lost.
    const bool beginsToRecover = before == MaxLives && livesCount < 0;
    if (lives == MaxLives || beginsToRecover || cacheIncTime) CacheLastIncLiveDate(PlainTimestamp());
    OnUserDataChanged();
}

void UserData::CacheLastIncLiveDate(std::int64_t date) {
    General().lives.lastIncDate = date;
    OnUserDataChanged();
}

}  // namespace framework::client
