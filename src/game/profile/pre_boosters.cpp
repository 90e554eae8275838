/*
 * Moves pre-boosters between three stores in the profile: owned counts, armed counts and
 * flyingRewards, which holds the player's own while a level takes them along. A flag per type
 * tells that one of the armed was a gift, and OwnArmed() leaves that one out whenever something
 * goes back to the player. Changes go through ChangeProfile() and are saved, except at the start,
 * in DataMigration().
 */
#include "game/profile/pre_boosters.h"

#include <algorithm>

#include "game/profile/level_progress.h"
#include "game/profile/profile.h"
#include "game/records/balance.h"
#include "game/records/reward_traits.h"

namespace game {
namespace {

using Type = PreBoosterType;

// A type without an entry starts at the count itself, or at 0 when that is negative. Gaining some
// also opens the type.
void AddOwned(M3ProgressModel& progress, Type type, int count) {
    const bool isNew = !progress.preBonusesCount.Has(type);
    int& owned = progress.preBonusesCount.Ensure(type);
    owned = isNew ? std::max(count, 0) : AddToBalance(owned, count);
    if (count > 0) progress.preBonusesOpenedState.Ensure(type) = true;
}

void AddArmed(Type type, int count) {
    int& armed = ChangeProfile().progress.preBonusesInt.Ensure(type);
    armed = count == 0 ? 0 : AddToBalance(armed, count);
}

// With 3 armed and the gift flag set, 2 are the player's own. With 0 armed and the flag set this
// is -1, so callers test for more than 0.
int OwnArmed(const M3ProgressModel& progress, Type type) {
    return progress.preBonusesInt.Get(type) - (progress.winStreakBonuses.Get(type) ? 1 : 0);
}

// The own ones are counted before the armed counts and flags are cleared, as both are needed for
// that. A second call finds nothing armed and gives nothing.
void Disarm(M3ProgressModel& progress) {
    for (const RewardTraits& reward : PreBoosters())
        if (const int own = OwnArmed(progress, reward.preBooster); own > 0) AddOwned(progress, reward.preBooster, own);
    for (auto& [type, armed] : progress.preBonusesInt) armed = 0;
    for (auto& [type, isGiven] : progress.winStreakBonuses) isGiven = false;
}

// The entry under the type; a missing one is added and saved.
template <typename Value>
Value GetSaved(platform::OrderedMap<Type, Value> M3ProgressModel::*map, Type type) {
    // Before the load there is nowhere to store an entry, so the answer is the default value.
    if (!LoadedProfile()) return Value();
    const Value* entry = (Profile().progress.*map).Find(type);
    return entry ? *entry : (ChangeProfile().progress.*map).Ensure(type);
}

}  // namespace

int UserData::GetPreBoosterCountByType(Type type) { return Profile().progress.preBonusesCount.Get(type); }
void UserData::AddPreBoosterCount(Type type, int count) { AddOwned(ChangeProfile().progress, type, count); }

bool UserData::IsPreBoosterOpenedByType(Type type) { return GetSaved(&M3ProgressModel::preBonusesOpenedState, type); }

void UserData::SetPreBoosterOpenedByType(Type type, bool isOpened) {
    if (LoadedProfile()) ChangeProfile().progress.preBonusesOpenedState.Ensure(type) = isOpened;
}

int UserData::IsHavePreBonusByType(Type type) { return GetSaved(&M3ProgressModel::preBonusesInt, type); }

void UserData::AddPreBonusByType(Type type, int count) {
    if (LoadedProfile()) AddArmed(type, count);
}

void UserData::AddWinStreakBooster(Type type, int count) {
    AddArmed(type, count);
    SetWinStreakBonusStatus(type, count != 0);
}

bool UserData::IsHaveWinStreak(Type type) { return Profile().progress.winStreakBonuses.Get(type); }

void UserData::SetWinStreakBonusStatus(Type type, bool isFromWinStreak) {
    ChangeProfile().progress.winStreakBonuses.Ensure(type) = isFromWinStreak;
}

// Pre-boosters that were bought together with moves don't come back themselves: RefundOfLevel is the price of both.
void UserData::TakePreBonusAlong(Type type) {
    // The amount is set, not added, so a repeated call for the same level doesn't double what
    // waits.
    const int own = LoadedProfile() ? OwnArmed(Profile().progress, type) : 0;
    if (own <= 0 || RefundOfLevel() > 0) return;
    for (const RewardTraits& reward : PreBoosters())
        if (reward.preBooster == type) ChangeProfile().progress.flyingRewards.Ensure(reward.type) = own;
}

void UserData::EndTakingPreBonusAlong(Type type) {
    for (const RewardTraits& reward : PreBoosters())
        if (reward.preBooster == type && Profile().progress.flyingRewards.Has(reward.type))
            ChangeProfile().progress.flyingRewards.Remove(reward.type);
}

void UserData::GiveBackPreBonuses() {
    for (const RewardTraits& reward : PreBoosters()) {
        // The entry is removed once its amount is owned again, so a second call can't pay it out
        // twice.
        const int waiting = Profile().progress.flyingRewards.Get(reward.type);
        if (waiting > 0) AddPreBoosterCount(reward.preBooster, waiting);
        EndTakingPreBonusAlong(reward.preBooster);
    }
}

void UserData::DisarmPreBoosters() { Disarm(ChangeProfile().progress); }

void UserData::DataMigration() {
    M3ProgressModel& progress = ChangeProfileWithoutSaving().progress;
    Disarm(progress);

    // Older profiles keep what is armed as flags.
    if (progress.preBonuses.empty()) return;
    // Comes after Disarm(), so the old flags stay armed as 1 or 0 instead of going back to the
    // owned. Emptying them makes this happen once.
    progress.preBonusesInt.clear();
    for (const auto& [type, isArmed] : progress.preBonuses) progress.preBonusesInt.Ensure(type) = isArmed ? 1 : 0;
    progress.preBonuses.clear();
}

}  // namespace game
