/*
 * Checks sounds on two levels. SoundsTest writes small wave files, loads them and lets frames pass
 * to see what still plays; each of its tests runs once with a device and once without, and must
 * come out the same. MixerTest leaves files and frames aside and asks a Mixer for samples
 * directly, so its time moves on only by what is mixed.
 */
#include "platform/stage/sounds.h"

#include <cmath>
#include <filesystem>
#include <fstream>

#include "platform/log.h"
#include "platform/stage/sound_files.h"
#include "platform/stage/stage_test.h"
#include "test_folder.h"

namespace stage {
namespace {

namespace fs = std::filesystem;
using platform::FrameLoop;

// With a device that nobody hears, and with none at all.
class SoundsTest : public testing::TestWithParam<bool> {
protected:
    void SetUp() override {
        FrameLoop::Reset();
        Sounds::Reset();
        WriteSeconds(folder / "bell.wav", 1);
        WriteSeconds(folder / "song.wav", 1);
        // Must come after the files are written; tests that add files load the folder again.
        Sounds::Load(folder);
        if (GetParam()) Sounds::OpenDevice();
    }
    void TearDown() override { Sounds::CloseDevice(); }

    static void WriteSeconds(const fs::path& file, int seconds) {  // 8 bits at 8 kHz
        // The length is given because the head holds zero bytes, at the first of which the string
        // would otherwise end.
        std::string head("RIFF....WAVEfmt \x10\0\0\0\x01\0\x01\0\x40\x1f\0\0\x40\x1f\0\0\x01\0\x08\0data....", 44);
        const int count = 8000 * seconds;
        for (int i = 0; i < 4; ++i) {
            // Sizes go in with the lowest byte first: 8000 is 0x1F40 and becomes 40 1F 00 00. The
            // first size counts what follows it, the other 36 bytes of the head and the samples.
            head[4 + i] = static_cast<char>((count + 36) >> (8 * i));
            head[40 + i] = static_cast<char>(count >> (8 * i));
        }
        // 128 is silence in 8 bits. The level rises evenly, so a sample tells how far the sound
        // has got: 0.5 is half way.
        for (int i = 0; i < count; ++i) head += static_cast<char>(128 + 127 * i / count);  // from 0 up to full scale
        std::ofstream(file, std::ios::binary) << head;
    }

