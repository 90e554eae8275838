#pragma once

#include <stdexcept>

namespace platform {

// A document that is not JSON or does not hold what its record needs. The text names the place.
struct JsonError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

}  // namespace platform
