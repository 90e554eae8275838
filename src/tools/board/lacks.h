#pragma once

#include <string>

#include "engine/model/m3_tier.h"

namespace tools {

// What a designer still has to do before anybody can win on this board, counted from 1. None when it is all there.
std::string LackOf(const engine::M3Tier& tier, int number);

}  // namespace tools
