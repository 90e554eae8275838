#pragma once

#include "boardlab/lab_session.h"

namespace boardlab {

struct AutoGame {
    bool isWon = false;
    int movesLeft = 0;   // when the last goal was done
    double seconds = 0;  // of play, until the level has ended
};

// The automatic player plays the open level to its end, under the tap rule. With a speed above 1 as many steps of the
// game pass in a frame.
AutoGame PlayAlone(LabSession& session, double speed = 1);

}  // namespace boardlab
