#pragma once

#include "engine/board/level_facts.h"
#include "engine/board/m3_engine_random.h"
#include "engine/board/room.h"
#include "engine/board/step_budget.h"
#include "engine/board/turn_conductor.h"
#include "engine/board/turn_facts.h"
#include "engine/ports/ports.h"

namespace engine {

class IMatchStrategy;
struct M3BoardConfig;
struct M3BoardTimingsConfig;

// What the pieces in play have around them. The rooms of the board's floor reach each other through it, but no room of
// the floors above.
struct BoardRooms : Ports, StepBudget {
    BoardRooms(const Ports& ports, const LevelFacts& levelFacts, const TurnFacts& turnFacts, TurnConductor& turns);

    const LevelFacts& level;
    const TurnFacts& turn;
    TurnConductor& conductor;
    M3EngineRandom random;

    IMatchStrategy& Rule() const { return *rule; }
    const M3BoardConfig& BoardConfig() const;
    const M3BoardTimingsConfig& Timings() const;

protected:
    RoomKeeper keeper;
    IMatchStrategy* rule = nullptr;

private:
    template <typename Made>
    Made& Make();

public:
    class MainFlowWrapper& mainFlow = Make<MainFlowWrapper>();
    class Board& board = Make<Board>();
    class FlowGraph& flow = Make<FlowGraph>();
    class Tiles& tiles = Make<Tiles>();
    class Drops& drops = Make<Drops>();
    class EngineInput& input = Make<EngineInput>();
    class ViewReports& viewReports = Make<ViewReports>();
    class ViewRooms& viewRooms = Make<ViewRooms>();
};

}  // namespace engine
