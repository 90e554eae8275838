/*
 * Reads and changes the profile's room records: the variants chosen for objects, when a room was
 * finished and what was collected for it. Lookups go through Find(), which gives null for a room
 * without a record, and changes through Change(), which makes a missing record and has the profile
 * saved. The functions of the collecting event work on the current room, except that paid doubling
 * goes to a room of the house while the player is in the season's room.
 */
#include "game/profile/room_progress.h"

#include <algorithm>

#include "game/databases/db_manager.h"
#include "game/profile/paid_time.h"
#include "game/profile/profile.h"
#include "game/records/balance.h"
#include "platform/wall_clock.h"

namespace game {
namespace {

const RoomModel* Find(int index) { return FindRecord(Profile().rooms.roomItems, &RoomModel::roomIndex, index); }
RoomModel& Change(int index) { return EnsureRecord(ChangeProfile().rooms.roomItems, &RoomModel::roomIndex, index); }

const RoomModel& CurrentRoom() { return UserData::GetRoomByIndex(UserData::CurrentRoomIndex()); }
RoomModel& ChangeCurrentRoom() { return Change(UserData::CurrentRoomIndex()); }

// The season's room has no objects to collect: who buys their doubling there has it in his furthest room of the house.
int RoomWithObjects() {
    const int room = UserData::CurrentRoomIndex();
    // With -2 as the current room and records up to room 4, this gives 4.
    return room < 0 ? UserData::GetLastRoomIndex() : room;
}

// Looks for the object that names this item's type as its subtype. Without such a parent the item
// counts; with one, it counts only if the parent has ignoreSubtypeInInteractionsCount set.
bool CountsAsIteration(const RoomSelectedItemModel& item, const RoomSO& room) {
    const auto parent = std::ranges::find(room.roomObjects, item.type, &RoomObjectSO::subType);
    return parent == room.roomObjects.end() || parent->ignoreSubtypeInInteractionsCount;
}

}  // namespace

int UserData::CurrentRoomIndex() { return Profile().rooms.currentRoomIndex; }
void UserData::SetRoomIndex(int index) { ChangeProfile().rooms.currentRoomIndex = index; }

const RoomModel& UserData::GetRoomByIndex(int index) {
    // Looks first, as going straight to Change() would ask for a save on each read.
    const RoomModel* room = Find(index);
    return room ? *room : Change(index);
}

int UserData::GetLastRoomIndex() {
    const auto& rooms = Profile().rooms.roomItems;
    // The records needn't be in order, so the highest index is searched for. The empty case is
    // split off because max needs at least one element.
    return rooms.empty() ? 0 : std::ranges::max(rooms, {}, &RoomModel::roomIndex).roomIndex;
}

int UserData::GetIterationCountForRoom(int roomIndex) {
    const RoomModel* room = Find(roomIndex);
    return room ? static_cast<int>(room->selectedItems.size()) : 0;
}

int UserData::GetIterationCountForRoom(int roomIndex, const RoomSO& content) {
    const RoomModel* room = Find(roomIndex);
    if (!room) return 0;
    // Of 5 chosen items, 2 of them subtypes whose parent lacks the mark, 3 are counted.
    return static_cast<int>(std::ranges::count_if(
        room->selectedItems, [&](const RoomSelectedItemModel& item) { return CountsAsIteration(item, content); }));
}

const RoomSelectedItemModel* UserData::GetRoomObjectByType(int roomIndex, RoomObjectType type) {
    const RoomModel* room = Find(roomIndex);
    return room ? FindRecord(room->selectedItems, &RoomSelectedItemModel::type, type) : nullptr;
}

int UserData::GetRoomSelectedObjectByType(int roomIndex, RoomObjectType type) {
    const RoomSelectedItemModel* item = GetRoomObjectByType(roomIndex, type);
    return item ? item->selectedItemIndex : -1;
}

void UserData::SetRoomSelectedObject(int roomIndex, RoomObjectType type, int variant) {
    RoomSelectedItemModel& item = EnsureRecord(Change(roomIndex).selectedItems, &RoomSelectedItemModel::type, type);
    item.selectedItemIndex = variant;
    // Counts each choice, also when the same variant is chosen again.
    ++item.attempt;
}

void UserData::SetRoomObjectsFromCheatMenu(int variant, int roomIndex, const RoomObjectSO& object) {
    Change(roomIndex).selectedItems.push_back({.type = object.type, .selectedItemIndex = variant, .attempt = 1});
}

// Whole records go, so finish dates and collected objects are lost along with the choices.
void UserData::ClearRoomSelectedObjects() { ChangeProfileWithoutSaving().rooms.roomItems.clear(); }

void UserData::RemoveAllDataFromRoom(int roomIndex) {
    UserProgressModel& profile = ChangeProfile();
    profile.rooms.roomItems.remove_if([=](const RoomModel& room) { return room.roomIndex == roomIndex; });
    // Shown messages are kept by dialog and not by room, so the story's database has to tell which
    // ids belong here. With 10 and 11 in this room's story, a dialog's 9, 10, 11 becomes 9.
    const std::vector<DBMessage> story = DBManager::Instance().dialogsDB->GetAllMessagesForRoom(roomIndex);
    for (DialogProgressModel& dialog : profile.dialogs.dialogs)
        std::erase_if(dialog.sendedMessages, [&](int id) { return std::ranges::count(story, id, &DBMessage::id) > 0; });
}

void UserData::SetRoomIsCompleted(int roomIndex) {
    // A room without a record stays without one; Change() below would make it.
    if (!Find(roomIndex)) return;
    const std::chrono::year_month_day today = platform::WallClock::LocalDate();
    RoomModel& room = Change(roomIndex);
    room.isFinished = true;
    // Months count from 1, so a room finished in March stores 3.
    room.finishMonthNumber = static_cast<int>(static_cast<unsigned>(today.month()));
    room.finishYearNumber = static_cast<int>(today.year());
}

bool UserData::IsRoomFinished(int roomIndex) {
    const RoomModel* room = Find(roomIndex);
    return room && room->isFinished;
}

int UserData::GetRoomFinishMonth(int roomIndex) {
    const RoomModel* room = Find(roomIndex);
    // -1 stands for a missing record only. An unfinished room gives whatever its record holds, so
    // IsRoomFinished() has to be asked as well.
    return room ? room->finishMonthNumber : -1;
}

int UserData::GetRoomFinishYear(int roomIndex) {
    const RoomModel* room = Find(roomIndex);
    return room ? room->finishYearNumber : -1;
}

int UserData::GetRoomResource() { return CurrentRoom().roomObjectsCount; }

bool UserData::AddM3RoomObjects(int count, int max) {
    RoomModel& room = ChangeCurrentRoom();
    const int before = room.roomObjectsCount;
    room.roomObjectsCount = AddToBalance(before, count);
    // True only for the call that crosses the maximum. With max 50, going from 45 by 10 is cut to
    // 50 and reported; a further 10 starts at 50, so it isn't reported again and isn't cut.
    const bool isReached = before < max && room.roomObjectsCount >= max;
    if (isReached) {
        room.roomObjectsCount = max;
        room.haveRoomCompleteDoubleReward = true;
    }
    return isReached;
}

bool UserData::IsHaveRoomCompleteDoubleRewards() { return CurrentRoom().haveRoomCompleteDoubleReward; }
void UserData::SetRoomObjectsTime(std::int64_t timestamp) { ChangeCurrentRoom().roomObjectsEventTime = timestamp; }

// When the doubling would outlast the event in which objects are collected, the event lasts as long.
void UserData::SetRoomObjectsCleverTime(std::int64_t timestamp) {
    const int room = RoomWithObjects();
    NotePaidEnd(PaidTime::DoubleObjects, timestamp, room);
    RoomModel& home = Change(room);
    home.doubleObjectsEndTimestamp = timestamp;
    // An event time of 0 or less is left alone, so doubling starts no event by itself. With
    // doubling until 1600, an event until 1000 is extended to 1600, while one until 2000 stays.
    if (home.roomObjectsEventTime > 0) home.roomObjectsEventTime = std::max(home.roomObjectsEventTime, timestamp);
}

void UserData::AddRoomObjectsCleverTime(std::int64_t seconds) {
    // The running end is read from the same room that SetRoomObjectsCleverTime() writes to.
    // Reading the current room instead would miss doubling bought in the season's room.
    SetRoomObjectsCleverTime(StartBehind(GetRoomByIndex(RoomWithObjects()).doubleObjectsEndTimestamp) + seconds);
}

// Before the load this answers false without touching the profile. After it, CurrentRoom() makes a
// record for a room that has none.
bool UserData::CanShowCleverInRoomValue::operator()() const { return LoadedProfile() && CurrentRoom().isCanShowClever; }

void UserData::CanShowCleverInRoomValue::operator=(bool isOffered) const {
    // An assignment before the load is dropped.
    if (LoadedProfile()) ChangeCurrentRoom().isCanShowClever = isOffered;
}

}  // namespace game
