#include "platform/stage/sounds.h"

#include <filesystem>
#include <fstream>

#include "platform/log.h"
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
        WriteSecond(folder / "bell.wav");
        WriteSecond(folder / "song.wav");
        Sounds::Load(folder);
        if (GetParam()) Sounds::OpenDevice();
    }
    void TearDown() override { Sounds::CloseDevice(); }

    static void WriteSecond(const fs::path& file) {  // 8 bits at 8 kHz
        std::string head(
            "RIFF\x64\x1f\0\0WAVEfmt \x10\0\0\0\x01\0\x01\0\x40\x1f\0\0\x40\x1f\0\0\x01\0\x08\0data\x40\x1f\0\0", 44);
        std::ofstream(file, std::ios::binary) << head << std::string(8000, '\x80');
    }

    TestFolder folder;
};

TEST_P(SoundsTest, EndLoopAndKeepTheirLimit) {
    PlayingSound bell = Sounds::Play("bell", {.volume = 0.5, .limit = 2});
    PlayingSound high = Sounds::Play("bell", {.pitch = 2, .limit = 2});
    EXPECT_FALSE(Sounds::Play("bell", {.limit = 2}));
    PlayingSound wick = Sounds::Play("bell", {.loops = true});
    wick.SetVolume(0.25);
    EXPECT_EQ(wick.Volume(), 0.25);
    FrameLoop::RunFor(0.6);
    EXPECT_TRUE(bell);
    EXPECT_FALSE(high);
    FrameLoop::RunFor(0.5);
    EXPECT_FALSE(bell);
    FrameLoop::RunFor(5);
    EXPECT_TRUE(wick);
    Sounds::StopLoops();
    EXPECT_FALSE(wick);
    ASSERT_EQ(Sounds::Played().size(), 3u);
    EXPECT_EQ(Sounds::Played()[1].pitch, 2);
}

TEST_P(SoundsTest, AreSilentWhenMissingAndSayItOnce) {
    int warnings = 0;
    auto onLine = platform::Log::Written().Subscribe([&](const platform::LogLine&) { ++warnings; });
    std::string name = "none" + std::to_string(GetParam());
    Sounds::Play(name, {.loops = true});
    FrameLoop::RunFor(0.1);
    EXPECT_EQ(Sounds::CountPlaying(name), 0);
    Sounds::Play(name);
    EXPECT_EQ(warnings, 1);
    EXPECT_EQ(Sounds::Played().back().name, name);
}

TEST_P(SoundsTest, FadeFromMusicToMusic) {
    Sounds::PlayMusic("bell");
    FrameLoop::RunFor(3);
    Sounds::PlayMusic("song", true, {.out = 1, .delayIn = 0.5, .in = 1});
    EXPECT_EQ(Sounds::Music(), "song");
    FrameLoop::RunFor(0.8);
    EXPECT_EQ(Sounds::CountPlaying("bell"), 1);
    FrameLoop::RunFor(0.4);
    EXPECT_EQ(Sounds::CountPlaying("bell"), 0);
    EXPECT_EQ(Sounds::CountPlaying("song"), 1);
    Sounds::StopMusic();
    FrameLoop::RunFor(0.1);
    EXPECT_EQ(Sounds::CountPlaying("song"), 0);
}

INSTANTIATE_TEST_SUITE_P(Device, SoundsTest, testing::Bool());

}  // namespace
}  // namespace stage
