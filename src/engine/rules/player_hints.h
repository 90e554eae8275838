#pragma once

#include "engine/board/room.h"
#include "engine/model/lessons.h"
#include "engine/rules/bonuses/bonus_help.h"

namespace engine {

struct RuleRooms;

// Goes with the player through a level, through the first ones above all. It is told what has happened, and shows or
// takes away the hints, dialogs and gifts that are due.
class PlayerHints : public Room {
public:
    explicit PlayerHints(RuleRooms& allRooms) : rooms(allRooms), bombs(allRooms) {}

    bool Teaches(Lesson lesson) const;  // here and now
    bool TeachesBooster(M3BoosterKind kind) const;

    void StartMatchLoop() override;
    void OnMove();
    void OnMatchLoop();
    void OnGoalAdvanced();
    void OnPlayersTurn();
    void ProcessTutorial();  // also places the bonuses that wait, once no lesson holds the turn
    void OnTurnChecked();
    void OnShuffle() { isShaffleTurn = true; }
    void EndHintsOn(const M3Element& element);  // a hit has taken its last life
    void OnElementDestroy(const M3Element& element);
    void OnBigMatch(double delay);
    void OnBonusCreated(const M3Element& bonus, bool isFromMatch) { bombs.OnBonusCreated(bonus, isFromMatch); }
    void OnBonusPlaced() { turnsWithoutBonus = 0; }
    void OnBombFired(const M3Element& bomb, double delay) { bombs.OnBombFired(bomb, delay); }  // alone, by a double tap
    void OnBombsFired(std::size_t count);
    void OnBoosterAimed(M3BoosterKind kind);
    void OnBoosterUsed(M3BoosterKind kind);
    void OnCoinEarned(double delay);
    void OnLevelWon();

    // What the tutorials know of the help dialogs.
    bool HelpDialogShowedThisTurn() const { return helpDialogShowedThisTurn; }
    void SetHelpDialogShowedThisTurn(bool isShown) { helpDialogShowedThisTurn = isShown; }
    bool NeedToHideMatchEvoBombsDialog() const { return needToHideMatchEvoBombsDialog; }

    void Reset(bool fullReset) override;

private:
    bool HintAtGoals();
    void HintAtBigMatches();

    RuleRooms& rooms;
    BonusHelp bombs;
    int turnsWithoutTask = 0;
    int turnsWithoutBonus = 0;
    int maxTurnsWithoutTask = 5;
    int maxTurnsWithoutBonus = 10;
    int evobomb2DestroyedCount = 0;
    bool needToHideTaskTooltip = false;
    bool needToHideCreateBonusHelpDialog = false;
    bool needToHideMatchEvoBombsDialog = false;
    bool helpDialogShowedThisTurn = false;
    bool isShaffleTurn = false;
};

}  // namespace engine
