#pragma once

#include <string_view>

#include "engine/ports/port.h"

namespace engine {

struct MusicFades {
    double delayFadeOut = 0;
    double delayFadeIn = 0;
    double fadeOutDuration = 0;
    double fadeInDuration = 0;
};

class SoundManagerBase : public Port {
public:
    virtual void PlaySound(std::string_view /*clip*/, bool /*randomPitch*/) { OnCalled(__func__); }
    virtual void PlayMusic(std::string_view /*clip*/, bool /*loop*/, const MusicFades&) { OnCalled(__func__); }
};

class DummySound : public SoundManagerBase {};

}  // namespace engine
