#pragma once

#include "platform/stage/screen.h"

namespace meta {

// The screen, the sound and all that the game shows on it, for as long as it lives.
class OpenStage {
public:
    explicit OpenStage(const stage::ScreenOptions& options);
    ~OpenStage();
    OpenStage(const OpenStage&) = delete;
    OpenStage& operator=(const OpenStage&) = delete;
};

}  // namespace meta
