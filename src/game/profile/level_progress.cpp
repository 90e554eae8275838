/*
 * Tracks the current level, whether it runs, and the attempts on each kind of level path. Reads
 * that may come early check LoadedProfile and answer with a fallback, while path counters are read
 * through PathOf and written through ChangePath. Assigning IsLevelStarted also clears the refund
 * and gives back the pre-bonuses, which ties the level's state to the paid things around it.
 */
#include "game/profile/level_progress.h"

#include "game/profile/pre_boosters.h"
#include "game/profile/profile_store.h"
#include "game/records/balance.h"
#include "game/settings/game_settings.h"

namespace game {
namespace {

// A missing path is made as a new one, and stored with the next change.
const LevelsPathProgress& PathOf(M3LevelKind kind) {
    return ChangeProfileWithoutSaving().progress.levelsProgress.Ensure(kind);
}

LevelsPathProgress& ChangePath(M3LevelKind kind) { return ChangeProfile().progress.levelsProgress.Ensure(kind); }

}  // namespace

int UserData::GetLevelIndex() { return LoadedProfile() ? Profile().progress.levelIndex : 0; }
void UserData::SetLevelIndex(int index) { ChangeProfile().progress.levelIndex = index; }
// AddToBalance keeps the index at the largest int instead of overflowing.
void UserData::IncreaseLevelIndex() { SetLevelIndex(AddToBalance(GetLevelIndex(), 1)); }
void UserData::DecreaseLevelIndex() { SetLevelIndex(AddToBalance(GetLevelIndex(), -1)); }

bool UserData::IsLevelStartedValue::operator()() const { return LoadedProfile() && Profile().progress.isLevelStarted; }

void UserData::IsLevelStartedValue::operator=(bool isStarted) const {
    if (!LoadedProfile()) return;
    M3ProgressModel& progress = ChangeProfile().progress;
    progress.isLevelStarted = isStarted;
    // Ending a level leaves the timestamp alone, so LevelStartTimestamp still tells when the last
    // one began.
    if (isStarted) progress.levelStartedTimestamp = GameSettings::Timestamp();
    // Happens on starting and on ending alike, so whoever needs the old refund must read it before
    // assigning IsLevelStarted.
    SetRefundOfLevel(0);
    GiveBackPreBonuses();
}

std::int64_t UserData::LevelStartTimestamp() { return LoadedProfile() ? Profile().progress.levelStartedTimestamp : -1; }

int UserData::RefundOfLevel() {
    // The refund has no field of its own: it is the Crystal entry among the flying rewards, and so
    // is saved with them. Other code that changes that entry changes the refund.
    return LoadedProfile() ? Profile().progress.flyingRewards.Get(RewardType::Crystal) : 0;
}

void UserData::SetRefundOfLevel(int crystals) {
    // Also covers a profile that isn't loaded: RefundOfLevel then answers 0, and clearing the
    // refund ends here.
    if (crystals == RefundOfLevel()) return;
    auto& flying = ChangeProfile().progress.flyingRewards;
    // The new amount replaces the old one and isn't added: going from 10 to 6 leaves 6, and 0
    // leaves no entry.
    flying.Remove(RewardType::Crystal);
    if (crystals > 0) flying.Ensure(RewardType::Crystal) = crystals;
}

bool UserData::IsFirstLaunchValue::operator()() const { return LoadedProfile() && Profile().progress.IsFirstLaunch; }

void UserData::IsFirstLaunchValue::operator=(bool isFirst) const {
    if (LoadedProfile()) ChangeProfileWithoutSaving().progress.IsFirstLaunch = isFirst;
}

// Here -1 means that no profile is loaded. With one loaded, a kind not played yet gets its path
// made by the question itself.
int UserData::AttemptCountForM3LevelKind(M3LevelKind kind) { return LoadedProfile() ? PathOf(kind).attemptsCount : -1; }

void UserData::SetAttemptCountForM3LevelKind(M3LevelKind kind, int count) { ChangePath(kind).attemptsCount = count; }

void UserData::IncAttemptCountForM3LevelKind(M3LevelKind kind) {
    SetAttemptCountForM3LevelKind(kind, AddToBalance(PathOf(kind).attemptsCount, 1));
}

int UserData::RealAttemptCountForM3LevelKind(M3LevelKind kind) {
    return LoadedProfile() ? PathOf(kind).realAttemptsCount : -1;
}

void UserData::SetRealAttemptCountForM3LevelKind(M3LevelKind kind, int count) {
    ChangePath(kind).realAttemptsCount = count;
}

void UserData::IncRealAttemptCountForM3LevelKind(M3LevelKind kind) {
    SetRealAttemptCountForM3LevelKind(kind, AddToBalance(PathOf(kind).realAttemptsCount, 1));
}

int UserData::GetLastPlayedLevelIndexForM3LevelKind(M3LevelKind kind) { return PathOf(kind).lastPlayedLevelIndex; }

void UserData::SetLastPlayedLevelIndexForM3LevelKind(M3LevelKind kind, int index) {
    ChangePath(kind).lastPlayedLevelIndex = index;
}

void UserData::SendLevelStartEvent(M3LevelKind levelKind, int levelIndex, int realAttempt) {
    ProfileStore::Current()->Host().OnLevelStarted(levelKind, levelIndex, realAttempt);
}

bool UserData::IsCurrentLevelAdUsed(int levelId) {
    // Uses Find and not PathOf, so that asking makes no path; a missing one means that no video
    // was watched.
    const LevelsPathProgress* path = Profile().progress.levelsProgress.Find(M3LevelKind::Main);
    return path && path->mLevelAd.Get(levelId);
}

void UserData::SetCurrentLevelAdUsage(int levelId, bool isUsed) {
    ChangeProfileWithoutSaving().progress.levelsProgress.Ensure(M3LevelKind::Main).mLevelAd.Ensure(levelId) = isUsed;
}

}  // namespace game
