/*
 * Gives the engine everything it expects around a board, without a window or a real game.
 * LevelHost owns one object for each port, and they all share one Record, so the calls of
 * different ports stand in a single list in the order they came. The options are shared as well:
 * the manager and the UI change the boosters in them, and the progress reads them. A window can
 * join in through Onlookers, LabManager::onState and LabInput::Send.
 */
#pragma once

#include <functional>
#include <map>
#include <nlohmann/json.hpp>
#include <string>
#include <string_view>
#include <vector>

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

namespace boardlab {

struct LabOptions {
    engine::MatchStrategyType rule = engine::MatchStrategyType::Tap2;
    engine::M3LevelKind levelKind = engine::M3LevelKind::Main;
    // Counts from 0, while the analytics events write it counting from 1.
    int levelIndex = 30;
    std::uint64_t seed = 1;
    bool slide = false;
    // How many of each are owned. The host counts down here when one is used, so options that
    // serve several games carry the rest over.
    std::map<engine::M3BoosterKind, int> boosters = {};
    std::map<engine::PreBoosterType, int> preBoosters = {};
    // Copied into the camera when the host is built; a later change here doesn't reach it.
    platform::Vector2 screen{1920, 1080};
};

// What the engine told its host since the level was opened.
struct Record {
    // What DebugLog was told, which is kept apart from the calls.
    std::vector<std::string> states;
    // Bare names of methods, without class or arguments. A call that leads to another one stands
    // before it.
    std::vector<std::string> calls;
    nlohmann::ordered_json events = nlohmann::ordered_json::array();
    bool isWon = false;        // the goals are done; the moves left are still to be played out
    bool hasWinShown = false;  // and now they have been
};

// Writes down the name of every operation that the engine calls.
template <typename Port>
class Recorded : public Port {
public:
    // The record belongs to the host and must outlive the port.
    explicit Recorded(Record& shared) : record(shared) {}

protected:
    // Can be const although it adds to the record, since the record is only referred to. The name
    // is copied, so the view needn't last.
    void OnCalled(std::string_view operation) const override { record.calls.emplace_back(operation); }

    Record& record;
};

class LabCamera : public engine::BoardCamera {
public:
    explicit LabCamera(platform::Vector2 screenSize) : size(screenSize) {}
    platform::Vector2 ScreenSize() const override { return size; }
    double HalfHeight() const override { return 5.4; }

    // Can be changed while a level runs: LabUI works out the board panel from it at every call.
    platform::Vector2 size;
};

class LabManager : public Recorded<engine::MatchManagerBase> {
public:
    // Keeps a reference to the options, which must outlive the manager.
    LabManager(Record& shared, LabOptions& theOptions) : Recorded(shared), options(theOptions) {}

    bool IsGame() const override { return true; }
    std::pair<engine::M3LevelKind, int> GetRunningLevelInfo() override {
        return {options.levelKind, options.levelIndex};
    }
    int GetAttemptsCount(engine::M3LevelKind) override { return attempts; }
    // Goes up to the next multiple of five and leaves multiples alone: 11 gives 15, 15 stays 15
    // and 0 stays 0. Meant for values from 0 up.
    int RoundToHigherFive(int value) const override { return (value + 4) / 5 * 5; }

    bool IsBoosterAvailable(engine::M3BoosterKind kind) const override;
    void OnBoosterUsed(engine::M3BoosterKind kind) override;
    void OnLevelWin() override;
    void CacheRewards(bool isOverride) override;
    void ResetCachedCoins() override;
    void DebugLog(std::string_view state) override;

    // A different count from LabProgress::attempts. No method of this class raises it.
    int attempts = 0;
    int cachedCoins = 0;  // for the room
    // May be empty. It is called after the state has been written down.
    std::function<void(std::string_view)> onState;

private:
    // Not const, because OnBoosterUsed takes from the stock in it.
    LabOptions& options;
};

// What a window shows and plays beside the board.
struct Onlookers {
    // Each of these may be left empty and is tested before it is called, as calling an empty
    // std::function throws.
    std::function<void(const engine::M3FlyingUIObject&)> onFlight;
    std::function<void(platform::Vector2 place, int score, double delay)> onScore;  // in the world
    std::function<void(std::string_view clip, const engine::BoardSound& how)> onSound;
};

// Keeps the right side of the screen free for goals and boosters.
class LabUI : public Recorded<engine::MatchUIBase> {
public:
    // The onlookers are held by reference, so callbacks set after the host was built are still
    // called.
    LabUI(Record& shared, const LabCamera& theCamera, LabOptions& theOptions, const Onlookers& theOnlookers)
        : Recorded(shared), camera(theCamera), options(theOptions), onlookers(theOnlookers) {}

    engine::ScreenRect GetBoardPanel() override;
    int HasPreBonusByType(engine::PreBoosterType type) override;
    void AddPreBonusByType(engine::PreBoosterType type, int count) override;
    void ShowFlyingObject(const engine::M3FlyingUIObject& object, std::function<void()> onComplete) override;
    // partPlace is not passed on to the onlookers.
    void ShowScore(platform::Vector2 place, platform::Vector2 partPlace, int score, double delay) override;
    void ShowVictoryScreen() override;

private:
    const LabCamera& camera;
    LabOptions& options;
    // The same object that LabSounds refers to; it belongs to the host.
    const Onlookers& onlookers;
};

class LabInput : public Recorded<engine::MatchInputBase> {
public:
    using Recorded::Recorded;

