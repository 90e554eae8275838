#pragma once

#include "platform/routine.h"

namespace meta {

// The road from the room into a level and back, and what goes on after each choice in the room.
class LevelRoad {
public:
    explicit LevelRoad(struct RoomParts& allParts) : parts(allParts) {}

    void PlayMainLevel(bool runLevel);  // true: without the window for pre-boosters
    void ShowAfterLevel();              // behind the curtain
    void OnRoomEnterFromMatch3();       // the curtain has opened again
    void OnIterationMaked(int iterationId);
    void EndInterruptedLevel();

    bool isRoomEntered = false;  // the room is the screen that is active
    bool canRunLevel = true;     // no story is about to open
    bool isExitFromMatch3 = false;

private:
    void StartLevel();
    platform::Routine OpenLevel();
    double OnBoardReady();

    RoomParts& parts;
};

}  // namespace meta
