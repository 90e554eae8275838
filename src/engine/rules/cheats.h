#pragma once

#include "engine/board/room.h"
#include "engine/model/board_entities.h"

namespace engine {

struct RuleRooms;

// What developers can do to a running board, by keys and buttons, where the host allows it.
class Cheats : public Room {
public:
    explicit Cheats(RuleRooms& allRooms) : rooms(allRooms) {}
    void Reset(bool) override { isInRemovingMode = false; }

    void HandleCheats();
    void HandleTestKeys();  // of the roulette and of the shuffle test level
    void HandleCheatBonus(M3ElementKind forcedKind);
    void CheatBonus(M3Element& element, M3ElementKind forcedKind);
    static M3ElementKind NextBonusKind(const M3Element& element);  // of the tap and swap rules, in a ring
    void ActivateCheatEvoBombMode(int mode) { _cheatEvoBombLevel = mode; }
    bool TryProcessCheatEvoBomb(M3Element& element);
    void CheatWin();
    void CheatLose();

    void StartRemovingMode();
    void LeaveRemovingMode() { isInRemovingMode = false; }  // the player's turn is over
    void FinishRemovingMode();
    void ToggleRemovingMode();
    bool TryProcessRemove(M3Element& element);
    void ContinueTest();  // of the shuffle test level, which shuffles the board or removes a piece again and again
    void OnShuffled(bool found);  // the test counts whether there was a move afterwards
    void OnTurnChecked(bool found);

private:
    static M3ElementKind ToggleBonusKind(const M3Element& element, M3ElementKind toggle);

    void RemovingTest();
    void Remove(M3Element& element);  // nothing counts it as destroyed
    void RefillBoard();

    RuleRooms& rooms;
    bool isInRemovingMode = false;
    int _cheatEvoBombLevel = -1;
    bool canDoShuffleTest = false;
    bool canDoRemovingTest = false;
    bool useMegaTimeScale = true;
    double megaTimeScale = 100;
    int goodShuffleCount = 0;
    int badShuffleCount = 0;
    int goodRemovingCount = 0;
    int badRemovingCount = 0;
};

}  // namespace engine
