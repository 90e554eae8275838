#include "studio_server.h"

#include "framework/popups/popup_signals.h"
#include "lab_test.h"
#include "meta/start/client_installer.h"
#include "server_answers.h"

namespace gamelab {
namespace {

// The whole game beside the studio's server.
class StudioTest : public LabTest {
protected:
    void StartGame(bool mayRestore = true) {
        options.settings = {{"framework.UseServer", "true"},
                            {"framework.BaseDomain", '"' + server.Domain() + '"'},
                            {"framework.UseRestoreProgress", mayRestore ? "true" : "false"}};
        LabTest::StartGame();
    }

    StudioServer server;
};

TEST_F(StudioTest, OlderProgressTakesThePlaceOfLess) {
    server.Answer("/api/v3/attribute", answers::Attribute);
    for (const bool mayRestore : {false, true}) {
        StartGame(mayRestore);
        const Json restored = Do("studio RestoreUserProgressService.RestoreUserDataAsync");
        EXPECT_EQ(restored["signals"].size(), mayRestore ? 1U : 0U);
        EXPECT_EQ(Do("profile")["progress"]["levelIndex"], mayRestore ? 12 : 0);
    }
    EXPECT_EQ(Do("studio RestoreUserProgressService.RestoreUserDataAsync")["signals"].size(), 0U) << "it is no further";
}

TEST_F(StudioTest, ProgressIsALevelARoomOrAChoice) {
    StartGame();
    const std::pair<std::string_view, std::size_t> cases[] = {{answers::AttributeOfNothing, 0},
                                                              {answers::AttributeWithoutItsRoom, 0},
                                                              {answers::AttributeOfOneChoice, 1},
                                                              {answers::AttributeOfOneChoice, 0}};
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

TEST_F(StudioTest, TheGameAsksNothingByItself) {
    StartGame();
    EXPECT_EQ(Do("studio settings")["GameVersion"], "1.0.0");
    ReachRoom();
    EXPECT_TRUE(server.Asked().empty());
    EXPECT_TRUE(exists(folder / "data/LocalStorage/Databases/analytics.db"));
    EXPECT_FALSE(exists(folder / "data/LocalStorage/Files")) << "its profile has not changed";
    EXPECT_TRUE(lab->Answer("studio TimeService.Set").contains("error"));
}

}  // namespace
}  // namespace gamelab
