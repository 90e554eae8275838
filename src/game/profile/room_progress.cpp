#include "game/profile/room_progress.h"

#include <algorithm>

#include "game/databases/db_manager.h"
#include "game/profile/balance.h"
#include "platform/wall_clock.h"

namespace game {
namespace {

RoomModel* Find(int index) { return FindRecord(Profile().rooms.roomItems, &RoomModel::roomIndex, index); }
RoomModel& Ensure(int index) { return EnsureRecord(Profile().rooms.roomItems, &RoomModel::roomIndex, index); }
RoomModel& CurrentRoom() { return RoomProgress::GetRoomByIndex(RoomProgress::CurrentRoomIndex()); }

bool CountsAsIteration(const RoomSelectedItemModel& item, const RoomSO& room) {
    const auto parent = std::ranges::find(room.roomObjects, item.type, &RoomObjectSO::subType);
    return parent == room.roomObjects.end() || parent->ignoreSubtypeInInteractionsCount;
}

}  // namespace

int RoomProgress::CurrentRoomIndex() { return Profile().rooms.currentRoomIndex; }

void RoomProgress::SetRoomIndex(int index) {
    Profile().rooms.currentRoomIndex = index;
    SaveProfile();
}

RoomModel& RoomProgress::GetRoomByIndex(int index) {
    if (RoomModel* room = Find(index)) return *room;
    RoomModel& room = Ensure(index);
    SaveProfile();
    return room;
}

int RoomProgress::GetLastRoomIndex() {
    const auto& rooms = Profile().rooms.roomItems;
    return rooms.empty() ? 0 : std::ranges::max(rooms, {}, &RoomModel::roomIndex).roomIndex;
}

int RoomProgress::GetIterationCountForRoom(int roomIndex) {
    const RoomModel* room = Find(roomIndex);
    return room ? static_cast<int>(room->selectedItems.size()) : 0;
}

int RoomProgress::GetIterationCountForRoom(int roomIndex, const RoomSO& content) {
    const RoomModel* room = Find(roomIndex);
    if (!room) return 0;
    return static_cast<int>(std::ranges::count_if(
        room->selectedItems, [&](const RoomSelectedItemModel& item) { return CountsAsIteration(item, content); }));
}

RoomSelectedItemModel* RoomProgress::GetRoomObjectByType(int roomIndex, RoomObjectType type) {
    RoomModel* room = Find(roomIndex);
    return room ? FindRecord(room->selectedItems, &RoomSelectedItemModel::type, type) : nullptr;
}

int RoomProgress::GetRoomSelectedObjectByType(int roomIndex, RoomObjectType type) {
    const RoomSelectedItemModel* item = GetRoomObjectByType(roomIndex, type);
    return item ? item->selectedItemIndex : -1;
}

void RoomProgress::SetRoomSelectedObject(int roomIndex, RoomObjectType type, int variant) {
    RoomSelectedItemModel& item = EnsureRecord(Ensure(roomIndex).selectedItems, &RoomSelectedItemModel::type, type);
    item.selectedItemIndex = variant;
    ++item.attempt;
    SaveProfile();
}

void RoomProgress::SetRoomObjectsFromCheatMenu(int variant, int roomIndex, const RoomObjectSO& object) {
    Ensure(roomIndex).selectedItems.push_back({.type = object.type, .selectedItemIndex = variant, .attempt = 1});
    SaveProfile();
}

void RoomProgress::ClearRoomSelectedObjects() { Profile().rooms.roomItems.clear(); }

void RoomProgress::RemoveAllDataFromRoom(int roomIndex) {
    const auto isTheRoom = [=](const RoomModel& room) { return room.roomIndex == roomIndex; };
    if (Profile().rooms.roomItems.remove_if(isTheRoom) > 0) SaveProfile();

    const std::vector<DBMessage> story = DBManager::Instance().dialogsDB->GetAllMessagesForRoom(roomIndex);
    for (DialogProgressModel& dialog : Profile().dialogs.dialogs)
        std::erase_if(dialog.sendedMessages, [&](int id) { return std::ranges::count(story, id, &DBMessage::id) > 0; });
    SaveProfile();
}

void RoomProgress::SetRoomIsCompleted(int roomIndex) {
    RoomModel* room = Find(roomIndex);
    if (!room) return;
    const std::chrono::year_month_day today = platform::WallClock::LocalDate();
    room->isFinished = true;
    room->finishMonthNumber = static_cast<int>(static_cast<unsigned>(today.month()));
    room->finishYearNumber = static_cast<int>(today.year());
    SaveProfile();
}

bool RoomProgress::IsRoomFinished(int roomIndex) {
    const RoomModel* room = Find(roomIndex);
    return room && room->isFinished;
}

int RoomProgress::GetRoomFinishMonth(int roomIndex) {
    const RoomModel* room = Find(roomIndex);
    return room ? room->finishMonthNumber : -1;
}

int RoomProgress::GetRoomFinishYear(int roomIndex) {
    const RoomModel* room = Find(roomIndex);
    return room ? room->finishYearNumber : -1;
}

int RoomProgress::GetRoomResource() { return CurrentRoom().roomObjectsCount; }

bool RoomProgress::AddM3RoomObjects(int count, int max) {
    RoomModel& room = CurrentRoom();
    const int before = room.roomObjectsCount;
    room.roomObjectsCount = AddToBalance(before, count);
    const bool isReached = before < max && room.roomObjectsCount >= max;
    if (isReached) {
        room.roomObjectsCount = max;
        room.haveRoomCompleteDoubleReward = true;
    }
    SaveProfile();
    return isReached;
}

bool RoomProgress::IsHaveRoomCompleteDoubleRewards() { return CurrentRoom().haveRoomCompleteDoubleReward; }

void RoomProgress::SetRoomObjectsTime(std::int64_t timestamp) {
    CurrentRoom().roomObjectsEventTime = timestamp;
    SaveProfile();
}

void RoomProgress::SetRoomObjectsCleverTime(std::int64_t timestamp) {
    CurrentRoom().doubleObjectsEndTimestamp = timestamp;
    SaveProfile();
}

bool RoomProgress::GetCanShowClever() { return LoadedProfile() && CurrentRoom().isCanShowClever; }

void RoomProgress::SetCanShowClever(bool isOffered) {
    if (!LoadedProfile()) return;
    CurrentRoom().isCanShowClever = isOffered;
    SaveProfile();
}

}  // namespace game
