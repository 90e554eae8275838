/*
 * Plays single sounds, loops and two channels of music, at volumes worked out from the preferences
 * and the rules of the clips. Each channel has its own source and fade; curMusicType says which
 * one is current, and switching fades the other to zero but keeps it playing. Sounds lower the
 * level's music through Duck, while a jingle silences it and sets a timer for its return.
 * OnMusicVolumeChanged reads the preference itself, so the new value has to be stored before the
 * call.
 */
#include "ui/sounds/sound_manager.h"

#include <algorithm>

#include "platform/asked_names.h"
#include "platform/clock.h"
#include "platform/object.h"
#include "platform/preferences.h"
#include "platform/random.h"
#include "platform/shared_settings.h"
#include "ui/ports/home_screen.h"
#include "views/widget_sounds.h"

namespace ui {

struct SoundRules {
    std::vector<SoundParams> soundParams;
};

}  // namespace ui

using platform::JsonMember;
using ui::SoundParams;
using ui::SoundRules;

template <>
constexpr auto platform::JsonMembers<SoundParams> = std::tuple{
    JsonMember{"soundName", &SoundParams::soundName},
    JsonMember{"count", &SoundParams::count},
    JsonMember{"volumeType", &SoundParams::volumeType},
    JsonMember{"pitchRandomValue", &SoundParams::pitchRandomValue},
};

template <>
constexpr auto platform::JsonMembers<SoundRules> = std::tuple{JsonMember{"soundParams", &SoundRules::soundParams}};

template <>
SoundRules& platform::Settings<SoundRules>() {
    return SharedSettings<SoundRules, "sound_rules">();
}

