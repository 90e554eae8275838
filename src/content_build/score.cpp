/*
 * Works a recipe out to single notes with times in seconds and pitches in hertz. ReadScore loads
 * the recipe with those it is like, checks the ranges, and then gives every part its own
 * PartReader, which walks through the words of the part and appends to the one shared Score. Parts
 * count in beats from their own start, so they sound over each other and their notes are not
 * sorted by time. The checks have to come first, because the reader divides by the tempo and
 * trusts the steps.
 */
#include "content_build/score.h"

#include <fmt/core.h>

#include <cmath>
#include <iterator>
#include <optional>
#include <sstream>
#include <stdexcept>
#include <string_view>

#include "platform/files.h"
#include "platform/json_record.h"
#include "platform/known_words.h"

namespace content_build {
namespace {

// Times here are in beats: "step" is how far each word moves on, "at" is where the part begins,
// and "length" is how long a note sounds.
struct Part {
    std::string play;
    std::string notes;
    std::string order;  // of phrases, in place of notes
    platform::OrderedMap<std::string, std::string> phrases;
    double step = 1;
    double at = 0;
    double level = 1;
    std::optional<double> length;  // none: a step
    std::optional<double> pan;
};

// The tempo is in beats a minute and "raise" in semitones. "beats" is the length of the loop, with
// 0 for a piece that plays once.
struct Recipe {
    std::string like;
    double tempo = 60;
    double swing = 0;
    double raise = 0;
    double beats = 0;
    double room = Score().room;
    double loudness = Score().loudness;
    std::vector<Part> parts;
};

}  // namespace
}  // namespace content_build

using content_build::Part;
using content_build::Recipe;
using platform::JsonMember;

template <>
constexpr auto platform::JsonMembers<Part> = std::tuple{JsonMember{"play", &Part::play, JsonNeed::Required},
                                                        JsonMember{"notes", &Part::notes},
                                                        JsonMember{"order", &Part::order},
                                                        JsonMember{"phrases", &Part::phrases},
                                                        JsonMember{"step", &Part::step},
                                                        JsonMember{"at", &Part::at},
                                                        JsonMember{"level", &Part::level},
                                                        JsonMember{"length", &Part::length},
                                                        JsonMember{"pan", &Part::pan}};
template <>
constexpr auto platform::JsonMembers<Recipe> = std::tuple{
    JsonMember{"like", &Recipe::like},         JsonMember{"tempo", &Recipe::tempo}, JsonMember{"swing", &Recipe::swing},
    JsonMember{"raise", &Recipe::raise},       JsonMember{"beats", &Recipe::beats}, JsonMember{"room", &Recipe::room},
    JsonMember{"loudness", &Recipe::loudness}, JsonMember{"parts", &Recipe::parts}};

