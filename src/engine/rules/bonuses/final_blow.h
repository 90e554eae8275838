#pragma once

#include "engine/board/room.h"
#include "engine/rules/bonuses/final_blow_bonuses.h"
#include "platform/routine.h"
#include "platform/vector2.h"

namespace engine {

struct RuleRooms;

// A won tier: the win is recorded in the middle of its turn; then passes fire what is left on the board and turn the
// moves that are left into bonuses, until the level is completed or the next tier comes.
class FinalBlow : public Room {
public:
    explicit FinalBlow(RuleRooms& allRooms) : rooms(allRooms), bonuses(allRooms) {}

    void RecordWinTimingIfNeeded(platform::Vector2 boardPoint, double delay, bool willFly);  // once all goals are done
    void WinActions();
    void ContinueMatchLoop();  // the part of a match loop that only a won tier has
    void GameComplete(bool fromCheat);
    void ShowGoalsCompletedIfNeeded();
    void ShowAllGoalsComplete();  // the words at the end of a level
    void ShowFlyingPomexyChest();
    void SelectAllMarbles();  // lights them up one after the other
    bool MustStayInLevel() const;
    void Reset(bool) override;

    bool IsTierWon() const { return _mustShowWin; }
    bool IsLevelWon() const;                    // the tier is won, and no other follows
    void DeclareWin() { _mustShowWin = true; }  // whatever the goals say
    bool IsLevelCompleteShowed() const { return mLevelCompleteShowed; }
    bool IsLastBlowSkipped() const { return lastBlowSkipped; }
    int BonusesCount() const { return BonusesCountFromLastBlow; }

private:
    void RecordLevelWin();
    void ShowLevelComplete();
    void CountAndCashBonuses();
    void LeaveTierAfterPlayback(bool waitsForBanner);
    void GameCompleteAction();
    void OfferToSkip();
    void StopOfferingToSkip();
    void BlockInteraction(bool block);
    platform::Routine LastBlowSkipHandler();

    RuleRooms& rooms;
    FinalBlowBonuses bonuses;
    bool _mustShowWin = false;
    bool mLevelCompleteShowed = false;  // the level's banner is on the timeline, or was
    bool lastBlowSkipped = false;
    int BonusesCountFromLastBlow = 0;
    int winCounter = 0;  // passes of this tier
    bool _winShowed = false;
    bool _winFromLastTurn = false;
    bool wasGameCompletedCalled = false;
    bool isInteractionBlocked = false;
    bool isSkipOffered = false;
    platform::Running lastBlowCoroutine;
};

}  // namespace engine
