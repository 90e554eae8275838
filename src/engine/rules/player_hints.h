#pragma once

#include "engine/board/room.h"
#include "engine/model/vocabulary.h"

namespace engine {

struct RuleRooms;

// When the player gets a hint about goals, bonuses or moves, and when it goes away again.
class PlayerHints : public Room {
public:
    explicit PlayerHints(RuleRooms& allRooms) : rooms(allRooms) {}

    void StartMatchLoop() override;
    void OnMove();
    void OnBonusMade() { turnsWithoutBonus = 0; }
    void OnShuffle() { isShaffleTurn = true; }
    void AfterPlayerTurn();
    void AfterSetPlayerTurn();
    void HideTaskTooltip();                          // a goal has advanced
    void HideCreateBonusHelpDialogAt(double delay);  // when it is up
    void Reset(bool) override;

private:
    void HideCreateBonusHelpDialog();
    void HintOnMainLevel();

    RuleRooms& rooms;
    int turnsWithoutTask = 0;
    int turnsWithoutBonus = 0;
    int maxTurnsWithoutTask = 5;
    int maxTurnsWithoutBonus = 10;
    bool needToHideTaskTooltip = false;
    bool needToHideCreateBonusHelpDialog = false;
    bool needToHideMatchEvoBombsDialog = false;
    bool helpDialogShowedThisTurn = false;
    bool isShaffleTurn = false;
};

}  // namespace engine