namespace content_build {
namespace {

// Ends a circle of recipes that are like each other. A recipe with eight others behind it is still
// read; a ninth is refused.
constexpr int MostRelatives = 8;

// A recipe may start from another one of its folder and say only what differs.
Recipe ReadRecipe(const std::filesystem::path& file, int relatives = 0) {
    if (relatives > MostRelatives) throw std::runtime_error("is like itself");
    const std::optional<std::string> text = platform::Files::Read(file);
    if (!text) throw std::runtime_error("can't read " + file.filename().string());
    Recipe own;
    platform::ReadJson(*text, own);
    if (own.like.empty()) return own;
    // The text is read twice: once alone to learn whom it is like, then over the finished
    // relative, so that its own values win.
    Recipe whole = ReadRecipe(file.parent_path() / (own.like + ".json"), relatives + 1);
    // A recipe with parts of its own keeps none of the inherited ones.
    if (!own.parts.empty()) whole.parts.clear();
    platform::ReadJson(*text, whole);
    return whole;
}

void Expect(std::string_view word, double value, double least, double most) {
    if (value < least || value > most)
        throw std::runtime_error(fmt::format("\"{}\" is {}, and can only be from {} to {}", word, value, least, most));
}

void Check(const Recipe& recipe) {
    Expect("tempo", recipe.tempo, 10, 600);
    Expect("swing", recipe.swing, 0, 1);
    Expect("raise", recipe.raise, -48, 48);
    Expect("beats", recipe.beats, 0, 1000);
    Expect("room", recipe.room, 0, 1);
    Expect("loudness", recipe.loudness, -60, 0);
    // 0 is allowed as "no loop", but a loop that exists must last at least a tenth of a beat.
    if (recipe.beats > 0) Expect("beats", recipe.beats, 0.1, 1000);
}

void Check(const Part& part) {
    Expect("step", part.step, 0.001, 60);
    Expect("at", part.at, 0, 1000);
    Expect("level", part.level, 0, 10);
    Expect("length", part.length.value_or(part.step), 0.001, 60);
    Expect("pan", part.pan.value_or(0), -1, 1);
    // Both empty and both given are refused alike, so exactly one of the two is there when
    // PartReader chooses between them.
    if (part.notes.empty() == part.order.empty())
        throw std::runtime_error(part.play + " needs either \"notes\" or an \"order\" of \"phrases\"");
}

// "C4" is the middle of the keyboard; "F#5" and "Bb3" are black keys.
double PitchOf(std::string_view name, double raise) {
    // The place of a letter is its distance from C in semitones, with blanks for the black keys: C
    // is 0, E is 4, F is 5, A is 9. A blank would be found as well, so it is refused below.
    constexpr std::string_view Letters = "C D EF G A B";
    constexpr double Lowest = 16, Highest = 20000;  // that anybody hears
    const auto refuse = [name] {
        throw std::runtime_error(fmt::format("no such note: {}; there are C0 to B9, F#5 and Bb3", name));
    };
    const std::size_t key = name.empty() ? std::string_view::npos : Letters.find(name[0]);
    if (key == std::string_view::npos || name[0] == ' ') refuse();
    double semitone = static_cast<double>(key) + raise;
    std::size_t next = 1;
    // Moves past the sign, so that "next" points at the octave digit with or without one.
    if (name.size() == 3 && (name[1] == '#' || name[1] == 'b')) semitone += name[next++] == '#' ? 1 : -1;
    if (name.size() != next + 1 || name[next] < '0' || name[next] > '9') refuse();
    // A4 is 440 hertz, each octave doubles it and each semitone is a twelfth of an octave. Bb3 is
    // 11 - 1 = 10, so the exponent is 1/12 - 1 and the pitch about 233. The limits are checked
    // after "raise", so it can push a valid name out of range.
    const double pitch = 440 * std::exp2((semitone - 9) / 12 + (name[next] - '4'));
    if (pitch < Lowest || pitch > Highest) throw std::runtime_error(fmt::format("nobody would hear {}", name));
    return pitch;
}

std::vector<std::string> Words(const std::string& text) {
    std::istringstream in(text);
    return {std::istream_iterator<std::string>(in), {}};
}

// What stands around a sign, also where that is nothing.
std::vector<std::string_view> Around(char sign, std::string_view word) {
    // The last side is split again until the sign is gone: "C4+E4" gives two sides, "C4" gives
    // one, and "+C4" gives an empty one first, which ReadChord refuses. The views point into the
    // caller's text.
    std::vector<std::string_view> sides{word};
    for (std::size_t at; (at = sides.back().find(sign)) != word.npos;) {
        const std::string_view rest = sides.back().substr(at + 1);
        sides.back() = sides.back().substr(0, at);
        sides.push_back(rest);
    }
    return sides;
}

// Reads one part. Words stand one step apart: "." rests, "_" holds the last note on, "C4+E4" sound together,
// "C4>C5" glides, "!" stresses and "|" is only for the eye.
class PartReader {
public:
    // Keeps references to the part and the score, so both must outlive the reader.
    PartReader(const Part& toRead, const Recipe& whole, Score& to)
        : part(toRead),
          score(to),
          beat(60 / whole.tempo),
          loop(whole.beats),
          swing(whole.swing),
          raise(whole.raise),
          at(part.at) {}

    void Read() {
        if (part.order.empty()) ReadPhrase(part.notes);
        for (const std::string& name : Words(part.order)) {
            if (name == "|") continue;
            const std::string* phrase = part.phrases.Find(name);
            if (!phrase) RefusePhrase(name);
            ReadPhrase(*phrase);
        }
        // A part may end before its loop does, but not after. The tolerance forgives steps that
        // don't add up exactly: twelve steps of 0.334 make 4.008 and still fit a loop of 4.
        if (loop > 0 && at > loop + Tolerance)
            throw std::runtime_error(fmt::format("it lasts {} beats, its loop only {}", at, loop));
    }

private:
    static constexpr double Tolerance = 0.01;

