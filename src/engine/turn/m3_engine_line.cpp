#include "engine/turn/m3_engine_line.h"

#include <fmt/core.h>

#include <stdexcept>
#include <utility>

#include "engine/board/board.h"
#include "engine/board/engine_input.h"
#include "engine/board/flow_graph.h"
#include "engine/board/main_flow_wrapper.h"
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
#include "engine/ports/match_visualizer_base.h"
#include "engine/ports/player_progress.h"
#include "engine/ports/sound_manager_base.h"
#include "engine/rules/cheats.h"
#include "engine/rules/coins.h"
#include "engine/rules/line/line_strategy.h"
#include "engine/rules/player_hints.h"
#include "engine/rules/scores.h"
#include "engine/rules/swap/swap_strategy.h"
#include "engine/rules/tap/tap2_strategy.h"
#include "engine/turn/board_fitting.h"
#include "engine/turn/level_life_cycle.h"
#include "engine/turn/tier_setup.h"
#include "engine/turn/turn_check.h"
#include "engine/turn/turn_machine.h"
#include "platform/clock.h"

namespace engine {
namespace {

// Stands for a thing of the scene that the host has left out.
template <typename Default, typename Port>
Port& OrDefault(Port* given) {
    static Default standIn;
    return given ? *given : standIn;
}

// The parent counts only for a new object; a given one is returned as it is.
platform::Object& OrNewObject(platform::Object* given, const char* name, platform::Object* parent = nullptr) {
    return given ? *given : platform::Object::Make(name, parent);
}

// Used when the scene has no camera. The view is 2 * 5.4 = 10.8 units high over 1080 pixels, which
// makes 100 pixels to a unit.
class FixedCamera : public BoardCamera {
public:
    platform::Vector2 ScreenSize() const override { return {1920, 1080}; }
    double HalfHeight() const override { return 5.4; }
};

Ports FillPorts(const MatchScene& scene, platform::Component& engine) {
    // Made before the list of ports, because a new offset object needs it as its parent.
    platform::Object& container = OrNewObject(scene.match3Container, "Match3 Container");
    return {.manager = OrDefault<DummyManager>(scene.manager),
            .ui = OrDefault<DummyUI>(scene.ui),
            .matchInput = OrDefault<DummyInput>(scene.matchInput),
            .config = OrDefault<DummyConfig>(scene.config),
            .soundManager = OrDefault<DummySound>(scene.soundManager),
            .cameraShaker = OrDefault<DummyCameraShaker>(scene.cameraShaker),
            .visualizer = OrDefault<DummyVisualizer>(scene.visualizer),
            .tutorials = OrDefault<DummyTutorials>(scene.tutorials),
            .progress = OrDefault<PlayerProgress>(scene.progress),
            .analytics = OrDefault<MatchAnalytics>(scene.analytics),
            .windows = OrDefault<GameWindows>(scene.windows),
            .keys = OrDefault<MatchKeys>(scene.keys),
            .camera = OrDefault<FixedCamera>(scene.camera),
            .match3Container = container,
            .match3ContainerOffset = OrNewObject(scene.match3ContainerOffset, "Match3 Container Offset", &container),
            .inputMarkers = scene.inputMarkers,
            .routines = engine};
}

std::unique_ptr<IMatchStrategy> MakeRule(M3EngineLine& engine, MatchStrategyType type) {
    switch (type) {
        case MatchStrategyType::Line:
            return std::make_unique<LineStrategy>(engine);
        case MatchStrategyType::Tap2:
            return std::make_unique<Tap2Strategy>(engine);
        case MatchStrategyType::Swap:
            return std::make_unique<SwapStrategy>(engine);
    }
    // The switch has no default, so a compiler can warn of a type without a case. A value that
    // matches none of them ends here.
    throw std::logic_error(fmt::format("Match strategy {} is not implemented", static_cast<int>(type)));
}

}  // namespace

// Called by the default member initialisers of the class, so these objects are made in the order
// of their declaration, while the engine is still under construction. Their constructors may keep
// the reference to it, but must not use members that are declared later.
template <typename Made, typename... Facts>
Made& M3EngineLine::Make(Facts&... facts) {
    return keeper.Make<Made>(*this, facts...);
}

M3EngineLine* M3EngineLine::SharedEngine = nullptr;

// Base classes are built in the order in which the class lists them, so EngineFacts exists before
// its facts are handed to RuleRooms. In the body matchStrategyType already equals ruleType, but
// SetMatchStrategy still makes the rule, because matchStrategy is null.
M3EngineLine::M3EngineLine(const MatchScene& matchScene, MatchStrategyType ruleType)
    : RuleRooms(FillPorts(matchScene, *this), levelFacts, turnFacts, *this), matchStrategyType(ruleType) {
    SharedEngine = this;
    SetMatchStrategy(ruleType);
}

M3EngineLine::~M3EngineLine() {
    // A newer engine may have taken the pointer over, and then it has to stay.
    if (SharedEngine == this) SharedEngine = nullptr;
}

void MatchScene::FindPorts(std::span<platform::Object* const> dependencies) {
    // The type of the port decides what is looked for. A port that is already set is skipped, so
    // what the host gave comes first, and after that the first dependency in which it is found.
    const auto find = [](auto*& port, const platform::Object& object) {
        if (!port) port = object.Find<std::remove_reference_t<decltype(*port)>>();
    };
    for (const platform::Object* object : dependencies) {
        find(matchInput, *object);
        find(soundManager, *object);
        find(config, *object);
        find(cameraShaker, *object);
        find(ui, *object);
        find(manager, *object);
        find(visualizer, *object);
        find(tutorials, *object);
        find(progress, *object);
        find(analytics, *object);
        find(windows, *object);
        find(keys, *object);
    }
}

void M3EngineLine::SetMatchStrategy(MatchStrategyType type) {
    if (matchStrategy && matchStrategyType == type) return;
    // MakeRule runs before the exchange, so if it throws, the present rule stays in place. The
    // first call puts a null pointer into the list, as there is no former rule yet.
    formerRules.push_back(std::exchange(matchStrategy, MakeRule(*this, type)));
    matchStrategyType = type;
    // This is a bare copy of the owning pointer, so it has to follow each change of strategy.
    rule = matchStrategy.get();
    if (!level.IsTierLoaded()) return;
    rule->Initialize(board.MaxRows(), board.MaxColumns());
    rule->OnElementsChanged();
    // The loop runs again only if the board is with the player; in any other state the change of
    // rule starts none.
    if (turn.GameState() == M3GameState::PlayerTurn) DoMatchLoopWithoutTurn();
}

void M3EngineLine::ApplyMatchConfig(const MatchConfigData& data) {
    coins.Configure(data);
    scores.Configure(data);
}

void M3EngineLine::ResetRooms(bool fullReset) {
    // This frees the strategies that SetMatchStrategy has put aside, so nothing that still plays
    // may call one of them afterwards.
    formerRules.clear();
    for (Room* room : AllRooms()) room->Reset(fullReset);
}

void M3EngineLine::Started() {
    // As long as the app is not initialised, only the boot scene is loaded, and input panel and
    // markers are left alone.
    if (!manager.IsAppInitialized()) return windows.LoadBootScene();
    if (manager.IsLevelDesigner()) input.ChangeInputPanelState(false);
    inputMarkers.Prepare();
}

void M3EngineLine::Update() {
    if (!level.IsTierLoaded()) return;
    // These two run in every game state of a loaded tier, also while a turn plays.
    matchStrategy->OnUpdate();
    cheats.HandleTestKeys();
    if (turn.GameState() != M3GameState::PlayerTurn) return;
    flow.UpdateGravityEffect(platform::Clock::Delta());
    // The state is read again, so that no cheat runs if the gravity step has just ended the
    // player's turn.
    if (turn.GameState() == M3GameState::PlayerTurn) cheats.HandleCheats();
}

// Ends only the subscription to size changes; the level itself stays open.
void M3EngineLine::Disabled() { lifeCycle.StopFitting(); }

void M3EngineLine::Destroyed() { mainFlow.Reset(); }  // what still plays would call rooms that are gone

void M3EngineLine::SetGameState(M3GameState state) { turnMachine.SetGameState(state); }

void M3EngineLine::DefaultMatchLoop(bool noFillField) { turnMachine.DefaultMatchLoop(noFillField); }

void M3EngineLine::DoMatchLoopWithoutTurn() { turnMachine.DoMatchLoopWithoutTurn(); }

void M3EngineLine::HandlePlayerTurn() { turnMachine.HandlePlayerTurn(); }

bool M3EngineLine::Shuffle(bool showMessage, M3Element* tapped) { return turnCheck.Shuffle(showMessage, tapped); }

// isRestart keeps its default of false here, so the conductor can ask for the next tier but not
// for a restart.
void M3EngineLine::StartSwitchToNextTier() { lifeCycle.StartSwitchToNextTier(); }

void M3EngineLine::SetNextLoopIsMove(bool isMove) { turnMachine.SetNextLoopIsMove(isMove); }

void M3EngineLine::PutOffConveyors() { turnMachine.PutOffConveyors(); }

void M3EngineLine::RepeatRocketsStep() { turnMachine.RepeatRocketsStep(); }

void M3EngineLine::OnRocketsLanded() { turnMachine.OnRocketsLanded(); }

void M3EngineLine::SetTurnLimit(int value) { turnMachine.SetTurnLimit(value); }

void M3EngineLine::SpendLimit() { turnMachine.SpendLimit(); }

void M3EngineLine::Lose(M3LoseReasone reason) { turnMachine.Lose(reason); }

// Goes to OnGoalAdvanced and not, as the name suggests, to the HideTaskTooltip of the hints.
void M3EngineLine::HideTaskTooltip() { hints.OnGoalAdvanced(); }

}  // namespace engine