    TestFolder folder;
};

TEST_P(SoundsTest, EndLoopAndKeepTheirLimit) {
    PlayingSound bell = Sounds::Play("bell", {.volume = 0.5, .limit = 2});
    // Long enough apart to count as a new sound and not be joined with the last one.
    FrameLoop::RunFor(0.06);
    PlayingSound high = Sounds::Play("bell", {.pitch = 2, .limit = 2});
    FrameLoop::RunFor(0.06);
    // Two bells play already, so a third with a limit of 2 is refused and gives an empty handle.
    // It isn't among Played either, which ends at 3.
    EXPECT_FALSE(Sounds::Play("bell", {.limit = 2}));
    PlayingSound wick = Sounds::Play("bell", {.loops = true});
    wick.SetVolume(0.25);
    EXPECT_EQ(wick.Volume(), 0.25);
    // Now at 0.72 seconds: the bell runs until 1, but the high one, begun at 0.06 at double pitch,
    // ended at 0.56.
    FrameLoop::RunFor(0.6);
    EXPECT_TRUE(bell);
    EXPECT_FALSE(high);
    FrameLoop::RunFor(0.5);
    EXPECT_FALSE(bell);
    FrameLoop::RunFor(5);
    EXPECT_TRUE(wick);
    wick.Stop();
    EXPECT_FALSE(wick);
    ASSERT_EQ(Sounds::Played().size(), 3u);
    EXPECT_EQ(Sounds::Played()[1].pitch, 2);
}

TEST_P(SoundsTest, StartOnceInAMoment) {
    const PlayingSound first = Sounds::Play("bell", {.volume = 0.5});
    FrameLoop::RunFrame(0.03);
    const PlayingSound second = Sounds::Play("bell", {.volume = 0.7});
    // The second call came 0.03 seconds after the first and joined it: one sound, two handles, now
    // at the second's volume. Stopping second below therefore ends the first.
    EXPECT_EQ(Sounds::CountPlaying("bell"), 1);
    EXPECT_EQ(first.Volume(), 0.7);
    FrameLoop::RunFrame(0.03);
    Sounds::Play("bell");
    EXPECT_EQ(Sounds::CountPlaying("bell"), 2);
    second.Stop();
    EXPECT_EQ(Sounds::CountPlaying("bell"), 1);
}

TEST_P(SoundsTest, ComeInTurnWhenTheyHaveSeveralTakes) {
    WriteSeconds(folder / "step.wav", 1);
    WriteSeconds(folder / "step 2.wav", 3);
    Sounds::Load(folder);
    std::vector<bool> isLong;
    for (int i = 0; i < 3; ++i) {
        Sounds::Play("step");
        FrameLoop::RunFor(2);
        // After 2 seconds the take of 1 second is over and that of 3 still plays. Another 2
        // seconds end both before the next turn. Which take comes first is left open.
        isLong.push_back(Sounds::CountPlaying("step") > 0);
        FrameLoop::RunFor(2);
    }
    EXPECT_NE(isLong[0], isLong[1]);
    EXPECT_EQ(isLong[0], isLong[2]);
}

TEST_P(SoundsTest, BegunInALongFramePlayToTheirEnd) {
    PlayingSound bell;
    const auto onStep = FrameLoop::At(platform::FramePhase::Animators).Subscribe([&] { bell = Sounds::Play("bell"); });
    FrameLoop::RunFrame(5);
    // The bell lasts 1 second and the frame 5, yet the frame's length isn't counted against a
    // sound begun within it.
    EXPECT_TRUE(bell);
}

TEST_P(SoundsTest, AreSilentWhenMissingAndSayItOnce) {
    int warnings = 0;
    auto onLine = platform::Log::Written().Subscribe([&](const platform::LogLine&) { ++warnings; });
    // Another name for each parameter, as a missing sound is reported once by name.
    std::string name = "none" + std::to_string(GetParam());
    Sounds::Play(name, {.loops = true});
    FrameLoop::RunFor(0.1);
    EXPECT_EQ(Sounds::CountPlaying(name), 0);
    Sounds::Play(name);
    EXPECT_EQ(warnings, 1);
    EXPECT_EQ(Sounds::Played().back().name, name);
}

TEST_P(SoundsTest, GoOnUnheardWithoutTakingMemory) {
    WriteSeconds(folder / "tune.wav", 30);
    Sounds::Load(folder);
    Sounds::StartRecording();
    const PlayingSound tune = Sounds::Play("tune", {.loops = true});
    // A weak pointer sees whether anybody still holds the samples without holding them itself.
    std::weak_ptr<const Samples> samples = SoundFiles::Get("tune");
    FrameLoop::RunFor(2);
    EXPECT_FALSE(samples.expired());
    tune.SetVolume(0);
    FrameLoop::RunFor(8);
    EXPECT_TRUE(samples.expired());
    tune.SetVolume(1);
    Sounds::TakeRecording();
    FrameLoop::RunFor(5);
    // 2 + 8 + 5 = 15 of 30 seconds have passed, the silent ones included, so the rising level is
    // at 0.5.
    EXPECT_NEAR(Sounds::TakeRecording().back(), 0.5, 0.02) << "as if it had been heard all along";
    // Asked for again, since a weak pointer that has expired doesn't come back when the file is
    // loaded anew.
    samples = SoundFiles::Get("tune");
    tune.Stop();
    FrameLoop::RunFor(0.1);
    EXPECT_TRUE(samples.expired());
}

TEST_P(SoundsTest, FadeFromMusicToMusic) {
    Sounds::PlayMusic("bell");
    FrameLoop::RunFor(3);
    Sounds::PlayMusic("song", true, {.out = 1, .delayIn = 0.5, .in = 1});
    EXPECT_EQ(Sounds::Music(), "song");
    FrameLoop::RunFor(0.8);
    // At 0.8 seconds the bell is still in its fade of 1; at 1.2 it is gone and the song, held back
    // for 0.5, plays.
    EXPECT_EQ(Sounds::CountPlaying("bell"), 1);
    FrameLoop::RunFor(0.4);
    EXPECT_EQ(Sounds::CountPlaying("bell"), 0);
    EXPECT_EQ(Sounds::CountPlaying("song"), 1);
    Sounds::StopMusic();
    FrameLoop::RunFor(0.1);
    EXPECT_EQ(Sounds::CountPlaying("song"), 0);
}

class MixerTest : public testing::Test {
protected:
    // The height goes from 0 to 1; above that the samples would no longer fit 16 bits.
    static std::shared_ptr<const Samples> Tone(double height) {  // a tenth of a second
        std::vector<std::int16_t> samples;
        for (int i = 0; i < Mixer::Rate / 10; ++i)
            samples.push_back(static_cast<std::int16_t>(32767 * height * std::sin(i * 0.05)));
        return std::make_shared<const Samples>(std::move(samples));
    }
    // Also moves the mixer on by that time, so some calls are made just to let it pass.
    float Loudest(double seconds) {
        std::vector<float> heard(static_cast<std::size_t>(Mixer::Rate * seconds));
        mixer.Mix(heard);
        float loudest = 0;
        for (const float value : heard) loudest = std::max(loudest, std::abs(value));
        return loudest;
    }
    Mixer mixer;
};

TEST_F(MixerTest, KeepsTheWholeBelowFullScale) {
    mixer.Play(1, Tone(0.5), 1, false, 0.5);
    EXPECT_NEAR(Loudest(0.05), 0.25, 1e-3);
    // Twenty full tones at once would add up to far more than 1, so the mixer has to turn the
    // whole down.
    for (unsigned i = 2; i < 22; ++i) mixer.Play(i, Tone(1), 1, false, 1);
    EXPECT_LE(Loudest(0.2), 1);
    EXPECT_EQ(Loudest(0.3), 0);  // all have ended, and the mixer's gain recovers
    mixer.Play(1, Tone(0.5), 1, false, 0.5);
    // The same 0.25 as at the start: the gain is back where it was.
    EXPECT_NEAR(Loudest(0.05), 0.25, 1e-3);
}

TEST_F(MixerTest, PlaysHigherLoopsAndStops) {
    mixer.Play(1, Tone(1), 2, false, 0.5);
    // At double pitch the tenth of a second is over after 0.05.
    Loudest(0.05);
    EXPECT_EQ(Loudest(0.05), 0);
    mixer.Play(2, Tone(1), 0.5, true, 0.5);
    Loudest(3);
    EXPECT_GT(Loudest(0.1), 0.4);
    mixer.Stop(2);
    // Stop fades rather than cuts, and is done within a hundredth of a second.
    EXPECT_GT(Loudest(0.01), 0.1);  // fades out in this stretch
    EXPECT_EQ(Loudest(0.01), 0);
}

INSTANTIATE_TEST_SUITE_P(Device, SoundsTest, testing::Bool());

}  // namespace
}  // namespace stage
