#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "boardlab/lab_session.h"

namespace boardlab {

// What came of one of the levels that are played in one session.
struct MarathonLevel {
    std::string name;
    bool isWon = false;
    int viewsMade = 0;                // instances in the pool of the board, so far
    std::vector<std::string> faults;  // errors, long standstills, and views still out at the end
};

// The automatic player plays so many levels one after the other in full presentation. Needs a LabLook.
std::vector<MarathonLevel> PlayMarathon(const std::vector<std::filesystem::path>& levels, int count, double speed,
                                        const LabOptions& options);

}  // namespace boardlab
