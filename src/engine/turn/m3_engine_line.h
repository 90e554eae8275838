#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/board/m3_engine_random.h"
#include "engine/model/vocabulary.h"
#include "engine/ports/input_markers.h"
#include "platform/object.h"

namespace engine {

class BoardCamera;
class CameraShakerBase;
class IMatchStrategy;
class MatchConfigBase;
class MatchInputBase;
class MatchManagerBase;
class MatchServicesBase;
class MatchTutorialsBase;
class MatchUIBase;
class MatchVisualizerBase;
class SoundManagerBase;
struct M3BoardConfig;
struct MatchConfigData;
struct M3BoardTimingsConfig;

class Board;
class BoardFitting;
class BonusActivation;
class BonusCombinations;
class BonusCreation;
class Boosters;
class Bushes;
class CellDamage;
class Cheats;
class Coins;
class ColorChoice;
class Conveyors;
class Damage;
class Destruction;
class Drops;
class ElementGroups;
class EngineInput;
class FinalBlow;
class Fireflies;
class FlowGraph;
class GoalProgress;
class Hearts;
class IceBombs;
class JewelryBoxes;
class Kites;
class LevelLifeCycle;
class LevelResult;
class Lightnings;
class LineTurnFinder;
class MainFlowWrapper;
class Mist;
class Molds;
class PlayerHints;
class PreBoosters;
class Refill;
class Rockets;
class RoomObjects;
class Roulette;
class Scores;
class Selection;
class Shells;
class Springs;
class TetrisFigures;
class TierSetup;
class Tiles;
class Topazes;
class TurnCheck;
class TurnMachine;
class Vines;

// What the engine is given: its host and the things of the match scene. A port that is left out does nothing.
struct MatchScene {
    MatchManagerBase* manager = nullptr;
    MatchUIBase* ui = nullptr;
    MatchInputBase* matchInput = nullptr;
    MatchConfigBase* config = nullptr;
    SoundManagerBase* soundManager = nullptr;
    CameraShakerBase* cameraShaker = nullptr;
    MatchVisualizerBase* visualizer = nullptr;
    MatchServicesBase* services = nullptr;
    MatchTutorialsBase* tutorials = nullptr;
    BoardCamera* camera = nullptr;
    platform::Object* match3Container = nullptr;        // root of the board's views, active while a level is open
    platform::Object* match3ContainerOffset = nullptr;  // its child, which carries the fitted scale and place

    InputMarkers inputMarkers = {};

    void FindPorts(std::span<platform::Object* const> dependencies);  // fills what is still left out
};

// The match-3 engine: owns the board, the turn's timeline and one object for each rule. An operation lives with the
// state it works on, under its own name; a rule reaches the others through the engine.
class M3EngineLine : public platform::Component {
    struct Rooms;
    MatchScene scene;
    std::unique_ptr<Rooms> rooms;

public:
    explicit M3EngineLine(const MatchScene& matchScene, MatchStrategyType rule = MatchStrategyType::Tap2);
    ~M3EngineLine() override;

    static M3EngineLine* SharedEngine;  // there is one

    // The host.
    MatchManagerBase& manager;
    MatchUIBase& ui;
    MatchInputBase& matchInput;
    MatchConfigBase& config;
    SoundManagerBase& soundManager;
    CameraShakerBase& cameraShaker;
    MatchVisualizerBase& visualizer;
    MatchServicesBase& services;
    MatchTutorialsBase& tutorials;
    BoardCamera& camera;
    platform::Object& match3Container;
    platform::Object& match3ContainerOffset;
    const InputMarkers& inputMarkers;

    // The board and its turn.
    MainFlowWrapper& mainFlow;
    Board& board;
    FlowGraph& flow;
    ColorChoice& colorChoice;
    TierSetup& tierSetup;
    LevelLifeCycle& level;
    BoardFitting& fitting;
    TurnMachine& turn;
    PlayerHints& hints;
    Drops& drops;
    Refill& refill;
    Selection& selection;
    EngineInput& input;
    Cheats& cheats;
    TurnCheck& turnCheck;
    LineTurnFinder& lineTurns;
    TetrisFigures& tetris;

    // The rules.
    Damage& damage;
    Destruction& destruction;
    CellDamage& cellDamage;
    Topazes& topazes;
    ElementGroups& groups;
    Tiles& tiles;
    GoalProgress& goals;
    Scores& scores;
    Coins& coins;
    Fireflies& fireflies;
    BonusCreation& bonusCreation;
    BonusActivation& bonuses;
    Kites& kites;
    Lightnings& lightnings;
    BonusCombinations& combinations;
    FinalBlow& finalBlow;
    LevelResult& result;
    RoomObjects& roomObjects;
    IceBombs& iceBombs;
    Bushes& bushes;
    Springs& springs;
    Vines& vines;
    Mist& mist;
    Hearts& hearts;
    Conveyors& conveyors;
    Rockets& rockets;
    Molds& molds;
    JewelryBoxes& jewelryBoxes;
    Shells& shells;
    Boosters& boosters;
    PreBoosters& preBoosters;
    Roulette& roulette;

    M3EngineRandom random;

    IMatchStrategy& Rule() const { return *matchStrategy; }
    MatchStrategyType RuleType() const { return matchStrategyType; }
    void SetMatchStrategy(MatchStrategyType type);
    const M3BoardConfig& BoardConfig() const;
    const M3BoardTimingsConfig& Timings() const;

    // The step budget of the engine's long routines: true when it is used up, so that the rest of the frame is given
    // up.
    bool CheckCoroutineCounter();
    void RefillCoroutineCounter() { curEngineCoroutineCounter = EngineCoroutineStep; }
    int EngineCoroutineStep = 50;

    void ApplyMatchConfig(const MatchConfigData& data);
    void ResetRooms(bool fullReset);

protected:
    void Started() override;
    void Update() override;
    void Disabled() override;

private:
    MatchStrategyType matchStrategyType;
    std::unique_ptr<IMatchStrategy> matchStrategy;
    std::vector<std::unique_ptr<IMatchStrategy>> formerRules;  // a turn that still plays may call them
    double curEngineCoroutineCounter = 0;
};

}  // namespace engine
