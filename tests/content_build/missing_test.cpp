/*
 * Sets up one clip that asks for two pictures and two sounds, one of each already built, and
 * checks that the report names just the ones that lack a file.
 */
#include "content_build/missing.h"

#include <gmock/gmock.h>

#include <filesystem>

#include "content_build/source_files.h"
#include "test_folder.h"

namespace content_build {
namespace {

TEST(MissingContent, IsNamedWithWhoAsksForIt) {
    namespace fs = std::filesystem;
    TestFolder folder;
    for (const char* inside : {"clips", "built/art", "built/sounds"}) fs::create_directories(folder / inside);
    // Pictures count as built when sprites.json lists them, sounds when their wav is there, even
    // an empty one.
    WriteText(folder / "built/art/sprites.json", R"({"sprites": {"eyes_open": {}}})");
    WriteText(folder / "built/sounds/pop.wav", "");
    WriteText(
        folder / "clips/pig.json",
        R"({"wink": {"tracks": {"Eyes": {"sprite": [[0, "eyes_open"], [1, "eyes_shut"]]}}, "sounds": ["pop", "pip"]}})");
    testing::internal::CaptureStdout();
    ReportMissing(folder, folder / "built");
    std::string said = testing::internal::GetCapturedStdout();
    EXPECT_THAT(said, testing::ContainsRegex("picture: eyes_shut, asked for by .*pig.json"));
    EXPECT_THAT(said, testing::HasSubstr("sound: pip"));
    // The space before "pop" ties the check to the beginning of a name.
    EXPECT_THAT(said, testing::Not(testing::AnyOf(testing::HasSubstr("eyes_open"), testing::HasSubstr(" pop"))));
}

}  // namespace
}  // namespace content_build
