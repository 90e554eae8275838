#pragma once

#include <stdexcept>
#include <string>
#include <vector>

namespace platform {

// A document that is not JSON or does not hold what its record needs. The text names the place.
struct JsonError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// A key of a map that this version doesn't know, or a word in our own content that nobody reads.
struct UnknownJsonKey : JsonError {
    using JsonError::JsonError;
};

// What was left out of a document so that the rest could be read.
struct JsonFaults {
    std::vector<std::string> unknownKeys;
    std::vector<std::string> wrongValues;

    void Throw() const;  // all in one JsonError, a line each; nothing when there are none
};

}  // namespace platform
