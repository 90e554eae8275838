/*
 * Maps level names to paths under one folder and reads, writes and deletes the files there.
 * Reading or saving a level reports failure by throwing, while deleting under an unusable name
 * does nothing. The existence of the Levels directory is what tells a first start from a later
 * one, so IsNew has to be asked before Prepare.
 */
#include "tools/library/level_folder.h"

#include <algorithm>
#include <stdexcept>

#include "engine/model/level_json.h"
#include "platform/log.h"

namespace tools {

using platform::Files;

bool LevelFolder::IsNameForAFile(const std::string& name) {
    // "levels" is refused because levels.json is the index. The length 3 is given explicitly so
    // that the zero character is part of the forbidden set instead of ending it.
    return !name.empty() && name != "." && name != ".." && name != "levels" && name.size() < 200 &&
           name.find_first_of(std::string("/\\\0", 3)) == name.npos;
}

bool LevelFolder::IsNew() const { return !std::filesystem::exists(LevelsDirectory); }

void LevelFolder::Prepare() const {
    // Creates the parent directories too, among them Levels itself. An existing user config is
    // kept.
    std::filesystem::create_directories(LevelsImagesDirectory);
    if (!std::filesystem::exists(UserConfigFile()))
        Files::Write(UserConfigFile(), ToJson(engine::UserConfigRootModel()));
}

std::vector<LevelFolder::Path> LevelFolder::LevelFiles() const {
    std::vector<Path> files;
    // Doesn't descend into subfolders, so pictures and deleted levels stay out. The iterator
    // promises no order, hence the sort.
    for (const auto& entry : std::filesystem::directory_iterator(LevelsDirectory))
        if (entry.is_regular_file() && entry.path().extension() == ".json" && entry.path() != IndexFile())
            files.push_back(entry.path());
    std::ranges::sort(files);
    return files;
}

bool LevelFolder::Has(const std::string& name) const { return std::filesystem::exists(FileOf(name)); }

engine::M3LevelModel LevelFolder::LoadLevel(const Path& file) {
    const auto text = Files::Read(file);
    if (!text) throw std::runtime_error("No lvl file at path: " + file.string());
    return engine::ParseRecord<engine::M3LevelModel>(*text);
}

void LevelFolder::SaveLevel(const engine::M3LevelModel& level) const {
    // Checked before anything is written, so a bad name leaves the disk untouched.
    if (!IsNameForAFile(level.Name)) throw std::invalid_argument("\"" + level.Name + "\" can't be the name of a file");
    Files::Write(FileOf(level.Name), engine::ToJson(level));
}

void LevelFolder::TryToDeleteLevelDataNamed(const std::string& name) const {
    if (!IsNameForAFile(name)) return;
    Files::Delete(FileOf(name));
    for (int tier = 1; tier <= 3; ++tier) Files::Delete(ImageOf(name, tier));
}

void LevelFolder::KeepDeleted(const engine::M3LevelModel& level) const {
    const Path kept = LevelsDirectory / "Deleted";
    Path file = kept / (level.Name + ".json");
    // Earlier copies are never overwritten: deleting a third level called Cave gives "Cave
    // 3.json".
    for (int number = 2; std::filesystem::exists(file); ++number)
        file = kept / (level.Name + " " + std::to_string(number) + ".json");
    Files::Write(file, engine::ToJson(level));
}

LevelFolder::Path LevelFolder::ImageOf(const std::string& name, int tier) const {
    return LevelsImagesDirectory / (name + "-" + std::to_string(tier) + ".png");
}

std::optional<int> LevelFolder::LoadIndexRoot() const {
    const auto text = Files::Read(IndexFile());
    if (!text) return std::nullopt;
    // A damaged index becomes 0 and not an error, since the caller can work out the number again
    // from the levels.
    try {
        return engine::ParseRecord<engine::IndexRootModel>(*text).LevelsUdid;
    } catch (const platform::JsonError& error) {
        platform::LogError("The index of the levels is damaged: {}", error.what());
        return 0;
    }
}

void LevelFolder::SaveIndexRoot(int nextNumber) const {
    Files::Write(IndexFile(), ToJson(engine::IndexRootModel{nextNumber}));
}

}  // namespace tools
