#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "platform/component.h"
#include "platform/content_names.h"
#include "platform/named_enum.h"
#include "platform/stage/sounds.h"
#include "platform/tween.h"

namespace ui {

// What is special about a clip.
struct SoundParams {
    NAMED_MEMBER_ENUM(ClipVolumeType, sound = 0, music = 1);

    platform::SoundName soundName;
    int count = 3;  // so many of it may be heard at a time
    ClipVolumeType volumeType = ClipVolumeType::sound;
    int pitchRandomValue = 0;  // it is played up to so many steps lower

    std::string Fault() const { return count < 1 ? "nobody would hear it" : ""; }
};

// Every sound of the game, by the name of its clip, and the music of rooms and levels, which give way to each other.
// The player's volumes are the preferences "sound" and "music", from 0 to 1.
class SoundManager : public platform::Component {
public:
    enum class MusicSourceType { meta, match3 };

    static SoundManager& Instance();  // makes itself when it is first asked for

    static bool IsClipWithNameExist(std::string_view clipName) { return stage::Sounds::Has(clipName); }
    void PlaySound(std::string_view clipName, double volumeMultiplier = 1);
    void PlayCoinSound();  // one more has arrived
    void PlaySoundWithDelay(double delay, std::string_view clipName, double volumeMultiplier = 1);

    void PlayContinuousSoundWithVolume(std::string_view clipName, double percentVolume);
    void StopContinuousSounds();

    void PlayMetaMusic();  // of the room that is shown
    void StopMetaMusic();
    void PlayMatch3Music();
    void StopMatch3Music();
    void PlayJingle(std::string_view clipName);  // in place of the level's music, which comes back when it has ended

    void OnSoundsVolumeChanged(double newValue);
    void OnMusicVolumeChanged();

    struct HeardMusic {
        std::string name;
        double volume = 0;
    };
    HeardMusic Music() const;  // the music that plays now, also at volume 0

protected:
    void Created() override;
    void Destroyed() override;

private:
    struct Channel {
        std::string clip;
        stage::PlayingSound source;  // goes on without a sound while the other channel is heard
        platform::Tween fade;

        void Fade(double volume);
    };
    Channel& Current() { return curMusicType == MusicSourceType::match3 ? match3 : meta; }
    const Channel& Current() const { return curMusicType == MusicSourceType::match3 ? match3 : meta; }
    void Begin(Channel& channel, const std::string& clip);
    void Duck();
    void Level(const std::string& clipName, double volume);
    platform::Routine PlayLater(double delay, std::string clipName, double volumeMultiplier);

    std::map<std::string, stage::PlayingSound, std::less<>> spawnedContinuousSounds;
    double wickVolume = 1;
    Channel meta, match3;
    platform::Tween comeback;
    MusicSourceType curMusicType = MusicSourceType::meta;
    bool isMatch3Stopped = false;
};

}  // namespace ui
