/*
 * Computes single steps towards a goal, either at a limited pace or like a damped spring.
 */
#include "platform/stage/following.h"

#include <algorithm>
#include <cmath>

namespace stage {

double MoveTowards(double from, double to, double most) { return from + std::clamp(to - from, -most, most); }

Vector2 MoveTowards(Vector2 from, Vector2 to, double most) {
    double distance = (to - from).Length();
    // With a most of 0 or more, this also keeps a distance of 0 from being divided by.
    return distance <= most ? to : from + (to - from) * (most / distance);
}

Vector2 Follow(Vector2 from, Vector2 to, Vector2& velocity, double time, double seconds) {
    // Solves the spring exactly, so the step length hardly matters; the floor avoids dividing by
    // 0.
    double stiffness = 2 / std::max(time, 1e-4), left = std::exp(-stiffness * seconds);
    Vector2 away = from - to, pull = (velocity + away * stiffness) * seconds;
    velocity = (velocity - pull * stiffness) * left;
    return to + (away + pull) * left;
}

}  // namespace stage
