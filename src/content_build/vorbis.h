#pragma once

#include <string>

#include "content_build/instruments.h"

namespace content_build {

// A tune in a fraction of its size: what an ear doesn't miss stays out.
std::string AsVorbis(const Samples& tune);

}  // namespace content_build
