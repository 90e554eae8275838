#pragma once

#include <deque>
#include <map>
#include <string>
#include <vector>

#include "platform/named_enum.h"
#include "platform/stage/curve.h"

namespace framework {

NAMED_ENUM(AudioChannel, Music = 0, SoundEffect = 1);

// How a sound fades in or out: the curve gives the part of its volume at each part of the time.
struct FadeParameters {
    float Duration = 1;  // seconds
    stage::Curve Curve;

    static FadeParameters DefaultIn() { return New(1, Line(0, 1)); }
    static FadeParameters DefaultOut() { return New(1, Line(1, 0)); }
    static FadeParameters New(float duration, stage::Curve curve) { return {duration, std::move(curve)}; }
    static stage::Curve Line(double from, double to) { return {{{0, from}, {1, to}}, /*runsStraight=*/true}; }
};

// Something that can be played, by its name.
struct Audio {
    std::string Name;
    std::string Clip;  // the sound's file
    float Volume = 1;
    bool Loop = false;
    AudioChannel Channel = AudioChannel::SoundEffect;
    int MaxSameClipsConcurrently = 1;  // of sound effects
    FadeParameters FadeIn = FadeParameters::DefaultIn();
    FadeParameters FadeOut = FadeParameters::DefaultOut();
};

// Of two sounds with one name the later is found. Pointers to sounds stay good when others are added.
class AudioLibrary {
public:
    const Audio* Find(const std::string& name) const;
    void AddAudio(Audio audio);
    void AddAudios(std::vector<Audio> audios);

private:
    std::deque<Audio> audioCollection;
    std::map<std::string, std::size_t> nameIndex;
};

}  // namespace framework
