/*
 * Makes sounds from small JSON recipes and checks the samples themselves: length, pitch, a loop's
 * seam and the messages for wrong recipes. Play writes a recipe, has it made and returns the bytes
 * of the wav, which Samples and Crossings then take apart. Recipes stay in the test's folder, so a
 * later one can build on an earlier one by its name.
 */
#include "content_build/synth.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <string>
#include <vector>

#include "content_build/sounds.h"
#include "platform/frame_loop.h"
#include "platform/json_value.h"
#include "platform/stage/sounds.h"
#include "test_folder.h"

namespace {

namespace fs = std::filesystem;

class Sounds : public testing::Test {
protected:
    // The result is overwritten by each call, but the recipe keeps its name, which is what "like"
    // refers to.
    std::string Play(const std::string& name, const std::string& recipe) {
        std::ofstream(folder / (name + ".json")) << recipe;
        content_build::MakeSound(folder / (name + ".json"), folder / "made");
        std::ifstream in(folder / "made.wav", std::ios::binary);
        return {std::istreambuf_iterator<char>(in), {}};
    }

    // Skips the header of 44 bytes and reads the rest as 16-bit samples. The wav must be at least
    // as long as the header, or the subtraction wraps around. The bytes are copied, since a
    // string's data needn't be aligned for wider numbers.
    static std::vector<std::int16_t> Samples(const std::string& wav) {
        constexpr std::size_t Header = 44;
        std::vector<std::int16_t> samples((wav.size() - Header) / 2);
        std::memcpy(samples.data(), wav.data() + Header, samples.size() * 2);
        return samples;
    }

    // Counts the rises through zero from 0.1 to 0.3 seconds, leaving out the start of the tone.
    // That is a fifth of a second, so 440 Hz gives 88. The sound must last at least 0.3 seconds.
    static int Crossings(const std::vector<std::int16_t>& samples) {
        int crossings = 0;
        for (std::size_t i = 4410; i + 1 < 13230; ++i) crossings += samples[i] < 0 && samples[i + 1] >= 0;
        return crossings;
    }

