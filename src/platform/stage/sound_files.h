#pragma once

#include <cstdint>
#include <filesystem>
#include <string_view>
#include <vector>

namespace stage {

// The samples of a sound: 16 bits, two sides, at the rate of the device.
struct Samples {
    static constexpr int Rate = 44100;
    std::vector<std::uint8_t> bytes;
    double Seconds() const { return static_cast<double>(bytes.size()) / (Rate * 4); }
};

// Finds sounds by name and reads each once.
class SoundFiles {
public:
    static void Load(const std::filesystem::path& folder);
    static const Samples& Get(std::string_view name);  // empty when missing, with one warning a name
    static void Forget(std::string_view name);  // until it is asked for again; nothing may be playing it
    static Samples AtPitch(std::string_view name, double pitch);
};

}  // namespace stage
