/*
 * Gathers the rules in one struct, as references that are bound while it is constructed. The
 * objects themselves come from the keeper in the base. Since each rule gets the struct while it is
 * still being filled, its constructor may store the reference but must not use a rule declared
 * further down.
 */
#pragma once

#include "engine/board/board_rooms.h"

namespace engine {

// The rules, a line each. A rule holds this struct and reaches through it the other rules and the floors below.
struct RuleRooms : BoardRooms {
    // Defined out of line, because the initialisers below need complete rule types that this
    // header does not include.
    RuleRooms(const Ports& ports, const LevelFacts& levelFacts, const TurnFacts& turnFacts, TurnConductor& turns);

private:
    // Declared only; the body lives beside the constructor, the one place where it is
    // instantiated.
    template <typename Made>
    Made& Make();

public:
    // Writing class in front of the type also declares it, so no forward declarations are needed.
    // A new rule takes a line here and its include next to the constructor.
    class ColorChoice& colorChoice = Make<ColorChoice>();
    class TetrisFigures& tetris = Make<TetrisFigures>();
    class MoveHint& moveHint = Make<MoveHint>();
    class Shuffling& shuffling = Make<Shuffling>();
    class PlayerHints& hints = Make<PlayerHints>();
    class Selection& selection = Make<Selection>();
    class Refill& refill = Make<Refill>();
    class Souvenirs& souvenirs = Make<Souvenirs>();
    class LineTurnFinder& lineTurns = Make<LineTurnFinder>();
    class Cheats& cheats = Make<Cheats>();
    class Damage& damage = Make<Damage>();
    class Destruction& destruction = Make<Destruction>();
    class CellDamage& cellDamage = Make<CellDamage>();
    class Topazes& topazes = Make<Topazes>();
    class ElementGroups& groups = Make<ElementGroups>();
    class GoalProgress& goals = Make<GoalProgress>();
    class Scores& scores = Make<Scores>();
    class Coins& coins = Make<Coins>();
    class Fireflies& fireflies = Make<Fireflies>();
    class BonusCreation& bonusCreation = Make<BonusCreation>();
    class BonusActivation& bonuses = Make<BonusActivation>();
    class Kites& kites = Make<Kites>();
    class Lightnings& lightnings = Make<Lightnings>();
    class BonusCombinations& combinations = Make<BonusCombinations>();
    class FinalBlow& finalBlow = Make<FinalBlow>();
    class LevelResult& result = Make<LevelResult>();
    class RoomObjects& roomObjects = Make<RoomObjects>();
    class IceBombs& iceBombs = Make<IceBombs>();
    class Bushes& bushes = Make<Bushes>();
    class Springs& springs = Make<Springs>();
    class Vines& vines = Make<Vines>();
    class Mist& mist = Make<Mist>();
    class Hearts& hearts = Make<Hearts>();
    class Conveyors& conveyors = Make<Conveyors>();
    class Rockets& rockets = Make<Rockets>();
    class Molds& molds = Make<Molds>();
    class JewelryBoxes& jewelryBoxes = Make<JewelryBoxes>();
    class Shells& shells = Make<Shells>();
    class Boosters& boosters = Make<Boosters>();
    class PreBoosters& preBoosters = Make<PreBoosters>();
    // Bound last, so the references above are already valid when this rule is constructed.
    class Roulette& roulette = Make<Roulette>();
};

}  // namespace engine
