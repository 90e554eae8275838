#pragma once

#include <optional>
#include <span>

#include "engine/model/vocabulary.h"

namespace engine {

// What there is to know about a goal: a row of the one table of goals, with a column for each question. A goal without
// a row does not compile.
struct GoalTraits {
    // What a level that names it gets. Asks: so many of them. Counts: all that lie there. Colours: marbles of a colour.
    // Skips: nothing, as the board finds out by itself. Fails: it can't be opened.
    enum Level { Asks, Counts, Colours, Skips, Fails };

    constexpr bool IsOffered() const { return place > 0; }

    M3TaskKind kind;
    M3ElementKind piece;  // that it counts, if it is a single kind
    Level level;
    int place;                               // among those that the level editor offers, from 1 on; 0 for others
    std::optional<FlyingObjectKind> flight;  // the picture that flies to it
};

const GoalTraits* FindTraits(M3TaskKind kind);  // none for what is no goal
std::span<const M3TaskKind> OfferedGoals();     // by their places

}  // namespace engine
