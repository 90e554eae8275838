#pragma once

#include <gmock/gmock.h>

#include <optional>
#include <string>
#include <vector>

#include "game/profile/profile_store.h"
#include "game/settings/game_settings.h"
#include "meta/ports/rewards_port.h"
#include "meta/ports/room_port.h"
#include "meta/ports/start_port.h"
#include "platform/files.h"
#include "platform/log.h"
#include "platform/services/local/local_services.h"
#include "stopped_clock.h"
#include "test_folder.h"

namespace meta {

// A room that writes down what is asked of it.
class QuietRoom : public RoomPort, public RewardsPort {
public:
    QuietRoom() { Connect(); }
    bool IsWelcomeDialogClosed() const override { return isWelcomeClosed; }
    bool IsRoomEntered() const override { return isEntered; }
    // The note is the same for true and false, so a test that cares which one came has to read
    // isEntered.
    void SetRoomEntered(bool nowEntered) override { isEntered = nowEntered, Note("entered"); }
    void SetCanRunLevel(bool can) override { Note(can ? "levels on" : "levels off"); }
    int CurrentRoomIndex() const override { return 0; }
    platform::Object& CenterPoint() const override { return center; }
    std::string GetGamplayAudioClipName() const override { return music; }
    void StartGame() override { Note("start"); }
    void OnRoomEntered() override { Note("steps"); }
    void StartTutorial() override { Note("tutorial"); }
    void CheckTutorials() override { Note("check tutorials"); }
    void ShowIterationButtons() override { Note("show buttons"); }
    void ConfigureIterationButtons() override { Note("make buttons"); }
    // Keeps onFinish instead of calling it: the return stays pending until a test calls
    // onReturned, and a second request replaces the first.
    void ReturnToPrevRoom(std::function<void()> onFinish) override { Note("previous room"), onReturned = onFinish; }
    void ApplyCachedRewards(game::TAnalyticsResourceFlowPlace, bool) override { Note("rewards"); }
    void CheckRoomZoom() override { Note("zoom"); }
    void ZoomCameraToCenter(double) override {}
    void UnzoomCameraToCenter() override {}

    bool isWelcomeClosed = true;
    bool isEntered = true;
    std::string music = "VQ_Gameplay";
    std::vector<std::string> asked;
    std::function<void()> onReturned;

private:
    void Note(const char* what) { asked.emplace_back(what); }
    platform::Object& center = platform::Object::Make("Center");
};

struct QuietStart : StartPort {
    bool NeedToUpdateGame() const override { return isOld; }
    void SetApplicationLoaded() override { isLoaded = true; }
    // Calls one of the two functions before it returns; with canLogIn left at false that is
    // onFailed. An empty one would throw std::bad_function_call.
    void LogIn(std::function<void()> onLoggedIn, std::function<void()> onFailed) override {
        (canLogIn ? onLoggedIn : onFailed)();
    }

    bool isOld = false;
    bool isLoaded = false;
    bool canLogIn = false;
};

// The game's own content on a screen without a window, with a new player and a world outside.
class MetaTest : public testing::Test {
protected:
    MetaTest();
    ~MetaTest() override;

    static void Play(double seconds);
    static void Press(const platform::Object& button);

    struct DataFolder : TestFolder {  // set before the members below look for files in it
        // The base class is complete before this body runs, so the folder is already there when it
        // is handed over.
        DataFolder() : TestFolder("/dev/shm") { platform::Files::SetDataFolder(*this); }
    } folder;
    StoppedClock clock;
    platform::Subscription onLog;
    std::vector<std::string> errors;
    services::LocalServices world;
    game::ProfileHost host;
    std::optional<game::ProfileStore> profile;
    std::optional<QuietRoom> room;
};

}  // namespace meta
