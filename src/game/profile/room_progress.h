#pragma once

#include <cstdint>

#include "game/content/room_content.h"
#include "game/records/user_progress_model.h"

// How far the rooms of the house are decorated, and the event in which objects are collected for a room.
namespace game::UserData {

int CurrentRoomIndex();  // -2 is the season's room
void SetRoomIndex(int index);
const RoomModel& GetRoomByIndex(int index);  // a missing record is made and saved
int GetLastRoomIndex();                      // 0 without any record

int GetIterationCountForRoom(int roomIndex);
int GetIterationCountForRoom(int roomIndex, const RoomSO& room);  // without slots that only change with another
const RoomSelectedItemModel* GetRoomObjectByType(int roomIndex, RoomObjectType type);
int GetRoomSelectedObjectByType(int roomIndex, RoomObjectType type);  // the variant, -1 when none is chosen
void SetRoomSelectedObject(int roomIndex, RoomObjectType type, int variant);
void SetRoomObjectsFromCheatMenu(int variant, int roomIndex, const RoomObjectSO& object);
void ClearRoomSelectedObjects();            // removes the records of all rooms; stored with the next change
void RemoveAllDataFromRoom(int roomIndex);  // with the messages of its story

void SetRoomIsCompleted(int roomIndex);
bool IsRoomFinished(int roomIndex);
int GetRoomFinishMonth(int roomIndex);
int GetRoomFinishYear(int roomIndex);

// On the current room. In the season's room the two for CleverTime change the player's furthest room of the house.
int GetRoomResource();
bool AddM3RoomObjects(int count, int max);  // whether these reached the maximum
bool IsHaveRoomCompleteDoubleRewards();
void SetRoomObjectsTime(std::int64_t timestamp);
inline constexpr int DoubleObjectsLength = 5400;  // in seconds
void SetRoomObjectsCleverTime(std::int64_t timestamp);
void AddRoomObjectsCleverTime(std::int64_t seconds);  // behind what runs already
inline constexpr struct CanShowCleverInRoomValue {    // set once doubled objects were offered
    bool operator()() const;
    void operator=(bool isOffered) const;
} CanShowCleverInRoom{};

}  // namespace game::UserData
