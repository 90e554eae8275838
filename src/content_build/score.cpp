#include "content_build/score.h"

#include <cmath>
#include <fstream>
#include <nlohmann/json.hpp>
#include <sstream>
#include <stdexcept>
#include <string_view>

namespace content_build {

namespace {

using Json = nlohmann::json;

constexpr int MostRelatives = 8;

// A recipe may start from another one of its folder and say only what differs.
Json ReadRecipe(const std::filesystem::path& file, int relatives = 0) {
    if (relatives > MostRelatives) throw std::runtime_error("is like itself");
    std::ifstream in(file);
    if (!in) throw std::runtime_error("can't read " + file.filename().string());
    Json recipe = Json::parse(in);
    const auto like = recipe.find("like");
    if (like == recipe.end()) return recipe;
    Json whole = ReadRecipe(file.parent_path() / (like->get<std::string>() + ".json"), relatives + 1);
    recipe.erase(like);
    whole.update(recipe);
    return whole;
}

// "C4" is the middle of the keyboard; "F#5" and "Bb3" are the black keys.
double PitchOf(std::string_view name, double raise) {
    constexpr std::string_view Letters = "C D EF G A B";
    const std::size_t key = name.empty() ? std::string_view::npos : Letters.find(name[0]);
    if (key == std::string_view::npos || name[0] == ' ') throw std::runtime_error("no such note: " + std::string(name));
    double semitone = static_cast<double>(key) + raise;
    std::size_t next = 1;
    if (name.size() == 3 && (name[1] == '#' || name[1] == 'b')) semitone += name[next++] == '#' ? 1 : -1;
    if (name.size() != next + 1 || name[next] < '0' || name[next] > '9')
        throw std::runtime_error("no such note: " + std::string(name));
    return 440 * std::exp2((semitone - 9) / 12 + (name[next] - '4'));
}

std::vector<std::string> Split(const std::string& text, char at) {
    std::vector<std::string> words;
    std::stringstream in(text);
    for (std::string word; std::getline(in, word, at);)
        if (!word.empty()) words.push_back(word);
    return words;
}

// Reads one part. Words stand one step apart: "." rests, "_" holds the last note on, "C4+E4" sound together,
// "C4>C5" glides, "!" stresses and "|" is only for the eye.
class PartReader {
public:
    PartReader(const Json& recipe, const Json& whole, Score& to) : part(recipe), score(to) {
        beat = 60 / whole.value("tempo", 60.0);
        swing = whole.value("swing", 0.0);
        raise = whole.value("raise", 0.0);
        step = part.value("step", 1.0);
        at = part.value("at", 0.0);
    }

    void Read() {
        if (!part.contains("order")) return ReadPhrase(part.at("notes").get<std::string>());
        for (const std::string& name : Split(part.at("order").get<std::string>(), ' '))
            if (name != "|") ReadPhrase(part.at("phrases").at(name).get<std::string>());
    }

private:
    void ReadPhrase(const std::string& notes) {
        for (const std::string& word : Split(notes, ' ')) {
            if (word == "|") continue;
            if (word == "_")
                for (std::size_t i = 0; i < sounding; ++i)
                    score.notes[score.notes.size() - 1 - i].length += step * beat;
            else if (word != ".")
                ReadChord(word);
            at += step;
        }
    }

    void ReadChord(std::string word) {
        const bool stressed = word.back() == '!';
        if (stressed) word.pop_back();
        sounding = 0;
        for (const std::string& name : Split(word, '+')) {
            const std::vector<std::string> ends = Split(name, '>');
            Note note;
            note.instrument = part.at("play").get<std::string>();
            note.at = SwungTime() + 0.012 * static_cast<double>(sounding);
            note.length = part.value("length", step) * beat;
            note.pitch = PitchOf(ends.at(0), raise);
            note.glideTo = PitchOf(ends.back(), raise);
            note.level = part.value("level", 1.0) * (stressed ? 1.35 : 1.0) * Touch();
            note.pan = part.value("pan", 0.0);
            score.notes.push_back(note);
            ++sounding;
        }
    }

    // The second of two eighths comes a little late.
    double SwungTime() const {
        const double place = std::fmod(at, 1.0);
        return (at + (std::abs(place - 0.5) < 0.01 ? swing * 0.5 : 0)) * beat;
    }

    // No two strokes of a hand are the same.
    double Touch() const {
        const double place = std::sin(static_cast<double>(score.notes.size()) * 12.9898) * 43758.5453;
        return 0.9 + 0.2 * (place - std::floor(place));
    }

    const Json& part;
    Score& score;
    double beat = 1, swing = 0, raise = 0, step = 1, at = 0;
    std::size_t sounding = 0;
};

}  // namespace

Score ReadScore(const std::filesystem::path& recipe) {
    const Json whole = ReadRecipe(recipe);
    Score score;
    score.loop = whole.value("beats", 0.0) * 60 / whole.value("tempo", 60.0);
    score.room = whole.value("room", score.room);
    score.loudness = whole.value("loudness", score.loudness);
    for (const Json& part : whole.at("parts")) {
        PartReader(part, whole, score).Read();
        score.stereo = score.stereo || part.contains("pan");
    }
    if (score.notes.empty()) throw std::runtime_error("plays nothing");
    return score;
}

}  // namespace content_build
