/*
 * Runs the whole game against a local StudioServer and checks how the studio's client and the game
 * work on each other. A test gives the server its answers, starts the game with settings that
 * point to it, and calls the client's services by "studio" commands or through ClientInstaller. It
 * then looks at the signals fired, the profile, or the requests that the server has received.
 */
#include "studio_server.h"

#include "framework/popups/popup_signals.h"
#include "game/profile/user_data.h"
#include "lab_test.h"
#include "meta/start/client_installer.h"
#include "meta/windows/ui_manager.h"
#include "platform/scenes.h"
#include "server_answers.h"

namespace gamelab {
namespace {

// The whole game beside the studio's server.
class StudioTest : public LabTest {
protected:
    // Hides the method of LabTest, so the settings are in place before the game reads them. They
    // replace the whole set and are JSON texts, which is why the domain carries its own quotes.
    void StartGame(bool mayRestore = true) {
        options.settings = {{"framework.UseServer", "true"},
                            {"framework.BaseDomain", '"' + server.Domain() + '"'},
                            {"framework.TokenExpireCallsDelay", "2"},
                            {"framework.UseRestoreProgress", mayRestore ? "true" : "false"}};
        LabTest::StartGame();
    }

    StudioServer server;
};

TEST_F(StudioTest, OlderProgressTakesThePlaceOfLess) {
    server.Answer("/api/v3/attribute", answers::Attribute);
    // Both rounds use one profile, so the round without permission has to come first: it must
    // leave level 0, and the next then raises it to 12.
    for (const bool mayRestore : {false, true}) {
        StartGame(mayRestore);
        game::UserData::NeedToLoadOldUserData = true;
        const Json restored = Do("studio RestoreUserProgressService.RestoreUserDataAsync");
        EXPECT_EQ(restored["signals"].size(), mayRestore ? 1U : 0U);
        EXPECT_EQ(Do("profile")["progress"]["levelIndex"], mayRestore ? 12 : 0);
    }
    // The same answer again: 12 is not more than 12, so no signal is fired.
    EXPECT_EQ(Do("studio RestoreUserProgressService.RestoreUserDataAsync")["signals"].size(), 0U) << "it is no further";
    EXPECT_TRUE(game::UserData::NeedToLoadOldUserData) << "what lies in the cloud is still unknown";
}

TEST_F(StudioTest, OlderProgressWaitsUntilThePlayerHasClosedHisWindow) {
    server.Answer("/api/v3/attribute", answers::Attribute);
    StartGame();
    ReachRoom();
    meta::UIManager::CreateMetaSettings();
    // Held as a running operation, because the test has to see it unfinished while the settings
    // window is open and finished after that window is hidden.
    const auto restored =
        meta::ClientInstaller::Instance()->GetInstalled()->restoreUserProgressService.RestoreUserDataAsync();
    Do("wait 3");
    EXPECT_FALSE(restored.IsDone());
    meta::UIManager::CreateMetaSettings.Hide();
    Do("wait 1");
    EXPECT_TRUE(restored.HasSucceeded());
    EXPECT_EQ(Do("profile")["progress"]["levelIndex"], 12);
}

TEST_F(StudioTest, ProgressIsALevelARoomOrAChoice) {
    StartGame();
    Do("until \"Welcome Window\" 5");
    Do("set rooms.currentRoomIndex -2");  // the season's room counts as the first one
    const std::pair<std::string_view, std::size_t> cases[] = {{answers::AttributeOfNothing, 0},
                                                              {answers::AttributeWithoutItsRoom, 0},
                                                              {answers::AttributeOfOneChoice, 1},
                                                              {answers::AttributeOfOneChoice, 0}};
    // The cases build on each other: the same choice counts as progress the first time, and as
    // nothing once the profile has it.
    for (const auto& [answer, signals] : cases) {
        server.Answer("/api/v3/attribute", answer);
        EXPECT_EQ(Do("studio RestoreUserProgressService.RestoreUserDataAsync")["signals"].size(), signals);
    }
    EXPECT_EQ(Do("errors").size(), 1U) << "one lacks its own room";
}

TEST_F(StudioTest, ASignalOpensTheWelcomePopup) {
    StartGame();
    ReachRoom();
    meta::ClientInstaller::Instance()->GetInstalled()->signalBus.Fire<framework::ShowWelcomePopupSignal>();
    Do("until \"Welcome Popup\" 2");
    Do("slide Enter 1");
    Do("gone \"Welcome Popup\" 5");
}

TEST_F(StudioTest, KeepsItsTokenFreshWhileTheGameShowsARoomOrStartsAnew) {
    server.Answer("/.well-known/openid-configuration",
                  R"({"token_endpoint":"https://game-identity.)" + server.Domain() + R"(/connect/token"})");
    server.Answer("/connect/token", R"({"access_token":"first","expires_in":3600})");
    StartGame();
    Do("studio AuthenticationService.RequestAccessTokenAsync [\"player 7\"]");
    // The first Asked empties the server's list, so only requests from the next 3 seconds count.
    // With TokenExpireCallsDelay at 2, one check fits in. The token is good for 3600 seconds, so
    // no test waits for its real end.
    const auto isRenewed = [this] {
        server.Asked();
        Do("wait 3");
        return !server.Asked().empty();
    };
    // With the parent of the windows switched off, a renewal that ran on that object would stop.
    // The scene change below tries the same with everything on the scene built anew.
    meta::UIManager::Instance().WindowsParent().SetActive(false);
    EXPECT_TRUE(isRenewed());
    platform::Scenes::Load("StartupScene");
    Do("until \"Welcome Window\" 20");
    Do("wait 2");
    EXPECT_TRUE(isRenewed());
}

TEST_F(StudioTest, TheGameAsksNothingByItself) {
    StartGame();
    EXPECT_EQ(Do("studio settings")["GameVersion"], "1.0.0");
    ReachRoom();
    EXPECT_TRUE(server.Asked().empty());
    // The analytics database is created locally even though the server has heard nothing.
    EXPECT_TRUE(exists(folder / "data/LocalStorage/Databases/analytics.db"));
    EXPECT_FALSE(exists(folder / "data/LocalStorage/Files")) << "its profile has not changed";
    EXPECT_TRUE(lab->Answer("studio TimeService.Set").contains("error"));
}

}  // namespace
}  // namespace gamelab
