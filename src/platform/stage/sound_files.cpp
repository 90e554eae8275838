#include "platform/stage/sound_files.h"

#include <SDL.h>

#include <map>
#include <string>

#include "platform/log.h"
#include "platform/stage/content_files.h"

namespace stage {
namespace {

struct File {
    std::filesystem::path path;
    bool isRead = false;
    Samples samples;
};
std::map<std::string, File, std::less<>> files;
MissingNames missing("sound");

Samples Convert(const std::uint8_t* bytes, std::size_t count, SDL_AudioFormat format, int channels, double rate) {
    SDL_AudioCVT conversion{};
    if (SDL_BuildAudioCVT(&conversion, format, static_cast<Uint8>(channels), static_cast<int>(rate), AUDIO_S16SYS, 2,
                          Samples::Rate) < 0)
        return {};
    Samples samples;
    samples.bytes.resize(count * static_cast<std::size_t>(std::max(conversion.len_mult, 1)));
    std::copy_n(bytes, count, samples.bytes.begin());
    if (!conversion.needed) return samples;
    conversion.buf = samples.bytes.data();
    conversion.len = static_cast<int>(count);
    SDL_ConvertAudio(&conversion);
    samples.bytes.resize(static_cast<std::size_t>(conversion.len_cvt) / 4 * 4);
    return samples;
}

Samples Read(const std::filesystem::path& path) {
    SDL_AudioSpec spec{};
    Uint8* bytes = nullptr;
    Uint32 count = 0;
    if (!SDL_LoadWAV(path.c_str(), &spec, &bytes, &count)) {
        platform::LogWarning("No sound in {}: {}", path.string(), SDL_GetError());
        return {};
    }
    Samples samples = Convert(bytes, count, spec.format, spec.channels, spec.freq);
    SDL_FreeWAV(bytes);
    return samples;
}

}  // namespace

void SoundFiles::Load(const std::filesystem::path& folder) {
    std::error_code none;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, none))
        if (entry.path().extension() == ".wav") files[entry.path().stem()] = {entry.path(), false, {}};
}

const Samples& SoundFiles::Get(std::string_view name) {
    static const Samples silence;
    auto found = files.find(name);
    if (found == files.end()) {
        missing.Warn(name);
        return silence;
    }
    File& file = found->second;
    if (!std::exchange(file.isRead, true)) file.samples = Read(file.path);
    return file.samples;
}

void SoundFiles::Forget(std::string_view name) {
    if (auto found = files.find(name); found != files.end()) found->second = {found->second.path, false, {}};
}

Samples SoundFiles::AtPitch(std::string_view name, double pitch) {
    const Samples& plain = Get(name);
    return Convert(plain.bytes.data(), plain.bytes.size(), AUDIO_S16SYS, 2, Samples::Rate * pitch);
}

}  // namespace stage
