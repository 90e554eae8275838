#pragma once

#include "engine/model/vocabulary.h"

namespace engine {

class M3EngineLine;

// When the player gets a hint about goals, bonuses or moves, and when it goes away again.
class PlayerHints {
public:
    explicit PlayerHints(M3EngineLine& owner) : engine(owner) {}

    void StartMatchLoop();
    void AfterPlayerTurn();
    void AfterSetPlayerTurn();
    void HideTaskTooltip();  // a goal has advanced
    void HideCreateBonusHelpDialog();
    void Reset();

    int turnsWithoutTask = 0;
    int turnsWithoutBonus = 0;
    int maxTurnsWithoutTask = 5;
    int maxTurnsWithoutBonus = 10;
    bool needToHideTaskTooltip = false;
    bool needToHideCreateBonusHelpDialog = false;
    bool needToHideMatchEvoBombsDialog = false;
    bool helpDialogShowedThisTurn = false;
    bool isShaffleTurn = false;

private:
    void HintOnMainLevel();

    M3EngineLine& engine;
};

}  // namespace engine
