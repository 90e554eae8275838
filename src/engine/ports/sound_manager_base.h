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

struct BoardSound {
    double volume = 1;
    double delay = 0;  // in seconds
    bool randomPitch = false;
    bool isHeard = true;  // false: silent in the game on purpose
};

// The one way of all sounds that the rules and the views of the board ask for.
class SoundManagerBase : public virtual Port {
public:
    void PlaySound(std::string_view clip, const BoardSound& how = {}) {
        OnCalled(how.delay > 0 ? "PlaySoundWithDelay" : "PlaySound");
        Ask(clip, how);
    }
    virtual void PlayContinuousSoundWithVolume(std::string_view /*clip*/, double /*factor*/) { OnCalled(__func__); }
    virtual void StopContinuousSounds() { OnCalled(__func__); }
    // The game leaves this as it is: which music plays follows the player's way between house and board.
    virtual void PlayMusic(std::string_view /*clip*/, bool /*loop*/, const MusicFades&) { OnCalled(__func__); }

protected:
    virtual void Ask(std::string_view clip, const BoardSound& how) {
        if (how.isHeard) Play(clip, how);
    }
    virtual void Play(std::string_view /*clip*/, const BoardSound&) {}
};

class DummySound : public SoundManagerBase {};

}  // namespace engine
