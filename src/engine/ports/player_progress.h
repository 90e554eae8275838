#pragma once

#include <string>

#include "engine/model/vocabulary.h"
#include "engine/ports/port.h"

namespace engine {

// What the player's profile and the offers around the level know, and what is kept there.
class PlayerProgress : public virtual Port {
public:
    virtual int GetLevelIndex() const { return 0; }
    virtual int AttemptCountForM3LevelKind(M3LevelKind) const { return 0; }
    virtual int RealAttemptCountForM3LevelKind(M3LevelKind) const { return 0; }
    virtual void IncAttemptCountForM3LevelKind(M3LevelKind) { OnCalled(__func__); }
    virtual void IncRealAttemptCountForM3LevelKind(M3LevelKind) { OnCalled(__func__); }
    virtual void SetLevelStarted(bool) { OnCalled(__func__); }
    virtual int LooseCountInOneLevel() const { return 0; }
    virtual void SetLooseCountInOneLevel(int) { OnCalled(__func__); }
    virtual int LooseCountWithoutBuyTurns() const { return 0; }
    virtual void SetLooseCountWithoutBuyTurns(int) { OnCalled(__func__); }
    virtual void SetNeedToGivePreboosterByTutorial(bool) { OnCalled(__func__); }
    virtual void AddRewardedLevel(int /*levelNumber*/) { OnCalled(__func__); }
    virtual void OnLevelLose(bool /*minusLive*/) { OnCalled(__func__); }
    virtual bool IsSlideAllowedByTest() const { return false; }  // as the player's group in an A/B test has it
    virtual bool IsHaveWinStreak(PreBoosterType) const { return false; }
    virtual void SetWinStreakBonusStatus(PreBoosterType, bool) { OnCalled(__func__); }

    // The room's objects and the mascot's suitcase.
    virtual bool NeedsRoomObjects() const { return false; }
    virtual std::string GetM3RoomObject() const { return {}; }  // their picture
    virtual bool IsPomexyAvaliable(int /*levelIndex*/) const { return false; }
    virtual bool IsPomexyCompleted() const { return false; }
    virtual void IncreasePomexyOffer(M3ElementKind) { OnCalled(__func__); }
};

}  // namespace engine
