#pragma once

#include <optional>
#include <span>

#include "engine/model/vocabulary.h"

namespace engine {

// What there is to know about a goal: a row of the one table of goals, with a column for each question. A goal without
// a row does not compile.
struct GoalTraits {
    // What a level gets that names this goal. Asks: so many of them. Counts: all that lie there. Colours: marbles of a
    // colour. Skips: nothing, as it has such goals without naming them. Fails: nothing either, and without a number the
    // level can't be opened.
    enum Level { Asks, Counts, Colours, Skips, Fails };

    constexpr bool IsOffered() const { return place > 0; }

    M3TaskKind kind;
    M3ElementKind piece;  // that it counts; None where it is no single kind, and for a few that are, as souvenirs
    Level level;
    int place;                               // among those that the level editor offers, from 1 on; 0 for others
    std::optional<FlyingObjectKind> flight;  // the picture that flies to it
};

const GoalTraits* FindTraits(M3TaskKind kind);  // none for a number that is no kind
std::span<const M3TaskKind> OfferedGoals();     // by their places

}  // namespace engine
