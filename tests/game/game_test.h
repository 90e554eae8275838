#pragma once

#include <gmock/gmock.h>

#include <chrono>
#include <filesystem>
#include <string>
#include <vector>

#include "game/profile/profile_store.h"
#include "game/profile/user_data.h"
#include "game/settings/game_settings.h"
#include "platform/event.h"
#include "platform/wall_clock.h"
#include "storage/database.h"
#include "test_folder.h"

namespace game {

// A game in a folder of its own. The device is three hours ahead of UTC, and its clock is set by hand.
class GameTest : public testing::Test {
protected:
    // What the profile asked of the rest of the game.
    struct Host : ProfileHost {
        int saves = 0;
        std::vector<std::string> calls;
        ConversionData conversion;
        bool hasConversion = false;
        std::string country;

        void OnUserDataChanged() override { ++saves; }
        void OnSessionStarted() override { calls.push_back("session"); }
        void OnResourceGained(const ResourceGain& gain) override;
        void OnResourceSpent(const ResourceSpending& spending) override;
        void OnTimeTracked(std::string_view screen, int seconds) override;
        void ResetWinStreak() override { calls.push_back("reset win streak"); }
        void UpdateRoomUI() override { calls.push_back("update room"); }
        std::string GetDeviceCountry() override { return country; }
        const ConversionData* GetConversionData() override { return hasConversion ? &conversion : nullptr; }
        bool CanShowVideo() override { return true; }
    };

    GameTest();
    ~GameTest() override;

    void Ship(const std::string& fileName, const std::string& statement);  // into a database that the game comes with
    void StartGame(const std::string& document = "");  // with this profile in the database; anew when it runs already
    void SetTime(int year, int month, int day, int hour = 12, int minute = 0);  // local
    void Pass(std::chrono::seconds time) { now += time; }

    int SavesOf(const std::function<void()>& action);  // how often the host hears that the profile has changed

    std::string StoredDocument();
    void StoreDocument(const std::string& document);

    static std::filesystem::path FastPlace();

    TestFolder folder{FastPlace()};
    std::filesystem::path data = folder / "data";
    std::filesystem::path content = folder / "content";  // what the game comes with
    platform::WallClock::Instant now;
    Host host;
    std::optional<ProfileStore> store;
    GameSettings* settings;
    std::vector<std::string> warnings;
    std::vector<std::string> errors;

private:
    platform::Subscription onLog;
};

}  // namespace game
