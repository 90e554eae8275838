/*
 * Keeps a list of voices, the sounds under way, and steps it each frame, while the mixer makes the
 * samples for a device or a recording. The list decides what plays and for how long; the mixer is
 * told by voice number what to start, stop or make louder. Play and PlayMusic make voices with
 * Add, Begin hands them to the mixer, and StepVoices moves them on and removes those that are
 * over. Voices move about in their vector, so a PlayingSound holds only a number and looks it up
 * on each call.
 */
#include "platform/stage/sounds.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <span>
#include <utility>

#include "platform/clock.h"
#include "platform/frame_loop.h"
#include "platform/log.h"
#include "platform/stage/mixer.h"
#include "platform/stage/screen.h"
#include "platform/stage/sound_files.h"

namespace stage {
namespace {

constexpr int BufferedSamples = 1024;
constexpr int LongestRecord = 10000;
constexpr double Unheard = 1;        // seconds after which a silent loop gives its samples back
constexpr double SameMoment = 0.05;  // seconds in which a shared sound is heard once, however often it is asked for

// A sound on its way, heard or not. What plays and for how long is known here, so that it is the same without a device.
struct Voice {
    // Add counts from 1, so the 0 of an empty PlayingSound finds no voice.
    unsigned number = 0;
    std::string name;
    std::shared_ptr<const Samples> samples;  // none once a loop has been silent for a while
    double volume = 1;
    double pitch = 1;
    bool loops = false;
    bool isMusic = false;
    bool isShared = false;  // by all who ask for it in the same moment
    double silence = 0;     // seconds without any volume
    double askedAt = 0;     // in real time, which may have begun anew since
    // In seconds as heard, with the pitch taken in: 3 seconds of samples at pitch 2 give 1.5.
    double length = 0;
    double wait = 0;  // until it begins
    double played = 0;
    double fade = 1;  // what fading leaves of the volume
    double fadeWait = 0;
    double fadeSpeed = 0;  // a second; a voice that fades out ends

