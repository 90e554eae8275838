#include "game/profile/level_progress.h"

#include "game/profile/balance.h"
#include "game/settings/game_settings.h"

namespace game {
namespace {

LevelsPathProgress& PathOf(M3LevelKind kind) { return Profile().progress.levelsProgress.Ensure(kind); }

void Store(M3LevelKind kind, int LevelsPathProgress::*member, int value) {
    PathOf(kind).*member = value;
    SaveProfile();
}

}  // namespace

int LevelProgress::GetLevelIndex() { return LoadedProfile() ? Profile().progress.levelIndex : 0; }

void LevelProgress::SetLevelIndex(int index) {
    Profile().progress.levelIndex = index;
    SaveProfile();
}

void LevelProgress::IncreaseLevelIndex() { SetLevelIndex(AddToBalance(GetLevelIndex(), 1)); }
void LevelProgress::DecreaseLevelIndex() { SetLevelIndex(AddToBalance(GetLevelIndex(), -1)); }

bool LevelProgress::GetIsLevelStarted() { return LoadedProfile() && Profile().progress.isLevelStarted; }

void LevelProgress::SetIsLevelStarted(bool isStarted) {
    if (!LoadedProfile()) return;
    Profile().progress.isLevelStarted = isStarted;
    if (isStarted) Profile().progress.levelStartedTimestamp = GameSettings::Timestamp();
    SaveProfile();
}

std::int64_t LevelProgress::LevelStartTimestamp() {
    return LoadedProfile() ? Profile().progress.levelStartedTimestamp : -1;
}

bool LevelProgress::GetIsFirstLaunch() { return LoadedProfile() && Profile().progress.IsFirstLaunch; }

void LevelProgress::SetIsFirstLaunch(bool isFirst) {
    if (LoadedProfile()) Profile().progress.IsFirstLaunch = isFirst;
}

int LevelProgress::AttemptCountForM3LevelKind(M3LevelKind kind) {
    return LoadedProfile() ? PathOf(kind).attemptsCount : -1;
}

void LevelProgress::SetAttemptCountForM3LevelKind(M3LevelKind kind, int count) {
    Store(kind, &LevelsPathProgress::attemptsCount, count);
}

void LevelProgress::IncAttemptCountForM3LevelKind(M3LevelKind kind) {
    SetAttemptCountForM3LevelKind(kind, AddToBalance(PathOf(kind).attemptsCount, 1));
}

int LevelProgress::RealAttemptCountForM3LevelKind(M3LevelKind kind) {
    return LoadedProfile() ? PathOf(kind).realAttemptsCount : -1;
}

void LevelProgress::SetRealAttemptCountForM3LevelKind(M3LevelKind kind, int count) {
    Store(kind, &LevelsPathProgress::realAttemptsCount, count);
}

void LevelProgress::IncRealAttemptCountForM3LevelKind(M3LevelKind kind) {
    SetRealAttemptCountForM3LevelKind(kind, AddToBalance(PathOf(kind).realAttemptsCount, 1));
}

int LevelProgress::GetLastPlayedLevelIndexForM3LevelKind(M3LevelKind kind) { return PathOf(kind).lastPlayedLevelIndex; }

void LevelProgress::SetLastPlayedLevelIndexForM3LevelKind(M3LevelKind kind, int index) {
    Store(kind, &LevelsPathProgress::lastPlayedLevelIndex, index);
}

bool LevelProgress::IsCurrentLevelAdUsed(int levelId) {
    const LevelsPathProgress* path = Profile().progress.levelsProgress.Find(M3LevelKind::Main);
    return path && path->mLevelAd.Get(levelId);
}

void LevelProgress::SetCurrentLevelAdUsage(int levelId, bool isUsed) {
    PathOf(M3LevelKind::Main).mLevelAd.Ensure(levelId) = isUsed;
}

}  // namespace game
