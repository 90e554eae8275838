/*
 * Counts the player's lives and the time during which they are unlimited. AddLives changes the
 * count, sets the date from which the next life is reckoned, and raises OnLivesChanged; a lost
 * level goes through it unless infinity lives run.
 */
#include "game/profile/lives.h"

#include <algorithm>

#include "game/profile/level_progress.h"
#include "game/profile/paid_time.h"
#include "game/profile/profile_store.h"
#include "game/records/balance.h"
#include "game/settings/game_clock.h"
#include "game/settings/game_settings.h"

namespace game {

int UserData::GetLivesCount() { return Profile().general.lives.livesCount; }
std::int64_t UserData::LastLivesIncrementDate() { return Profile().general.lives.lastIncDate; }
void UserData::CacheLastIncLiveDate(std::int64_t date) { ChangeProfile().general.lives.lastIncDate = date; }

void UserData::AddLives(int count, bool cacheIncTime) {
    int& lives = ChangeProfile().general.lives.livesCount;
    const bool wasFull = lives == MaxLives;
    lives = std::clamp(AddToBalance(lives, count), 0, MaxLives);
    // The date restarts when the lives are full or the first one is lost from full. A further loss
    // leaves it alone, so the time already waited for the next life isn't thrown away.
    if (lives == MaxLives || (wasFull && count < 0) || cacheIncTime) CacheLastIncLiveDate(PlainTimestamp());
    OnLivesChanged().Raise();
}

platform::Event<>& UserData::OnLivesChanged() {
    static platform::Event<> changed;
    return changed;
}

std::int64_t UserData::GetInfinityLivesDate() { return Profile().general.lives.infinityLivesDate; }
bool UserData::IsHaveInfinityLives() { return GameSettings::Timestamp() < GetInfinityLivesDate(); }

void UserData::AddInfinityLives(std::int64_t duration) {
    const std::int64_t end = GameSettings::Timestamp() + (duration == -1 ? InfinityLivesDuration : duration);
    NotePaidEnd(PaidTime::InfinityLives, end);
    std::int64_t& known = ChangeProfile().general.lives.infinityLivesDate;
    // With now at 1000, the usual duration ends at 8200; a known end of 9000 would stay.
    known = std::max(known, end);  // those that last longer go on
}

void UserData::OnLevelLose(bool minusLive) {
    if (minusLive && !IsHaveInfinityLives()) AddLives(-1, false);
    // Resetting the streak and marking the loss don't depend on whether a life was taken.
    ProfileStore::Current()->Host().ResetWinStreak();
    LevelLoseState = true;
}

}  // namespace game
