/*
 * Adapts the game around a match to the abstract ports of the engine, so that the engine can ask
 * for camera, pointer, sounds, windows, keys, progress and analytics without naming the classes
 * behind them. MatchGameStart keeps one of each and hands their addresses to the engine in
 * MakeEngine. LevelCamera and InputPanel borrow scene components through Use, which has to come
 * before the engine calls them. The other adapters declare no fields, so whatever they report or
 * change lives elsewhere.
 */
#pragma once

#include "engine/ports/board_camera.h"
#include "engine/ports/game_windows.h"
#include "engine/ports/match_analytics.h"
#include "engine/ports/match_input_base.h"
#include "engine/ports/match_keys.h"
#include "engine/ports/player_progress.h"
#include "engine/ports/sound_manager_base.h"
#include "platform/stage/camera.h"
#include "platform/stage/pointer_target.h"

// What the board asks of the game around it, each answered by whoever knows.
namespace meta {

// Lends the scene's camera to the engine. HalfHeight, Middle and SetEnabled follow the pointer
// without a check, so Use must have run first.
class LevelCamera : public engine::BoardCamera {
public:
    // Keeps just the address: the camera has to outlive this adapter, or Use has to be called
    // again with another one.
    void Use(stage::Camera& itsCamera) { camera = &itsCamera; }
    platform::Vector2 ScreenSize() const override;
    double HalfHeight() const override { return camera->HalfHeight(); }
    // Read anew at each call from the object that carries the camera, so a camera that moves is
    // reported where it is now.
    platform::Vector2 Middle() const override { return camera->GetObject().WorldPosition(); }
    double DotsPerInch() const override;
    void SetEnabled(bool isOn) override { camera->SetOn(isOn); }

private:
    stage::Camera* camera = nullptr;
};

// Catches the pointer wherever nothing else does.
class InputPanel : public engine::MatchInputBase {
public:
    // Must come before SetActive, which goes through the board pointer unchecked.
    void Use(stage::PointerTarget& itsBoard);
    // There is room for one handler, so a second Subscribe replaces the first.
    void Subscribe(engine::InputHandler newHandler) override { handler = std::move(newHandler); }
    // Drops the handler alone: the board stays switched as it was and onPointer is not ended, so
    // the handler can be empty while the panel is still on.
    void Unsubscribe() override { handler = nullptr; }
    // Switches the pointer target and leaves the handler in place, so input can be paused and
    // resumed without subscribing again.
    void SetActive(bool isOn) override { board->SetOn(isOn); }

private:
    stage::PointerTarget* board = nullptr;
    engine::InputHandler handler;
    platform::Subscription onPointer;
};

class LevelSounds : public engine::SoundManagerBase {
public:
    void PlayContinuousSoundWithVolume(std::string_view clip, double factor) override;
    void StopContinuousSounds() override;

protected:
    // Protected, so code that holds a LevelSounds can't call it directly.
    void Play(std::string_view clip, const engine::BoardSound& how) override;
};

class LevelWindows : public engine::GameWindows {
public:
    void SetInteractionState(bool isOn) override;
    void SetUIVisibility(bool isVisible) override;
    void CreateLevelCompletePopup() override;
    void CreateTapToSkipPopup() override;
    void HideTapToSkipPopup() override;
    void OnBoosterSelectStateChanged(engine::M3BoosterKind kind, bool selected) override;
    // Returns a string of its own, so the result stays valid after the viewed key is gone.
    std::string GetUILocalization(std::string_view key) const override;
};

// The keys are for developers alone, the pointer is for everybody.
class LevelKeys : public engine::MatchKeys {
public:
    bool WasPointerPressedInThisFrame() const override;
    platform::Vector2 PointerPosition() const override;
    bool WentDown(engine::Key key) const override;
    bool WentUp(engine::Key key) const override;
};

class LevelProgress : public engine::PlayerProgress {
public:
    int GetLevelIndex() const override;
    int AttemptCountForM3LevelKind(engine::M3LevelKind kind) const override;
    int RealAttemptCountForM3LevelKind(engine::M3LevelKind kind) const override;
    void IncAttemptCountForM3LevelKind(engine::M3LevelKind kind) override;
    void IncRealAttemptCountForM3LevelKind(engine::M3LevelKind kind) override;
    void SetLevelStarted(bool isStarted) override;
    int LooseCountInOneLevel() const override;
    // Takes the new total and not a step, unlike the Inc methods above: to count one more loss,
    // read the count, add one and set it.
    void SetLooseCountInOneLevel(int count) override;
    int LooseCountWithoutBuyTurns() const override;
    void SetLooseCountWithoutBuyTurns(int count) override;
    void SetNeedToGivePreboosterByTutorial(bool isNeeded) override;
    void AddRewardedLevel(int levelNumber) override;
    void OnLevelLose(bool minusLive) override;
    bool IsSlideAllowedByTest() const override;
    bool IsHaveWinStreak(engine::PreBoosterType type) const override;
    void SetWinStreakBonusStatus(engine::PreBoosterType type, bool isFromWinStreak) override;

    bool NeedsRoomObjects() const override;
    std::string GetM3RoomObject() const override;
    bool IsPomexyAvaliable(int levelIndex) const override;
    bool IsPomexyCompleted() const override;
    void IncreasePomexyOffer(engine::M3ElementKind kind) override;
};

class LevelAnalytics : public engine::MatchAnalytics {
public:
    void SendLevelStart(engine::M3LevelKind kind, bool isRestart) override;
    // The level index and the attempt are neighbouring ints, so swapping them at a call still
    // compiles.
    void DDNASendLevelWin(engine::M3LevelKind kind, int levelIndex, int realAttempt, bool isBoosterUsed,
                          int superBonusCount) override;
    void OnLevelLoseAnalyticsCalls(engine::M3LevelKind kind, bool loseByQuit, bool isBoosterUsed,
                                   int superBonusCount) override;
    void DDNASendLevelCloseness(engine::M3LevelKind kind, int levelIndex, int realAttempt, int tierIndex,
                                const engine::M3TaskResult& goal, bool isWin, bool isBoosterUsed,
                                int superBonusCount) override;
    void DDNASendBoosterUsed(engine::M3LevelKind kind, int levelIndex, int realAttempt, engine::M3BoosterKind booster,
                             bool isFree, bool isPrebooster) override;

    // Takes the place in the game as one LevelPosition, where DDNASendLevelCloseness takes kind
    // and index apart and a tier index besides.
    void LevelClosenessGained(const engine::LevelPosition& at, int realAttempt, const engine::M3TaskResult& goal,
                              bool isWin, bool isBoosterUsed, int superBonusCount) override;
    void LevelWinGained(const engine::LevelPosition& at, int realAttempt, bool isBoosterUsed,
                        int superBonusCount) override;
    void BoosterUsedGained(const engine::LevelPosition& at, int realAttempt, engine::M3BoosterKind booster, bool isFree,
                           bool isPrebooster) override;
};

}  // namespace meta
