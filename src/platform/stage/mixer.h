#pragma once

#include <cstdint>
#include <memory>
#include <mutex>
#include <span>
#include <vector>

#include "platform/stage/samples.h"

namespace stage {

// Adds up all that is heard at a time. The device takes it from a thread of its own.
class Mixer {
public:
    static constexpr int Rate = 44100;

    void Play(unsigned number, std::shared_ptr<const Samples> samples, double pitch, bool loops, double volume,
              double played = 0);  // seconds of it that have gone by
    void SetVolume(unsigned number, double volume);
    void Stop(unsigned number);  // with a breath of fading, so that it doesn't click
    void StopAll();

    void ReadAhead();                  // reads on in tunes; to be called at least every few seconds
    void Mix(std::span<float> heard);  // never beyond -1 and 1: what is too loud is turned down for a moment

private:
    struct Playing {
        unsigned number;
        std::shared_ptr<const Samples> samples;
        double pitch;
        bool loops;
        double volume;
        double reached;  // the volume now, on its way to the wanted one
        bool isEnding = false;
        double at = 0;
        std::vector<std::int16_t> near = {};  // of a tune: what comes next
        std::size_t nearFrom = 0;

        std::size_t LeftNear() const;
        void ForgetHeard();
        double SampleAt(std::size_t index) const;
        void AddTo(std::span<float> heard);
        bool IsOver() const { return isEnding ? reached <= 0 : !loops && at >= static_cast<double>(samples->size()); }
    };
    void TurnDown(std::span<float> heard);

    std::mutex door;
    std::vector<Playing> playing;
    float gain = 1;
};

}  // namespace stage
