#include "engine/turn/m3_engine_line.h"

#include <fmt/core.h>

#include <stdexcept>
#include <utility>

#include "engine/board/board.h"
#include "engine/board/drops.h"
#include "engine/board/engine_input.h"
#include "engine/board/flow_graph.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/ports/board_camera.h"
#include "engine/ports/board_config.h"
#include "engine/ports/camera_shaker_base.h"
#include "engine/ports/match_config_base.h"
#include "engine/ports/match_input_base.h"
#include "engine/ports/match_manager_base.h"
#include "engine/ports/match_services_base.h"
#include "engine/ports/match_tutorials_base.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/ports/sound_manager_base.h"
#include "engine/rules/bonus_activation.h"
#include "engine/rules/bonus_combinations.h"
#include "engine/rules/bonus_creation.h"
#include "engine/rules/boosters.h"
#include "engine/rules/bushes.h"
#include "engine/rules/cell_damage.h"
#include "engine/rules/coins.h"
#include "engine/rules/color_choice.h"
#include "engine/rules/conveyors.h"
#include "engine/rules/damage.h"
#include "engine/rules/destruction.h"
#include "engine/rules/element_groups.h"
#include "engine/rules/final_blow.h"
#include "engine/rules/fireflies.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/hearts.h"
#include "engine/rules/ice_bombs.h"
#include "engine/rules/jewelry_boxes.h"
#include "engine/rules/kites.h"
#include "engine/rules/level_result.h"
#include "engine/rules/lightnings.h"
#include "engine/rules/line/line_strategy.h"
#include "engine/rules/line/line_turn_finder.h"
#include "engine/rules/mist.h"
#include "engine/rules/molds.h"
#include "engine/rules/pre_boosters.h"
#include "engine/rules/refill.h"
#include "engine/rules/rockets.h"
#include "engine/rules/room_objects.h"
#include "engine/rules/roulette.h"
#include "engine/rules/scores.h"
#include "engine/rules/selection.h"
#include "engine/rules/shells.h"
#include "engine/rules/springs.h"
#include "engine/rules/swap/swap_strategy.h"
#include "engine/rules/tap/tap2_strategy.h"
#include "engine/rules/tetris_figures.h"
#include "engine/rules/tiles.h"
#include "engine/rules/topazes.h"
#include "engine/rules/vines.h"
#include "engine/turn/board_fitting.h"
#include "engine/turn/cheats.h"
#include "engine/turn/level_life_cycle.h"
#include "engine/turn/player_hints.h"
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

platform::Object& OrNewObject(platform::Object* given, const char* name, platform::Object* parent = nullptr) {
    return given ? *given : platform::Object::Make(name, parent);
}

class FixedCamera : public BoardCamera {
public:
    platform::Vector2 ScreenSize() const override { return {1920, 1080}; }
    double HalfHeight() const override { return 5.4; }
};

std::unique_ptr<IMatchStrategy> MakeRule(M3EngineLine& engine, MatchStrategyType type) {
    switch (type) {
        case MatchStrategyType::Line:
            return std::make_unique<LineStrategy>(engine);
        case MatchStrategyType::Tap2:
            return std::make_unique<Tap2Strategy>(engine);
        case MatchStrategyType::Swap:
            return std::make_unique<SwapStrategy>(engine);
    }
    throw std::logic_error(fmt::format("Match strategy {} is not implemented", static_cast<int>(type)));
}

}  // namespace

struct M3EngineLine::Rooms {
    explicit Rooms(M3EngineLine& owner) : engine(owner) {}

