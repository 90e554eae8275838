/*
 * Gives the engine a complete set of host services that needs no real game around it. Seen wraps
 * an engine port so that calls can be reported to the onlookers, and the Plain classes add the few
 * answers a level needs. LevelHost owns the options, the onlookers and the ports, which refer back
 * to the first two, so a change to either is seen by the ports at once. A driver reads results
 * from the public fields and sends input through PlainInput.
 */
#pragma once

#include <functional>
#include <string_view>
#include <utility>

#include "engine/ports/board_camera.h"
#include "engine/ports/camera_shaker_base.h"
#include "engine/ports/game_windows.h"
#include "engine/ports/match_analytics.h"
#include "engine/ports/match_config_base.h"
#include "engine/ports/match_input_base.h"
#include "engine/ports/match_keys.h"
#include "engine/ports/match_manager_base.h"
#include "engine/ports/match_tutorials_base.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/player_progress.h"
#include "engine/ports/sound_manager_base.h"
#include "engine/turn/m3_engine_line.h"
#include "plain_game/game_options.h"

namespace plain_game {

// Those who look on while a level is played.
struct Onlookers {
    std::function<void(std::string_view operation)> onCall;  // the name of what the engine asks of its host
    std::function<void(std::string_view state)> onState;
    std::function<void(const engine::M3FlyingUIObject&)> onFlight;
    std::function<void(platform::Vector2 place, int score, double delay)> onScore;  // in the world
    std::function<void(std::string_view clip, const engine::BoardSound& how)> onSound;
    // Called before the base class handles the request, so it comes ahead of any onSound that the
    // request leads to.
    std::function<void(std::string_view clip, const engine::BoardSound& how)> onSoundAsked;  // silent ones, too
};

// Turns a port of the engine into one that reports its calls. Ports with nothing to add are used
// as Seen<Port> directly, the others derive from it.
template <typename Port>
class Seen : public Port {
public:
    explicit Seen(const Onlookers& theOnlookers) : onlookers(theOnlookers) {}

protected:
    void OnCalled(std::string_view operation) const override {
        // Handlers are optional, and calling an empty std::function would throw.
        if (onlookers.onCall) onlookers.onCall(operation);
    }

    // A reference, so handlers may be set or replaced after the ports are built. The Onlookers
    // must outlive the port.
    const Onlookers& onlookers;
};

class PlainCamera : public engine::BoardCamera {
public:
    explicit PlainCamera(platform::Vector2 screenSize) : size(screenSize) {}
    platform::Vector2 ScreenSize() const override { return size; }
    double HalfHeight() const override { return 5.4; }

    platform::Vector2 size;
};

// Works on the host's own options: a booster that is used up here is gone for the levels that
// follow on the same host.
class PlainManager : public Seen<engine::MatchManagerBase> {
public:
    PlainManager(const Onlookers& theOnlookers, GameOptions& theOptions) : Seen(theOnlookers), options(theOptions) {}

    bool IsGame() const override { return true; }
    std::pair<engine::M3LevelKind, int> GetRunningLevelInfo() override {
        return {options.levelKind, options.levelIndex};
    }
    int GetAttemptsCount(engine::M3LevelKind) override { return attempts; }
    // Integer division drops the rest, so from zero upwards 11 becomes 15 while 10 stays 10.
    int RoundToHigherFive(int value) const override { return (value + 4) / 5 * 5; }

    bool IsBoosterAvailable(engine::M3BoosterKind kind) const override;
    void OnBoosterUsed(engine::M3BoosterKind kind) override;
    void OnLevelWin() override;
    void CacheRewards(bool isOverride) override;
    void ResetCachedCoins() override;
    void DebugLog(std::string_view state) override;

    // A counter apart from the one in PlainProgress. PlainGame::Open raises both, but
    // IncRealAttemptCountForM3LevelKind raises only the other.
    int attempts = 0;
    int cachedCoins = 0;  // that the room would credit
    bool isWon = false;   // the goals are done, though moves that are left may still be played out

private:
    GameOptions& options;
};

// Keeps the right side of the screen free for goals and boosters.
class PlainUI : public Seen<engine::MatchUIBase> {
public:
    PlainUI(const Onlookers& theOnlookers, const PlainCamera& theCamera, GameOptions& theOptions)
        : Seen(theOnlookers), camera(theCamera), options(theOptions) {}

    engine::ScreenRect GetBoardPanel() override;
    int HasPreBonusByType(engine::PreBoosterType type) override;
    void AddPreBonusByType(engine::PreBoosterType type, int count) override;
    void ShowFlyingObject(const engine::M3FlyingUIObject& object, std::function<void()> onComplete) override;
    void ShowScore(platform::Vector2 place, platform::Vector2 partPlace, int score, double delay) override;
    void ShowVictoryScreen() override;

