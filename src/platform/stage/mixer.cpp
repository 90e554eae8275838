/*
 * Adds up the playing sounds for the device while other calls start, change and stop them, all
 * under one lock. Mix lets each sound add itself, drops those that are over and turns down what is
 * too loud. A tune in a file is held only in part: Play reads the first stretch, and ReadAhead
 * drops what was heard and appends what follows, so it must keep ahead of Mix.
 */
#include "platform/stage/mixer.h"

#include <algorithm>
#include <cmath>

namespace stage {
namespace {

constexpr float Loudest = 0.98F;
constexpr float Recovery = 1 / (0.25F * Mixer::Rate);  // of the gain, for each sample
constexpr std::size_t Ahead = 8 * Mixer::Rate;         // of a tune, in memory
constexpr std::size_t Portion = Mixer::Rate;           // read at a time while it plays; more would be felt in a frame

}  // namespace

void Mixer::Play(unsigned number, std::shared_ptr<const Samples> samples, double pitch, bool loops, double volume,
                 double played) {
    if (samples->size() == 0) return;
    // The place is counted in samples of the recording: 2 seconds gone by at pitch 1.5 start it at
    // 2 * 1.5 * 44100 = 132300.
    Playing one{number, std::move(samples), pitch, loops, volume, volume, false, played * pitch * Rate};
    if (one.samples->IsInFile()) {
        one.nearFrom = static_cast<std::size_t>(one.at) % one.samples->size();
        one.near = one.samples->Read(one.nearFrom, Ahead);
    }
    const std::scoped_lock lock(door);
    playing.push_back(std::move(one));
}

// A sound that is ending keeps its target of 0; with another it might never count as over.
void Mixer::SetVolume(unsigned number, double volume) {
    const std::scoped_lock lock(door);
    for (Playing& one : playing)
        if (one.number == number && !one.isEnding) one.volume = volume;
}

// Only sets the target: the next Mix fades to 0 over its whole span and then drops the sound.
void Mixer::Stop(unsigned number) {
    const std::scoped_lock lock(door);
    for (Playing& one : playing)
        if (one.number == number) one.isEnding = true, one.volume = 0;
}

void Mixer::StopAll() {
    const std::scoped_lock lock(door);
    playing.clear();
}

// The door is open while it reads, so that the device doesn't wait for the disk.
void Mixer::ReadAhead() {
    struct Need {
        unsigned number;
        std::shared_ptr<const Samples> tune;
        std::size_t from, wanted;
    };
    std::vector<Need> needs;
    {
        const std::scoped_lock lock(door);
        for (Playing& one : playing) {
            if (!one.samples->IsInFile() || one.LeftNear() + Portion > Ahead) continue;
            one.ForgetHeard();
            needs.push_back({one.number, one.samples, one.nearFrom + one.near.size(), Ahead - one.near.size()});
        }
    }
    for (const Need& need : needs) {
        // Meanwhile Mix moves on in near but doesn't shorten it, so these samples still fit at its
        // end.
        const std::vector<std::int16_t> next = need.tune->Read(need.from, need.wanted);
        const std::scoped_lock lock(door);
        for (Playing& one : playing)
            if (one.number == need.number) one.near.insert(one.near.end(), next.begin(), next.end());
    }
}

void Mixer::Mix(std::span<float> heard) {
    std::ranges::fill(heard, 0.0F);
    const std::scoped_lock lock(door);
    for (Playing& one : playing) one.AddTo(heard);
    std::erase_if(playing, [](const Playing& one) { return one.IsOver(); });
    TurnDown(heard);
}

std::size_t Mixer::Playing::LeftNear() const {
    // Counts around the end of a loop: with 1000 samples, nearFrom 900 and at 50, 150 have been
    // heard.
    const std::size_t heard = (static_cast<std::size_t>(at) + samples->size() - nearFrom) % samples->size();
    return near.size() - std::min(heard, near.size());
}

void Mixer::Playing::ForgetHeard() {
    near.erase(near.begin(), near.end() - static_cast<std::ptrdiff_t>(LeftNear()));
    nearFrom = static_cast<std::size_t>(at) % samples->size();
}

double Mixer::Playing::SampleAt(std::size_t index) const {
    if (!samples->IsInFile()) return samples->Held()[index];
    const std::size_t behind = (index + samples->size() - nearFrom) % samples->size();
    // What hasn't been read yet is silent.
    return behind < near.size() ? near[behind] : 0;
}

void Mixer::Playing::AddTo(std::span<float> heard) {
    const auto end = static_cast<double>(samples->size());
    const double change = (volume - reached) / static_cast<double>(heard.size());
    for (float& sum : heard) {
        if (at >= end) {
            if (!loops) break;
            at = std::fmod(at, end);
        }
        const auto index = static_cast<std::size_t>(at);
        const double here = SampleAt(index);
        const double next = index + 1 < samples->size() ? SampleAt(index + 1) : loops ? SampleAt(0) : 0;
        // Blends two neighbours by the fraction: at 10.25 takes three quarters of sample 10 and
        // one quarter of sample 11. Dividing by 32768 brings 16 bits into -1 to 1.
        sum += static_cast<float>((here + (next - here) * (at - std::floor(at))) / 32768 * reached);
        reached += change;
        at += pitch;
    }
    // The steps may miss the target by a rounding error, or be cut short by the break, and an
    // ending sound is over only at 0.
    reached = volume;
}

void Mixer::TurnDown(std::span<float> heard) {
    for (float& value : heard) {
        gain = std::min(gain + Recovery, 1.0F);
        // The gain falls at once but recovers slowly: a value of 1.96 sets it to 0.5, and it then
        // takes about 5500 samples to return to 1.
        if (std::abs(value) * gain > Loudest) gain = Loudest / std::abs(value);
        value *= gain;
    }
}

}  // namespace stage
