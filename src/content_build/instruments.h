#pragma once

#include <vector>

#include "content_build/score.h"

namespace content_build {

constexpr double SampleRate = 44100;

using Samples = std::vector<double>;

// What one note sounds like, until it has died away.
Samples Play(const Note& note);

}  // namespace content_build