    // A voice that fades in also starts at 0; the sign of the speed keeps it from counting as
    // over.
    bool IsFadedOut() const { return fadeSpeed < 0 && fade <= 0; }
    bool IsOver() const { return (!loops && played >= length) || IsFadedOut(); }
};

std::vector<Voice> voices;
std::vector<Sounds::Record> record;
std::string music;
unsigned lastNumber = 0;
double soundVolume = 1;
double musicVolume = 1;
Mixer& mixer = *new Mixer;  // outlives the thread of the device
SDL_AudioDeviceID device = 0;
std::vector<float> recording;
bool isRecording = false;

Voice* Find(unsigned number) {
    auto found = std::find_if(voices.begin(), voices.end(), [&](const Voice& voice) { return voice.number == number; });
    return found == voices.end() ? nullptr : &*found;
}

// A sound at 0.5, half faded out, with the sound volume at 0.8, comes to 0.2.
double VolumeOf(const Voice& voice) { return voice.volume * voice.fade * (voice.isMusic ? musicVolume : soundVolume); }

// The time played goes along because a loop that had given its samples back returns through here
// long after its start.
void Begin(Voice& voice) {
    if (!voice.samples) voice.samples = SoundFiles::Get(voice.name);
    if (device || isRecording)
        mixer.Play(voice.number, voice.samples, voice.pitch, voice.loops, VolumeOf(voice), voice.played);
}

// A loop without samples is unknown to the mixer, so it has to begin again once it can be heard; a
// new volume alone would not bring it back.
void ShowVolume(Voice& voice) {
    if (!voice.samples && VolumeOf(voice) > 0) return Begin(voice);
    mixer.SetVolume(voice.number, VolumeOf(voice));
}

// The difference can be negative after the clock has begun anew: asked at 100 and now at 2 gives
// -98, which would pass as the same moment without abs.
Voice* FindFromThisMoment(std::string_view name) {
    auto found = std::find_if(voices.begin(), voices.end(), [&](const Voice& voice) {
        return voice.name == name && voice.isShared &&
               std::abs(platform::Clock::RealNow() - voice.askedAt) < SameMoment;
    });
    return found == voices.end() ? nullptr : &*found;
}

void ShowVolumes() { std::for_each(voices.begin(), voices.end(), ShowVolume); }

double Seconds(const Samples& samples) { return static_cast<double>(samples.size()) / Mixer::Rate; }

Voice& Add(std::string_view name, double volume, double pitch, bool loops, bool isMusic) {
    // Dropping the older 5000 at once means that the rest is moved only once in thousands of
    // sounds.
    if (record.size() >= LongestRecord) record.erase(record.begin(), record.begin() + LongestRecord / 2);
    record.push_back({std::string(name), volume, pitch, loops, isMusic});
    Voice voice;
    voice.number = ++lastNumber;
    voice.name = name;
    voice.volume = std::clamp(volume, 0.0, 1.0);
    voice.pitch = pitch > 0 ? pitch : 1;
    // A loop takes the plain file, since Begin may fetch its samples again by name and must get
    // the same ones.
    voice.samples = loops ? SoundFiles::Get(name) : SoundFiles::GetNextTake(name);
    voice.length = Seconds(*voice.samples) / voice.pitch;
    // A missing sound has length 0 and would never be over as a loop, so it counts as one that
    // plays once and goes at the next step.
    voice.loops = loops && voice.length > 0;
    voice.isMusic = isMusic;
    voice.askedAt = platform::Clock::RealNow();
    voices.push_back(std::move(voice));
    // The reference holds only until the list changes again.
    return voices.back();
}

// The fade goes on from where it stands: over 0.5 seconds the speed is -2, so a voice already at
// half is gone after 0.25. At least a millisecond is taken, which avoids a division by 0.
void FadeOut(Voice& voice, double seconds, double delay = 0) {
    voice.fadeWait = delay;
    voice.fadeSpeed = -1 / std::max(seconds, 1e-3);
}

void Advance(Voice& voice, double seconds) {
    if (voice.wait > 0) {
        voice.wait -= seconds;
        if (voice.wait > 0) return;
        // What is left of the step after the wait counts as played: a wait of 0.010 in a step of
        // 0.016 leaves 0.006. The wait is then no longer above 0, so Begin runs here only once.
        seconds = -voice.wait;
        Begin(voice);
    }
    voice.played += seconds;
    voice.silence = VolumeOf(voice) > 0 ? 0 : voice.silence + seconds;
    if (voice.fadeWait > 0) {
        voice.fadeWait -= seconds;
        return;
    }
    if (voice.fadeSpeed == 0) return;
    voice.fade = std::clamp(voice.fade + voice.fadeSpeed * seconds, 0.0, 1.0);
    ShowVolume(voice);
}

// A sound that was asked for in this frame has not played yet. The mixer ends by itself what has run out.
void StepVoices() {
    for (Voice& voice : voices) {
        if (voice.askedAt != platform::Clock::RealNow()) Advance(voice, platform::Clock::RealDelta());
        const bool isUnheard = voice.samples && voice.loops && voice.silence > Unheard;
        // The mixer has to be told before the voice is erased below, as the number goes with it.
        // An unheard loop keeps its voice and goes on counting its time, so ShowVolume can bring
        // it back.
        if (isUnheard || voice.IsFadedOut()) mixer.Stop(voice.number);
        if (isUnheard) voice.samples.reset();
    }
    std::erase_if(voices, [](const Voice& voice) { return voice.IsOver(); });
    mixer.ReadAhead();
}

void RecordFrame() {
    if (!isRecording) return;
    const auto heard = static_cast<std::size_t>(std::lround(platform::Clock::RealDelta() * Mixer::Rate));
    // Growing may move the buffer, so the span for the mixer is taken afterwards.
    recording.resize(recording.size() + heard);
    if (heard > 0) mixer.Mix(std::span(recording).last(heard));
}

const platform::Subscription onDraw = platform::FrameLoop::At(platform::FramePhase::Draw).Subscribe(StepVoices);
const platform::Subscription afterDraw = platform::FrameLoop::At(platform::FramePhase::End).Subscribe(RecordFrame);

}  // namespace

bool PlayingSound::IsPlaying() const { return Find(number) != nullptr; }

void PlayingSound::SetVolume(double volume) const {
    if (Voice* voice = Find(number)) {
        voice->volume = std::clamp(volume, 0.0, 1.0);
        ShowVolume(*voice);
    }
}

// Leaves out the overall sound or music volume, so it can be above 0 while nothing is heard.
double PlayingSound::Volume() const {
    const Voice* voice = Find(number);
    return voice ? voice->volume * voice->fade : 0;
}

void PlayingSound::Stop(double fadeSeconds) const {
    Voice* voice = Find(number);
    if (!voice) return;
    // A fading voice still counts as playing until StepVoices removes it; without a fade it is
    // gone when Stop returns.
    if (fadeSeconds > 0) return FadeOut(*voice, fadeSeconds);
    mixer.Stop(number);
    std::erase_if(voices, [&](const Voice& other) { return other.number == number; });
}

void Sounds::Load(const std::filesystem::path& folder) { SoundFiles::Load(folder); }

void Sounds::OpenDevice() {
    if (device) return;
    // Ends the recording before the device starts, so that Mix is called from the audio thread
    // alone.
    isRecording = false;
    SDL_AudioSpec wanted{};
    wanted.freq = Mixer::Rate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 1;
    wanted.samples = BufferedSamples;
    // Runs on SDL's audio thread, so it keeps away from the voices, which belong to the frame loop
    // and have no lock.
    wanted.callback = [](void*, Uint8* bytes, int count) {
        const std::span samples(reinterpret_cast<float*>(bytes), static_cast<std::size_t>(count) / sizeof(float));
        mixer.Mix(samples);
        if (Screen::IsAway()) std::ranges::fill(samples, 0.0F);  // all goes on, but unheard
    };
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (!device) return platform::LogWarning("No sound can be heard: {}", SDL_GetError());
    // SDL opens a device paused.
    SDL_PauseAudioDevice(device, 0);
}

void Sounds::CloseDevice() {
    if (!device) return;
    // Closing waits for a running callback, so nothing mixes any more when StopAll comes. The
    // voices stay in the list and run on unheard.
    SDL_CloseAudioDevice(std::exchange(device, 0));
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    mixer.StopAll();
}

void Sounds::StartRecording() {
    CloseDevice();
    recording.clear();
    isRecording = true;
}

std::vector<float> Sounds::TakeRecording() { return std::exchange(recording, {}); }

PlayingSound Sounds::Play(std::string_view name, const SoundOptions& options) {
    const bool isShared = !options.loops && !options.isMusic && !options.isSeparate;
    if (Voice* same = isShared ? FindFromThisMoment(name) : nullptr) {
        same->volume = std::max(same->volume, std::clamp(options.volume, 0.0, 1.0));
        ShowVolume(*same);
        return PlayingSound(same->number);
    }
    // Everything in the list counts, also voices that are fading out.
    if (options.limit > 0 && CountPlaying(name) >= options.limit) return {};
    Voice& voice = Add(name, options.volume, options.pitch, options.loops, options.isMusic);
    voice.isShared = isShared;
    Begin(voice);
    return PlayingSound(voice.number);
}

int Sounds::CountPlaying(std::string_view name) {
    return static_cast<int>(
        std::count_if(voices.begin(), voices.end(), [&](const Voice& voice) { return voice.name == name; }));
}

bool Sounds::Has(std::string_view name) { return SoundFiles::Has(name); }

double Sounds::Length(std::string_view name) { return Seconds(*SoundFiles::Get(name)); }

void Sounds::PlayMusic(std::string_view name, bool loops, const MusicFades& fades) {
    // Music that still waits has not reached the mixer, so erasing its voice is enough.
    std::erase_if(voices, [](const Voice& voice) { return voice.isMusic && voice.wait > 0; });
    // The old music is faded before the new voice is added, or that would fade out as well. With
    // out at 2 and delayIn at 1, the new music begins when the old is at half.
    for (Voice& voice : voices)
        if (voice.isMusic) FadeOut(voice, fades.out, fades.delayOut);
    Voice& voice = Add(name, 1, 1, loops, true);
    voice.wait = fades.delayIn;
    // Advance returns early during the wait, so the fade starts only when the music does.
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

// The numbering goes on from where it was, so handles from before don't find a new voice.
void Sounds::Reset() {
    mixer.StopAll();
    voices.clear();
    record.clear();
    music.clear();
    soundVolume = musicVolume = 1;
}

}  // namespace stage
