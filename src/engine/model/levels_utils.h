#pragma once

#include <chrono>
#include <filesystem>
#include <functional>
#include <future>
#include <string>
#include <string_view>
#include <utility>

#include "engine/model/level_json.h"
#include "platform/routine.h"

namespace engine {

// Resources: by a name among the levels that the game comes with; written ones go to the data folder. File: by a path.
NAMED_ENUM(LevelLocation, Resources = 0, File = 1);

// Parses a document on a thread of its own.
template <typename Record>
class AsyncDeserialize {
public:
    explicit AsyncDeserialize(std::string json)
        : result(std::async(std::launch::async, [text = std::move(json)] { return ParseRecord<Record>(text); })) {}

    bool IsDone() const { return result.wait_for(std::chrono::seconds(0)) == std::future_status::ready; }
    const Record& Result() const { return result.get(); }  // throws what the parsing threw

private:
    std::shared_future<Record> result;
};

using AsyncLevelLoader = AsyncDeserialize<M3LevelModel>;
using AsyncLevelsLoader = AsyncDeserialize<MatchLevelsModel>;

// Throws with the file's name when it can't be read.
M3LevelModel ReadLevelFile(const std::filesystem::path& file);

// Levels as files. What can't be read, written or parsed throws.
class LevelsUtils {
public:
    static M3LevelModel LoadLevel(LevelLocation location, const std::string& name);
    static MatchLevelsModel LoadLevels(LevelLocation location, const std::string& name);
    static void SaveLevel(LevelLocation location, const std::string& name, const M3LevelModel& level);

    static platform::Routine LoadLevelRoutine(LevelLocation location, std::string name,
                                              std::function<void(const M3LevelModel&)> onCompleted);
    static platform::Routine LoadLevelsRoutine(LevelLocation location, std::string name,
                                               std::function<void(const MatchLevelsModel&)> onCompleted);

    static std::string LoadRaw(LevelLocation location, const std::string& name);
    static void WriteRaw(LevelLocation location, const std::string& name, std::string_view data);
    static void WriteRawToResources(const std::string& name, std::string_view data);
    static std::string LoadRawFromFile(const std::string& path);
    static void WriteRawToFile(const std::string& path, std::string_view data);
};

}  // namespace engine