    M3EngineLine& engine;
    MainFlowWrapper mainFlow{engine};
    Board board{engine};
    FlowGraph flow{engine};
    ColorChoice colorChoice{engine};
    TierSetup tierSetup{engine};
    LevelLifeCycle level{engine};
    BoardFitting fitting{engine};
    TurnMachine turn{engine};
    PlayerHints hints{engine};
    Drops drops{engine};
    Refill refill{engine};
    Selection selection{engine};
    EngineInput input{engine};
    Cheats cheats{engine};
    TurnCheck turnCheck{engine};
    LineTurnFinder lineTurns{engine};
    TetrisFigures tetris{engine};
    Damage damage{engine};
    Destruction destruction{engine};
    CellDamage cellDamage{engine};
    Topazes topazes{engine};
    ElementGroups groups{engine};
    Tiles tiles{engine};
    GoalProgress goals{engine};
    Scores scores{engine};
    Coins coins{engine};
    Fireflies fireflies{engine};
    BonusCreation bonusCreation{engine};
    BonusActivation bonuses{engine};
    Kites kites{engine};
    Lightnings lightnings{engine};
    BonusCombinations combinations{engine};
    FinalBlow finalBlow{engine};
    LevelResult result{engine};
    RoomObjects roomObjects{engine};
    IceBombs iceBombs{engine};
    Bushes bushes{engine};
    Springs springs{engine};
    Vines vines{engine};
    Mist mist{engine};
    Hearts hearts{engine};
    Conveyors conveyors{engine};
    Rockets rockets{engine};
    Molds molds{engine};
    JewelryBoxes jewelryBoxes{engine};
    Shells shells{engine};
    Boosters boosters{engine};
    PreBoosters preBoosters{engine};
    Roulette roulette{engine};
};

M3EngineLine* M3EngineLine::SharedEngine = nullptr;

M3EngineLine::M3EngineLine(const MatchScene& matchScene, MatchStrategyType rule)
    : scene(matchScene),
      rooms(std::make_unique<Rooms>(*this)),
      manager(OrDefault<DummyManager>(scene.manager)),
      ui(OrDefault<DummyUI>(scene.ui)),
      matchInput(OrDefault<DummyInput>(scene.matchInput)),
      config(OrDefault<DummyConfig>(scene.config)),
      soundManager(OrDefault<DummySound>(scene.soundManager)),
      cameraShaker(OrDefault<DummyCameraShaker>(scene.cameraShaker)),
      visualizer(OrDefault<DummyVisualizer>(scene.visualizer)),
      services(OrDefault<DummyServices>(scene.services)),
      tutorials(OrDefault<DummyTutorials>(scene.tutorials)),
      camera(OrDefault<FixedCamera>(scene.camera)),
      match3Container(OrNewObject(scene.match3Container, "Match3 Container")),
      match3ContainerOffset(OrNewObject(scene.match3ContainerOffset, "Match3 Container Offset", &match3Container)),
      inputMarkers(scene.inputMarkers),
      mainFlow(rooms->mainFlow),
      board(rooms->board),
      flow(rooms->flow),
      colorChoice(rooms->colorChoice),
      tierSetup(rooms->tierSetup),
      level(rooms->level),
      fitting(rooms->fitting),
      turn(rooms->turn),
      hints(rooms->hints),
      drops(rooms->drops),
      refill(rooms->refill),
      selection(rooms->selection),
      input(rooms->input),
      cheats(rooms->cheats),
      turnCheck(rooms->turnCheck),
      lineTurns(rooms->lineTurns),
      tetris(rooms->tetris),
      damage(rooms->damage),
      destruction(rooms->destruction),
      cellDamage(rooms->cellDamage),
      topazes(rooms->topazes),
      groups(rooms->groups),
      tiles(rooms->tiles),
      goals(rooms->goals),
      scores(rooms->scores),
      coins(rooms->coins),
      fireflies(rooms->fireflies),
      bonusCreation(rooms->bonusCreation),
      bonuses(rooms->bonuses),
      kites(rooms->kites),
      lightnings(rooms->lightnings),
      combinations(rooms->combinations),
      finalBlow(rooms->finalBlow),
      result(rooms->result),
      roomObjects(rooms->roomObjects),
      iceBombs(rooms->iceBombs),
      bushes(rooms->bushes),
      springs(rooms->springs),
      vines(rooms->vines),
      mist(rooms->mist),
      hearts(rooms->hearts),
      conveyors(rooms->conveyors),
      rockets(rooms->rockets),
      molds(rooms->molds),
      jewelryBoxes(rooms->jewelryBoxes),
      shells(rooms->shells),
      boosters(rooms->boosters),
      preBoosters(rooms->preBoosters),
      roulette(rooms->roulette),
      matchStrategyType(rule) {
    SharedEngine = this;
    visualizer.engine = this;
    SetMatchStrategy(rule);
}

