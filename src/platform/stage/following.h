#pragma once

#include "platform/stage/place.h"

namespace stage {

// Ways to come nearer to a goal that may move, a little in every step.

double MoveTowards(double from, double to, double most);
Vector2 MoveTowards(Vector2 from, Vector2 to, double most);

// Like a spring that never swings over. The velocity is kept by the caller from step to step; the time is roughly how
// long the way takes.
Vector2 Follow(Vector2 from, Vector2 to, Vector2& velocity, double time, double seconds);

}  // namespace stage
