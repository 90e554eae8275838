#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/rules/rule_rooms.h"
#include "platform/object.h"

namespace engine {

struct MatchConfigData;

// What the engine is given: its host and the things of the match scene. A port that is left out does nothing.
struct MatchScene {
    MatchManagerBase* manager = nullptr;
    MatchUIBase* ui = nullptr;
    MatchInputBase* matchInput = nullptr;
    MatchConfigBase* config = nullptr;
    SoundManagerBase* soundManager = nullptr;
    CameraShakerBase* cameraShaker = nullptr;
    MatchVisualizerBase* visualizer = nullptr;
    MatchTutorialsBase* tutorials = nullptr;
    PlayerProgress* progress = nullptr;
    MatchAnalytics* analytics = nullptr;
    GameWindows* windows = nullptr;
    MatchKeys* keys = nullptr;
    BoardCamera* camera = nullptr;
    platform::Object* match3Container = nullptr;        // root of the board's views, active while a level is open
    platform::Object* match3ContainerOffset = nullptr;  // its child, which carries the fitted scale and place

    InputMarkers inputMarkers = {};

    void FindPorts(std::span<platform::Object* const> dependencies);  // finds ports that are still left out
};

// What all floors may read, and only the engine changes.
struct EngineFacts {
    LevelFacts levelFacts;
    TurnFacts turnFacts;
};

// The match-3 engine: owns the board, the turn's timeline and one object for each rule. An operation lives with the
// state it works on, under its own name; outsiders reach it through the engine.
class M3EngineLine : public platform::Component, private EngineFacts, private TurnConductor, public RuleRooms {
public:
    explicit M3EngineLine(const MatchScene& matchScene, MatchStrategyType rule = MatchStrategyType::Tap2);
    ~M3EngineLine() override;

    static M3EngineLine* SharedEngine;  // the one that was made last

    MatchStrategyType RuleType() const { return matchStrategyType; }
    void SetMatchStrategy(MatchStrategyType type);

    const std::vector<Room*>& AllRooms() const { return keeper.Rooms(); }
    void ApplyMatchConfig(const MatchConfigData& data);
    void ResetRooms(bool fullReset);

protected:
    void Started() override;
    void Update() override;
    void Disabled() override;
    void Destroyed() override;

private:
    void SetGameState(M3GameState state) override;
    void DefaultMatchLoop(bool noFillField) override;
    void DoMatchLoopWithoutTurn() override;
    void HandlePlayerTurn() override;
    bool Shuffle(bool showMessage, M3Element* tapped) override;
    void StartSwitchToNextTier() override;
    void SetNextLoopIsMove(bool isMove) override;
    void PutOffConveyors() override;
    void RepeatRocketsStep() override;
    void OnRocketsLanded() override;
    void SetTurnLimit(int value) override;
    void SpendLimit() override;
    void Lose(M3LoseReasone reason) override;
    void HideTaskTooltip() override;

    template <typename Made, typename... Facts>
    Made& Make(Facts&... facts);

public:
    class TierSetup& tierSetup = Make<TierSetup>();
    class LevelLifeCycle& lifeCycle = Make<LevelLifeCycle>(levelFacts);
    class BoardFitting& fitting = Make<BoardFitting>();
    class TurnMachine& turnMachine = Make<TurnMachine>(turnFacts);
    class TurnCheck& turnCheck = Make<TurnCheck>();

private:
    MatchStrategyType matchStrategyType;
    std::unique_ptr<IMatchStrategy> matchStrategy;
    std::vector<std::unique_ptr<IMatchStrategy>> formerRules;  // a turn that still plays may call them
};

}  // namespace engine
