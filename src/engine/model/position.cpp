/*
 * Formats a position as text, row first, for people to read.
 */
#include "engine/model/position.h"

#include <fmt/core.h>

namespace engine {

std::string Position::ToString() const { return fmt::format("(R: {}, C: {})", Row, Column); }

}  // namespace engine
