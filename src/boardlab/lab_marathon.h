#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "boardlab/lab_session.h"

namespace boardlab {

// What came of a level that was played after others on the same board.
struct MarathonLevel {
    std::string name;
    bool isWon = false;
    int viewsMade = 0;                // instances in the pool of the board, so far
    std::vector<std::string> faults;  // errors of the log, and views that were still out when the board was empty
};

// The automatic player plays so many levels one after the other in full presentation. Needs an open look.
std::vector<MarathonLevel> PlayMarathon(const std::vector<std::filesystem::path>& levels, int count, double speed,
                                        const LabOptions& options);

}  // namespace boardlab