    const platform::StrictReading strict;
    TestFolder folder;
};

// Four beats at 120 a minute last two seconds. A loop goes from its last sample to its first, and
// that step may not be larger than the steepest one inside, or it would click.
TEST_F(Sounds, ALoopIsAsLongAsItsBeatsAndMeetsItsBeginning) {
    const auto samples =
        Samples(Play("loop", R"({"tempo": 120, "beats": 4, "parts": [{"play": "pad", "notes": "C4 _ _ _"}]})"));
    ASSERT_EQ(samples.size(), 2u * 44100);
    int steepest = 0;
    for (std::size_t i = 1; i < samples.size(); ++i)
        steepest = std::max(steepest, std::abs(samples[i] - samples[i - 1]));
    EXPECT_LE(std::abs(samples.front() - samples.back()), steepest);
    // Silence would meet its beginning too, so there must be some movement.
    EXPECT_GT(steepest, 50);
}

// A4 has 440 Hz. Raised by 12 semitones, an octave, it has twice as many crossings. A recipe that
// is like another and changes nothing must give the very same bytes.
TEST_F(Sounds, ARecipeCanRaiseAnother) {
    const std::string low = Play("low", R"({"room": 0, "parts": [{"play": "bass", "notes": "A4"}]})");
    const std::string high = Play("high", R"({"like": "low", "raise": 12})");
    EXPECT_NEAR(Crossings(Samples(low)), 88, 1);
    EXPECT_NEAR(Crossings(Samples(high)), 176, 1);
    EXPECT_EQ(Play("again", R"({"like": "low"})"), low);
}

// Only low.json changes between the builds, yet high.wav must be made again, as it is derived from
// it.
TEST_F(Sounds, AreMadeAgainWithWhatTheyAreLike) {
    const auto made = [this] {
        content_build::BuildSounds(folder / "recipes", folder / "built");
        std::ifstream in(folder / "built/high.wav", std::ios::binary);
        return std::string(std::istreambuf_iterator(in), {});
    };
    fs::create_directories(folder / "recipes");
    std::ofstream(folder / "recipes/high.json") << R"({"like": "low", "raise": 12})";
    std::ofstream(folder / "recipes/low.json") << R"({"parts": [{"play": "wood", "notes": "C4"}]})";
    const std::string before = made();
    std::ofstream(folder / "recipes/low.json") << R"({"parts": [{"play": "wood", "notes": "G4"}]})";
    const std::string after = made();
    EXPECT_NE(after, before);

    std::ofstream(folder / "recipes/low.json") << R"({"parts": [{"play": "wood", "notes": "C4"}]})";
    // The broken recipe makes the build throw, perhaps after it has already played C4. With
    // low.json back at G4, the next build must not keep that sound.
    std::ofstream(folder / "recipes/other.json") << "{";
    EXPECT_THROW(made(), std::runtime_error);
    std::ofstream(folder / "recipes/low.json") << R"({"parts": [{"play": "wood", "notes": "G4"}]})";
    fs::remove(folder / "recipes/other.json");
    EXPECT_EQ(made(), after) << "although the broken build has played what was taken back";
}

// A long tune is stored as ogg, and the wav of the same name has to go. Its size must stay below a
// fifth of the plain 16-bit samples, 423360 bytes.
TEST_F(Sounds, ATunePlaysOnFromItsFileWithoutAGap) {
    constexpr int Length = 24, Rate = 44100;
    std::ofstream(folder / "tune.json")
        << R"({"beats": 24, "parts": [{"play": "pad", "notes": "C4+G4", "length": 24}]})";
    std::ofstream(folder / "tune.wav") << "as it was before";
    content_build::MakeSound(folder / "tune.json", folder / "tune");
    EXPECT_FALSE(fs::exists(folder / "tune.wav"));
    EXPECT_LT(fs::file_size(folder / "tune.ogg"), Length * Rate * 2u / 5);

    platform::FrameLoop::Reset();
    stage::Sounds::Reset();
    stage::Sounds::Load(folder);
    EXPECT_EQ(stage::Sounds::Length("tune"), Length);
    stage::Sounds::StartRecording();
    stage::Sounds::Play("tune", {.loops = true});
    // 49 seconds hold two full rounds of 24, so each sample of the first can be compared with the
    // one a round later.
    platform::FrameLoop::RunFor(2 * Length + 1);
    const std::vector<float> heard = stage::Sounds::TakeRecording();
    float steepest = 0, loudest = 0;
    for (std::size_t i = 1; i < Length * Rate; ++i) {
        steepest = std::max(steepest, std::abs(heard[i] - heard[i - 1]));
        loudest = std::max(loudest, std::abs(heard[i]));
        ASSERT_NEAR(heard[i], heard[i + Length * Rate], 1e-4) << i;
    }
    EXPECT_GT(loudest, 0.05);
    // The step across the seam, held against the steepest one within the tune.
    EXPECT_LE(std::abs(heard[Length * Rate] - heard[Length * Rate - 1]), steepest);
    // The player is shared, and the endless tune would play on into later tests.
    stage::Sounds::Reset();
}

TEST_F(Sounds, AWrongRecipeIsNamedWithItsFault) {
    const std::pair<const char*, const char*> cases[]{
        {R"({"parts": [{"play": "tuba", "notes": "C4"}]})", "no such instrument: tuba"},
        {R"({"parts": [{"play": "pad", "notes": "C4 H4"}]})", "no such note: H4"},
        {R"({"parts": [{"play": "pad", "notes": "C4"}, {"play": "pad", "notes": "C4 + E4"}]})",
         "parts[1]: \"+\" is no note"},
        {R"({"beats": 2, "parts": [{"play": "pad", "notes": "C4 . C4"}]})", "it lasts 3 beats, its loop only 2"},
        {R"({"parts": [{"play": "pad", "notes": "C4 > C5"}]})", "\">\" is no note"},
        {R"({"parts": [{"play": "pad", "notes": "C4 !"}]})", "\"!\" is no note"},
        {R"({"parts": [{"play": "pad", "notes": ". ."}]})", "plays nothing"},
        {R"({"like": "wrong"})", "is like itself"},
        {R"({"like": "nobody"})", "can't read nobody.json"},
        {"{", "isn't closed"},
        {R"({"temp": 90, "parts": [{"play": "pad", "notes": "C4"}]})", "temp: nobody reads this word; there is tempo"},
        {R"({"tempo": 0, "parts": [{"play": "pad", "notes": "C4"}]})", "\"tempo\" is 0"},
        {R"({"parts": [{"play": "pad", "notes": "C4", "at": -1}]})", "\"at\" is -1"},
        {R"({"parts": [{"play": "pad", "order": "A B", "phrases": {"A": "C4"}}]})", "there is no phrase B; there is A"},
        {R"({"raise": 40, "parts": [{"play": "pluck", "notes": "C9"}]})", "nobody would hear C9"},
    };
    // Each recipe is saved as wrong.json, so the message must begin with that name. It is also why
    // the recipe that is like "wrong" refers to itself.
    for (const auto& [recipe, fault] : cases) {
        SCOPED_TRACE(recipe);
        EXPECT_THAT([&] { Play("wrong", recipe); },
                    testing::ThrowsMessage<std::runtime_error>(
                        testing::AllOf(testing::StartsWith("wrong.json: "), testing::HasSubstr(fault))));
    }
}

}  // namespace