M3EngineLine::~M3EngineLine() {
    if (SharedEngine == this) SharedEngine = nullptr;
}

void MatchScene::FindPorts(std::span<platform::Object* const> dependencies) {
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
        find(services, *object);
        find(tutorials, *object);
    }
}

void M3EngineLine::SetMatchStrategy(MatchStrategyType type) {
    if (matchStrategy && matchStrategyType == type) return;
    std::unique_ptr<IMatchStrategy> rule = MakeRule(*this, type);
    formerRules.push_back(std::exchange(matchStrategy, std::move(rule)));
    matchStrategyType = type;
    if (!level.IsTierLoaded()) return;
    matchStrategy->Initialize(board.MaxRowCount, board.MaxColCount);
    matchStrategy->OnElementsChanged();
    if (turn.GameState() == M3GameState::PlayerTurn) turn.DoMatchLoopWithoutTurn();
}

const M3BoardConfig& M3EngineLine::BoardConfig() const { return MatchDependencies::Instance().BoardConfig; }

const M3BoardTimingsConfig& M3EngineLine::Timings() const { return BoardConfig().Timings; }

bool M3EngineLine::CheckCoroutineCounter() {
    curEngineCoroutineCounter -= platform::Clock::Scale();
    if (curEngineCoroutineCounter > 0) return false;
    RefillCoroutineCounter();
    return true;
}

void M3EngineLine::ApplyMatchConfig(const MatchConfigData& data) {
    coins.CoinRewardWinCount = data.CoinRewardWinCount;
    coins.CoinRewardWinPerCoinCount = data.CoinRewardWinPerCoinCount;
    scores.infinityLimitAdditionalScore = data.InfinityLimitAdditionalScore;
    scores.turnLimitScoreMult = data.TurnLimitScoreMult;
    scores.scoreValues = data.StarMults;
}

void M3EngineLine::ResetRooms(bool fullReset) {
    formerRules.clear();
    flow.Reset();
    colorChoice.randomSpawnedElements.clear();
    tetris.haveTetrisTask = false;
    turn.Reset(fullReset);
    turnCheck.Reset();
    hints.Reset();
    selection.Reset();
    refill.Reset();
    drops.canDropOutSouvenirs = true;
    cheats.isInRemovingMode = false;
    damage.Reset();
    destruction.Reset();
    topazes.Reset();
    groups.Reset();
    goals.Reset(fullReset);
    scores.Reset();
    coins.Reset();
    fireflies.Reset(fullReset);
    lightnings.Reset();
    combinations.superBonusCreatedCount = 0;
    finalBlow.Reset();
    result.Reset(fullReset);
    roomObjects.Reset();
    iceBombs.Reset();
    bushes.Reset();
    springs.Reset();
    vines.Reset();
    mist.Reset();
    hearts.Reset();
    conveyors.Reset();
    rockets.Reset();
    molds.Reset();
    boosters.Reset();
    if (fullReset) preBoosters.Reset();
    roulette.Reset();
}

void M3EngineLine::Started() {
    if (!manager.IsAppInitialized()) return services.LoadBootScene();
    if (manager.IsLevelDesigner()) input.ChangeInputPanelState(false);
    inputMarkers.Prepare();
}

void M3EngineLine::Update() {
    if (!level.IsTierLoaded()) return;
    matchStrategy->OnUpdate();
    cheats.HandleTestKeys();
    if (turn.GameState() != M3GameState::PlayerTurn) return;
    flow.UpdateGravityEffect(platform::Clock::Delta());
    if (turn.GameState() == M3GameState::PlayerTurn) cheats.HandleCheats();
}

void M3EngineLine::Disabled() { level.StopFitting(); }

}  // namespace engine
