#pragma once

#include <string>

#include "engine/model/m3_tier.h"

namespace tools {

// What a designer still has to do before anybody can play this board, whose number counts from 1. Empty when nothing is
// missing.
std::string LackOf(const engine::M3Tier& tier, int number);

}  // namespace tools
