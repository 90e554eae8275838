#include "game/profile/paid_time.h"

#include <algorithm>
#include <vector>

#include "game/profile/lives.h"
#include "game/profile/offer_progress.h"
#include "game/profile/profile_store.h"
#include "game/profile/room_progress.h"
#include "game/profile/win_streak.h"
#include "game/settings/game_settings.h"

namespace game {
namespace {

constexpr std::int64_t Year = 31'536'000;  // nobody buys more

struct PaidEnd {
    PaidTime of;
    std::int64_t& end;
    std::int64_t longest;                 // that is sold
    std::int64_t* countsUntil = nullptr;  // afterwards it is worth nothing
    int roomIndex = 0;

    bool Is(const PaidEndModel& aside) const { return aside.of == of && aside.roomIndex == roomIndex; }
    std::int64_t Latest(std::int64_t now, bool isLate) const { return now + (isLate ? longest : Year); }
    void LastUntil(std::int64_t moment) {
        end = std::max(end, moment);
        if (countsUntil && *countsUntil > 0) *countsUntil = std::max(*countsUntil, end);
    }
};

std::vector<PaidEnd> PaidEnds(UserProgressModel& profile) {
    UserWinStreakModel& streak = profile.winStreak;
    std::vector<PaidEnd> ends{
        {PaidTime::InfinityLives, profile.general.lives.infinityLivesDate, UserData::LongestInfinityLives},
        {PaidTime::TurnsOffer, profile.general.turnsOfferEndTime, UserData::TurnsOfferLength},
        {PaidTime::WinStreak, streak.winStreakTimeEnd, UserData::WinStreakActiveTime, &streak.winStreakSaleTimeEnd}};
    for (RoomModel& room : profile.rooms.roomItems)
        ends.push_back({PaidTime::DoubleObjects, room.doubleObjectsEndTimestamp, UserData::DoubleObjectsLength,
                        &room.roomObjectsEventTime, room.roomIndex});
    return ends;
}

LateClockModel& Ensure(std::optional<LateClockModel>& late) { return late ? *late : late.emplace(); }

// What was bought on the late clock has lasted there until the player was seen last.
bool IsGivenBack(const PaidEndModel& aside, PaidEnd& paid, bool isLate, std::int64_t now, std::int64_t seen) {
    if (!paid.Is(aside)) return false;
    if (aside.isOnLateClock && isLate) return aside.end <= now;  // it is over
    if (!aside.isOnLateClock && aside.end > paid.Latest(now, isLate)) return false;
    paid.LastUntil(aside.isOnLateClock ? now + (std::clamp(aside.end, seen, seen + paid.longest) - seen) : aside.end);
    return true;
}

}  // namespace

bool FollowClock(UserProgressModel& profile, std::int64_t now) {
    std::optional<LateClockModel>& late = profile.lateClock;
    const std::int64_t seen = profile.general.lastChangeDate;
    bool hasChanged = false;
    if (seen > now && seen > Ensure(late).wasAt) {
        late->wasAt = seen;
        hasChanged = true;
    }
    const bool isLate = late && now < late->wasAt;
    for (PaidEnd& paid : PaidEnds(profile)) {
        if (late)
            hasChanged |= late->endsAside.remove_if([&](const PaidEndModel& aside) {
                return IsGivenBack(aside, paid, isLate, now, seen);
            }) > 0;
        if (paid.end <= paid.Latest(now, isLate)) continue;
        Ensure(late).endsAside.push_back({.of = paid.of, .roomIndex = paid.roomIndex, .end = paid.end});
        paid.end = now + paid.longest;
        hasChanged = true;
    }
    if (late && !isLate && late->endsAside.empty()) {
        late.reset();
        hasChanged = true;
    }
    return hasChanged;
}

void UserData::FollowClock() {
    if (game::FollowClock(ChangeProfileWithoutSaving(), GameSettings::Timestamp())) ProfileStore::Current()->Save();
}

std::int64_t UserData::StartBehind(std::int64_t end) {
    const std::int64_t now = GameSettings::Timestamp();
    const std::optional<LateClockModel>& late = Profile().lateClock;
    return late && now < late->wasAt ? now : std::clamp(end, now, now + Year);
}

void UserData::NotePaidEnd(PaidTime of, std::int64_t end, int roomIndex) {
    std::optional<LateClockModel>& late = ChangeProfile().lateClock;
    if (late && GameSettings::Timestamp() < late->wasAt)
        late->endsAside.push_back({.of = of, .roomIndex = roomIndex, .end = end, .isOnLateClock = true});
}

}  // namespace game
