/*
 * Finishes a sound of two sides: gives it a room, closes it to a loop or trims its end, and sets
 * its loudness. The functions change the sides in place and count on both having the same length.
 * AddRoom makes them longer, so it belongs before CloseLoop, which folds that tail into the
 * beginning, and before TrimEnd, which cuts what is too quiet. Level measures with a rough model
 * of hearing, but applies its gain to the sound itself.
 */
#include "content_build/mastering.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace content_build {

namespace {

// An echo that comes back darker each time.
class Echo {
public:
    Echo(double seconds, double back) : line(static_cast<std::size_t>(seconds * SampleRate)), feedback(back) {}

    double Pass(double in) {
        const double out = line[at];
        // Smooths what comes out before it is fed back, so every round loses more of its high
        // tones. A feedback below 1 makes the echo die away.
        dark += 0.45 * (out - dark);
        line[at] = in + feedback * dark;
        at = (at + 1) % line.size();
        return out;
    }

private:
    Samples line;
    double feedback, dark = 0;
    std::size_t at = 0;
};

// Spreads an echo until single repeats can't be heard.
class Spread {
public:
    explicit Spread(double seconds) : line(static_cast<std::size_t>(seconds * SampleRate)) {}

    double Pass(double in) {
        const double held = line[at];
        // Feeding forward and back by the same 0.6 leaves all pitches at their level and only
        // spreads them in time: a single 1 comes out as -0.6, then 0.64, 0.384 and so on.
        const double out = held - 0.6 * in;
        line[at] = in + 0.6 * out;
        at = (at + 1) % line.size();
        return out;
    }

private:
    Samples line;
    std::size_t at = 0;
};

// Ears hear little of the bass and more of the upper middle.
Samples AsHeard(const Samples& sound) {
    const double bass = 1 - std::exp(-2 * std::numbers::pi * 90 / SampleRate);
    const double middle = 1 - std::exp(-2 * std::numbers::pi * 1500 / SampleRate);
    Samples heard(sound.size());
    double rumble = 0, body = 0;
    for (std::size_t i = 0; i < sound.size(); ++i) {
        rumble += bass * (sound[i] - rumble);
        // Taking the slow part away leaves what lies above about 90 Hz; the second filter then
        // lifts what lies above about 1500 Hz by up to 1.58 times.
        const double clear = sound[i] - rumble;
        body += middle * (clear - body);
        heard[i] = clear + 0.58 * (clear - body);
    }
    return heard;
}

double LoudestMoment(const Sides& sides) {
    const std::size_t window = static_cast<std::size_t>(0.3 * SampleRate);
    const Samples left = AsHeard(sides[0]), right = AsHeard(sides[1]);
    double power = 0, loudest = 0;
    for (std::size_t i = 0; i < left.size(); ++i) {
        power += left[i] * left[i] + right[i] * right[i];
        // Keeps a running sum over the last 0.3 seconds by dropping the sample that leaves the
        // window. A sound shorter than that is still divided by the whole window, so a steady one
        // of 0.075 seconds counts half as loud.
        if (i >= window) power -= left[i - window] * left[i - window] + right[i - window] * right[i - window];
        loudest = std::max(loudest, power);
    }
    return std::sqrt(loudest / (2 * static_cast<double>(window)));
}

double Rounded(double sample) {
    constexpr double Straight = 0.6, Room = 0.32;
    const double height = std::abs(sample);
    if (height <= Straight) return sample;
    // The curve leaves the straight part without a kink and never passes 0.92: a sample of 1
    // becomes about 0.87.
    return std::copysign(Straight + Room * std::tanh((height - Straight) / Room), sample);
}

}  // namespace

void AddRoom(Sides& sides, double amount) {
    constexpr double RingsOn = 0.9;
    if (amount <= 0) return;
    const std::size_t size = sides[0].size() + static_cast<std::size_t>(RingsOn * SampleRate);
    for (std::size_t side = 0; side < 2; ++side) {
        // Slightly longer delays on the second side make the two differ, which gives the room its
        // width.
        const double wider = side == 0 ? 1 : 1.031;
        std::array<Echo, 4> echoes{Echo(0.0297 * wider, 0.74), Echo(0.0371 * wider, 0.71), Echo(0.0411 * wider, 0.69),
                                   Echo(0.0437 * wider, 0.67)};
        std::array<Spread, 2> spreads{Spread(0.005 * wider), Spread(0.0017 * wider)};
        // The added silence gives the echoes time to ring on after the sound has ended.
        sides[side].resize(size);
        for (double& sample : sides[side]) {
            double wet = 0;
            for (Echo& echo : echoes) wet += echo.Pass(sample) * 0.35;
            for (Spread& spread : spreads) wet = spread.Pass(wet);
            sample += amount * wet;
        }
    }
}

void CloseLoop(Sides& sides, double seconds) {
    const std::size_t size = static_cast<std::size_t>(std::lround(seconds * SampleRate));
    for (Samples& side : sides) {
        // A loop of 4 seconds has 176400 samples, so sample 198450 is added to sample 22050. A
        // tail longer than the loop goes round again. The size must not be zero, since it divides.
        for (std::size_t i = size; i < side.size(); ++i) side[i % size] += side[i];
        side.resize(size);
    }
}

void TrimEnd(Sides& sides) {
    constexpr double FadeOut = 0.02;
    constexpr double Heard = 0.005;
    double highest = 0;
    for (const Samples& side : sides)
        for (const double sample : side) highest = std::max(highest, std::abs(sample));
    std::size_t end = sides[0].size();
    // Both sides must be below a two-hundredth of the highest sample to be cut. In complete
    // silence nothing is below zero, so its length stays.
    const double quiet = highest * Heard;
    while (end > 0 && std::abs(sides[0][end - 1]) < quiet && std::abs(sides[1][end - 1]) < quiet) --end;
    const std::size_t fade = std::min(end, static_cast<std::size_t>(FadeOut * SampleRate));
    for (Samples& side : sides) {
        side.resize(end);
        for (std::size_t i = 0; i < fade; ++i) side[end - 1 - i] *= static_cast<double>(i) / static_cast<double>(fade);
    }
}

void Level(Sides& sides, double loudness) {
    const double now = LoudestMoment(sides);
    if (now <= 0) return;
    // Decibels become a factor: -20 asks for 0.1, and a sound measured at 0.05 is doubled. Silence
    // has returned before this division.
    const double gain = std::pow(10, loudness / 20) / now;
    for (Samples& side : sides)
        for (double& sample : side) sample = Rounded(sample * gain);
}

}  // namespace content_build
