#pragma once

#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "engine/model/m3_level.h"
#include "platform/routine.h"
#include "tools/library/level_folder.h"
#include "tools/library/tier_thumbnails.h"

namespace tools {

using engine::M3Level;

enum class LevelLinkFilterState { All = 0, Free = 1 };  // free are those that the game doesn't have

engine::M3Tier& TierOf(const M3Level& level, int number);  // counted from 1

// All levels of the editor, in memory and on the disk. Long work goes on a step a frame, and says which.
class LevelLibrary {
public:
    using Say = std::function<platform::EndOfFrame(const std::string&)>;  // each is seen for a frame at least
    LevelLibrary(const LevelFolder::Path& persistentData, Say itsSay)
        : say(std::move(itsSay)), folder(persistentData) {}

    platform::Routine Load();
    // A level counts as saved once its file is there. Why one could not be written stands in Problem.
    platform::Routine Save(std::vector<M3Level*> which);
    std::vector<M3Level*> ToSave(bool forceAll) const;  // those with unsaved changes, or all
    const std::string& Problem() const { return problem; }

    const std::vector<std::unique_ptr<M3Level>>& Levels() const { return levels; }
    std::vector<M3Level*> Filtered(std::string search, LevelLinkFilterState state = {}) const;  // sorted
    M3Level* GetLevelWithHash(std::size_t hash) const;  // of its name; none when there is no such level
    bool IsTaken(const std::string& name) const;
    M3Level& CreateLevelNamed(const std::string& name, const std::vector<engine::M3Color>& colors);
    platform::Routine Rename(M3Level& level, std::string name);  // the old files go last
    bool IsNew() const { return folder.IsNew(); }                // after Load: the game's levels could not be written
    bool Delete(M3Level& level);                                 // a copy stays in the folder "Deleted"
    LevelFolder::Path ImageOf(const M3Level& level, int tier) const { return folder.ImageOf(level.levelName, tier); }

private:
    platform::Routine WriteBundledLevels();
    static void WriteBundledLevel(const LevelFolder::Path& file, const LevelFolder& copies);
    const M3Level* LoadLevel(const LevelFolder::Path& file);  // none when it can't be read
    bool HasThumbnail(const M3Level& level, int tier) const;
    bool Write(M3Level& level);
    void SaveIndex();
    void MakeThumbnail(const M3Level& level, int tier);
    void DeleteFiles(const M3Level& level, const std::string& itsName);
    void DeleteMisnamedFile(const M3Level& level);

    Say say;
    LevelFolder folder;
    TierThumbnails thumbnails;
    std::vector<std::unique_ptr<M3Level>> levels;
    std::set<std::string> namesInTheGame;
    std::map<const M3Level*, LevelFolder::Path> misnamedFiles;  // of levels that came from elsewhere
    int nextNumber = 0;
    std::string problem;
};

}  // namespace tools
