#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "framework/audio/audio_library.h"
#include "platform/component.h"
#include "platform/stage/sounds.h"

namespace framework {

// The framework's sounds: one music at a time, which gets quieter beside sound effects, and many of these. The game's
// own are those of ui::SoundManager.
class AudioManager : public platform::Component {
public:
    static constexpr int None = -1;  // the id of what did not play
    using Fade = std::optional<FadeParameters>;

    bool IsDebugLogEnabled = false;
    float SoundsDependMultiplier = 0.5;  // of the music's volume is left beside SoundDependCount effects or more
    int SoundDependCount = 1;            // 0: effects don't lower the music
    float MusicVolumeChangeSpeed = 1;    // 1: the volume goes 63 % of its way in a second
    AudioLibrary library;

    int Play(const std::string& audioName, bool doFade = true, const Fade& fadeOverride = {});
    int Play(const Audio& audio, bool doFade = true, const Fade& fadeOverride = {});
    void Stop(const std::string& audioName, bool doFade = true, const Fade& fadeOverride = {});
    void Stop(const Audio& audio, bool doFade = true, const Fade& fadeOverride = {});  // for music: whichever plays
    void Stop(int id, bool doFade = true, const Fade& fadeOverride = {});
    void StopMusic(bool doFade = true, const Fade& fadeOverride = {});
    void StopAllSounds(bool doFade = true, const Fade& fadeOverride = {});

    float MusicVolume() const { return musicVolume * musicVolumeMultiplier; }  // as it is heard
    void SetMusicVolume(float volume);                                         // as it is when nothing else plays
    float SoundVolume() const { return soundVolume; }
    void SetSoundVolume(float volume);

protected:
    void Update() override;
    void Destroyed() override;

private:
    struct PlayingAudio {
        stage::PlayingSound Source;
        const framework::Audio* Audio;
        int Id;
        bool hasEnded = false;
    };
    using Playing = std::shared_ptr<PlayingAudio>;

    const Audio* Find(const std::string& audioName) const;
    Playing Begin(const Audio& audio, bool doFade, const Fade& fadeOverride);
    void End(const Playing& playing, bool doFade, const Fade& fadeOverride);
    platform::Routine Run(Playing playing, FadeParameters fade, bool isOut);
    float GetVolume(const Audio& audio) const;
    void Duck();

    static inline int lastId = -1;
    std::vector<stage::PlayingSound> sources;  // all that are heard, also those that fade out
    std::vector<Playing> playingSounds;
    Playing playingMusic;
    float musicVolume = 1;
    float soundVolume = 1;
    float musicVolumeMultiplier = 1;
};

}  // namespace framework
