#include "content_build/sounds.h"

#include <fstream>
#include <iostream>
#include <nlohmann/json.hpp>
#include <set>
#include <vector>

#include "content_build/in_parallel.h"
#include "content_build/source_files.h"
#include "content_build/synth.h"

namespace content_build {

namespace fs = std::filesystem;

void BuildSounds(const fs::path& recipes, const fs::path& built) {
    fs::create_directories(built);
    std::ifstream in(built / "made.json");
    nlohmann::json known = nlohmann::json::parse(in, nullptr, false), made = nlohmann::json::object();
    std::vector<fs::path> changed;
    std::set<std::string> wanted;
    for (const fs::path& recipe : FilesBelow(recipes, ".json")) {
        std::string name = recipe.stem(), fingerprint = INSTRUMENTS + Fingerprint(recipe);
        bool isMade = known.is_object() && known.value(name, "") == fingerprint && fs::exists(built / (name + ".wav"));
        if (!isMade) changed.push_back(recipe);
        wanted.insert(name);
        made[name] = fingerprint;
    }
    if (!changed.empty()) std::cout << "Playing " << changed.size() << " sounds\n";
    InParallel(changed.size(),
               [&](std::size_t i) { MakeSound(changed[i], built / (changed[i].stem().string() + ".wav")); });
    for (const fs::path& sound : FilesBelow(built, ".wav"))
        if (!wanted.contains(sound.stem())) fs::remove(sound);
    WriteText(built / "made.json", made.dump());
}

}  // namespace content_build
