/*
 * Turns a recipe into a sound file. MakeSound reads the score, mixes its notes into two sides,
 * adds the room, closes the loop or trims the end, sets the loudness and writes the result as WAV
 * or Vorbis.
 */
#include "content_build/synth.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <numbers>
#include <stdexcept>
#include <string>

#include "content_build/mastering.h"
#include "content_build/score.h"
#include "content_build/source_files.h"
#include "content_build/vorbis.h"

namespace content_build {

namespace {

Sides Mix(const Score& score) {
    Sides sides;
    for (const Note& note : score.notes) {
        const Samples sound = Play(note);
        const std::size_t start = static_cast<std::size_t>(std::lround(note.at * SampleRate));
        // Spreads a note so that its power stays the same wherever it stands: pan -1 gives levels
        // 1 and 0, pan 0 gives about 0.707 on both sides.
        const double angle = (note.pan + 1) * std::numbers::pi / 4;
        const std::array<double, 2> levels{note.level * std::cos(angle), note.level * std::sin(angle)};
        for (std::size_t side = 0; side < 2; ++side) {
            // Both sides end up equally long, which AsWav and Together rely on when they use the
            // length of the first for both.
            sides[side].resize(std::max({sides[0].size(), sides[1].size(), start + sound.size()}));
            for (std::size_t i = 0; i < sound.size(); ++i) sides[side][start + i] += levels[side] * sound[i];
        }
    }
    return sides;
}

// Lowest byte first, as WAV wants it: 44100 in four bytes is 44 AC 00 00. Negative samples come
// out right as well, in two's complement.
void Put(std::string& file, std::uint32_t number, int bytes) {
    for (int i = 0; i < bytes; ++i) file.push_back(static_cast<char>(number >> (8 * i) & 0xff));
}

std::string AsWav(const Sides& sides, bool stereo) {
    const std::uint32_t channels = stereo ? 2 : 1;
    const std::uint32_t rate = static_cast<std::uint32_t>(SampleRate);
    const std::uint32_t bytes = static_cast<std::uint32_t>(sides[0].size()) * channels * 2;
    std::string file = "RIFF";
    // 36 is the rest of the header after this number; the samples follow it.
    Put(file, 36 + bytes, 4);
    file += "WAVEfmt ";
    Put(file, 16, 4);
    Put(file, 1, 2);
    Put(file, channels, 2);
    Put(file, rate, 4);
    Put(file, rate * channels * 2, 4);
    Put(file, channels * 2, 2);
    Put(file, 16, 2);
    file += "data";
    Put(file, bytes, 4);
    // Without the clamp a sample of 1.2 would become 39320, which 16 bits read as negative, a loud
    // crack.
    for (std::size_t i = 0; i < sides[0].size(); ++i)
        for (std::size_t side = 0; side < channels; ++side)
            Put(file, static_cast<std::uint32_t>(std::lround(std::clamp(sides[side][i], -1.0, 1.0) * 32767)), 2);
    return file;
}

// As the game plays it, in one channel.
Samples Together(const Sides& sides, bool stereo) {
    Samples heard = sides[0];
    if (stereo)
        for (std::size_t i = 0; i < heard.size(); ++i) heard[i] = (heard[i] + sides[1][i]) / 2;
    return heard;
}

// Where the sound is written. Removes a file of the other kind that was there before.
std::filesystem::path PlaceFor(const std::filesystem::path& sound, bool isTune) {
    std::filesystem::path place = sound, other = sound;
    place += isTune ? ".ogg" : ".wav";
    other += isTune ? ".wav" : ".ogg";
    // When a loop grows past the limit or shrinks below it, the old file would otherwise stay,
    // since BuildSounds keeps every file whose name has a recipe.
    std::filesystem::remove(other);
    return place;
}

}  // namespace

void MakeSound(const std::filesystem::path& recipe, const std::filesystem::path& sound) {
    constexpr double ShortestTune = 20;  // seconds
    try {
        const Score score = ReadScore(recipe);
        Sides sides = Mix(score);
        // The room comes before the cut, so that what it adds is looped or trimmed too, and the
        // loudness is set on the sound as cut.
        AddRoom(sides, score.room);
        if (score.loop > 0)
            CloseLoop(sides, score.loop);
        else
            TrimEnd(sides);
        Level(sides, score.loudness);
        const bool isTune = score.loop >= ShortestTune;
        WriteText(PlaceFor(sound, isTune),
                  isTune ? AsVorbis(Together(sides, score.stereo)) : AsWav(sides, score.stereo));
    } catch (const std::exception& error) {
        throw std::runtime_error(recipe.filename().string() + ": " + error.what());
    }
}

}  // namespace content_build
