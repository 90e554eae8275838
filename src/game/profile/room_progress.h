#pragma once

#include <cstdint>

#include "game/content/room_content.h"
#include "game/profile/saved_value.h"

namespace game {

// How far the rooms of the house are decorated, and the event in which objects are collected for a room.
class RoomProgress {
    static bool GetCanShowClever();
    static void SetCanShowClever(bool isOffered);

public:
    static int CurrentRoomIndex();  // -2 is the seasonal event's room
    static void SetRoomIndex(int index);
    static RoomModel& GetRoomByIndex(int index);  // a missing record is made and saved
    static int GetLastRoomIndex();                // 0 without any record

    static int GetIterationCountForRoom(int roomIndex);
    static int GetIterationCountForRoom(int roomIndex, const RoomSO& room);  // without the slots that belong to another
    static RoomSelectedItemModel* GetRoomObjectByType(int roomIndex, RoomObjectType type);
    static int GetRoomSelectedObjectByType(int roomIndex, RoomObjectType type);  // the variant, -1 when none is chosen
    static void SetRoomSelectedObject(int roomIndex, RoomObjectType type, int variant);
    static void SetRoomObjectsFromCheatMenu(int variant, int roomIndex, const RoomObjectSO& object);
    static void ClearRoomSelectedObjects();
    static void RemoveAllDataFromRoom(int roomIndex);  // with the chat messages of its story

    static void SetRoomIsCompleted(int roomIndex);
    static bool IsRoomFinished(int roomIndex);
    static int GetRoomFinishMonth(int roomIndex);
    static int GetRoomFinishYear(int roomIndex);

    // On the current room:
    static int GetRoomResource();
    static bool AddM3RoomObjects(int count, int max);  // whether these reached the maximum
    static bool IsHaveRoomCompleteDoubleRewards();
    static void SetRoomObjectsTime(std::int64_t timestamp);
    static void SetRoomObjectsCleverTime(std::int64_t timestamp);
    static constexpr Property<GetCanShowClever, SetCanShowClever> CanShowCleverInRoom{};  // set once it was offered
};

}  // namespace game
