/*
 * Turns the folder that people write into the game's databases and the folder for the content
 * host. BuildData checks the change counts and reads levels, texts and story before it writes
 * anything, so a fault found there leaves the former databases as they were. Each database is then
 * filled under a second name and put in place by renaming. The host folder comes last and gets the
 * same levels as the database.
 */
#include "data_build/data_build.h"

#include <fmt/core.h>

#include "data_build/levels.h"
#include "data_build/source_changes.h"
#include "data_build/story.h"
#include "data_build/texts.h"
#include "game/databases/levels_service.h"
#include "platform/files.h"
#include "platform/json_value.h"
#include "platform/services/local/content_catalogue.h"

namespace data_build {
namespace {

namespace fs = std::filesystem;
using platform::Files;

// The old database stays until the new one is whole.
template <typename Service, typename Fill>
void Make(const fs::path& file, Fill fill) {
    const fs::path second = file.string() + ".new";
    // What a broken run left behind would otherwise be opened and filled a second time.
    Files::Delete(second);
    Service service{storage::Database(second)};
    fill(service);
    // The connection ends before the file is renamed, so that nothing is still to be written under
    // the second name.
    service.CloseConnection();
    fs::rename(second, file);
}

// The index in the list becomes the number in the database, so the first level is 0 there. Both
// branches go into one transaction.
void FillLevels(game::LevelsService& database, const game::LevelsContainer& levels) {
    const auto fill = [&](const std::vector<std::string>& texts, game::UserLevelsABTests branch) {
        for (std::size_t i = 0; i < texts.size(); ++i)
            database.UpdateOrInsertLevel(static_cast<int>(i), texts[i], game::M3LevelKind::Main, branch);
    };
    database.LevelsBeginTransaction();
    fill(levels.defaultLevels, game::UserLevelsABTests::Old);
    fill(levels.branchB, game::UserLevelsABTests::New);
    database.LevelsEndTransaction();
}

void FillTexts(game::LocalizationTable& table, const std::vector<game::DBLocalization>& rows) {
    table.CreateTables();
    table.Insert(rows);
}

// Starts from an empty folder, so that a download that was taken away doesn't linger. The
// catalogue is made of the folder as it stands, so it has to come after the copies and
// Levels.json.
void MakeHost(const fs::path& downloads, const fs::path& host, const game::LevelsContainer& levels) {
    fs::remove_all(host);
    fs::create_directories(host);
    fs::copy(downloads, host, fs::copy_options::recursive);
    Files::Write(host / "Levels.json", game::WriteLevelsContainer(levels));
    services::ContentCatalogue::Of(host).Write(host / services::ContentCatalogue::FileName);
}

}  // namespace

void BuildData(const fs::path& content, const fs::path& built) {
    const platform::StrictReading strict;
    const SourceChanges changes(content);
    // Stands before the other steps, as an uncounted change would give new databases the version
    // of the old ones.
    changes.Check();
    game::LevelsContainer levels = ReadLevels(content);
    levels.levelsVersion = changes.Version({"levels/", "settings/levels_container.json"});
    const std::vector<game::DBLocalization> texts = ReadTexts(content / "texts");
    const Story story = ReadStory(content / "story");

    const fs::path databases = built / "databases";
    fs::create_directories(databases);
    Make<game::LevelsService>(databases / "Levels.db", [&](auto& database) { FillLevels(database, levels); });
    Make<game::DialogsService>(databases / "Dialogs.db", [&](auto& database) {
        database.CreateDialogsTables();
        database.CreatePatternsTable();
        database.InsertMessages(story.messages);
        database.InsertVariants(story.answers);
        database.InsertPatterns(story.patterns);
    });
    Make<game::LocalizationService>(databases / "Localization.db", [&](auto& database) {
        FillTexts(database.ui, texts);
        FillTexts(database.dialogs, story.texts);
        FillTexts(database.shortAnswers, story.shortAnswers);
    });
    // Localization.db holds the story's texts as well, so its version counts both folders: with 5
    // changes in texts/ and 3 in story/ it is 8, while that of the dialogs is 3.
    Files::Write(databases / "versions.json",
                 fmt::format("{{\"cachedLocalizationVersion\": {}, \"cachedDialogsVersion\": {}, "
                             "\"cachedLevelsVersion\": {}}}\n",
                             changes.Version({"texts/", "story/"}), changes.Version({"story/"}), levels.levelsVersion));
    MakeHost(content / "downloads", built / "host", levels);
}

}  // namespace data_build
