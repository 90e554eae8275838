#include "platform/stage/mixer.h"

#include <algorithm>
#include <cmath>

namespace stage {
namespace {

constexpr float Loudest = 0.98F;
constexpr float Recovery = 1 / (0.25F * Mixer::Rate);  // of the gain, for each sample

}  // namespace

void Mixer::Play(unsigned number, std::shared_ptr<const Samples> samples, double pitch, bool loops, double volume,
                 double played) {
    if (samples->empty()) return;
    const std::scoped_lock lock(door);
    playing.push_back({number, std::move(samples), pitch, loops, volume, volume, false, played * pitch * Rate});
}

void Mixer::SetVolume(unsigned number, double volume) {
    const std::scoped_lock lock(door);
    for (Playing& one : playing)
        if (one.number == number && !one.isEnding) one.volume = volume;
}

void Mixer::Stop(unsigned number) {
    const std::scoped_lock lock(door);
    for (Playing& one : playing)
        if (one.number == number) one.isEnding = true, one.volume = 0;
}

void Mixer::StopAll() {
    const std::scoped_lock lock(door);
    playing.clear();
}

void Mixer::Mix(std::span<float> heard) {
    std::ranges::fill(heard, 0.0F);
    const std::scoped_lock lock(door);
    for (Playing& one : playing) one.AddTo(heard);
    std::erase_if(playing, [](const Playing& one) { return one.IsOver(); });
    TurnDown(heard);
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
        const double here = (*samples)[index];
        const double next = index + 1 < samples->size() ? (*samples)[index + 1] : loops ? samples->front() : 0;
        sum += static_cast<float>((here + (next - here) * (at - std::floor(at))) / 32768 * reached);
        reached += change;
        at += pitch;
    }
    reached = volume;
}

void Mixer::TurnDown(std::span<float> heard) {
    for (float& value : heard) {
        gain = std::min(gain + Recovery, 1.0F);
        if (std::abs(value) * gain > Loudest) gain = Loudest / std::abs(value);
        value *= gain;
    }
}

}  // namespace stage
