#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/model/level_records.h"
#include "platform/files.h"

namespace tools {

// The files of the level editor: one for each level under its name, three pictures of it, and the number that the next
// new one gets. A level that can't be read throws, and its file is left as it is.
class LevelFolder {
public:
    using Path = platform::Files::Path;
    explicit LevelFolder(const Path& persistentData)
        : ConstructorDirectory(persistentData / "LocalServer" / "Constructor"),
          LevelsDirectory(ConstructorDirectory / "Levels"),
          LevelsImagesDirectory(LevelsDirectory / "Images") {}

    // A name becomes a file's, so it must not lead out of the folder or be that of the index.
    static bool IsNameForAFile(const std::string& name);

    bool IsNew() const;  // there were no levels here before
    void Prepare() const;
    std::vector<Path> LevelFiles() const;
    bool Has(const std::string& name) const;
    static engine::M3LevelModel LoadLevel(const Path& file);
    void SaveLevel(const engine::M3LevelModel& level) const;
    void TryToDeleteLevelDataNamed(const std::string& name) const;
    void KeepDeleted(const engine::M3LevelModel& level) const;  // in a folder beside the levels, for whoever regrets it
    Path ImageOf(const std::string& name, int tier) const;      // counted from 1

    std::optional<int> LoadIndexRoot() const;  // the next number; 0 when it can't be read, none when there is none
    void SaveIndexRoot(int nextNumber) const;

    const Path ConstructorDirectory;
    const Path LevelsDirectory;
    const Path LevelsImagesDirectory;

private:
    Path FileOf(const std::string& name) const { return LevelsDirectory / (name + ".json"); }
    Path IndexFile() const { return LevelsDirectory / "levels.json"; }
    Path UserConfigFile() const { return ConstructorDirectory / "user_config.json"; }
};

}  // namespace tools
