/*
 * Compares the names that the JSON data asks for with the pictures and sounds that were built, and
 * prints those that can't be found. For each file Search walks through the whole tree and
 * TakeNames gathers the texts under the keys that hold names. Pictures are looked up in the index
 * of the atlas, sounds as files on the disk.
 */
#include "content_build/missing.h"

#include <fstream>
#include <iostream>
#include <nlohmann/json.hpp>
#include <set>
#include <string>

#include "content_build/source_files.h"

namespace content_build {
namespace {

namespace fs = std::filesystem;
using nlohmann::json;

// Sets, so that a name used several times in a file is reported once for that file.
struct Asked {
    std::set<std::string> sprites;
    std::set<std::string> sounds;
};

// Under such a key every text is a name, also inside lists; a name with a range in braces stands for several.
void TakeNames(const json& value, std::set<std::string>& names) {
    if (value.is_string() && value.get<std::string>().find('{') == std::string::npos) names.insert(value);
    if (value.is_array())
        for (const json& item : value) TakeNames(item, names);
}

void Search(const json& value, Asked& asked) {
    if (!value.is_structured()) return;
    for (const auto& [key, item] : value.items()) {
        if (key == "sprite" || key == "sprites" || key == "frames") TakeNames(item, asked.sprites);
        if (key == "sound" || key == "sounds") TakeNames(item, asked.sounds);
        // Goes on below name keys too, because TakeNames passes over objects, and these may hold
        // such keys themselves.
        Search(item, asked);
    }
}

}  // namespace

void ReportMissing(const fs::path& content, const fs::path& built) {
    std::ifstream in(built / "art/sprites.json");
    json sprites = json::parse(in, nullptr, false).value("sprites", json::object());
    for (const char* folder : {"clips", "particles", "sheets", "templates"})
        for (const fs::path& file : FilesBelow(content / folder, ".json")) {
            std::ifstream data(file);
            Asked asked;
            // A file that isn't valid JSON gives a discarded value instead of an exception; Search
            // finds no structure in it and asks for nothing.
            Search(json::parse(data, nullptr, false), asked);
            for (const std::string& name : asked.sprites)
                if (!sprites.contains(name))
                    std::cout << "Missing picture: " << name << ", asked for by " << file.string() << '\n';
            for (const std::string& name : asked.sounds)
                if (!fs::exists(built / "sounds" / (name + ".wav")))
                    std::cout << "Missing sound: " << name << ", asked for by " << file.string() << '\n';
        }
}

}  // namespace content_build