    // There is room for one handler, so a new one takes the place of the old.
    void Subscribe(engine::InputHandler newHandler) override { handler = std::move(newHandler); }
    void Unsubscribe() override { handler = nullptr; }
    // Leaves the handler in place, so input goes on where it was once it is active again.
    void SetActive(bool active) override { isActive = active; }
    bool IsActive() const { return isActive; }
    // The way in for whoever plays. An event that comes without a handler or while the input is
    // inactive is dropped and not kept for later. The pointer always has the id 0, so there is
    // only a single finger.
    void Send(engine::InputType type, platform::Vector2 pixel) const {
        if (handler && isActive) handler(type, {.pointerId = 0, .position = pixel});
    }

private:
    engine::InputHandler handler;
    bool isActive = true;
};

class LabProgress : public Recorded<engine::PlayerProgress> {
public:
    LabProgress(Record& shared, const LabOptions& theOptions) : Recorded(shared), options(theOptions) {}

    int GetLevelIndex() const override { return options.levelIndex; }
    bool IsSlideAllowedByTest() const override { return options.slide; }
    // Real attempts and attempts are the same number here, whatever the kind of level.
    int AttemptCountForM3LevelKind(engine::M3LevelKind) const override { return attempts; }
    int RealAttemptCountForM3LevelKind(engine::M3LevelKind) const override { return attempts; }
    void IncRealAttemptCountForM3LevelKind(engine::M3LevelKind) override;

    // Open to LabAnalytics, which writes it into the events that come without an attempt of their
    // own.
    int attempts = 0;

private:
    const LabOptions& options;
};

class LabAnalytics : public Recorded<engine::MatchAnalytics> {
public:
    LabAnalytics(Record& shared, const LabProgress& theProgress) : Recorded(shared), progress(theProgress) {}

    void SendLevelStart(engine::M3LevelKind kind, bool isRestart) override;
    void DDNASendLevelWin(engine::M3LevelKind kind, int levelIndex, int realAttempt, bool isBoosterUsed,
                          int superBonusCount) override;
    void OnLevelLoseAnalyticsCalls(engine::M3LevelKind kind, bool loseByQuit, bool isBoosterUsed,
                                   int superBonusCount) override;
    void DDNASendLevelCloseness(engine::M3LevelKind kind, int levelIndex, int realAttempt, int tierIndex,
                                const engine::M3TaskResult& result, bool isWin, bool isBoosterUsed,
                                int superBonusCount) override;
    void DDNASendBoosterUsed(engine::M3LevelKind kind, int levelIndex, int realAttempt, engine::M3BoosterKind booster,
                             bool isFree, bool isPrebooster) override;

private:
    using Parameters = std::initializer_list<std::pair<const char*, nlohmann::ordered_json>>;
    // Adds the event's own parameters to those that all events have in common. The list is only
    // read during the call.
    void Send(std::string_view name, engine::M3LevelKind kind, int levelIndex, int realAttempt, Parameters own);

    // Read at each event and not copied, so that a raised number of attempts shows at once.
    const LabProgress& progress;
};

class LabKeys : public Recorded<engine::MatchKeys> {
public:
    using Recorded::Recorded;

    bool WasPointerPressedInThisFrame() const override { return isPointerPressed; }

    // Set from outside. Nothing in this class sets it back, so whoever sets it also has to clear
    // it for the next frame.
    bool isPointerPressed = false;
};

class LabSounds : public Recorded<engine::SoundManagerBase> {
public:
    LabSounds(Record& shared, const Onlookers& theOnlookers) : Recorded(shared), onlookers(theOnlookers) {}

protected:
    // Protected, so it is reached through the port and not by calling it on this class.
    void Play(std::string_view clip, const engine::BoardSound& how) override;

private:
    const Onlookers& onlookers;
};

// Teaches nothing, but what it does in every game at the start of a turn belongs to the game.
class LabTutorials : public Recorded<engine::MatchTutorialsBase> {
public:
    using Recorded::Recorded;

    void ProcessTutorial() override;  // places the bonuses that still wait for room
};

// A real game as far as the engine can tell: no cheats, no tutorial, no free booster, no room event, lives finite.
struct LevelHost {
    // The options are kept by reference in the manager, the UI and the progress, so they must
    // outlive the host.
    explicit LevelHost(LabOptions& options)
        : camera(options.screen),
          manager(record, options),
          ui(record, camera, options, onlookers),
          sounds(record, onlookers),
          progress(record, options) {}

    engine::MatchScene Scene(engine::MatchVisualizerBase& visualizer);

    // The record, the onlookers and the camera stand above the ports that refer to them. Members
    // are built in this order, whatever the order in the constructor, and destroyed in reverse.
    Record record;
    Onlookers onlookers;
    LabCamera camera;
    LabManager manager;
    LabUI ui;
    LabInput input{record};
    // Needs no class of its own, since the port's own bodies are enough; the same goes for the
    // shaker and the windows.
    Recorded<engine::MatchConfigBase> config{record};
    LabSounds sounds;
    Recorded<engine::CameraShakerBase> shaker{record};
    LabTutorials tutorials{record};
    LabProgress progress;
    // Must stay below progress, which it refers to.
    LabAnalytics analytics{record, progress};
    Recorded<engine::GameWindows> windows{record};
    LabKeys keys{record};
};

}  // namespace boardlab