    // Stays true until LevelHost::Forget, and PlainGame takes it as the end of a level that was
    // won.
    bool hasWinShown = false;

private:
    const PlainCamera& camera;
    GameOptions& options;
};

// Carries touches from a driver to the engine. It holds a single handler, so a new subscription
// replaces the one before.
class PlainInput : public Seen<engine::MatchInputBase> {
public:
    using Seen::Seen;

    void Subscribe(engine::InputHandler newHandler) override { handler = std::move(newHandler); }
    void Unsubscribe() override { handler = nullptr; }
    void SetActive(bool active) override { isActive = active; }
    bool IsActive() const { return isActive; }
    // Input sent while nobody is subscribed or while input is switched off is dropped, not queued,
    // so wait for the player's turn before sending. The pointer id is always 0, as for a single
    // finger.
    void Send(engine::InputType type, platform::Vector2 pixel) const {
        if (handler && isActive) handler(type, {.pointerId = 0, .position = pixel});
    }

private:
    engine::InputHandler handler;
    // Independent of the handler: IsActive can be true before anyone has subscribed.
    bool isActive = true;
};

// The attempt counts are the same for every level kind, since there is one counter behind both
// getters.
class PlainProgress : public Seen<engine::PlayerProgress> {
public:
    PlainProgress(const Onlookers& theOnlookers, const GameOptions& theOptions)
        : Seen(theOnlookers), options(theOptions) {}

    int GetLevelIndex() const override { return options.levelIndex; }
    bool IsSlideAllowedByTest() const override { return options.slide; }
    int AttemptCountForM3LevelKind(engine::M3LevelKind) const override { return attempts; }
    int RealAttemptCountForM3LevelKind(engine::M3LevelKind) const override { return attempts; }
    void IncRealAttemptCountForM3LevelKind(engine::M3LevelKind) override;

    int attempts = 0;

private:
    const GameOptions& options;
};

class PlainKeys : public Seen<engine::MatchKeys> {
public:
    using Seen::Seen;

    bool WasPointerPressedInThisFrame() const override { return isPointerPressed; }

    // Set from outside. Nothing in this class clears it after a frame, so a press lasts until the
    // one who set it takes it back.
    bool isPointerPressed = false;
};

class PlainSounds : public Seen<engine::SoundManagerBase> {
public:
    using Seen::Seen;

protected:
    void Ask(std::string_view clip, const engine::BoardSound& how) override {
        if (onlookers.onSoundAsked) onlookers.onSoundAsked(clip, how);
        // The base decides what becomes of the request; Play below only reports and makes no
        // sound.
        SoundManagerBase::Ask(clip, how);
    }
    void Play(std::string_view clip, const engine::BoardSound& how) override {
        if (onlookers.onSound) onlookers.onSound(clip, how);
    }
};

// A real game as far as the engine can tell: no cheats, no tutorial, no free booster, no room event.
struct LevelHost {
    // Takes a copy, so boosters spent in play don't change the caller's options.
    explicit LevelHost(const GameOptions& theOptions) : options(theOptions) {}
    // The ports hold references to members of their own host, and a copied host's ports would
    // still refer to the first one.
    LevelHost(const LevelHost&) = delete;
    virtual ~LevelHost() = default;

    // Virtual, so that a derived host can put other ports into the scene.
    virtual engine::MatchScene Scene(engine::MatchVisualizerBase& visualizer);
    void Forget();  // the last result
    bool IsWon() const { return manager.isWon; }

    // Members are built in the order they are declared. The options must come before the camera,
    // which reads the screen size from them at once.
    GameOptions options;
    Onlookers onlookers;
    // Keeps its own copy of the size, so a later change to options.screen doesn't reach it.
    PlainCamera camera{options.screen};
    PlainManager manager{onlookers, options};
    PlainUI ui{onlookers, camera, options};
    PlainInput input{onlookers};
    Seen<engine::MatchConfigBase> config{onlookers};
    PlainSounds sounds{onlookers};
    Seen<engine::CameraShakerBase> shaker{onlookers};
    Seen<engine::MatchTutorialsBase> tutorials{onlookers};
    PlainProgress progress{onlookers, options};
    Seen<engine::MatchAnalytics> analytics{onlookers};
    Seen<engine::GameWindows> windows{onlookers};
    PlainKeys keys{onlookers};
};

}  // namespace plain_game
