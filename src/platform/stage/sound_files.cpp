#include "platform/stage/sound_files.h"

#include <SDL.h>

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
    std::weak_ptr<const Samples> samples;  // none until it is read
    std::shared_ptr<const Samples> kept;   // unless it is long
};
std::map<std::string, File, std::less<>> files;
MissingNames missing("sound");

std::vector<std::int16_t> Convert(const SDL_AudioSpec& from, const Uint8* bytes, std::size_t count) {
    SDL_AudioCVT conversion{};
    if (SDL_BuildAudioCVT(&conversion, from.format, from.channels, from.freq, AUDIO_S16SYS, 1, Mixer::Rate) < 0)
        return {};
    if (!conversion.needed) {
        const auto* first = reinterpret_cast<const std::int16_t*>(bytes);
        return {first, first + count / sizeof *first};
    }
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

// Where a long one lies in a file that needs no conversion; none for the others.
Samples FindTune(const std::filesystem::path& path) {
    SDL_RWops* file = SDL_RWFromFile(path.c_str(), "rb");
    if (!file) return {};
    struct Format {
        std::uint16_t code, channels;
        std::uint32_t rate, bytesASecond;
        std::uint16_t bytesATime, bits;
    } format{};
    Samples found;
    SDL_RWseek(file, 12, RW_SEEK_SET);
    std::uint32_t name = 0, size = 0;
    const auto tag = [](const char(&letters)[5]) { return SDL_FOURCC(letters[0], letters[1], letters[2], letters[3]); };
    while ((name = SDL_ReadLE32(file)) != 0 && (size = SDL_ReadLE32(file)) != 0) {
        const Sint64 start = SDL_RWtell(file), next = start + size + size % 2;
        if (name == tag("fmt ") && size >= sizeof format) SDL_RWread(file, &format, sizeof format, 1);
        if (name == tag("data")) {
            const bool isOurs = format.code == 1 && format.channels == 1 && format.rate == Mixer::Rate &&
                                format.bits == 16 && next <= SDL_RWsize(file);
            const std::size_t count = size / sizeof(std::int16_t);
            if (isOurs && count > LongestHeld) found = Samples(path, static_cast<std::size_t>(start), count);
            break;
        }
        if (SDL_RWseek(file, next, RW_SEEK_SET) < 0) break;
    }
    SDL_RWclose(file);
    return found;
}

Samples Read(const std::filesystem::path& path) {
    if (Samples tune = FindTune(path); tune.size() > 0) return tune;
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
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, none))
        if (entry.path().extension() == ".wav") files[entry.path().stem()] = {entry.path(), {}, {}};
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
    if (std::shared_ptr<const Samples> known = file.samples.lock()) return known;
    const auto samples = std::make_shared<const Samples>(Read(file.path));
    file.samples = samples;
    if (samples->size() <= LongestHeld) file.kept = samples;
    return samples;
}

}  // namespace stage
