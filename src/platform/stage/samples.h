#pragma once

#include <cstddef>
#include <cstdint>
#include <filesystem>
#include <utility>
#include <vector>

namespace stage {

// What a sound consists of: one channel, at the mixer's rate. The samples of a tune stay in its file, and whoever plays
// it reads the next seconds.
class Samples {
public:
    Samples() = default;
    explicit Samples(std::vector<std::int16_t> samples) : held(std::move(samples)), count(held.size()) {}
    static Samples OfTune(const std::filesystem::path& file);  // in Vorbis; none when it can't be played

    std::size_t size() const { return count; }
    bool IsInFile() const { return !file.empty(); }
    const std::vector<std::int16_t>& Held() const { return held; }  // none when it is in its file

    // From a place on. Behind the end it begins anew; silence where the file can't be read.
    std::vector<std::int16_t> Read(std::size_t from, std::size_t wanted) const;

private:
    std::vector<std::int16_t> held;
    std::filesystem::path file;
    std::size_t count = 0;
};

}  // namespace stage
