/*
 * Builds the rules that the struct refers to: Make has the keeper create an object of the wanted
 * type and passes it the struct itself. The header only names the rule classes, so the includes
 * here supply the full types that creating them takes.
 */
#include "engine/rules/rule_rooms.h"

#include "engine/rules/bonuses/bonus_activation.h"
#include "engine/rules/bonuses/bonus_combinations.h"
#include "engine/rules/bonuses/bonus_creation.h"
#include "engine/rules/bonuses/final_blow.h"
#include "engine/rules/bonuses/fireflies.h"
#include "engine/rules/bonuses/kites.h"
#include "engine/rules/bonuses/lightnings.h"
#include "engine/rules/boosters/boosters.h"
#include "engine/rules/boosters/pre_boosters.h"
#include "engine/rules/cell_damage.h"
#include "engine/rules/cheats.h"
#include "engine/rules/coins.h"
#include "engine/rules/color_choice.h"
#include "engine/rules/damage.h"
#include "engine/rules/destruction.h"
#include "engine/rules/element_groups.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/level_result.h"
#include "engine/rules/line/line_turn_finder.h"
#include "engine/rules/move_hint.h"
#include "engine/rules/pieces/bushes.h"
#include "engine/rules/pieces/conveyors.h"
#include "engine/rules/pieces/hearts.h"
#include "engine/rules/pieces/ice_bombs.h"
#include "engine/rules/pieces/jewelry_boxes.h"
#include "engine/rules/pieces/mist.h"
#include "engine/rules/pieces/molds.h"
#include "engine/rules/pieces/rockets.h"
#include "engine/rules/pieces/room_objects.h"
#include "engine/rules/pieces/shells.h"
#include "engine/rules/pieces/souvenirs.h"
#include "engine/rules/pieces/springs.h"
#include "engine/rules/pieces/topazes.h"
#include "engine/rules/pieces/vines.h"
#include "engine/rules/player_hints.h"
#include "engine/rules/refill.h"
#include "engine/rules/roulette/roulette.h"
#include "engine/rules/scores.h"
#include "engine/rules/selection.h"
#include "engine/rules/shuffling.h"
#include "engine/rules/tetris_figures.h"

namespace engine {

// The body can stay out of the header because the constructor below is what instantiates it,
// through the default initialisers of the members.
template <typename Made>
Made& RuleRooms::Make() {
    return keeper.Make<Made>(*this);
}

// The base is complete before the first rule is made, so the keeper can be used. The members
// follow in the order of their declaration, and a rule whose constructor runs early sees later
// references still unbound.
RuleRooms::RuleRooms(const Ports& ports, const LevelFacts& levelFacts, const TurnFacts& turnFacts, TurnConductor& turns)
    : BoardRooms(ports, levelFacts, turnFacts, turns) {}

}  // namespace engine
