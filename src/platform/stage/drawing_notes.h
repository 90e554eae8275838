#pragma once

#include <vector>

#include "platform/stage/batches.h"

namespace stage {

// While they are kept, painters write their corners down here and draw nothing.
struct DrawingNotes {
    static std::vector<Corner>* Kept();
    static void Keep(std::vector<Corner>* notes);  // none: they draw again
};

}  // namespace stage
