#pragma once

#include <filesystem>

#include "boardlab/lab_session.h"
#include "platform/named_enum.h"

namespace boardlab {

// Takes the best tap in sight, does so half the time only, or takes any.
NAMED_ENUM(AutoStyle, Careful, Learning, Careless);

struct AutoGame {
    bool isWon = false;
    int movesLeft = 0;   // when the last goal was done
    double missing = 0;  // the part of all that the goals ask for
    std::string missed;  // the goal of which the largest part was missing, as Box or Frog; empty when it was won
    int mostAtOnce = 0;  // pieces that left the board with one move
    double seconds = 0;  // of play, until the level has ended
};

// The automatic player plays the open level to its end, under the tap rule. With a speed above 1 as many steps of the
// game pass in a frame.
AutoGame PlayAlone(LabSession& session, AutoStyle style = AutoStyle::Careful, double speed = 1);

// Plays a level so many times, each with a seed of its own, and says what came of it.
nlohmann::ordered_json PlayOften(int games, const std::filesystem::path& level, LabOptions options, AutoStyle style);

}  // namespace boardlab
