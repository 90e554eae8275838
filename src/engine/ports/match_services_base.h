#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/model/goals.h"
#include "engine/model/vocabulary.h"
#include "engine/ports/level_position.h"
#include "engine/ports/port.h"
#include "platform/vector2.h"

namespace engine {

// Keys that developers use on the board.
enum class Key { LeftControl, B, W, L, J, K, S, R, D, Z, X, C, V };

// The player's profile, the economy, analytics and the windows of the game around the level.
class MatchServicesBase : public Port {
public:
    // The profile.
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
    virtual bool IsSlideAllowedByTest() const { return false; }  // the player's slide test group
    virtual bool IsHaveWinStreak(PreBoosterType) const { return false; }
    virtual void SetWinStreakBonusStatus(PreBoosterType, bool) { OnCalled(__func__); }

    // The room's objects and the mascot chest.
    virtual bool NeedsRoomObjects() const { return false; }
    virtual bool IsPomexyAvaliable(int /*levelIndex*/) const { return false; }
    virtual bool IsPomexyCompleted() const { return false; }
    virtual void IncreasePomexyOffer(M3ElementKind) { OnCalled(__func__); }

    // Analytics: the events of the analytics service, then the studio's own call records.
    virtual void SendLevelStart(M3LevelKind, bool /*isRestart*/) { OnCalled(__func__); }
    virtual void DDNASendLevelWin(M3LevelKind, int /*levelIndex*/, int /*realAttempt*/, bool /*isBoosterUsed*/,
                                  int /*superBonusCount*/) {
        OnCalled(__func__);
    }
    virtual void OnLevelLoseAnalyticsCalls(M3LevelKind, bool /*loseByQuit*/, bool /*isBoosterUsed*/,
                                           int /*superBonusCount*/) {
        OnCalled(__func__);
    }
    virtual void DDNASendLevelCloseness(M3LevelKind, int /*levelIndex*/, int /*realAttempt*/, int /*tierIndex*/,
                                        const M3TaskResult&, bool /*isWin*/, bool /*isBoosterUsed*/,
                                        int /*superBonusCount*/) {
        OnCalled(__func__);
    }
    virtual void DDNASendBoosterUsed(M3LevelKind, int /*levelIndex*/, int /*realAttempt*/, M3BoosterKind,
                                     bool /*isFree*/, bool /*isPrebooster*/) {
        OnCalled(__func__);
    }
    virtual void LevelClosenessGained(const LevelPosition&, int /*realAttempt*/, const M3TaskResult&, bool /*isWin*/,
                                      bool /*isBoosterUsed*/, int /*superBonusCount*/) {
        OnCalled(__func__);
    }
    virtual void LevelWinGained(const LevelPosition&, int /*realAttempt*/, bool /*isBoosterUsed*/,
                                int /*superBonusCount*/) {
        OnCalled(__func__);
    }
    virtual void BoosterUsedGained(const LevelPosition&, int /*realAttempt*/, M3BoosterKind, bool /*isFree*/,
                                   bool /*isPrebooster*/) {
        OnCalled(__func__);
    }

    // Windows of the whole game.
    virtual void SetInteractionState(bool) { OnCalled(__func__); }
    virtual void SetUIVisibility(bool) { OnCalled(__func__); }
    virtual void CreateLevelCompletePopup() { OnCalled(__func__); }
    virtual void CreateTapToSkipPopup() { OnCalled(__func__); }
    virtual void HideTapToSkipPopup() { OnCalled(__func__); }
    virtual void OnBoosterSelectStateChanged(M3BoosterKind, bool /*selected*/) { OnCalled(__func__); }
    virtual std::string GetUILocalization(std::string_view key) const { return std::string(key); }
    virtual void LoadBootScene() { OnCalled(__func__); }

    // The pointer and the keys in this frame.
    virtual bool WasPointerPressedInThisFrame() const { return false; }
    virtual platform::Vector2 PointerPosition() const { return {}; }
    virtual bool WentDown(Key) const { return false; }
    virtual bool WentUp(Key) const { return false; }

    // Sounds of the whole game.
    virtual void PlaySound(std::string_view /*clip*/, double /*volume*/) { OnCalled(__func__); }
    virtual void PlaySoundWithDelay(double /*delay*/, std::string_view /*clip*/) { OnCalled(__func__); }
    virtual void PlayContinuousSoundWithVolume(std::string_view /*clip*/, double /*factor*/) { OnCalled(__func__); }
    virtual void StopContinuousSounds() { OnCalled(__func__); }
};

class DummyServices : public MatchServicesBase {};

}  // namespace engine
