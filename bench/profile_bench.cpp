/*
 * Compares a save of the player's profile with the least that SQLite needs to commit the same
 * text. Each pass raises the level index and writes the store, then updates one row of a second
 * database in the same folder. The counters give the mean of both in milliseconds and their ratio,
 * which depends less on the disk than either time.
 */
#include <SQLiteCpp/SQLiteCpp.h>
#include <benchmark/benchmark.h>

#include <chrono>

#include "game/databases/db_manager.h"
#include "game/profile/level_progress.h"
#include "game/profile/profile_store.h"
#include "game/profile/story_progress.h"
#include "game/profile/user_data.h"
#include "game/settings/game_settings.h"
#include "platform/files.h"
#include "platform/object.h"
#include "platform/passing_folder.h"

namespace game {
namespace {

double Seconds(const auto& action) {
    const auto start = std::chrono::steady_clock::now();
    action();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

// A change and its save, each followed by a bare commit of the same text to a file of its own.
void SaveBesideABareCommit(benchmark::State& state) {
    // Declared first and so destroyed last, after the store and the bare database that work in it.
    const platform::PassingFolder folder;
    platform::Files::SetDataFolder(folder);
    platform::Object::Make("Settings").Add<GameSettings>(LaunchSettings(), AppSettings(), InstallationSettings());
    DBManager::Instance().SetupDB();
    ProfileHost host;
    ProfileStore store(host);
    UserData::Config();
    UserData::UpdateLastMessageIdForDialog(0, 0);
    // An argument of 4000 adds the numbers 1 to 3999 to the first dialog; 0 adds nothing.
    for (int shown = 1; shown < state.range(0); ++shown)
        ChangeProfile().dialogs.dialogs.front().sendedMessages.push_back(shown);
    // The big first save stays outside the measurement.
    store.Write();

    SQLite::Database file((folder / "Bare.db").string(), SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE);
    file.exec("CREATE TABLE BDUserData(id integer primary key, userdata varchar)");
    // The row has to exist, as an UPDATE without a match would write nothing.
    file.exec("INSERT INTO BDUserData VALUES(1, '')");
    SQLite::Statement bare(file, "UPDATE BDUserData SET userdata = ? WHERE id = 1");

    double saving = 0, committing = 0;
    for (auto _ : state) {
        saving += Seconds([&] {
            UserData::IncreaseLevelIndex();
            store.Write();
        });
        committing += Seconds([&] {
            // SQLite refuses new values for a statement that has run until it is reset. The text
            // is bound without a copy, so it must stay unchanged until exec returns.
            bare.reset();
            bare.bindNoCopy(1, UserData::bdUserData()->userdata);
            bare.exec();
        });
    }
    state.counters["bytes"] = static_cast<double>(UserData::bdUserData()->userdata.size());
    state.counters["save_ms"] = 1000 * saving / static_cast<double>(state.iterations());
    state.counters["bare_ms"] = 1000 * committing / static_cast<double>(state.iterations());
    state.counters["times_bare"] = saving / committing;
}
BENCHMARK(SaveBesideABareCommit)->Arg(0)->Arg(4000)->ArgName("messages")->MinTime(2)->UseRealTime();

}  // namespace
}  // namespace game
