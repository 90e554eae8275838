/*
 * Keeps the levels in memory and carries them to and from the level folder. Load puts the bundled
 * levels in place on a first start, reads the files, makes missing pictures and saves what it had
 * to repair. The user's changes go through haveUnsavedChanges: ToSave collects the flagged levels,
 * and Save writes them one by one with their pictures, then the index. Long work runs as routines
 * that report progress through say, while failures to save or delete are left in problem. Levels
 * are held by unique_ptr, so pointers to them stay valid as the list grows, until Delete or
 * another Load.
 */
#include "tools/library/level_library.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>

#include "engine/ports/board_config.h"
#include "platform/guarded.h"
#include "platform/log.h"
#include "tools/library/natural_order.h"

namespace tools {
namespace {

constexpr std::array Ordinals{"First", "Second", "Third"};

std::vector<LevelFolder::Path> BundledLevels() {
    std::vector<LevelFolder::Path> bundled;
    for (const auto& file : std::filesystem::directory_iterator(platform::Files::ContentFolder() / "levels"))
        if (file.path().extension() == ".json") bundled.push_back(file.path());
    // A fixed order also settles which of two bundled levels with the same name keeps it: the
    // earlier one.
    std::ranges::sort(bundled, ComesBefore, [](const auto& file) { return file.stem().string(); });
    return bundled;
}

}  // namespace

// The number runs from 1 to 3 and isn't checked. The first star gives the level's holder of the
// tier, the second the tier itself, which is changeable even though the level is const.
engine::M3Tier& TierOf(const M3Level& level, int number) {
    return **std::array{&level.firstTier, &level.secondTier, &level.thirdTier}[static_cast<std::size_t>(number - 1)];
}

// ---- From the disk

platform::Routine LevelLibrary::Load() {
    // The misnamed files are keyed by the addresses of levels, so they have to go together with
    // them.
    levels.clear();
    misnamedFiles.clear();
    co_await say("Checking Levels Directory");
    // Collects the names written inside the bundled files, not their file names. Filtered uses
    // them to leave these levels out of the Free state.
    for (const LevelFolder::Path& file : BundledLevels())
        platform::Guarded([&] { namesInTheGame.insert(LevelFolder::LoadLevel(file).Name); });
    // Must come before Prepare, which creates the very directory that IsNew looks for; the other
    // way round the bundled levels would never be written.
    if (folder.IsNew()) co_await WriteBundledLevels();
    folder.Prepare();
    co_await say("Check Levels Index File");
    const std::optional<int> index = folder.LoadIndexRoot();
    co_await say("Start Levels Loading");
    const std::vector<LevelFolder::Path> files = folder.LevelFiles();
    for (std::size_t i = 0; i < files.size(); ++i) {
        const M3Level* level = LoadLevel(files[i]);
        // A level that couldn't be read is null and skips the loop.
        for (int tier = 1; level && tier <= 3; ++tier) {
            if (HasThumbnail(*level, tier)) continue;
            co_await say(fmt::format("Load Level {} of {}\nCreate {} Tier Image", i + 1, files.size(),
                                     Ordinals[static_cast<std::size_t>(tier - 1)]));
            MakeThumbnail(*level, tier);
        }
    }
    // The next number is above every loaded udid, even if the index is behind or damaged: an index
    // of 5 and a highest udid of 9 give 10.
    nextNumber = index.value_or(0);
    for (const auto& level : levels) nextNumber = std::max(nextNumber, level->udid + 1);
    // Writes an absent index at once. A damaged one counts as present here and is replaced at the
    // next Save.
    if (!index) SaveIndex();
    if (const std::vector<M3Level*> repaired = ToSave(false); !repaired.empty()) co_await Save(repaired);
}

// The folder of levels is there only when all are written, so that who is interrupted here begins again.
platform::Routine LevelLibrary::WriteBundledLevels() {
    co_await say("Create Levels Directory");
    const std::vector<LevelFolder::Path> bundled = BundledLevels();
    // Lies inside the same directory as the final place, so the rename below stays on one file
    // system and finds its parent there. What an interrupted run left is removed first.
    const LevelFolder::Path apart = folder.ConstructorDirectory / "Unfinished";
    std::filesystem::remove_all(apart);
    // A second folder with the same layout, rooted in the temporary place. Its user config is
    // thrown away with it at the end.
    const LevelFolder copies(apart);
    copies.Prepare();
    for (std::size_t i = 0; i < bundled.size(); ++i) {
        // The second number is the index of the last one.
        co_await say(fmt::format("Write Bundled Level File {} of {}", i + 1, bundled.size() - 1));
        WriteBundledLevel(bundled[i], copies);
    }
    std::filesystem::rename(copies.LevelsDirectory, folder.LevelsDirectory);
    std::filesystem::remove_all(apart);
}

// As the editor itself would save it, and under the name of the level.
void LevelLibrary::WriteBundledLevel(const LevelFolder::Path& file, const LevelFolder& copies) {
    M3Level level;
    try {
        level.Config(LevelFolder::LoadLevel(file), -1);
    } catch (const std::exception& error) {
        // One unusable level is skipped and the rest go on. A failure to write isn't caught here,
        // so it stops the routine before the rename.
        return platform::LogError("The level {} that comes with the game can't be used: {}", file.filename().string(),
                                  error.what());
    }
    // If a.json and b.json both hold a level named Cave, the first is written as Cave.json and the
    // second as b.json.
    if (!LevelFolder::IsNameForAFile(level.levelName) || copies.Has(level.levelName)) level.levelName = file.stem();
    copies.SaveLevel(level.ToModel());
}

const M3Level* LevelLibrary::LoadLevel(const LevelFolder::Path& file) {
    const std::string fileName = file.stem();
    try {
        auto level = std::make_unique<M3Level>();
        level->Config(LevelFolder::LoadLevel(file), -1);
        // A usable, free name inside the file wins over the file's name, and the old file is
        // remembered for deletion after the next save. Otherwise the file's name wins: a.json
        // holding Cave becomes "a" when Cave.json exists, even if that one is loaded later.
        if (level->levelName != fileName &&
            (!LevelFolder::IsNameForAFile(level->levelName) || IsTaken(level->levelName))) {
            level->levelName = fileName;
            level->CommitLastSavedVersion(level->ToModel());  // the name in the file is taken, or none for a file
            level->haveUnsavedChanges = true;
        }
        if (level->levelName != fileName) misnamedFiles[level.get()] = file;
        return levels.emplace_back(std::move(level)).get();
    } catch (const std::exception& error) {
        platform::LogError("The level {} can't be read and is left as it is: {}", file.string(), error.what());
        return nullptr;
    }
}

bool LevelLibrary::HasThumbnail(const M3Level& level, int tier) const {
    const LevelFolder::Path image = ImageOf(level, tier);
    // A file that loads as an empty picture counts as missing, so Load makes it again.
    return std::filesystem::exists(image) && !stage::Picture::Load(image).IsEmpty();
}

void LevelLibrary::MakeThumbnail(const M3Level& level, int tier) {
    try {
        // A picture that fails costs a warning and nothing more; the level counts as saved
        // regardless.
        thumbnails.CreateForTier(TierOf(level, tier)).Save(ImageOf(level, tier));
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

// The list is taken by value because the routine outlives the call and a reference could dangle
// between steps. The levels in it must not be deleted while it runs.
platform::Routine LevelLibrary::Save(std::vector<M3Level*> changed) {
    problem.clear();
    co_await say("Prepare Levels Index File");
    for (std::size_t i = 0; i < changed.size(); ++i) {
        co_await say(fmt::format("Save {} of {} Levels\nWrite Level Data", i + 1, changed.size()));
        // Stops at the first failure. Levels already written stay saved, the later ones keep their
        // flag, and the index isn't touched.
        if (!Write(*changed[i])) co_return;
        for (int tier = 1; tier <= 3; ++tier) {
            co_await say(fmt::format("Save Level {} of {}\nCreate {} Tier Image", i + 1, changed.size(),
                                     Ordinals[static_cast<std::size_t>(tier - 1)]));
            MakeThumbnail(*changed[i], tier);
        }
    }
    co_await say("Check For Deleted Levels");
    co_await say("Save Levels Index File");
    SaveIndex();
}

void LevelLibrary::SaveIndex() {
    try {
        folder.SaveIndexRoot(nextNumber);
    } catch (const std::exception& error) {
        problem = error.what();
    }
}

bool LevelLibrary::Write(M3Level& level) {
    try {
        const engine::M3LevelModel model = level.ToModel();
        // The order matters: the flag is cleared and the misnamed file deleted only once the new
        // file is written, so a failure leaves the old file in place.
        folder.SaveLevel(model);
        level.CommitLastSavedVersion(model);
        level.haveUnsavedChanges = false;
        DeleteMisnamedFile(level);
        return true;
    } catch (const std::exception& error) {
        problem = error.what();
        platform::LogError("{} is not saved: {}", level.levelName, problem);
        return false;
    }
}

// ---- The shelf

std::vector<M3Level*> LevelLibrary::Filtered(std::string search, LevelLinkFilterState state) const {
    const std::size_t first = search.find_first_not_of(" \t");
    // Trims blanks at both ends: "  Ice " has its first letter at 2 and its last at 4, which
    // leaves "ice". A blank search becomes empty and matches every name.
    search = first == search.npos ? "" : Lowered(search.substr(first, search.find_last_not_of(" \t") - first + 1));
    std::vector<M3Level*> found;
    for (const auto& level : levels) {
        if (state == LevelLinkFilterState::Free && namesInTheGame.contains(level->levelName)) continue;
        if (Lowered(level->levelName).find(search) != std::string::npos) found.push_back(level.get());
    }
    std::ranges::stable_sort(found, ComesBefore, &M3Level::levelName);
    return found;
}

M3Level* LevelLibrary::GetLevelWithHash(std::size_t hash) const {
    const auto found = std::ranges::find(levels, hash, [](const auto& level) { return level->NameHash(); });
    return found == levels.end() ? nullptr : found->get();
}

// Both places are asked, because a new level has no file yet and a file that can't be read has no
// level in memory.
bool LevelLibrary::IsTaken(const std::string& name) const {
    return folder.Has(name) || std::ranges::any_of(levels, [&](const auto& level) { return level->levelName == name; });
}

// The name is taken as given, so it has to be usable and free beforehand.
M3Level& LevelLibrary::CreateLevelNamed(const std::string& name, const std::vector<engine::M3Color>& colors) {
    const auto& board = engine::MatchDependencies::Instance();
    M3Level& level = *levels.emplace_back(std::make_unique<M3Level>());
    level.Create(board.DefaultMaxRows, board.DefaultMaxColumns);
    level.levelName = name;
    level.version = "0.0.1";
    // Counts up in memory; the index on disk follows with the next SaveIndex.
    level.udid = nextNumber++;
    for (const auto* tier : {&level.firstTier, &level.secondTier, &level.thirdTier}) (*tier)->colors = colors;
    level.CommitLastSavedVersion(level.ToModel());
    // Set although the version was just committed, because there is no file yet and ToSave goes by
    // this flag.
    level.haveUnsavedChanges = true;
    return level;
}

// The new name must differ from the old one, since the files under the old name are deleted at the
// end.
platform::Routine LevelLibrary::Rename(M3Level& level, std::string name) {
    const std::string before = std::exchange(level.levelName, std::move(name));
    level.haveUnsavedChanges = true;
    co_await Save(ToSave(false));
    // The flag shows whether this level was written. It also stays set when an earlier level
    // stopped the save, and then the old name comes back and the old files remain.
    if (level.haveUnsavedChanges)
        level.levelName = before;  // its new file was not written
    else
        DeleteFiles(level, before);
}

bool LevelLibrary::Delete(M3Level& level) {
    try {
        // The copy comes first: if it can't be kept, nothing is deleted.
        folder.KeepDeleted(level.ToModel());
    } catch (const std::exception& error) {
        problem = error.what();
        return false;
    }
    DeleteFiles(level, level.levelName);
    // Destroys the level, so this comes after the last use of it, and the caller's reference is
    // dead from here on.
    std::erase_if(levels, [&](const auto& held) { return held.get() == &level; });
    return true;
}

void LevelLibrary::DeleteFiles(const M3Level& level, const std::string& itsName) {
    folder.TryToDeleteLevelDataNamed(itsName);
    DeleteMisnamedFile(level);
}

void LevelLibrary::DeleteMisnamedFile(const M3Level& level) {
    // Taking the entry out of the map means its file is deleted once, and no key is left pointing
    // to a level that is gone.
    if (const auto misnamed = misnamedFiles.extract(&level)) platform::Files::Delete(misnamed.mapped());
}

}  // namespace tools
