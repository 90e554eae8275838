/*
 * Gathers the level files, puts them in the order of their numbers and adds them as JSON text to
 * the container that the settings file begins. Each file is parsed and written anew on the way, so
 * that a level that can't be parsed stops the build with the file's name. The list of hard levels
 * comes from the settings and is checked against the finished list.
 */
#include "data_build/levels.h"

#include <algorithm>
#include <map>
#include <stdexcept>
#include <string>

#include "engine/model/level_json.h"
#include "platform/files.h"

namespace data_build {
namespace {

namespace fs = std::filesystem;
using platform::Files;

// Takes "editor_43.json" apart into "editor_" and "43" and gives 43. With at most four digits and
// nothing but digits, std::stoi can neither overflow nor meet a sign.
int NumberOf(const fs::path& file) {
    const std::string name = file.stem();
    for (const std::string_view form : {"garden_", "editor_"}) {
        const std::string number = name.starts_with(form) ? name.substr(form.size()) : "";
        if (!number.empty() && number.size() < 5 && number.find_first_not_of("0123456789") == number.npos)
            return std::stoi(number);
    }
    throw std::runtime_error(file.string() + ": a level from the editor is called by its number, as in editor_43.json");
}

}  // namespace

game::LevelsContainer ReadLevels(const fs::path& content) {
    // A folder is listed in no particular order; the map sorts by number.
    std::map<int, fs::path> files;
    for (const auto& entry : fs::directory_iterator(content / "levels")) {
        if (entry.path().extension() != ".json") continue;
        // garden_7.json and editor_7.json both have the number 7, so the second one found is
        // refused.
        const auto [other, isNew] = files.emplace(NumberOf(entry.path()), entry.path());
        if (!isNew) throw std::runtime_error(other->second.string() + " is not the only level of its number");
    }

    game::LevelsContainer levels =
        game::ReadLevelsContainer(Files::Read(content / "settings/levels_container.json").value());
    std::map<std::string, fs::path> names;
    for (const auto& [number, file] : files) {
        // Numbers start from 1 and indexes from 0: with two levels in the list the next file must
        // be number 3, and it gets the index 2.
        if (number != static_cast<int>(levels.defaultLevels.size()) + 1)
            throw std::runtime_error(file.string() + ": the level before it is missing");
        try {
            auto level = engine::ParseRecord<engine::M3LevelModel>(Files::Read(file).value());
            // Levels without a name may be many; only a real name must be unique.
            const auto [other, isNew] = names.emplace(level.Name, file);
            if (!isNew && !level.Name.empty())
                throw std::runtime_error(file.string() + ": " + other->second.string() + " has its name, too");
            // Whatever the level's file says about this is overwritten, so the settings alone
            // decide.
            level.IsHard = std::ranges::count(levels.hardLevelsIndexes, number - 1) > 0;
            levels.defaultLevels.push_back(engine::ToJson(level));
        } catch (const platform::JsonError& error) {
            throw std::runtime_error(file.string() + ": " + error.what());
        }
    }
    levels.branchB = levels.defaultLevels;

    // Has to wait for the whole list: with 10 levels the indexes 0 to 9 are valid, and 10 is not.
    for (const int index : levels.hardLevelsIndexes)
        if (index < 0 || index >= static_cast<int>(levels.defaultLevels.size()))
            throw std::runtime_error("there is no level with the index " + std::to_string(index) + " that is hard");
    return levels;
}

}  // namespace data_build
