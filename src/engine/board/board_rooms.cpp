/*
 * Builds the rooms of the board's floor and hands out the config. The member initializers in the
 * header call Make in the order of declaration, before the constructor body runs, so viewRooms
 * exists when the visualizer gets it.
 */
#include "engine/board/board_rooms.h"

#include <concepts>

#include "engine/board/board.h"
#include "engine/board/drops.h"
#include "engine/board/engine_input.h"
#include "engine/board/flow_graph.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/board/tiles.h"
#include "engine/board/view_reports.h"
#include "engine/board/view_rooms.h"
#include "engine/ports/board_config.h"
#include "engine/ports/match_visualizer_base.h"

namespace engine {

// A room that can't be made without arguments gets this BoardRooms while the rooms declared after
// it are still unmade. Its constructor may keep the reference, but must not use those yet.
template <typename Made>
Made& BoardRooms::Make() {
    if constexpr (std::default_initializable<Made>)
        return keeper.Make<Made>();
    else
        return keeper.Make<Made>(*this);
}

BoardRooms::BoardRooms(const Ports& ports, const LevelFacts& levelFacts, const TurnFacts& turnFacts,
                       TurnConductor& turns)
    : Ports(ports), level(levelFacts), turn(turnFacts), conductor(turns) {
    visualizer.Setup(viewRooms);
}

// Asked for anew on each call, so no reference to the config is kept here.
const M3BoardConfig& BoardRooms::BoardConfig() const { return MatchDependencies::Instance().BoardConfig; }

const M3BoardTimingsConfig& BoardRooms::Timings() const { return BoardConfig().Timings; }

}  // namespace engine
