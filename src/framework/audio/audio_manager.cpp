/*
 * Plays named sounds, with at most one current music and a limited number of copies of each
 * effect. Play looks up the sound and Begin starts its source; End stops it at once or leaves that
 * to a fade run by Run. Stopped sounds leave playingMusic or playingSounds immediately, while
 * their sources stay in a separate list until they fall silent. Update must run regularly: it
 * drops finished sounds and lowers the music while effects play.
 */
#include "framework/audio/audio_manager.h"

#include <algorithm>
#include <cmath>

#include "platform/clock.h"
#include "platform/log.h"

namespace framework {

// ---- What there is

const Audio* AudioLibrary::Find(const std::string& name) const {
    const auto found = nameIndex.find(name);
    return found == nameIndex.end() ? nullptr : &audioCollection[found->second];
}

void AudioLibrary::AddAudio(Audio audio) {
    // The size before the push is the new sound's index, and the name has to be read before the
    // sound is moved.
    nameIndex[audio.Name] = audioCollection.size();
    audioCollection.push_back(std::move(audio));
}

void AudioLibrary::AddAudios(std::vector<Audio> audios) {
    for (Audio& audio : audios) AddAudio(std::move(audio));
}

const Audio* AudioManager::Find(const std::string& audioName) const {
    const Audio* audio = library.Find(audioName);
    if (!audio && IsDebugLogEnabled) platform::LogInfo("Clip with name {} not found in manager library.", audioName);
    return audio;
}

// ---- From the beginning to the end of a sound

int AudioManager::Play(const std::string& audioName, bool doFade, const Fade& fadeOverride) {
    const Audio* audio = Find(audioName);
    // An unknown name gives None, the same answer as an effect that is over its limit.
    return audio ? Play(*audio, doFade, fadeOverride) : None;
}

int AudioManager::Play(const Audio& audio, bool doFade, const Fade& fadeOverride) {
    if (audio.Channel == AudioChannel::Music) {
        StopMusic();
        playingMusic = Begin(audio, doFade, fadeOverride);
        return playingMusic->Id;
    }
    // Compares addresses, so two entries that share a clip are counted apart. With a limit of 1 a
    // second Play is refused while the first is listed; a sound that is fading out has left the
    // list and no longer counts.
    const auto same = std::ranges::count(playingSounds, &audio, [](const Playing& playing) { return playing->Audio; });
    if (same >= audio.MaxSameClipsConcurrently) {
        if (IsDebugLogEnabled) platform::LogInfo("Maximum amount of concurrent sounds {} is reached!", audio.Name);
        return None;
    }
    playingSounds.push_back(Begin(audio, doFade, fadeOverride));
    return playingSounds.back()->Id;
}

AudioManager::Playing AudioManager::Begin(const Audio& audio, bool doFade, const Fade& fadeOverride) {
    const stage::PlayingSound source = stage::Sounds::Play(audio.Clip, {.volume = audio.Volume,
                                                                        .loops = audio.Loop,
                                                                        .isMusic = audio.Channel == AudioChannel::Music,
                                                                        .isSeparate = true});
    // Also kept here because a sound fading out is in no other list, and Destroyed has to stop it
    // too.
    sources.push_back(source);
    auto playing = std::make_shared<PlayingAudio>(PlayingAudio{source, &audio, ++lastId});
    if (doFade) Start(Run(playing, fadeOverride.value_or(audio.FadeIn), false));
    return playing;
}

void AudioManager::End(const Playing& playing, bool doFade, const Fade& fadeOverride) {
    // A second ending does nothing, so a fade-out is neither restarted nor cut short. Removing the
    // sound from its list is the caller's part.
    if (std::exchange(playing->hasEnded, true)) return;
    if (doFade)
        Start(Run(playing, fadeOverride.value_or(playing->Audio->FadeOut), true));
    else
        playing->Source.Stop();
}

// Holds its own share of the sound, which therefore lives until the fade ends although the lists
// have dropped it. The volume is asked for at each step, so a changed setting takes effect during
// the fade.
platform::Routine AudioManager::Run(Playing playing, FadeParameters fade, bool isOut) {
    const auto show = [&](double part) {
        if (playing->hasEnded == isOut)  // a sound that fades out no longer fades in
            playing->Source.SetVolume(fade.Curve.At(part) * GetVolume(*playing->Audio));
    };
    show(0);
    // A fade of 1 second in frames of 0.25 shows the parts 0, 0.25, 0.5, 0.75 and 1. With a
    // duration of 0 the loop is skipped, so nothing is divided by zero and the end is shown at
    // once.
    for (double elapsed = 0; elapsed < fade.Duration;) {
        co_await platform::EndOfFrame();
        elapsed += platform::Clock::Delta();
        show(std::min(elapsed / fade.Duration, 1.0));
    }
    show(1);
    if (isOut) playing->Source.Stop();
}

void AudioManager::Stop(const std::string& audioName, bool doFade, const Fade& fadeOverride) {
    if (const Audio* audio = Find(audioName)) Stop(*audio, doFade, fadeOverride);
}

void AudioManager::Stop(const Audio& audio, bool doFade, const Fade& fadeOverride) {
    // For music only the channel matters here: whatever music is current ends.
    if (audio.Channel == AudioChannel::Music) return StopMusic(doFade, fadeOverride);
    std::erase_if(playingSounds, [&](const Playing& playing) {
        if (playing->Audio != &audio) return false;
        End(playing, doFade, fadeOverride);
        return true;
    });
}

void AudioManager::Stop(int id, bool doFade, const Fade& fadeOverride) {
    if (playingMusic && playingMusic->Id == id) return StopMusic(doFade, fadeOverride);
    const auto found = std::ranges::find(playingSounds, id, [](const Playing& playing) { return playing->Id; });
    if (found == playingSounds.end()) return;
    // Ended before it is erased, since the iterator is of no use afterwards.
    End(*found, doFade, fadeOverride);
    playingSounds.erase(found);
}

void AudioManager::StopMusic(bool doFade, const Fade& fadeOverride) {
    // The member is emptied first, so the ending music is no longer current while it fades.
    if (playingMusic) End(std::exchange(playingMusic, nullptr), doFade, fadeOverride);
}

void AudioManager::StopAllSounds(bool doFade, const Fade& fadeOverride) {
    // Effects only; the music plays on.
    for (const Playing& playing : std::exchange(playingSounds, {})) End(playing, doFade, fadeOverride);
}

void AudioManager::Destroyed() {
    for (const stage::PlayingSound& source : sources) source.Stop();
}

// ---- Volumes

float AudioManager::GetVolume(const Audio& audio) const {
    // An effect of volume 0.8 with the sound volume at 0.5 plays at 0.4.
    return (audio.Channel == AudioChannel::Music ? MusicVolume() : soundVolume) * audio.Volume;
}

void AudioManager::SetMusicVolume(float volume) {
    musicVolume = volume;
    if (playingMusic) playingMusic->Source.SetVolume(GetVolume(*playingMusic->Audio));
}

void AudioManager::SetSoundVolume(float volume) {
    soundVolume = volume;
    for (const Playing& playing : playingSounds) playing->Source.SetVolume(volume);
}

void AudioManager::Update() {
    std::erase_if(sources, [](const stage::PlayingSound& source) { return !source.IsPlaying(); });
    std::erase_if(playingSounds, [](const Playing& playing) {
        // The assignment is meant: it is true, so the sound is dropped, and it also silences a
        // fade-in still running. Looping sounds stay until they are stopped.
        return !playing->Audio->Loop && !playing->Source.IsPlaying() && (playing->hasEnded = true);
    });
    // Duck divides by this count, so 0 must not get there; it turns the lowering off.
    if (SoundDependCount > 0) Duck();
}

void AudioManager::Duck() {
    const float effects = static_cast<float>(std::min<std::size_t>(playingSounds.size(), SoundDependCount));
    // With a count of 4 and a multiplier of 0.5, two effects give a target of 0.75; four or more
    // give 0.5, and none gives 1.
    const float target = std::lerp(1.0F, SoundsDependMultiplier, effects / static_cast<float>(SoundDependCount));
    if (std::abs(musicVolumeMultiplier - target) < 0.00001F) {
        musicVolumeMultiplier = target;
        return;
    }
    // Covers a part of the remaining distance: from 1 towards 0.75, at speed 2 and a frame of 0.1
    // seconds, it reaches 0.95. The steps shrink as they near the target, which is why a tiny rest
    // is closed at once above.
    musicVolumeMultiplier +=
        (target - musicVolumeMultiplier) * MusicVolumeChangeSpeed * static_cast<float>(platform::Clock::Delta());
    if (playingMusic) playingMusic->Source.SetVolume(GetVolume(*playingMusic->Audio));
}

}  // namespace framework
