/*
 * Checks sound playback by name and the reporting of how a shown video ended. The fixture writes
 * two silent waves, loads them into stage::Sounds and registers library entries for them. Each
 * audio test plays entries, moves time on with Play and counts the sounds of a clip that still
 * run. The video test stands a recorder in for the network, raises its events by hand and compares
 * the results and calls gathered.
 */
#include "framework/audio/audio_manager.h"

#include <cmath>
#include <fstream>

#include "framework/ads/ad_video.h"
#include "framework_test.h"
#include "platform/services/videos.h"

namespace framework {
namespace {

using testing::ElementsAre;

class FrameworkAudio : public FrameworkTest {
protected:
    FrameworkAudio() {
        create_directories(folder / "sounds");
        // Lengths are in samples at 44100 a second: "long" lasts 4 seconds and "short" half a
        // second.
        std::ofstream(folder / "sounds/long.wav", std::ios::binary) << Wave(4 * 44100);
        std::ofstream(folder / "sounds/short.wav", std::ios::binary) << Wave(44100 / 2);
        stage::Sounds::Load(folder / "sounds");
        // "step" is registered twice, and the tests count on the short one: it must be over after
        // 0.6 seconds, while the long clip would still run.
        audio.library.AddAudios({{.Name = "tune", .Clip = "long", .Loop = true, .Channel = AudioChannel::Music},
                                 {.Name = "step", .Clip = "long"},
                                 {.Name = "step", .Clip = "short", .Volume = 0.5},
                                 {.Name = "drop", .Clip = "short", .MaxSameClipsConcurrently = 2}});
    }
    ~FrameworkAudio() override { stage::Sounds::Reset(); }

    // Builds 16-bit mono PCM: the byte rate is 44100 * 2 = 88200, and each sample takes two zero
    // bytes. Numbers go in low byte first, as RIFF wants, whatever the machine's own order. Dots
    // fill the overall size field, so the loader must not depend on it.
    static std::string Wave(std::uint32_t samples) {
        std::string wave = "RIFF....WAVEfmt ";
        const auto add = [&](std::uint32_t number, int bytes) {
            for (; bytes > 0; --bytes, number >>= 8) wave += static_cast<char>(number & 0xFF);
        };
        add(16, 4), add(1, 2), add(1, 2), add(44100, 4), add(88200, 4), add(2, 2), add(16, 2);
        wave += "data";
        add(samples * 2, 4);
        return wave + std::string(samples * 2, '\0');
    }

    AudioManager& audio = holder.Add<AudioManager>();
};

TEST_F(FrameworkAudio, PlaysSoManyOfAKindAtOnce) {
    const int first = audio.Play("step", false);
    EXPECT_GE(first, 0);
    EXPECT_EQ(audio.Play("step", false), AudioManager::None);
    EXPECT_EQ(audio.Play("nothing"), AudioManager::None);
    Play(0.6);
    EXPECT_GT(audio.Play("step", false), first) << "the first has ended by itself";
    audio.StopAllSounds(false);
    EXPECT_EQ(stage::Sounds::CountPlaying("short"), 0);
}

TEST_F(FrameworkAudio, LowersTheMusicBesideEffects) {
    audio.SetMusicVolume(0.8F);
    audio.Play("tune");
    audio.Play("step", false);
    Play(0.4);
    // Beside an effect the music sinks towards half its volume: after 0.4 seconds the factor is
    // 0.5 + 0.5 * 0.67 = 0.835, so 0.8 becomes about 0.67.
    EXPECT_NEAR(audio.MusicVolume(), 0.8 * (0.5 + 0.5 * std::exp(-0.4)), 0.01);
    Play(5);
    EXPECT_NEAR(audio.MusicVolume(), 0.8, 0.01);
    audio.StopMusic();
    EXPECT_EQ(stage::Sounds::CountPlaying("long"), 1) << "it fades";
    Play(1.1);
    EXPECT_EQ(stage::Sounds::CountPlaying("long"), 0);
}

TEST_F(FrameworkAudio, GivesEachPlayASoundOfItsOwn) {
    const int first = audio.Play("drop", false);
    audio.Play("drop", false);
    // MaxSameClipsConcurrently = 2 admits the second sound, where "step" gave None. Stopping by
    // number must then end just one of the two.
    EXPECT_EQ(stage::Sounds::CountPlaying("short"), 2);
    audio.Stop(first, false);
    EXPECT_EQ(stage::Sounds::CountPlaying("short"), 1);
}

TEST_F(FrameworkAudio, IsSilentWhenItIsGone) {
    audio.Play("tune");
    EXPECT_TRUE(stage::Sounds::Played().back().isMusic);
    audio.Play("tune");  // the first fades out
    Play(0.1);
    EXPECT_EQ(stage::Sounds::CountPlaying("long"), 2);
    holder.Destroy();
    Play(0.1);
    EXPECT_EQ(stage::Sounds::CountPlaying("long"), 0);
}

struct NotedVideos : services::Videos {
    std::vector<std::string> calls;
    void Start(const std::string& key) override { calls.push_back("start " + key); }
    void Show(const std::string& placement) override { calls.push_back("show " + placement); }
    void Pause(bool) override {}
    void CheckIntegration() override {}
};

TEST_F(FrameworkTest, VideosTellOnceHowTheyEnded) {
    NotedVideos network;
    AdVideo::Init("key", holder);
    std::vector<std::string> results;
    const auto note = [&](const AdVideo::ShowResult& result) {
        results.push_back(result.Placement + " " + platform::NameOf(result.Status));
    };
    EXPECT_FALSE(AdVideo::ShowVideo("win", {}, note));
    network.AvailabilityChanged.Raise(true);
    EXPECT_TRUE(AdVideo::ShowVideo("win", {}, note));
    EXPECT_FALSE(AdVideo::CanShowVideo());
    // Closed comes without Rewarded, so the failure is held back: nothing is told after 2.9
    // seconds, and "win Failed" is there by 3.1. The first, refused ShowVideo adds no result.
    network.Closed.Raise();
    Play(2.9);
    EXPECT_THAT(results, testing::IsEmpty());
    Play(0.2);
    EXPECT_TRUE(AdVideo::ShowVideo("daily", {}, note));
    network.Rewarded.Raise("daily");
    Play(0.1);
    AdVideo::SimulateVideoShowingSuccess("test", {}, note);
    EXPECT_THAT(results, ElementsAre("win Failed", "daily Rewarded", "test Rewarded"));
    EXPECT_THAT(network.calls, ElementsAre("start key", "show win", "show daily"));
}

}  // namespace
}  // namespace framework
