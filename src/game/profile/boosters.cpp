/*
 * Keeps the player's booster counts as profile records looked up by kind. Reads go through Find,
 * which makes nothing, while writes go through Change, which ensures there is a record to write
 * to.
 */
#include "game/profile/boosters.h"

#include "game/profile/profile_store.h"
#include "game/records/balance.h"
#include "game/records/reward_traits.h"

namespace game {
namespace {

ResourcesType ReportedAs(M3BoosterKind kind) {
    const RewardTraits* reward = FindBooster(kind);
    return reward ? reward->booster.resource : ResourcesType::None;
}

const M3BoosterModel* Find(M3BoosterKind kind) {
    return FindRecord(Profile().progress.boosters, &M3BoosterModel::kind, kind);
}

M3BoosterModel& Change(M3BoosterKind kind) {
    return EnsureRecord(ChangeProfile().progress.boosters, &M3BoosterModel::kind, kind);
}

}  // namespace

int UserData::GetBoosterCountByKind(M3BoosterKind kind) {
    if (!LoadedProfile()) return 1;
    const M3BoosterModel* booster = Find(kind);
    return booster ? booster->count : 0;
}

// The record itself is the mark, not its count, so a booster used down to 0 still counts as
// viewed.
bool UserData::BoosterIsViewed(M3BoosterKind kind) { return !LoadedProfile() || Find(kind); }

void UserData::AddBoosterCount(M3BoosterKind kind, int count, TAnalyticsResourceFlowPlace place) {
    if (!LoadedProfile()) return;
    int& owned = Change(kind).count;
    owned = AddToBalance(owned, count);
    // Only gains are reported, with the count asked for even where the balance stopped at its
    // limit.
    if (count > 0) ProfileStore::Current()->Host().OnResourceGained({place, count, ReportedAs(kind)});
}

void UserData::SetBoosterCount(M3BoosterKind kind, int count) { Change(kind).count = count; }

}  // namespace game
