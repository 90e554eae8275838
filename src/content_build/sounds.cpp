#include "content_build/sounds.h"

#include <fstream>
#include <iostream>
#include <nlohmann/json.hpp>
#include <set>
#include <vector>

#include "content_build/in_parallel.h"
#include "content_build/source_files.h"
#include "content_build/synth.h"
#include "platform/json_value.h"

namespace content_build {

namespace fs = std::filesystem;

namespace {

// Of the recipe and of those that it is like.
std::string FingerprintOfAll(const fs::path& recipe) {
    std::string prints;
    std::set<fs::path> read;
    for (fs::path next = recipe; fs::exists(next) && read.insert(next).second;) {
        prints += Fingerprint(next);
        std::ifstream in(next);
        const nlohmann::json text = nlohmann::json::parse(in, nullptr, false);
        if (!text.is_object() || !text.contains("like") || !text["like"].is_string()) break;
        next = recipe.parent_path() / (text["like"].get<std::string>() + ".json");
    }
    return prints;
}

}  // namespace

void BuildSounds(const fs::path& recipes, const fs::path& built) {
    fs::create_directories(built);
    ExpectNone(recipes, {".wav", ".ogg", ".mp3", ".flac"}, "recipes (.json)");
    std::ifstream in(built / "made.json");
    nlohmann::json known = nlohmann::json::parse(in, nullptr, false), made = nlohmann::json::object();
    std::vector<fs::path> changed;
    std::set<std::string> wanted;
    for (const fs::path& recipe : FilesBelow(recipes, ".json")) {
        std::string name = recipe.stem(), fingerprint = INSTRUMENTS + FingerprintOfAll(recipe);
        bool isMade = known.is_object() && known.value(name, "") == fingerprint && fs::exists(built / (name + ".wav"));
        if (!isMade) changed.push_back(recipe);
        wanted.insert(name);
        made[name] = fingerprint;
    }
    const platform::StrictReading strict;
    if (!changed.empty()) std::cout << "Playing " << changed.size() << " sounds\n";
    InParallel(changed.size(),
               [&](std::size_t i) { MakeSound(changed[i], built / (changed[i].stem().string() + ".wav")); });
    for (const fs::path& sound : FilesBelow(built, ".wav"))
        if (!wanted.contains(sound.stem())) fs::remove(sound);
    WriteText(built / "made.json", made.dump());
}

}  // namespace content_build
