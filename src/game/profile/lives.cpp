#include "game/profile/lives.h"

#include <algorithm>

#include "game/profile/balance.h"
#include "game/profile/level_progress.h"
#include "game/profile/profile_store.h"
#include "game/settings/game_clock.h"
#include "game/settings/game_settings.h"

namespace game {

int Lives::GetLivesCount() { return Profile().general.lives.livesCount; }
std::int64_t Lives::LastLivesIncrementDate() { return Profile().general.lives.lastIncDate; }

void Lives::CacheLastIncLiveDate(std::int64_t date) {
    Profile().general.lives.lastIncDate = date;
    SaveProfile();
}

void Lives::AddLives(int count, bool cacheIncTime) {
    int& lives = Profile().general.lives.livesCount;
    const bool wasFull = lives == MaxLives;
    lives = std::clamp(AddToBalance(lives, count), 0, MaxLives);
    if (lives == MaxLives || (wasFull && count < 0) || cacheIncTime) CacheLastIncLiveDate(PlainTimestamp());
    OnLivesChanged().Raise();
    SaveProfile();
}

platform::Event<>& Lives::OnLivesChanged() {
    static platform::Event<> changed;
    return changed;
}

std::int64_t Lives::GetInfinityLivesDate() { return Profile().general.lives.infinityLivesDate; }
bool Lives::IsHaveInfinityLives() { return GameSettings::Timestamp() < GetInfinityLivesDate(); }

void Lives::AddInfinityLives(std::int64_t duration) {
    Profile().general.lives.infinityLivesDate =
        GameSettings::Timestamp() + (duration == -1 ? InfinityLivesDuration : duration);
    SaveProfile();
}

void Lives::OnLevelLose(bool minusLive) {
    if (minusLive && !IsHaveInfinityLives()) AddLives(-1, false);
    ProfileStore::Current()->Host().ResetWinStreak();
    LevelProgress::LevelLoseState = true;
}

}  // namespace game
