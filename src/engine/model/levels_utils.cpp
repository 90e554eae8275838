/*
 * Reads and writes level documents as text and turns them into records and back. Loading goes
 * through LoadRaw, which picks the folder or path by location, and then through ParseRecord;
 * saving goes through ToJson and WriteRaw. The routines read the file in the same way but leave
 * the parsing to a second thread and hand the record to a callback.
 */
#include "engine/model/levels_utils.h"

#include <fmt/core.h>

#include <algorithm>
#include <filesystem>
#include <stdexcept>

#include "platform/files.h"
#include "platform/log.h"

namespace engine {
namespace {

using platform::Files;

// A name from outside must not lead out of the folder.
Files::Path Inside(const Files::Path& folder, const std::string& name) {
    const Files::Path path(name);
    // Joining an absolute path would replace the folder, and an empty one would give the folder
    // itself. A ".." part is refused wherever it stands, so "a/b" passes but "a/../b" doesn't.
    if (path.empty() || path.has_root_path() || std::ranges::find(path, "..") != path.end())
        throw std::invalid_argument(fmt::format("\"{}\" is not the name of a level.", name));
    return folder / path;
}

// The arguments are taken by value because the coroutine can still need them after its caller has
// gone on.
template <typename Record>
platform::Routine LoadAsync(LevelLocation location, std::string name, std::function<void(const Record&)> onCompleted) {
    // The file is read right here, before the thread starts, so a missing one throws without any
    // waiting. Destroying the loader early blocks until its thread has finished, as futures of
    // std::async do.
    const AsyncDeserialize<Record> loader(LevelsUtils::LoadRaw(location, name));
    co_await platform::Until([&loader] { return loader.IsDone(); });
    // Result throws again what the parsing threw, and then onCompleted isn't called. The record
    // belongs to the loader, so a callback that wants to keep it must copy it.
    const Record& loaded = loader.Result();
    if (onCompleted) onCompleted(loaded);
}

}  // namespace

M3LevelModel ReadLevelFile(const std::filesystem::path& file) {
    const auto text = Files::Read(file);
    if (!text) throw std::runtime_error("there is no file " + file.string());
    try {
        return ParseRecord<M3LevelModel>(*text);
    } catch (const platform::JsonError& error) {
        // Stays a JsonError, so that callers can still tell broken text from a missing file, which
        // is a runtime_error.
        throw platform::JsonError(file.string() + ": " + error.what());
    }
}

M3LevelModel LevelsUtils::LoadLevel(LevelLocation location, const std::string& name) {
    platform::LogInfo("Loading level from {} at {}.", NameOf(location), name);
    return ParseRecord<M3LevelModel>(LoadRaw(location, name));
}

MatchLevelsModel LevelsUtils::LoadLevels(LevelLocation location, const std::string& name) {
    platform::LogInfo("Loading levels from {} at {}.", NameOf(location), name);
    return ParseRecord<MatchLevelsModel>(LoadRaw(location, name));
}

void LevelsUtils::SaveLevel(LevelLocation location, const std::string& name, const M3LevelModel& level) {
    WriteRaw(location, name, ToJson(level));
}

platform::Routine LevelsUtils::LoadLevelRoutine(LevelLocation location, std::string name,
                                                std::function<void(const M3LevelModel&)> onCompleted) {
    platform::LogInfo("Loading level async from {} at {}.", NameOf(location), name);
    co_await LoadAsync(location, std::move(name), std::move(onCompleted));
}

platform::Routine LevelsUtils::LoadLevelsRoutine(LevelLocation location, std::string name,
                                                 std::function<void(const MatchLevelsModel&)> onCompleted) {
    platform::LogInfo("Loading levels async from {} at {}.", NameOf(location), name);
    co_await LoadAsync(location, std::move(name), std::move(onCompleted));
}

std::string LevelsUtils::LoadRaw(LevelLocation location, const std::string& name) {
    switch (location) {
        case LevelLocation::Resources:
            // The ending is added as text, so a dot in the name survives: "a.1" becomes
            // "a.1.json".
            return LoadRawFromFile(Inside(Files::ContentFolder() / "levels", name).string() + ".json");
        case LevelLocation::File:
            return LoadRawFromFile(name);
    }
    // Reached only by a number cast to LevelLocation that is none of its values.
    throw std::logic_error("Unknown level location.");
}

void LevelsUtils::WriteRaw(LevelLocation location, const std::string& name, std::string_view data) {
    switch (location) {
        case LevelLocation::Resources:
            return WriteRawToResources(name, data);
        case LevelLocation::File:
            return WriteRawToFile(name, data);
    }
    throw std::logic_error("Unknown level location.");
}

void LevelsUtils::WriteRawToResources(const std::string& name, std::string_view data) {
    // LoadRaw reads Resources from the content folder, so writing here leaves the levels that come
    // with the game unchanged.
    Files::Write(Inside(Files::DataFolder() / "Resources", name), data);
}

std::string LevelsUtils::LoadRawFromFile(const std::string& path) {
    std::optional<std::string> text = Files::Read(path);
    if (!text) throw std::runtime_error(fmt::format("There is no level file \"{}\".", path));
    return *std::move(text);
}

void LevelsUtils::WriteRawToFile(const std::string& path, std::string_view data) { Files::Write(path, data); }

}  // namespace engine
