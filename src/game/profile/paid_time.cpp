/*
 * Compares the clock with the date of the last save and limits how far ahead bought time may end.
 * FollowClock() walks the ends that PaidEnds() lists: GiveBack() first returns what waited aside,
 * then an end that is still too far ahead is shortened and its full value put aside in lateClock.
 * NotePaidEnd() adds purchases made while the clock is behind, so that their unused rest can be
 * worked out later.
 */
#include "game/profile/paid_time.h"

#include <algorithm>
#include <iterator>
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

// Holds references into the profile, so a list of these is built for each use and must not outlive
// a change to the rooms.
struct PaidEnd {
    PaidTime of;
    std::int64_t& end;
    std::int64_t longest;                 // that is sold
    std::int64_t* countsUntil = nullptr;  // afterwards it is worth nothing
    int roomIndex = 0;

    bool Is(const PaidEndModel& aside) const { return aside.of == of && aside.roomIndex == roomIndex; }
    std::int64_t Latest(std::int64_t now, bool isLate) const { return now + (isLate ? longest : Year); }
    // Only lengthens. A sale date of 0 or less stays as it is, a running one is drawn along to the
    // new end.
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

// With start 1000, end 2800 and the last save at 1600, 1200 seconds are left. A save after the end
// leaves 0.
std::int64_t RestOf(const PaidEndModel& bought, std::int64_t seen, std::int64_t longest) {
    return std::clamp<std::int64_t>(bought.end - std::max(bought.start, seen), 0, longest);
}

// What was bought on the late clock has lasted there until the last save. On the right clock its old end means nothing:
// there its rest follows all else of its kind that runs.
bool GiveBack(Records<PaidEndModel>& aside, PaidEnd& paid, bool isLate, std::int64_t now, std::int64_t seen) {
    std::vector<PaidEndModel> bought;
    std::ranges::copy_if(aside, std::back_inserter(bought),
                         [&](const PaidEndModel& one) { return paid.Is(one) && one.isOnLateClock; });
    // The time of the late purchases is taken out here because their rest is added again below;
    // otherwise it would count twice.
    if (!isLate && !bought.empty() && bought.front().start > 0) paid.end = std::min(paid.end, bought.front().start);
    // The predicate also lengthens the paid end, so an entry that goes has already been given back
    // where it still counts.
    const auto removed = aside.remove_if([&](const PaidEndModel& one) {
        if (!paid.Is(one)) return false;
        if (one.isOnLateClock) return !isLate || one.end <= now;
        if (one.end > paid.Latest(now, isLate)) return false;
        if (isLate || std::ranges::count(bought, one.end, &PaidEndModel::end) == 0) paid.LastUntil(one.end);
        return true;
    });
    // The rests queue up: with now 10000, an end of 9000 and rests of 1200 and 600, the end
    // becomes 11200, then 11800.
    if (!isLate)
        for (const PaidEndModel& one : bought)
            paid.LastUntil(std::max(paid.end, now) + RestOf(one, seen, paid.longest));
    return removed > 0;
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
    // The clock counts as behind until it reaches the latest save date that was noted, not merely
    // until it moves on.
    const bool isLate = late && now < late->wasAt;
    for (PaidEnd& paid : PaidEnds(profile)) {
        if (late) hasChanged |= GiveBack(late->endsAside, paid, isLate, now, seen);
        // On a late clock at 1000, a turns offer ending at 5000 is beyond 1000 + 1800: 5000 goes
        // aside and 2800 takes its place.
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
    return std::clamp(end, now, now + Year);
}

// Relies on the running end still being the old one: a new purchase begins behind it, and that
// start decides later how much was used up.
void UserData::NotePaidEnd(PaidTime of, std::int64_t end, int roomIndex) {
    UserProgressModel& profile = ChangeProfile();
    const std::int64_t now = GameSettings::Timestamp();
    if (!profile.lateClock || now >= profile.lateClock->wasAt) return;
    PaidEndModel bought{.of = of, .roomIndex = roomIndex, .end = end, .isOnLateClock = true, .start = now};
    for (const PaidEnd& running : PaidEnds(profile)) {
        if (!running.Is(bought)) continue;
        if (running.end >= end) return;  // it adds nothing
        bought.start = std::max(running.end, now);
    }
    profile.lateClock->endsAside.push_back(bought);
}

}  // namespace game
