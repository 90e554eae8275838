#include "platform/stage/sounds.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <memory>
#include <utility>

#include "platform/clock.h"
#include "platform/frame_loop.h"
#include "platform/log.h"
#include "platform/stage/sound_files.h"

namespace stage {
namespace {

constexpr int Channels = 48;
constexpr int BufferedSamples = 1024;
constexpr int LongestRecord = 10000;

// A sound on its way, heard or not. The device only plays; what plays and for how long is known here.
struct Voice {
    unsigned number = 0;
    std::string name;
    double volume = 1;
    bool loops = false;
    bool isMusic = false;
    double length = 0;
    double wait = 0;  // until it begins
    double played = 0;
    double fade = 1;  // what is left of the volume
    double fadeWait = 0;
    double fadeSpeed = 0;  // a second; a voice that fades out ends
    std::unique_ptr<Samples> pitched;
    std::unique_ptr<Mix_Chunk> chunk;
    int channel = -1;

    bool IsOver() const { return (!loops && played >= length) || (fadeSpeed < 0 && fade <= 0); }
};

std::vector<Voice> voices;
std::vector<Sounds::Record> record;
std::string music;
unsigned lastNumber = 0;
double soundVolume = 1;
double musicVolume = 1;
bool hasDevice = false;

Voice* Find(unsigned number) {
    auto found = std::find_if(voices.begin(), voices.end(), [&](const Voice& voice) { return voice.number == number; });
    return found == voices.end() ? nullptr : &*found;
}

void ShowVolume(const Voice& voice) {
    double volume = voice.volume * voice.fade * (voice.isMusic ? musicVolume : soundVolume);
    if (voice.channel >= 0) Mix_Volume(voice.channel, static_cast<int>(volume * MIX_MAX_VOLUME + 0.5));
}

void ShowVolumes() { std::for_each(voices.begin(), voices.end(), ShowVolume); }

void Begin(Voice& voice) {
    if (!hasDevice || voice.length <= 0) return;
    const Samples& samples = voice.pitched ? *voice.pitched : SoundFiles::Get(voice.name);
    voice.chunk = std::make_unique<Mix_Chunk>(Mix_Chunk{0, const_cast<Uint8*>(samples.bytes.data()),
                                                        static_cast<Uint32>(samples.bytes.size()), MIX_MAX_VOLUME});
    voice.channel = Mix_PlayChannel(-1, voice.chunk.get(), voice.loops ? -1 : 0);
    ShowVolume(voice);
}

void Silence(Voice& voice) {
    if (voice.channel >= 0) Mix_HaltChannel(voice.channel);
    voice.channel = -1;
}

Voice& Add(std::string_view name, double volume, double pitch, bool loops, bool isMusic) {
    if (record.size() >= LongestRecord) record.erase(record.begin(), record.begin() + LongestRecord / 2);
    record.push_back({std::string(name), volume, pitch, loops, isMusic});
    Voice voice;
    voice.number = ++lastNumber;
    voice.name = name;
    voice.volume = std::clamp(volume, 0.0, 1.0);
    voice.loops = loops;
    voice.isMusic = isMusic;
    voice.length = SoundFiles::Get(name).Seconds();
    if (pitch != 1 && pitch > 0 && voice.length > 0) {
        voice.pitched = std::make_unique<Samples>(SoundFiles::AtPitch(name, pitch));
        voice.length = voice.pitched->Seconds();
    }
    if (voice.length <= 0) voice.loops = false;
    voices.push_back(std::move(voice));
    return voices.back();
}

void FadeOut(Voice& voice, double seconds, double delay = 0) {
    voice.fadeWait = delay;
    voice.fadeSpeed = -1 / std::max(seconds, 1e-3);
}

void Advance(Voice& voice, double seconds) {
    if (voice.wait > 0) {
        voice.wait -= seconds;
        if (voice.wait > 0) return;
        seconds = -voice.wait;
        Begin(voice);
    }
    voice.played += seconds;
    if (voice.fadeWait > 0) {
        voice.fadeWait -= seconds;
        return;
    }
    if (voice.fadeSpeed == 0) return;
    voice.fade = std::clamp(voice.fade + voice.fadeSpeed * seconds, 0.0, 1.0);
    ShowVolume(voice);
}

void StepVoices() {
    for (Voice& voice : voices) {
        Advance(voice, platform::Clock::RealDelta());
        if (voice.IsOver()) Silence(voice);
    }
    std::string endedMusic;
    for (const Voice& voice : voices)
        if (voice.isMusic && voice.IsOver()) endedMusic = voice.name;
    std::erase_if(voices, [](const Voice& voice) { return voice.IsOver(); });
    // Music is large, and there is time to read it again.
    if (!endedMusic.empty() && Sounds::CountPlaying(endedMusic) == 0) SoundFiles::Forget(endedMusic);
}

const platform::Subscription onDraw = platform::FrameLoop::At(platform::FramePhase::Draw).Subscribe(StepVoices);

}  // namespace

bool PlayingSound::IsPlaying() const { return Find(number) != nullptr; }

void PlayingSound::SetVolume(double volume) const {
    if (Voice* voice = Find(number)) {
        voice->volume = std::clamp(volume, 0.0, 1.0);
        ShowVolume(*voice);
    }
}

double PlayingSound::Volume() const {
    const Voice* voice = Find(number);
    return voice ? voice->volume * voice->fade : 0;
}

void PlayingSound::Stop(double fadeSeconds) const {
    Voice* voice = Find(number);
    if (!voice) return;
    if (fadeSeconds > 0) return FadeOut(*voice, fadeSeconds);
    Silence(*voice);
    std::erase_if(voices, [&](const Voice& other) { return other.number == number; });
}

void Sounds::Load(const std::filesystem::path& folder) { SoundFiles::Load(folder); }

void Sounds::OpenDevice() {
    if (hasDevice) return;
    hasDevice = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 &&
                Mix_OpenAudioDevice(Samples::Rate, AUDIO_S16SYS, 2, BufferedSamples, nullptr, 0) == 0;
    if (!hasDevice) return platform::LogWarning("No sound can be heard: {}", SDL_GetError());
    Mix_AllocateChannels(Channels);
}

void Sounds::CloseDevice() {
    if (!std::exchange(hasDevice, false)) return;
    for (Voice& voice : voices) Silence(voice);
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

PlayingSound Sounds::Play(std::string_view name, const SoundOptions& options) {
    if (options.limit > 0 && CountPlaying(name) >= options.limit) return {};
    Voice& voice = Add(name, options.volume, options.pitch, options.loops, false);
    Begin(voice);
    return PlayingSound(voice.number);
}

void Sounds::StopLoops() {
    for (Voice& voice : voices)
        if (voice.loops && !voice.isMusic) Silence(voice);
    std::erase_if(voices, [](const Voice& voice) { return voice.loops && !voice.isMusic; });
}

int Sounds::CountPlaying(std::string_view name) {
    return static_cast<int>(
        std::count_if(voices.begin(), voices.end(), [&](const Voice& voice) { return voice.name == name; }));
}

double Sounds::Length(std::string_view name) { return SoundFiles::Get(name).Seconds(); }

void Sounds::PlayMusic(std::string_view name, bool loops, const MusicFades& fades) {
    std::erase_if(voices, [](const Voice& voice) { return voice.isMusic && voice.wait > 0; });
    for (Voice& voice : voices)
        if (voice.isMusic) FadeOut(voice, fades.out, fades.delayOut);
    Voice& voice = Add(name, 1, 1, loops, true);
    voice.wait = fades.delayIn;
    if (fades.in > 0) voice.fade = 0, voice.fadeSpeed = 1 / fades.in;
    if (voice.wait <= 0) Begin(voice);
    music = name;
}

void Sounds::StopMusic(double fadeSeconds) {
    for (Voice& voice : voices)
        if (voice.isMusic) FadeOut(voice, fadeSeconds);
    music.clear();
}

const std::string& Sounds::Music() { return music; }

void Sounds::SetSoundVolume(double volume) {
    soundVolume = std::clamp(volume, 0.0, 1.0);
    ShowVolumes();
}

void Sounds::SetMusicVolume(double volume) {
    musicVolume = std::clamp(volume, 0.0, 1.0);
    ShowVolumes();
}

const std::vector<Sounds::Record>& Sounds::Played() { return record; }

void Sounds::Reset() {
    for (Voice& voice : voices) Silence(voice);
    voices.clear();
    record.clear();
    music.clear();
    soundVolume = musicVolume = 1;
}

}  // namespace stage
