#include "engine/rules/rule_rooms.h"

#include "engine/rules/bonus_activation.h"
#include "engine/rules/bonus_combinations.h"
#include "engine/rules/bonus_creation.h"
#include "engine/rules/boosters.h"
#include "engine/rules/bushes.h"
#include "engine/rules/cell_damage.h"
#include "engine/rules/cheats.h"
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
#include "engine/rules/line/line_turn_finder.h"
#include "engine/rules/mist.h"
#include "engine/rules/molds.h"
#include "engine/rules/move_hint.h"
#include "engine/rules/player_hints.h"
#include "engine/rules/pre_boosters.h"
#include "engine/rules/refill.h"
#include "engine/rules/rockets.h"
#include "engine/rules/room_objects.h"
#include "engine/rules/roulette.h"
#include "engine/rules/scores.h"
#include "engine/rules/selection.h"
#include "engine/rules/shells.h"
#include "engine/rules/shuffling.h"
#include "engine/rules/souvenirs.h"
#include "engine/rules/springs.h"
#include "engine/rules/tetris_figures.h"
#include "engine/rules/topazes.h"
#include "engine/rules/vines.h"

namespace engine {

template <typename Made>
Made& RuleRooms::Make() {
    return keeper.Make<Made>(*this);
}

RuleRooms::RuleRooms(const Ports& ports, const LevelFacts& levelFacts, const TurnFacts& turnFacts, TurnConductor& turns)
    : BoardRooms(ports, levelFacts, turnFacts, turns) {}

}  // namespace engine
