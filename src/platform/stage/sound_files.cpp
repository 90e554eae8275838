/*
 * Maps the stems of sound files to their samples, which are read when first asked for. Load only
 * notes the paths, Get reads a file unless its samples are still held somewhere, and GetNextTake
 * chooses among numbered files before it goes through Get.
 */
#include "platform/stage/sound_files.h"

#include <SDL.h>
#include <fmt/core.h>

#include <algorithm>
#include <map>
#include <string>

#include "platform/log.h"
#include "platform/stage/content_files.h"

namespace stage {
namespace {

constexpr std::size_t LongestHeld = 20 * Mixer::Rate;  // what is longer would take 5 MB a minute

struct File {
    std::filesystem::path path;
    std::weak_ptr<const Samples> samples;  // none while nobody holds them
    std::shared_ptr<const Samples> kept;   // unless it is long
    int lastTake = 0;
};
std::map<std::string, File, std::less<>> files;
MissingNames missing("sound");

// Gives mono 16-bit samples at the mixer's rate, or none when SDL has no conversion for the
// format.
std::vector<std::int16_t> Convert(const SDL_AudioSpec& from, const Uint8* bytes, std::size_t count) {
    SDL_AudioCVT conversion{};
    if (SDL_BuildAudioCVT(&conversion, from.format, from.channels, from.freq, AUDIO_S16SYS, 1, Mixer::Rate) < 0)
        return {};
    if (!conversion.needed) {
        const auto* first = reinterpret_cast<const std::int16_t*>(bytes);
        return {first, first + count / sizeof *first};
    }
    // SDL converts in place, so the buffer needs room for len_mult times the input. The one more
    // makes up for the division: 1001 bytes at a factor of 1 need 501 samples, not 500.
    std::vector<std::int16_t> samples(
        count * static_cast<std::size_t>(std::max(conversion.len_mult, 1)) / sizeof(std::int16_t) + 1);
    conversion.buf = reinterpret_cast<Uint8*>(samples.data());
    conversion.len = conversion.len_cvt = static_cast<int>(count);
    std::copy_n(bytes, count, conversion.buf);
    SDL_ConvertAudio(&conversion);
    samples.resize(static_cast<std::size_t>(conversion.len_cvt) / sizeof(std::int16_t));
    samples.shrink_to_fit();
    return samples;
}

Samples Read(const std::filesystem::path& path) {
    if (path.extension() == ".ogg") {
        Samples tune = Samples::OfTune(path);
        if (tune.size() == 0) platform::LogWarning("No tune in {}", path.string());
        return tune;
    }
    SDL_AudioSpec spec{};
    Uint8* bytes = nullptr;
    Uint32 count = 0;
    if (!SDL_LoadWAV(path.c_str(), &spec, &bytes, &count)) {
        platform::LogWarning("No sound in {}: {}", path.string(), SDL_GetError());
        return {};
    }
    Samples samples(Convert(spec, bytes, count));
    SDL_FreeWAV(bytes);
    return samples;
}

}  // namespace

void SoundFiles::Load(const std::filesystem::path& folder) {
    std::error_code none;
    // Folders don't count for the key, so files with the same stem in different folders share one
    // entry, and the one visited last stays.
    for (const char* ending : {".wav", ".ogg"})  // where a sound lies there as both, the .ogg counts
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, none))
            if (entry.path().extension() == ending) files[entry.path().stem()] = {entry.path(), {}, {}};
}

bool SoundFiles::Has(std::string_view name) { return files.contains(name); }

std::shared_ptr<const Samples> SoundFiles::Get(std::string_view name) {
    static const auto silence = std::make_shared<const Samples>();
    auto found = files.find(name);
    if (found == files.end()) {
        missing.Warn(name);
        return silence;
    }
    File& file = found->second;
    // This also finds a long sound again while a voice still holds it, without a second read.
    if (std::shared_ptr<const Samples> known = file.samples.lock()) return known;
    const auto samples = std::make_shared<const Samples>(Read(file.path));
    file.samples = samples;
    if (samples->size() <= LongestHeld) file.kept = samples;
    return samples;
}

std::shared_ptr<const Samples> SoundFiles::GetNextTake(std::string_view name) {
    const auto found = files.find(name);
    if (found == files.end()) return Get(name);
    int& last = found->second.lastTake;
    const std::string next = fmt::format("{} {}", name, last + 1);
    // With "bell" and "bell 2" there, the calls give 1, 2, 1 and so on, since "bell 3" is not
    // found. The test for 0 makes the first call take the plain name, even where a "bell 1"
    // exists.
    last = last > 0 && Has(next) ? last + 1 : 1;
    return Get(last > 1 ? next : name);
}

}  // namespace stage