namespace ui {
namespace {

using stage::Sounds;
using VolumeType = SoundParams::ClipVolumeType;

constexpr const char* Wick = "sfx_wick"_sound;
constexpr double MusicFade = 0.5;  // seconds
constexpr double Skipping = 10;    // times as fast: then PlaySound is silent, or all would be heard in one moment

platform::Ref<SoundManager> shared;

// A clip without an entry gets the defaults of SoundParams: three at a time, the sound volume and
// no change of pitch. Keeping none static lets a reference be returned in that case, too.
const SoundParams& RulesOf(std::string_view clipName) {
    static const SoundParams none;
    const auto& all = platform::Settings<SoundRules>().soundParams;
    const auto found = std::ranges::find(all, clipName, &SoundParams::soundName);
    return found == all.end() ? none : *found;
}

double Chosen(VolumeType type) {
    return platform::Preferences::Number(type == VolumeType::music ? "music" : "sound", 1);
}

platform::Tween FadeTo(const stage::PlayingSound& source, double volume) {
    // Both lambdas keep their own copy of source, so a tween goes on acting on the sound it was
    // made for even if the channel gets another.
    return platform::ChangeTo([source] { return source.Volume(); }, volume,
                              [source](double now) { source.SetVolume(now); });
}

}  // namespace

SoundManager& SoundManager::Instance() {
    return shared ? *shared : platform::Object::Make("SoundManager").Add<SoundManager>();
}

void SoundManager::Created() {
    shared = *this;
    views::WidgetSounds() = [](std::string_view name) { Instance().PlaySound(name); };
}

void SoundManager::Destroyed() {
    StopContinuousSounds();
    for (const Channel* channel : {&meta, &match3}) {
        channel->fade.Kill();
        channel->source.Stop(MusicFade);
    }
}

// ---- Sounds

void SoundManager::PlaySound(std::string_view clipName, double volumeMultiplier) {
    if (platform::Clock::Scale() >= Skipping) return;
    const SoundParams& rules = RulesOf(clipName);
    const double chosen = Chosen(rules.volumeType);
    if (chosen == 0 || !IsClipWithNameExist(clipName)) return;

    const int heard = Sounds::CountPlaying(clipName);
    if (heard >= rules.count) return;

    // Copies already playing make a new one quieter: with a chosen volume of 0.8, a multiplier of
    // 1 and two heard, this gives 0.8 - 0.4 = 0.4. Negative results become 0 below.
    const double volume = chosen * volumeMultiplier - std::min(0.2 * heard, 1.0);
    const int stepsDown = platform::Random::ForLooks().Whole(0, std::max(rules.pitchRandomValue, 0) + 1);
    Sounds::Play(clipName, {.volume = std::max(volume, 0.0), .pitch = 1 - 0.1 * stepsDown});
    if (rules.volumeType == VolumeType::sound) Duck();
}

void SoundManager::PlayCoinSound() {
    PlaySound(platform::Random::ForLooks().Coin() ? "sfx_main_coin_01"_sound : "sfx_main_coin_02_1"_sound);
}

void SoundManager::PlaySoundWithDelay(double delay, std::string_view clipName, double volumeMultiplier) {
    // The routine gets a string of its own, because the characters behind clipName may be gone
    // when the delay is over.
    Start(PlayLater(delay, std::string(clipName), volumeMultiplier));
}

platform::Routine SoundManager::PlayLater(double delay, std::string clipName, double volumeMultiplier) {
    co_await platform::Seconds(delay);
    PlaySound(clipName, volumeMultiplier);
}

void SoundManager::PlayContinuousSoundWithVolume(std::string_view clipName, double percentVolume) {
    wickVolume = percentVolume;
    if (IsClipWithNameExist(clipName)) Level(std::string(clipName), Chosen(VolumeType::sound) * percentVolume);
}

// A continuous sound that can't be heard does not play.
void SoundManager::Level(const std::string& clipName, double volume) {
    // The entry remains even if the volume is 0 and nothing plays, so that OnSoundsVolumeChanged
    // can start the loop once the sound is turned up.
    stage::PlayingSound& loop = spawnedContinuousSounds[clipName];
    if (volume <= 0)
        loop.Stop();
    else if (loop)
        loop.SetVolume(volume);
    else
        loop = Sounds::Play(clipName, {.volume = volume, .loops = true});
}

void SoundManager::StopContinuousSounds() {
    for (const auto& [name, loop] : spawnedContinuousSounds) loop.Stop();
    spawnedContinuousSounds.clear();
}

void SoundManager::OnSoundsVolumeChanged(double newValue) {
    for (const auto& [name, loop] : spawnedContinuousSounds)
        Level(name, name == Wick ? wickVolume * newValue : newValue);
}

// ---- Music

void SoundManager::Channel::Fade(double volume) {
    fade.Kill();
    fade = FadeTo(source, volume).Over(MusicFade).Play();
}

// A clip that already plays in this channel goes on from where it is. Otherwise the new one starts
// at volume 0 and stays unheard until the caller fades it in, while the old one dies away.
void SoundManager::Begin(Channel& channel, const std::string& clip) {
    if (channel.source && channel.clip == clip) return;
    channel.fade.Kill();
    channel.source.Stop(MusicFade);
    channel.clip = clip;
    channel.source = Sounds::Play(clip, {.volume = 0, .loops = true});
}

void SoundManager::PlayMetaMusic() {
    const HomeScreen* home = HomeScreen::Current();
    Begin(meta, home ? home->GetGamplayAudioClipName() : "VQ_Gameplay"_sound);
    curMusicType = MusicSourceType::meta;
    if (meta.source.Volume() == 1) return;
    StopMatch3Music();
    meta.Fade(Chosen(VolumeType::music));
}

void SoundManager::PlayMatch3Music() {
    Begin(match3, "VQ_Gameplay"_sound);
    curMusicType = MusicSourceType::match3;
    isMatch3Stopped = false;
    if (match3.source.Volume() == 1) return;
    StopMetaMusic();
    match3.Fade(Chosen(VolumeType::music));
}

void SoundManager::StopMetaMusic() {
    if (meta.source) meta.Fade(0);
}

void SoundManager::StopMatch3Music() {
    if (!match3.source) return;
    isMatch3Stopped = true;
    match3.Fade(0);
}

void SoundManager::PlayJingle(std::string_view clipName) {
    // This comes before PlaySound because it sets isMatch3Stopped, which keeps Duck from fading
    // the music up again under the jingle.
    StopMatch3Music();
    PlaySound(clipName);
    // With two jingles in a row only the timer of the last one counts.
    comeback.Kill();
    const auto comeBack = [this] {
        // By now the room's music may have taken over, or the level's may have been started again;
        // in both cases there is nothing to bring back.
        if (curMusicType == MusicSourceType::match3 && isMatch3Stopped) PlayMatch3Music();
    };
    comeback = platform::AfterInRealTime(Sounds::Length(clipName), comeBack).SetTarget(*this);
}

// The level's music makes room for a moment.
void SoundManager::Duck() {
    if (curMusicType != MusicSourceType::match3 || isMatch3Stopped || match3.source.Volume() <= 0) return;
    const double chosen = Chosen(VolumeType::music);
    // The dip takes the place of a fade under way. With music at 0.7 it goes to 0.5 in a quarter
    // of a second and back to 0.7 in 1.5 seconds; a chosen volume below 0.2 dips to silence.
    match3.fade.Kill();
    platform::Sequence down;
    down.Append(FadeTo(match3.source, std::max(chosen - 0.2, 0.0)).Over(0.25));
    down.Append(FadeTo(match3.source, chosen).Over(1.5));
    match3.fade = down.Play();
}

void SoundManager::OnMusicVolumeChanged() {
    const double chosen = Chosen(VolumeType::music);
    if (curMusicType == MusicSourceType::match3) isMatch3Stopped = chosen == 0;
    // A fade left running would overwrite the new volume at its next step.
    Current().fade.Kill();
    Current().source.SetVolume(chosen);
}

SoundManager::HeardMusic SoundManager::Music() const {
    return {Current().source ? Current().clip : "", Current().source.Volume()};
}

}  // namespace ui
