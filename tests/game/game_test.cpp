/*
 * Builds a small game for each test and takes it down again. The constructor prepares the folders,
 * the clock, the log, the settings and the databases, in that order; StartGame then brings the
 * profile to life on top of them. The profile reports to Host, which writes the calls down as text
 * for the tests to compare. Clock, folders and several settings are static, so the destructor
 * resets what would otherwise reach the next test.
 */
#include "game/game_test.h"

#include <fmt/core.h>

#include "game/databases/db_manager.h"
#include "game/profile/attribution.h"
#include "platform/files.h"
#include "platform/frame_loop.h"
#include "platform/log.h"
#include "platform/object.h"

namespace game {

using platform::Files;
using platform::FrameLoop;

void GameTest::Host::OnResourceGained(const ResourceGain& gain) {
    // Enumerators are written as their numbers, so two of type 5 gained at place 0 read "+2 of 5
    // at 0".
    calls.push_back(
        fmt::format("+{} of {} at {}", gain.count, static_cast<int>(gain.type), static_cast<int>(gain.place)));
}

void GameTest::Host::OnResourceSpent(const ResourceSpending& spending) {
    calls.push_back(fmt::format("-{} of {} for {}", spending.count, static_cast<int>(spending.type),
                                static_cast<int>(spending.target)));
}

void GameTest::Host::OnTimeTracked(std::string_view screen, int seconds) {
    calls.push_back(fmt::format("{} s of {}", seconds, screen));
}

// Memory saves a lot of waiting for the disk.
std::filesystem::path GameTest::FastPlace() {
    const std::filesystem::path memory = "/dev/shm";
    return exists(memory) ? memory : std::filesystem::temp_directory_path();
}

GameTest::GameTest() {
    create_directories(data);
    create_directories(content / "databases");
    create_directories(content / "rooms");
    Files::SetDataFolder(data);
    Files::SetContentFolder(content);

    SetTime(2021, 3, 7);
    // The lambda reads now at each call, so SetTime and Pass take effect at once.
    platform::WallClock::SetSource([this] { return now; });
    platform::WallClock::SetZone([](auto) { return std::chrono::hours(3); });
    // Subscribed before the settings and databases are made, so that their complaints are
    // collected too. onLog is the last member and is therefore destroyed before the two lists.
    onLog = platform::Log::Written().Subscribe([this](const platform::LogLine& line) {
        if (line.level == platform::LogLevel::Warning) warnings.push_back(line.text);
        if (line.level == platform::LogLevel::Error) errors.push_back(line.text);
    });

    LaunchSettings launch;
    launch.appType = GameSettings::ApplicationType::Game;
    launch.platform = "android";
    settings = &platform::Object::Make("Settings").Add<GameSettings>(launch, AppSettings(), InstallationSettings());
    // The tables start out empty; a test that needs rows inserts them itself.
    Ship("Dialogs.db",
         "CREATE TABLE DBMessage(id integer primary key, dialogId, mediaId, crystalPrice, nextMessageId, roomId, "
         "iterationId, ownMessage, waitedMessage, timeToStartWrite, timeToShow, goToNextMessageId, roomScreenshot, "
         "localizedKey, author, shortAnswer, hasAnswers, dialogType, emotion)");
    Ship("Localization.db",
         "CREATE TABLE DBLocalization(id integer primary key, key varchar, lang varchar, "
         "val varchar, keyHint varchar)");
    Ship("Levels.db",
         "CREATE TABLE BDLevel(id integer primary key autoincrement not null, levelIndex integer, "
         "json varchar, levelKind integer, abBranch integer)");
    // The manager outlives a test, so it is set up anew for each folder, after the files have been
    // shipped.
    DBManager::Instance().SetupDB();
}

GameTest::~GameTest() {
    // Left to the member destructors, the store would go only after the frame loop and the clock
    // had been reset.
    store.reset();
    FrameLoop::Reset();
    GameSettings::addTime = 0;
    GameSettings::NoodToRepairDialogs = false;
    GameSettings::ServerToken.clear();
    UserData::DidConversionDataReaded = false;
    // The source holds a pointer to this fixture and must not outlive it.
    platform::WallClock::SetSource({});
    platform::WallClock::SetZone({});
}

void GameTest::Ship(const std::string& fileName, const std::string& statement) {
    storage::Database(content / "databases" / fileName).Run(statement);
}

void GameTest::StartGame(const std::string& document) {
    if (!document.empty()) StoreDocument(document);
    // A second start keeps the store and its tie to host, and only configures the profile again.
    if (!store) store.emplace(host);
    UserData::Config();
    store->Write();
}

void GameTest::SetTime(int year, int month, int day, int hour, int minute) {
    // The 3 has to match the zone set in the constructor. Noon on 7 March becomes 09:00 UTC, and
    // an hour below 3 falls on the day before.
    const std::chrono::local_days date(std::chrono::year(year) / month / day);
    now = platform::WallClock::Instant(date.time_since_epoch() + std::chrono::hours(hour - 3) +
                                       std::chrono::minutes(minute));
}

int GameTest::SavesOf(const std::function<void()>& action) {
    // The first frame delivers what is still pending from earlier changes, so that it is not
    // counted for the action.
    FrameLoop::RunFrame(0);
    const int before = host.saves;
    action();
    FrameLoop::RunFrame(0);
    return host.saves - before;
}

std::string GameTest::StoredDocument() {
    // A row must exist by now, since at(0) throws on an empty result.
    return std::get<std::string>(
        storage::Database(data / "UserData.db").Select("SELECT userdata FROM BDUserData").at(0).at(0));
}

void GameTest::StoreDocument(const std::string& document) {
    storage::Database file(data / "UserData.db");
    // StoredDocument reads the first row, so the old one has to go first.
    file.Run("DELETE FROM BDUserData");
    file.Run("INSERT INTO BDUserData(userdata, serverId) VALUES(?, 'old id')", {document});
}

}  // namespace game
