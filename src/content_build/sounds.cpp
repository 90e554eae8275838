/*
 * Plays again only those recipes whose fingerprint differs from the one remembered in made.json,
 * or whose sound is gone. BuildSounds first sorts recipes into unchanged and changed, then plays
 * the changed ones in parallel and records each as soon as it is written. Last, it removes sounds
 * that no longer have a recipe.
 */
#include "content_build/sounds.h"

#include <algorithm>
#include <array>
#include <fstream>
#include <iostream>
#include <mutex>
#include <nlohmann/json.hpp>
#include <set>
#include <utility>
#include <vector>

#include "content_build/in_parallel.h"
#include "content_build/source_files.h"
#include "content_build/synth.h"
#include "platform/files.h"
#include "platform/json_text.h"
#include "platform/json_value.h"

namespace content_build {

namespace fs = std::filesystem;

namespace {

// MakeSound chooses between the two by the length of the loop, so both must be looked for.
constexpr std::array Endings{".wav", ".ogg"};

// Of the recipe and of those that it is like.
std::string FingerprintOfAll(const fs::path& recipe) {
    std::string prints;
    std::set<fs::path> read;
    // Follows "like" from recipe to recipe, so a change in a relative also replays those built on
    // it. The set of files already read ends a circle. A missing or unreadable relative just ends
    // the walk here; MakeSound reports it.
    for (fs::path next = recipe; fs::exists(next) && read.insert(next).second;) {
        prints += Fingerprint(next);
        const nlohmann::json text = platform::ParseIfJson(platform::Files::Read(next).value());
        if (!text.is_object() || !text.contains("like") || !text["like"].is_string()) break;
        next = recipe.parent_path() / (text["like"].get<std::string>() + ".json");
    }
    return prints;
}

bool IsMade(const fs::path& sound) {
    return std::ranges::any_of(Endings, [&](const char* ending) { return fs::exists(sound.string() + ending); });
}

}  // namespace

void BuildSounds(const fs::path& recipes, const fs::path& built) {
    fs::create_directories(built);
    ExpectOnly(recipes, ".json", "recipes (.json)");
    const nlohmann::json known = platform::ParseIfJson(platform::Files::Read(built / "made.json").value_or(""));
    nlohmann::json made = nlohmann::json::object();
    std::vector<std::pair<fs::path, std::string>> changed;  // with their fingerprints
    std::set<std::string> wanted;
    for (const fs::path& recipe : FilesBelow(recipes, ".json")) {
        const std::string name = recipe.stem(), fingerprint = INSTRUMENTS + FingerprintOfAll(recipe);
        wanted.insert(name);
        // If made.json is missing or no object, every recipe counts as changed.
        if (known.is_object() && known.value(name, "") == fingerprint && IsMade(built / name))
            made[name] = fingerprint;
        else
            changed.emplace_back(recipe, fingerprint);
    }

    // made.json names a sound only while that is whole, so a build may break off anywhere.
    const auto remember = [&] { WriteText(built / "made.json", platform::TextOfJson(made)); };
    // Written before playing starts, so the changed sounds are already struck from the list if the
    // build breaks off.
    remember();
    const platform::StrictReading strict;
    if (!changed.empty()) std::cout << "Playing " << changed.size() << " sounds\n";
    std::mutex remembering;
    InParallel(changed.size(), [&](std::size_t i) {
        const auto& [recipe, fingerprint] = changed[i];
        const std::string name = recipe.stem();
        MakeSound(recipe, built / name);
        // Playing runs side by side, but the shared list and its file are for one thread at a
        // time.
        const std::scoped_lock alone(remembering);
        made[name] = fingerprint;
        remember();
    });
    for (const char* ending : Endings)
        for (const fs::path& sound : FilesBelow(built, ending))
            if (!wanted.contains(sound.stem())) fs::remove(sound);
}

}  // namespace content_build
