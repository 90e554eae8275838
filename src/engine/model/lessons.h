#pragma once

#include <string_view>

#include "engine/model/board_entities.h"

// What the first levels teach. Levels and tiers are counted from 0.
namespace engine {

enum class Lesson {
    DoubleTap,             // fires a bomb
    FingerOnBomb,          // shows the double tap before a dialog explains it
    SmallBombs,            // their dialog stays until enough of them have gone off
    Fireworks,             // kites take them for boxes, under the line rule
    MovesLeft,             // what the counter of the moves means
    BombsTogether,         // count as a combination while a hint shows the line to draw
    Goals,                 // what to do, when none has advanced for long
    HelpDialogs,           // one can be shown in every turn
    BigMatches,            // what they leave, when the player has made none for long
    Coins,                 // where they go
    Shovel,                // a booster, whose hint ends when the player aims it
    Vacuum,                // likewise
    DialogsAfterMoves,     // the tier's dialogs may go on once, after a move
    DialogsOverTheSwitch,  // they stay while the next tier moves in
    NewBombs,              // each size is explained when the first ones are made
    SavedMoves,            // are praised
    Shuffle,               // the board begins without a move, and a booster mends it
    Gift,                  // for winning: boosters
    LastGift,              // likewise; a win by a developer's key leaves no mark of it in the profile
    EndOfSchool,           // is reported through SocialLog()
};

bool IsTaught(Lesson lesson, M3LevelKind kind, int level, int tier);

// The hint that goes when a piece is destroyed, or with any move, by the name under which the tutorials know it. Empty
// when there is none.
std::string_view HintEndedBy(const M3Element& destroyed, int level, int tier);
std::string_view HintEndedByAMove(int level, int tier);

}  // namespace engine
