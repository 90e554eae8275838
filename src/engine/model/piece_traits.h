#pragma once

#include "engine/model/vocabulary.h"

namespace engine {

// What a kind of piece is and what befalls it: a row of the one table of pieces, with a column for each question. A
// kind without a row, or a row without an answer, does not compile. What holds a piece (ice, a chain, a vine) is no
// matter of its kind.
struct PieceTraits {
    // Tiles are drawn as one with their like. Groups die as a whole, squares are groups of four. A large piece covers
    // further cells, each with a filler on it.
    enum Size { Single, Tile, Group, Square, Large, Filler };
    // A blocker stands in the way by itself, a hurdle counts for the quests about obstacles, an obstacle does both.
    enum Role { Plain, Bomb, Bonus, Blocker, Hurdle, Obstacle };
    // Drops: straight. Slides: aside. Falls: both. Hops: both, with a hop before it.
    enum Fall { Stays, Drops, Slides, Falls, Hops };
    // Swaps: by the player. Mixes: in a shuffle. Moves: both. Absent: no swap level holds it, and asking is a mistake.
    enum Swap { Fixed, Swaps, Mixes, Moves, Absent };
    // Frozen: by an ice bomb. Taken: also by bushes and vines.
    enum Threat { Spared, Frozen, Taken };
    // What a match does to a piece beside it. Strikes: nothing, but the piece may hurt those beside it when it is
    // destroyed itself.
    enum Match { Ignores, Suffers, Shakes, Strikes };
    // While a line is drawn. Answers: dims, and at other times answers a tap.
    enum Line { Joins, Dims, Answers };
    // When half a heart wants its place.
    enum HeartsWay { Breaks, Yields, Resists, Meets };
    // What takes a life.
    enum Harm { Anything, Nothing, Blasts, Firing, Hits, WhenOpen };
    // How often one shovel or one rocket hits it. Never: it is no target.
    enum Blows { Many, Once, Never };

    M3ElementKind kind;
    Size size;
    Role role;
    Fall fall;
    Swap swap;
    Threat threat;
    Match match;
    Line line;
    HeartsWay heart;
    Harm harm;
    Blows shovel;
    Blows rocket;
    M3TaskKind goal;  // what it counts for
    QuestKind quest;
    M3MoldKind mold;
    int points;         // for each life; of gold ground for the last one
    double coinChance;  // when it is destroyed
    int kitePriority;   // under the tap and swap rules, beside what the goals add
    int lineKitePriority;
    const char* view;      // its view's name without the colour, for when the board's look names no view
    const char* icedView;  // its picture in ice, in the board's look "A"; none: it has several, or only the usual one
};

const PieceTraits& TraitsOf(M3ElementKind kind);

}  // namespace engine
