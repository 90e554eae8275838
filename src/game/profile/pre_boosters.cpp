#include "game/profile/pre_boosters.h"

#include <algorithm>

#include "game/profile/balance.h"

namespace game {
namespace {

using Type = PreBoosterType;

void AddOwned(M3ProgressModel& progress, Type type, int count) {
    const bool isNew = !progress.preBonusesCount.Has(type);
    int& owned = progress.preBonusesCount.Ensure(type);
    owned = isNew ? std::max(count, 0) : AddToBalance(owned, count);
    if (count > 0) progress.preBonusesOpenedState.Ensure(type) = true;
}

void AddArmed(Type type, int count) {
    int& armed = Profile().progress.preBonusesInt.Ensure(type);
    armed = count == 0 ? 0 : AddToBalance(armed, count);
}

// The entry under the type; a missing one is added and saved.
template <typename Value>
Value GetSaved(platform::OrderedMap<Type, Value> M3ProgressModel::*map, Type type) {
    if (!LoadedProfile()) return Value();
    auto& entries = Profile().progress.*map;
    if (!entries.Has(type)) {
        entries.Ensure(type);
        SaveProfile();
    }
    return entries.Get(type);
}

}  // namespace

int PreBoosters::GetPreBoosterCountByType(Type type) { return Profile().progress.preBonusesCount.Get(type); }

void PreBoosters::AddPreBoosterCount(Type type, int count) {
    AddOwned(Profile().progress, type, count);
    SaveProfile();
}

bool PreBoosters::IsPreBoosterOpenedByType(Type type) {
    return GetSaved(&M3ProgressModel::preBonusesOpenedState, type);
}

void PreBoosters::SetPreBoosterOpenedByType(Type type, bool isOpened) {
    if (!LoadedProfile()) return;
    Profile().progress.preBonusesOpenedState.Ensure(type) = isOpened;
    SaveProfile();
}

int PreBoosters::IsHavePreBonusByType(Type type) { return GetSaved(&M3ProgressModel::preBonusesInt, type); }

void PreBoosters::AddPreBonusByType(Type type, int count) {
    if (!LoadedProfile()) return;
    AddArmed(type, count);
    SaveProfile();
}

void PreBoosters::AddWinStreakBooster(Type type, int count) {
    AddArmed(type, count);
    Profile().progress.winStreakBonuses.Ensure(type) = count != 0;
    SaveProfile();
}

bool PreBoosters::IsHaveWinStreak(Type type) { return Profile().progress.winStreakBonuses.Get(type); }

void PreBoosters::SetWinStreakBonusStatus(Type type, bool isFromWinStreak) {
    Profile().progress.winStreakBonuses.Ensure(type) = isFromWinStreak;
    SaveProfile();
}

void PreBoosters::DataMigration(UserProgressModel& profile) {
    M3ProgressModel& progress = profile.progress;
    for (const Type type : {Type::Lightning, Type::DoubleKite, Type::KitePlusBomb}) {
        const int given =
            progress.winStreakBonuses.Get(type) ? 1 : 0;  // by the win streak, not out of the player's own
        if (const int own = progress.preBonusesInt.Get(type) - given; own > 0) AddOwned(progress, type, own);
    }
    for (auto& [type, isFromWinStreak] : progress.winStreakBonuses) isFromWinStreak = false;

    // Older profiles keep what is armed as flags.
    if (progress.preBonuses.empty()) return;
    progress.preBonusesInt.clear();
    for (const auto& [type, isArmed] : progress.preBonuses) progress.preBonusesInt.Ensure(type) = isArmed ? 1 : 0;
    progress.preBonuses.clear();
}

}  // namespace game
