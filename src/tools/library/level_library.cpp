#include "tools/library/level_library.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>

#include "engine/ports/board_config.h"
#include "platform/log.h"
#include "tools/library/natural_order.h"

namespace tools {
namespace {

using platform::EndOfFrame;

constexpr std::array Ordinals{"First", "Second", "Third"};

const engine::M3Tier& TierOf(const M3Level& level, int number) {
    return *std::array{&level.firstTier, &level.secondTier, &level.thirdTier}[static_cast<std::size_t>(number - 1)]
                ->get();
}

std::string Lowered(std::string text) {
    std::ranges::transform(text, text.begin(), [](unsigned char letter) { return std::tolower(letter); });
    return text;
}

}  // namespace

// ---- From the disk

platform::Routine LevelLibrary::Load(Say say) {
    levels.clear();
    say("Checking Levels Directory");
    co_await EndOfFrame();
    if (folder.IsNew()) {
        say("Create Levels Directory");
        co_await EndOfFrame();
        folder.Prepare();
        std::vector<LevelFolder::Path> bundled;
        for (const auto& file : std::filesystem::directory_iterator(platform::Files::ContentFolder() / "levels"))
            if (file.path().extension() == ".json") bundled.push_back(file.path());
        std::ranges::sort(
            bundled, [](const auto& x, const auto& y) { return ComesBefore(x.stem().native(), y.stem().native()); });
        for (std::size_t i = 0; i < bundled.size(); ++i) {
            say(fmt::format("Write Bundled Level File {} of {}", i + 1, bundled.size()));
            co_await EndOfFrame();
            WriteBundledLevel(bundled[i]);
        }
    }
    folder.Prepare();
    say("Start Levels Loading");
    co_await EndOfFrame();
    const std::vector<LevelFolder::Path> files = folder.LevelFiles();
    for (std::size_t i = 0; i < files.size(); ++i) {
        const std::size_t before = levels.size();
        LoadLevel(files[i]);
        if (levels.size() == before) continue;
        const M3Level& level = *levels.back();
        for (int tier = 1; tier <= 3; ++tier) {
            if (!stage::Picture::Load(folder.ImageOf(level.levelName, tier)).IsEmpty()) continue;
            say(fmt::format("Load Level {} of {}\nCreate {} Tier Image", i + 1, files.size(),
                            Ordinals[static_cast<std::size_t>(tier - 1)]));
            co_await EndOfFrame();
            MakeThumbnail(level, tier);
        }
    }
    nextNumber = 0;
    for (const auto& level : levels) nextNumber = std::max(nextNumber, level->udid + 1);
    nextNumber = folder.LoadIndexRoot(nextNumber);
    if (const std::vector<M3Level*> repaired = ToSave(false); !repaired.empty()) co_await Save(repaired, say);
}

// Under the name of the level, as every other file here.
void LevelLibrary::WriteBundledLevel(const LevelFolder::Path& file) const {
    try {
        engine::M3LevelModel level = LevelFolder::LoadLevel(file);
        if (!LevelFolder::IsNameForAFile(level.Name) || folder.Has(level.Name)) level.Name = file.stem();
        folder.SaveLevel(level);
    } catch (const std::exception& error) {
        platform::LogError("The level {} that comes with the game can't be used: {}", file.filename().string(),
                           error.what());
    }
}

void LevelLibrary::LoadLevel(const LevelFolder::Path& file) {
    const std::string fileName = file.stem();
    try {
        auto level = std::make_unique<M3Level>();
        level->Config(LevelFolder::LoadLevel(file), -1);
        if (level->levelName != fileName &&
            (!LevelFolder::IsNameForAFile(level->levelName) || IsTaken(level->levelName))) {
            level->levelName = fileName;
            level->haveUnsavedChanges = true;
        }
        levels.push_back(std::move(level));
    } catch (const std::exception& error) {
        platform::LogError("The level {} can't be read and is left as it is: {}", file.string(), error.what());
    }
}

void LevelLibrary::MakeThumbnail(const M3Level& level, int tier) {
    try {
        thumbnails.CreateForTier(TierOf(level, tier)).Save(folder.ImageOf(level.levelName, tier));
    } catch (const std::exception& error) {
        platform::LogWarning("A picture of {} can't be kept: {}", level.levelName, error.what());
    }
}

// ---- To the disk

std::vector<M3Level*> LevelLibrary::ToSave(bool forceAll) const {
    std::vector<M3Level*> changed;
    for (const auto& level : levels)
        if (forceAll || level->haveUnsavedChanges) changed.push_back(level.get());
    return changed;
}

platform::Routine LevelLibrary::Save(std::vector<M3Level*> changed, Say say) {
    problem.clear();
    for (std::size_t i = 0; i < changed.size(); ++i) {
        say(fmt::format("Save {} of {} Levels\nWrite Level Data", i + 1, changed.size()));
        co_await EndOfFrame();
        if (!Write(*changed[i])) co_return;
        for (int tier = 1; tier <= 3; ++tier) {
            say(fmt::format("Save Level {} of {}\nCreate {} Tier Image", i + 1, changed.size(),
                            Ordinals[static_cast<std::size_t>(tier - 1)]));
            co_await EndOfFrame();
            MakeThumbnail(*changed[i], tier);
        }
    }
    say("Save Levels Index File");
    co_await EndOfFrame();
    try {
        folder.SaveIndexRoot(nextNumber);
    } catch (const std::exception& error) {
        problem = error.what();
    }
}

bool LevelLibrary::Write(M3Level& level) {
    try {
        const engine::M3LevelModel model = level.ToModel();
        folder.SaveLevel(model);
        level.CommitLastSavedVersion(model);
        level.haveUnsavedChanges = false;
        return true;
    } catch (const std::exception& error) {
        problem = error.what();
        platform::LogError("{} is not saved: {}", level.levelName, problem);
        return false;
    }
}

// ---- The shelf

std::vector<M3Level*> LevelLibrary::Filtered(std::string search) const {
    const std::size_t first = search.find_first_not_of(" \t");
    search = first == search.npos ? "" : Lowered(search.substr(first, search.find_last_not_of(" \t") - first + 1));
    std::vector<M3Level*> found;
    for (const auto& level : levels)
        if (Lowered(level->levelName).find(search) != std::string::npos) found.push_back(level.get());
    std::ranges::stable_sort(found, ComesBefore, &M3Level::levelName);
    return found;
}

bool LevelLibrary::IsTaken(const std::string& name) const {
    return folder.Has(name) || std::ranges::any_of(levels, [&](const auto& level) { return level->levelName == name; });
}

M3Level& LevelLibrary::CreateLevelNamed(const std::string& name, const std::vector<engine::M3Color>& colors) {
    const auto& board = engine::MatchDependencies::Instance();
    M3Level& level = *levels.emplace_back(std::make_unique<M3Level>());
    level.Create(board.DefaultMaxRows, board.DefaultMaxColumns);
    level.levelName = name;
    level.version = "0.0.1";
    level.udid = nextNumber++;
    for (const auto* tier : {&level.firstTier, &level.secondTier, &level.thirdTier}) (*tier)->colors = colors;
    level.CommitLastSavedVersion(level.ToModel());
    level.haveUnsavedChanges = true;
    return level;
}

platform::Routine LevelLibrary::Rename(M3Level& level, std::string name, Say say) {
    const std::string before = std::exchange(level.levelName, std::move(name));
    level.haveUnsavedChanges = true;
    const std::vector<M3Level*> renamed(1, &level);
    co_await Save(renamed, std::move(say));
    if (level.haveUnsavedChanges)
        level.levelName = before;  // the disk is full
    else
        folder.TryToDeleteLevelDataNamed(before);
}

void LevelLibrary::Delete(M3Level& level) {
    folder.TryToDeleteLevelDataNamed(level.levelName);
    std::erase_if(levels, [&](const auto& held) { return held.get() == &level; });
}

}  // namespace tools
