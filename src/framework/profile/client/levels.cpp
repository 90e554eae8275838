/*
 * Reads and changes what the profile knows of levels, cached rewards, boosters and pre-boosters.
 * Several getters answer with a default when there is no profile, while many setters expect one. A
 * pre-booster has three separate entries under its type: how many are owned, how many are armed
 * and whether it is opened. Entries are made on first use, so some questions also write to the
 * profile.
 */
#include <algorithm>

#include "framework/profile/client/user_data.h"
#include "game/records/balance.h"

namespace framework::client {

using namespace game;

// Without a profile the level is 0, whereas the attempt counts below answer -1, which tells
// "unknown" from "not tried yet".
int UserData::GetLevelIndex() { return HasProfile() ? Progress().levelIndex : 0; }

void UserData::SetLevelIndex(int index) {
    Progress().levelIndex = index;
    OnUserDataChanged();
}

bool UserData::IsFirstLaunch() { return HasProfile() && Progress().IsFirstLaunch; }

void UserData::SetIsFirstLaunch(bool isFirst) {
    if (HasProfile()) Progress().IsFirstLaunch = isFirst;
}

// ---- How levels were played

int UserData::AttemptCountForM3LevelKind(M3LevelKind kind) { return HasProfile() ? PathOf(kind).attemptsCount : -1; }

void UserData::IncAttemptCountForM3LevelKind(M3LevelKind kind) {
    ++PathOf(kind).attemptsCount;
    OnUserDataChanged();
}

int UserData::RealAttemptCountForM3LevelKind(M3LevelKind kind) {
    return HasProfile() ? PathOf(kind).realAttemptsCount : -1;
}

void UserData::SetRealAttemptCountForM3LevelKind(M3LevelKind kind, int count) {
    PathOf(kind).realAttemptsCount = count;
    OnUserDataChanged();
}

void UserData::IncRealAttemptCountForM3LevelKind(M3LevelKind kind) {
    SetRealAttemptCountForM3LevelKind(kind, PathOf(kind).realAttemptsCount + 1);
}

int UserData::GetLastPlayedLevelIndexForM3LevelKind(M3LevelKind kind) { return PathOf(kind).lastPlayedLevelIndex; }

void UserData::SetLastPlayedLevelIndexForM3LevelKind(M3LevelKind kind, int index) {
    PathOf(kind).lastPlayedLevelIndex = index;
    OnUserDataChanged();
}

bool UserData::IsCurrentLevelAdUsed(int levelId) {
    // Find is used instead of PathOf, so that asking doesn't add a path to the profile.
    const LevelsPathProgress* path = Progress().levelsProgress.Find(M3LevelKind::Main);
    return path && path->mLevelAd.Get(levelId);
}

void UserData::SetCurrentLevelAdUsage(int levelId, bool isUsed) {
    PathOf(M3LevelKind::Main).mLevelAd.Ensure(levelId) = isUsed;
}

// ---- Rewards

void UserData::CacheReward(RewardType type, int count, bool overrideVal) {
    int& cached = Progress().cachedRewards.Ensure(type);
    // With 3 cached, a count of 2 makes 5, or 2 when it overrides.
    cached = overrideVal ? count : AddToBalance(cached, count);
    OnUserDataChanged();
}

void UserData::RemoveCachedReward(RewardType type) {
    if (Progress().cachedRewards.Remove(type)) OnUserDataChanged();
}

void UserData::RemoveCachedReward() {
    if (Progress().cachedRewards.empty()) return;
    Progress().cachedRewards.clear();
    OnUserDataChanged();
}

// ---- Boosters

int UserData::GetBoosterCountByKind(M3BoosterKind kind) {
    // Without a profile one booster is reported, and BoosterIsViewed says yes as well;
    // pre-boosters give 0 and false in that case.
    if (!HasProfile()) return 1;
    const M3BoosterModel* booster = FindRecord(Progress().boosters, &M3BoosterModel::kind, kind);
    return booster ? booster->count : 0;
}

bool UserData::BoosterIsViewed(M3BoosterKind kind) {
    // Having a record is what counts as viewed, even with a count of 0. SetBoosterCount makes that
    // record, so it also marks the booster as viewed.
    return !HasProfile() || FindRecord(Progress().boosters, &M3BoosterModel::kind, kind);
}

void UserData::AddBoosterCount(M3BoosterKind kind, int count, TAnalyticsResourceFlowPlace) {
    if (HasProfile()) SetBoosterCount(kind, AddToBalance(GetBoosterCountByKind(kind), count));
}

void UserData::SetBoosterCount(M3BoosterKind kind, int count) {
    EnsureRecord(Progress().boosters, &M3BoosterModel::kind, kind).count = count;
    OnUserDataChanged();
}

int UserData::IsHavePreBonusByType(PreBoosterType type) {
    if (!HasProfile()) return 0;
    // This has to be asked before Ensure, which makes the entry; afterwards a new one couldn't be
    // told from an old one, and the save below would be lost.
    const bool isNew = !Progress().preBonusesInt.Has(type);
    const int armed = Progress().preBonusesInt.Ensure(type);
    if (isNew) OnUserDataChanged();
    return armed;
}

void UserData::AddPreBonusByType(PreBoosterType type, int val) {
    if (!HasProfile()) return;
    int& armed = Progress().preBonusesInt.Ensure(type);
    // Zero is a command here and not an amount: with 2 armed, 3 makes 5 and 0 makes 0.
    armed = val == 0 ? 0 : AddToBalance(armed, val);
    OnUserDataChanged();
}

bool UserData::IsPreBoosterOpenedByType(PreBoosterType type) {
    if (!HasProfile()) return false;
    // The first question about a type stores false and saves it, so that the entry exists from
    // then on.
    if (!Progress().preBonusesOpenedState.Has(type)) SetPreBoosterOpenedByType(type, false);
    return Progress().preBonusesOpenedState.Get(type);
}

void UserData::SetPreBoosterOpenedByType(PreBoosterType type, bool val) {
    if (!HasProfile()) return;
    Progress().preBonusesOpenedState.Ensure(type) = val;
    OnUserDataChanged();
}

void UserData::AddPreBoosterCount(PreBoosterType type, int count) {
    // A type without an entry starts at no less than 0: a first count of -2 is stored as 0.
    if (int* owned = Progress().preBonusesCount.Find(type))
        *owned = AddToBalance(*owned, count);
    else
        Progress().preBonusesCount.Ensure(type) = std::max(count, 0);
    // A gain opens the pre-booster, but using some up doesn't close it again. The call below is
    // still needed for counts of 0 or less, which skip this one.
    if (count > 0) SetPreBoosterOpenedByType(type, true);
    OnUserDataChanged();
}

}  // namespace framework::client
