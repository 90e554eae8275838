/*
 * Makes a fraction below 1 by dividing one whole draw below 2^30 by 2^30.
 */
#include "engine/board/m3_engine_random.h"

namespace engine {

double M3EngineRandom::NextFloat() {
    constexpr int Steps = 1 << 30;
    return static_cast<double>(Below(Steps)) / Steps;
}

}  // namespace engine
