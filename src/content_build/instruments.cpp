/*
 * Makes the samples of a single note by calculation alone, without recordings. Play picks the
 * method by the note's instrument: the two tables hold the settings for struck things and for
 * breaths, while pluck, pad and drop have a function each. Every method begins with a silent
 * buffer of the right length, fills it, and shapes its loudness so that it starts softly or dies
 * away. Noise and filters are made anew for each note, so the same note gives the same samples
 * every time.
 */
#include "content_build/instruments.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <complex>
#include <cstdint>
#include <numbers>
#include <stdexcept>
#include <string_view>

#include "platform/known_words.h"

namespace content_build {

namespace {

constexpr double Turn = 2 * std::numbers::pi;

// A simple generator with a fixed start, so that noise repeats exactly from build to build. The
// upper 24 bits of the state are used, which gives values from -1 up to just below 1.
class Noise {
public:
    double Next() {
        state = state * 1664525u + 1013904223u;
        return static_cast<double>(state >> 8) / 8388608.0 - 1;
    }

private:
    std::uint32_t state = 20261;
};

// Lets a band around one pitch through.
class Band {
public:
    explicit Band(double narrowness) : damping(1 / narrowness) {}

    // Works on one sample at a time and carries its state in held and low, so the pitch may change
    // with every call. The pitch is capped at 0.45 of the sample rate, 19845 Hz, because the
    // tangent runs to infinity at half the rate. Multiplying by the damping leaves the middle of
    // the band at its own level, however narrow the band is.
    double Filter(double in, double pitch) {
        const double g = std::tan(std::numbers::pi * std::min(pitch, SampleRate * 0.45) / SampleRate);
        const double band = (g * (in - low) + held) / (1 + g * (g + damping));
        const double sum = g * band;
        held = 2 * band - held;
        low += 2 * sum;
        return band * damping;
    }

private:
    double damping, held = 0, low = 0;
};

// The extra sample keeps the buffer from being empty, even at zero seconds, so that dividing by
// its size is allowed.
Samples Silence(double seconds) { return Samples(static_cast<std::size_t>(seconds * SampleRate) + 1); }

// The ratio multiplies the pitch of the note. Two ratios close together beat: 1 and 1.003 in the
// chime swell about 0.8 times a second at middle C.
struct Tone {
    double ratio, level, ring;  // ring: seconds at middle C until a third is left
};
// A thing that rings when struck: its tones, and the knock of the mallet.
struct Struck {
    std::string_view name;
    std::array<Tone, 4> tones;
    double soft;           // seconds the stroke takes
    double knock;          // level of the mallet's noise
    double higherShorter;  // how much faster high notes die away
};

// Play looks here by name. The count must match the rows, for a larger one would add entries with
// an empty name and rings of zero.
constexpr std::array<Struck, 8> StruckThings{{
    {"marimba", {{{1, 1, 0.30}, {3.93, 0.16, 0.07}, {9.6, 0.05, 0.025}, {2, 0.03, 0.15}}}, 0.0015, 0.10, 0.55},
    {"kalimba", {{{1, 1, 0.46}, {2.01, 0.10, 0.26}, {5.42, 0.12, 0.09}, {8.1, 0.04, 0.04}}}, 0.0012, 0.07, 0.50},
    {"chime", {{{1, 1, 0.75}, {2.76, 0.22, 0.36}, {5.40, 0.08, 0.16}, {1.003, 0.35, 0.70}}}, 0.0015, 0.02, 0.45},
    {"wood", {{{1, 1, 0.045}, {2.42, 0.45, 0.022}, {4.10, 0.2, 0.012}, {0.5, 0.25, 0.05}}}, 0.0006, 0.30, 0.30},
    {"stone", {{{1, 1, 0.035}, {1.47, 0.8, 0.03}, {2.09, 0.6, 0.02}, {3.71, 0.3, 0.012}}}, 0.0005, 0.55, 0.25},
    {"glass", {{{1, 1, 0.26}, {2.32, 0.5, 0.17}, {4.25, 0.3, 0.10}, {6.63, 0.15, 0.05}}}, 0.0006, 0.06, 0.40},
    {"metal", {{{1, 0.8, 0.22}, {1.51, 0.6, 0.16}, {2.67, 0.5, 0.12}, {4.13, 0.25, 0.07}}}, 0.0006, 0.12, 0.35},
    {"bass", {{{1, 1, 0.50}, {2, 0.32, 0.24}, {3, 0.10, 0.12}, {4, 0.04, 0.06}}}, 0.006, 0.02, 0.25},
}};

// Adds up fading sine tones and a short burst of filtered noise. The length comes from the longest
// ring, not from the note: a marimba at middle C gets 0.30 * 7.5 + 0.02 = 2.27 seconds, by when
// its main tone is down to about a two-thousandth.
Samples Strike(const Struck& thing, const Note& note) {
    constexpr double MiddleC = 261.63, Inaudible = 7.5;
    // An octave above middle C the marimba has 0.5 to the power 0.55, so its tones ring 0.68 times
    // as long.
    const double shorter = std::pow(MiddleC / note.pitch, thing.higherShorter);
    double longest = 0;
    for (const Tone& tone : thing.tones) longest = std::max(longest, tone.ring);
    Samples sound = Silence(longest * shorter * Inaudible + 0.02);
    for (const Tone& tone : thing.tones) {
        const double pitch = note.pitch * tone.ratio;
        // Tones near half the sample rate are left out; beyond it they would fold back as wrong,
        // lower pitches.
        if (pitch > SampleRate * 0.4) continue;
        const double fade = std::exp(-1 / (tone.ring * shorter * SampleRate));
        // Each multiplication turns the swing by one sample's angle and shrinks it by the fade,
        // which spares a sine and an exponential per sample. The imaginary part starts at 0, so a
        // tone begins without a jump.
        const std::complex<double> turn = std::polar(fade, Turn * pitch / SampleRate);
        std::complex<double> swing(tone.level, 0);
        for (double& sample : sound) {
            sample += swing.imag();
            swing *= turn;
        }
    }
    Noise noise;
    Band felt(0.8);
    const double felted = std::min(note.pitch * 3.2, 5200.0);
    // The knock is over after 1800 samples, about 41 milliseconds, when its fade has reached a
    // thousandth.
    for (std::size_t i = 0; i < std::min<std::size_t>(sound.size(), 1800); ++i)
        sound[i] += thing.knock * 4 * felt.Filter(noise.Next(), felted) * std::exp(-static_cast<double>(i) / 260);
    const double soft = thing.soft * SampleRate;
    // Comes after the knock so that tones and noise rise together from zero. The 0.02 seconds
    // added to the length keep this ramp inside the buffer, as the slowest stroke takes 0.006.
    for (std::size_t i = 0; static_cast<double>(i) < soft; ++i) sound[i] *= static_cast<double>(i) / soft;
    return sound;
}

// Air and small grains: noise around a pitch that may sweep while it lasts.
struct Breath {
    std::string_view name;
    double narrowness;
    double rise;    // part of its length until it is loudest
    double grains;  // a second; 0 is smooth
    double level;
};

constexpr std::array<Breath, 6> Breaths{{
    {"whoosh", 1.6, 0.45, 0, 3.0},
    {"puff", 0.7, 0.03, 0, 2.2},
    {"shaker", 1.2, 0.12, 0, 1.6},
    {"crackle", 2.5, 0.05, 130, 9.0},
    {"fizz", 1.5, 0.10, 900, 5.0},
    {"ember", 2.0, 0, 70, 8.0},
}};

Samples Blow(const Breath& breath, const Note& note) {
    Samples sound = Silence(note.length);
    Noise noise;
    Band band(breath.narrowness);
    // The pitch moves by equal ratios: from 400 to 1600 it is at 800 halfway. Both ends must be
    // above zero.
    const double sweep = std::log(note.glideTo / note.pitch);
    double grain = breath.grains > 0 ? 0 : 1;
    for (std::size_t i = 0; i < sound.size(); ++i) {
        const double place = static_cast<double>(i) / static_cast<double>(sound.size());
        if (breath.grains > 0) {
            grain *= 0.985;
            // Each sample has a chance of grains / SampleRate to start a new grain, so 130 grains
            // a second come at irregular times but in about that number. The factor 0.985 lets a
            // grain fall to a third within about 1.5 milliseconds.
            if (noise.Next() * 0.5 + 0.5 < breath.grains / SampleRate) grain = 0.4 + 0.6 * std::abs(noise.Next());
        }
        double swell = 1;
        if (breath.rise > 0)
            swell = place < breath.rise ? place / breath.rise : std::pow((1 - place) / (1 - breath.rise), 2);
        sound[i] = breath.level * swell * grain * band.Filter(noise.Next(), note.pitch * std::exp(sweep * place));
    }
    return sound;
}

// A nylon string: the noise of the pluck runs round in it, and gets softer each time.
Samples Pluck(const Note& note) {
    // The averaging below delays each round by half a sample, which is taken off here. At 441 Hz
    // the period is 99.5, kept in 100 cells.
    const double period = SampleRate / note.pitch - 0.5;
    std::vector<double> string(static_cast<std::size_t>(period) + 1);
    Noise noise;
    double smooth = 0;
    for (double& part : string) part = smooth += 0.35 * (noise.Next() - smooth);
    double mean = 0;
    for (const double part : string) mean += part / static_cast<double>(string.size());
    // Averaging doesn't weaken a constant offset, so it is taken out before the string starts to
    // sound.
    for (double& part : string) part -= mean;
    const double between = period - std::floor(period);
    // A string makes as many rounds a second as its pitch, so this loss alone brings it to a
    // thousandth after 1.7 seconds.
    const double loss = std::pow(0.001, 1 / (note.pitch * 1.7));
    Samples sound = Silence(1.8);
    double last = 0;
    std::size_t at = 0;
    for (std::size_t i = 0; i < sound.size(); ++i) {
        const std::size_t next = (at + 1) % string.size();
        // Mixes the two oldest cells to get a delay between whole samples. With a between of 0.5
        // the delay is halfway between 99 and 100 samples; whole cells alone would put high notes
        // out of tune.
        const double here = string[at] * between + string[next] * (1 - between);
        sound[i] = 2.4 * here * std::min(1.0, static_cast<double>(i) / 40);
        string[at] = loss * 0.5 * (here + last);
        last = here;
        at = next;
    }
    const std::size_t end = sound.size() / 5;
    for (std::size_t i = 0; i < end; ++i)
        sound[sound.size() - 1 - i] *= static_cast<double>(i) / static_cast<double>(end);
    return sound;
}

// A held, breathing chord voice.
Samples Hold(const Note& note) {
    constexpr double Rise = 0.35, Fall = 0.7;
    Samples sound = Silence(note.length + Fall);
    // The two voices beside the first are slightly out of tune with it and beat against it, which
    // makes the chord breathe. The rings are unused here, since these tones don't fade by
    // themselves.
    constexpr std::array<Tone, 5> Voices{
        {{1, 0.5, 0}, {1.0035, 0.4, 0}, {0.9967, 0.4, 0}, {2.002, 0.12, 0}, {3, 0.05, 0}}};
    for (const Tone& voice : Voices) {
        const std::complex<double> turn = std::polar(1.0, Turn * note.pitch * voice.ratio / SampleRate);
        std::complex<double> swing(voice.level, 0);
        for (double& sample : sound) {
            sample += 0.5 * swing.imag();
            swing *= turn;
        }
    }
    for (std::size_t i = 0; i < sound.size(); ++i) {
        const double time = static_cast<double>(i) / SampleRate;
        const double left = note.length + Fall - time;
        // The fall begins when the note's length is over and takes the added 0.7 seconds. The next
        // line rounds the corners of both ramps: 0.25 becomes about 0.16, while 0, 0.5 and 1 stay.
        const double swell = std::clamp(std::min(time / Rise, left / Fall), 0.0, 1.0);
        sound[i] *= swell * swell * (3 - 2 * swell);
    }
    return sound;
}

// A round tone that slides: drops, bubbles, thuds.
Samples Slide(const Note& note) {
    Samples sound = Silence(note.length);
    double phase = 0;
    for (std::size_t i = 0; i < sound.size(); ++i) {
        const double place = static_cast<double>(i) / static_cast<double>(sound.size());
        // Adds up turns sample by sample, because the pitch changes and multiplying it by the time
        // would make the phase jump. The root makes most of the slide come early: from 800 to 200
        // it passes 400 after a quarter of the length.
        phase += note.pitch * std::pow(note.glideTo / note.pitch, std::sqrt(place)) / SampleRate;
        const double swell = std::min(1.0, static_cast<double>(i) / 90) * std::pow(1 - place, 2);
        sound[i] = swell * (std::sin(Turn * phase) + 0.12 * std::sin(2 * Turn * phase));
    }
    return sound;
}

}  // namespace

Samples Play(const Note& note) {
    for (const Struck& thing : StruckThings)
        if (thing.name == note.instrument) return Strike(thing, note);
    for (const Breath& breath : Breaths)
        if (breath.name == note.instrument) return Blow(breath, note);
    if (note.instrument == "pluck") return Pluck(note);
    if (note.instrument == "pad") return Hold(note);
    if (note.instrument == "drop") return Slide(note);
    std::vector<std::string_view> known{"pluck", "pad", "drop"};
    for (const Struck& thing : StruckThings) known.push_back(thing.name);
    for (const Breath& breath : Breaths) known.push_back(breath.name);
    throw std::runtime_error("no such instrument: " + note.instrument + platform::InPlaceOf(note.instrument, known));
}

}  // namespace content_build