    [[noreturn]] void RefusePhrase(const std::string& name) const {
        std::vector<std::string_view> known;
        for (const auto& [phrase, notes] : part.phrases) known.push_back(phrase);
        throw std::runtime_error("there is no phrase " + name + platform::InPlaceOf(name, known));
    }

    void ReadPhrase(const std::string& notes) {
        for (const std::string& word : Words(notes)) {
            if (word == "|") continue;
            // Lengthens every note of the last chord. At tempo 120 with a step of 0.5, "C4 _ _"
            // sounds for 0.75 seconds. The count outlives a phrase, so a phrase may begin by
            // holding the last chord of the one before; at the start of a part it is 0 and nothing
            // is held.
            if (word == "_")
                for (std::size_t i = 0; i < sounding; ++i)
                    score.notes[score.notes.size() - 1 - i].length += part.step * beat;
            else if (word != ".")
                ReadChord(word);
            at += part.step;
        }
    }

    void ReadChord(std::string_view word) {
        const bool stressed = word.ends_with('!');
        sounding = 0;
        // The stress is cut off the end of the word first, so it counts for the whole chord.
        for (const std::string_view name : Around('+', word.substr(0, word.size() - stressed))) {
            const std::vector<std::string_view> ends = Around('>', name);
            if (ends.size() > 2 || ends.front().empty() || ends.back().empty())
                throw std::runtime_error(
                    fmt::format("\"{}\" is no note; signs and notes stand together, as in C4+E4! and C4>C5", word));
            Note note;
            note.instrument = part.play;
            // The notes of a chord start 12 milliseconds after one another, like a light strum.
            note.at = SwungTime() + 0.012 * static_cast<double>(sounding);
            note.length = part.length.value_or(part.step) * beat;
            note.pitch = PitchOf(ends.front(), raise);
            // Without a ">" the front and the back are the same name, so the note glides to its
            // own pitch.
            note.glideTo = PitchOf(ends.back(), raise);
            note.level = part.level * (stressed ? 1.35 : 1.0) * Touch();
            note.pan = part.pan.value_or(0);
            score.notes.push_back(note);
            ++sounding;
        }
    }

    // Swing lets the second of two eighths come a little late.
    double SwungTime() const {
        const double place = std::fmod(at, 1.0);
        // Only notes about halfway through a beat are moved, and "at" itself stays on the grid. At
        // tempo 120 with a swing of 0.3, a note at beat 1.5 starts at 0.825 seconds, not 0.75.
        return (at + (std::abs(place - 0.5) < 0.01 ? swing * 0.5 : 0)) * beat;
    }

    // No two strokes of a hand are the same.
    double Touch() const {
        // Looks random but depends only on the number of notes so far, so a recipe sounds the same
        // each time it is built. The result lies from 0.9 to just under 1.1.
        const double place = std::sin(static_cast<double>(score.notes.size()) * 12.9898) * 43758.5453;
        return 0.9 + 0.2 * (place - std::floor(place));
    }

    const Part& part;
    Score& score;
    const double beat, loop, swing, raise;
    double at;
    std::size_t sounding = 0;
};

}  // namespace

Score ReadScore(const std::filesystem::path& recipe) {
    const Recipe whole = ReadRecipe(recipe);
    Check(whole);
    Score score;
    score.loop = whole.beats * 60 / whole.tempo;
    score.room = whole.room;
    score.loudness = whole.loudness;
    for (std::size_t i = 0; i < whole.parts.size(); ++i) {
        const Part& part = whole.parts[i];
        try {
            Check(part);
            PartReader(part, whole, score).Read();
        } catch (const std::runtime_error& error) {
            throw std::runtime_error(fmt::format("parts[{}]: {}", i, error.what()));
        }
        // Naming a pan is enough, even 0 for the middle.
        score.stereo = score.stereo || part.pan;
    }
    if (score.notes.empty()) throw std::runtime_error("plays nothing");
    return score;
}

}  // namespace content_build
