/*
 * Compares how far two profiles have got, by level and by place in the house, which is the
 * furthest room and the number of choices in it. TakeProgress() notes the standing from before a
 * cut in takenProgress. IsAhead() counts that note for the profile here, so a copy that merely
 * still has what was cut isn't ahead.
 */
#include "game/profile/reached.h"

#include <algorithm>
#include <tuple>

#include "game/profile/profile_store.h"
#include "platform/log.h"

namespace game {
namespace {

// The present room alone doesn't tell how far somebody is: it may be an earlier one, or that of the season.
ReachedModel ReachedIn(const UserProgressModel& profile) {
    ReachedModel reached{profile.progress.levelIndex, std::max(profile.rooms.currentRoomIndex, 0)};
    for (const RoomModel& room : profile.rooms.roomItems)
        reached.roomIndex = std::max(reached.roomIndex, room.roomIndex);
    if (const RoomModel* last = FindRecord(profile.rooms.roomItems, &RoomModel::roomIndex, reached.roomIndex))
        reached.choices = static_cast<int>(last->selectedItems.size());
    return reached;
}

// Rooms weigh before choices: room 4 with 0 choices is beyond room 3 with 9.
auto PlaceInHouse(const ReachedModel& reached) { return std::tuple(reached.roomIndex, reached.choices); }

// What was taken away counts as if it was still there.
ReachedModel ReachedWithTaken(const UserProgressModel& profile) {
    ReachedModel reached = ReachedIn(profile);
    if (!profile.takenProgress) return reached;
    const ReachedModel& taken = *profile.takenProgress;
    // Level and place are judged apart: level 20 in room 2, with level 15 in room 3 taken, gives
    // level 20 in room 3. The level is kept aside because the next step may overwrite all of
    // reached.
    const int level = std::max(reached.levelIndex, taken.levelIndex);
    if (PlaceInHouse(taken) > PlaceInHouse(reached)) reached = taken;
    reached.levelIndex = level;
    return reached;
}

}  // namespace

bool IsAhead(const UserProgressModel& elsewhere, const UserProgressModel& here) {
    const ReachedModel there = ReachedIn(elsewhere), known = ReachedWithTaken(here);
    const auto& rooms = elsewhere.rooms.roomItems;
    if (!rooms.empty() && !FindRecord(rooms, &RoomModel::roomIndex, there.roomIndex))
        platform::LogWarning("Can't load old userdata: it lacks its own room {}", there.roomIndex);
    return there.levelIndex > known.levelIndex || PlaceInHouse(there) > PlaceInHouse(known);
}

void UserData::TakeProgress(const std::function<void()>& change) {
    // Has to be read before change() runs. It includes an earlier note, so cutting twice keeps the
    // furthest standing.
    const ReachedModel before = ReachedWithTaken(Profile());
    change();
    ChangeProfile().takenProgress = before;
}

void UserData::ForgetTakenProgress() {
    if (Profile().takenProgress) ChangeProfile().takenProgress.reset();
}

}  // namespace game
