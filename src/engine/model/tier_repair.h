#pragma once

#include "engine/model/level_records.h"

namespace engine {

// Level files come from outside. Takes things out of a tier's record that lie off its board or are of an unknown kind,
// and brings numbers back to what a level can need, with a warning for each. Says whether it changed anything. Throws
// when the size is that of no board.
bool RepairTier(M3TierModel& tier);

}  // namespace engine
