#pragma once

#include "meta/room/tutorial/tutorial_step_model.h"

namespace meta {

struct RoomParts;

// Does what a step is for. Some wait for its delay first, and then do it even if the step is over by then.
void RunTutorialStep(RoomParts& parts, const TutorialStepModel& step);

}  // namespace meta
