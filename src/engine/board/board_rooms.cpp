#include "engine/board/board_rooms.h"

#include "engine/board/board.h"
#include "engine/board/drops.h"
#include "engine/board/engine_input.h"
#include "engine/board/flow_graph.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/ports/board_config.h"

namespace engine {

template <typename Made>
Made& BoardRooms::Make() {
    return keeper.Make<Made>(*this);
}

BoardRooms::BoardRooms(const Ports& ports, const LevelFacts& levelFacts, const TurnFacts& turnFacts,
                       TurnConductor& turns)
    : Ports(ports), level(levelFacts), turn(turnFacts), conductor(turns) {}

const M3BoardConfig& BoardRooms::BoardConfig() const { return MatchDependencies::Instance().BoardConfig; }

const M3BoardTimingsConfig& BoardRooms::Timings() const { return BoardConfig().Timings; }

}  // namespace engine
