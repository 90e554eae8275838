/*
 * Checks what the player and the services learn when something goes wrong outside play: logged
 * errors, a disk that can't be written, updates, a lost network and restored progress. The fixture
 * records every question put to the services, and the tests compare those records with the windows
 * that appear. Much of it is about doing things once: one report for several errors, one notice
 * for each failure, and one effect from two presses.
 */
#include <fmt/format.h>

#include "game/databases/db_manager.h"
#include "game/profile/identity.h"
#include "meta/ports/match_port.h"
#include "meta/windows/notices/development_logger.h"
#include "meta/windows/notices/support_line.h"
#include "meta/windows/notices/update_app_manager.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_manager.h"
#include "meta_test.h"
#include "platform/scenes.h"
#include "platform/services/local/stand_in.h"
#include "platform/stage/pointer.h"
#include "platform/stage/sounds.h"
#include "platform/stage/texts.h"
#include "platform/templates.h"
#include "views/button.h"

namespace meta {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

class OutsideTest : public MetaTest {
protected:
    // Joins call and data with a space, so a call "buy" with the data "x" is listed as "buy x".
    // The order is that of the asking.
    std::vector<std::string> AskedOf(std::string_view service) const {
        std::vector<std::string> calls;
        for (const services::Question& question : asked)
            if (question.service == service) calls.push_back(question.call + " " + question.data);
        return calls;
    }

private:
    std::vector<services::Question> asked;
    // Declared after the list it writes to, so it is destroyed first and no question can reach a
    // list that has gone.
    platform::Subscription onAsked =
        services::Asked().Subscribe([this](const services::Question& question) { asked.push_back(question); });
};

TEST_F(OutsideTest, TheFirstErrorIsReportedAndShownOnce) {
    const QuietStart start;
    game::UserData::AdvertisingIdentifier = "an id";
    DevelopmentLogger& logger = DevelopmentLogger::Open();
    // A warning is reported but opens no window. Only the errors below do that.
    platform::LogWarning("half\nasleep");
    EXPECT_THAT(AskedOf("crashes"), ElementsAre(HasSubstr("half\\nasleep")));
    EXPECT_EQ(platform::Scenes::Find<WelcomeDialog>(), nullptr);
    stage::Pointer::SetTargetsOn(false);  // as while the map's cards move
    platform::LogError("fell\nover");
    platform::LogError("again");
    EXPECT_THAT(logger.Errors(), ElementsAre("fell\nover", "again"));
    const auto reports = AskedOf("crashes");
    // One entry is from the warning and three are from the first error. The second error adds
    // none, though the logger still keeps it in its own list.
    ASSERT_THAT(reports, SizeIs(4)) << "two keys and one report";
    // The line break is dropped from the report's text, which joins the two words, whereas the
    // logger keeps it.
    EXPECT_THAT(reports.back(), testing::ContainsRegex("Log: fellover Stack:.*meta_tests"));
    Play(0.1);
    const auto* window = platform::Scenes::Find<WelcomeDialog>();
    ASSERT_NE(window, nullptr);
    EXPECT_TRUE(window->GetObject().Child("Error")->IsActive());
    EXPECT_FALSE(window->GetObject().Child("Way")->IsActive());
    // The error switches pointer targets on again, since otherwise nobody could press the button
    // in its window.
    EXPECT_TRUE(stage::Pointer::AreTargetsOn());
    EXPECT_THAT(window->GetObject().Parent()->Children(), SizeIs(2)) << "the logger's own layer is above all others";

    const Object& card = *logger.GetObject().Child("Card");
    EXPECT_FALSE(card.Child("Paper")->IsActive()) << "what the log says is for developers";
    EXPECT_EQ(card.Child("Version")->Find<stage::TextView>()->Text(),
              fmt::format("v{}\nan id", game::GameSettings::GameVersion().Text()));
    Play(0.7);
    Press(*window->GetObject().Child("Error")->Child("Choice")->Child("Go On"));
    Play(1);
    EXPECT_FALSE(card.IsActive()) << "it goes with the window";
}

TEST_F(OutsideTest, AnErrorBeforeThereIsAProfileIsShownToo) {
    const QuietStart start;
    // Builds the profile anew, so that the error comes before anything has been loaded into it.
    profile.emplace(host);
    DevelopmentLogger::Open();
    Play(0.05);
    platform::LogError("fell over");
    Play(0.1);
    const auto* window = platform::Scenes::Find<WelcomeDialog>();
    ASSERT_NE(window, nullptr);
    EXPECT_EQ(window->GetObject().Child("Error")->Child("Debug Info")->Find<stage::TextView>()->Text(), SupportLine());
    // The support line is put together at each call, so a changed level version shows at its end
    // at once.
    game::GameSettings::SharedManager().launch.cachedLevelsVersion = 9;
    EXPECT_THAT(SupportLine(), testing::EndsWith("lvlv_9")) << "the levels that the game came with";
}

TEST_F(OutsideTest, WhoseDiskIsFullIsToldOnceEachTimeWhenTheBoardRests) {
    // Stands for a running match. While it says that it is busy, the notice has to wait.
    struct : MatchPort {
        void PlayLevel(std::function<double()>) override {}
        bool IsBusy() const override { return isBusy; }
        bool isBusy = true;
    } level;
    const QuietStart start;
    const auto isTold = [] { return platform::Scenes::Find<WelcomeDialog>() != nullptr; };
    // The flag is static and may be left over from an earlier test, so it is cleared before the
    // logger opens.
    DevelopmentLogger::HasToldOfNoSpace = false;
    DevelopmentLogger::Open();
    Play(0.05);
    for (int time = 0; time < 2; ++time) {
        level.isBusy = true;
        // The order matters: the database must be closed and its file removed before a directory
        // can take that name. Setting up then fails because a directory can't be opened as a
        // database.
        game::DBManager::Instance().userDataDB.Close();
        std::filesystem::remove(folder / "UserData.db");
        std::filesystem::create_directory(folder / "UserData.db");  // can't be opened
        game::DBManager::Instance().SetupDB();
        Play(0.5);
        EXPECT_FALSE(isTold());
        level.isBusy = false;
        Play(0.7);
        ASSERT_TRUE(isTold());
        const Object& card = *platform::Scenes::Find<WelcomeDialog>()->GetObject().Child("Error");
        EXPECT_EQ(card.Child("Error Words")->Find<stage::TextView>()->Text(), stage::Texts::Of("error_window_unsaved"));
        Press(*card.Child("Choice")->Child("Go On"));
        // The directory is still in the way during these five seconds, so the silence shows that
        // one failure is told of only once.
        Play(5);
        EXPECT_FALSE(isTold());
        // The empty directory is removed and the database opens again. The second round then
        // counts as a new failure and must be told of anew.
        std::filesystem::remove(folder / "UserData.db");
        game::DBManager::Instance().SetupDB();
        Play(0.1);
    }
}

TEST_F(OutsideTest, AStoreThatFailsIsAskedAgainUntilItAnswers) {
    world.updates.next.fails = true;
    UpdateAppManager& updates = UpdateAppManager::Instance();
    updates.StartCheckAvailableUpdates();
    // Starting twice must not set two checks going, which would double the questions counted
    // below.
    updates.StartCheckAvailableUpdates();
    Play(2.5);
    EXPECT_THAT(AskedOf("updates"), SizeIs(4)) << "one check, once a second";
    world.updates.next = {.value = {.isAvailable = true, .isImmediateAllowed = true}};
    // The settings window is open when the store finally answers, so the update window has to wait
    // until it is closed.
    UIManager::CreateMetaSettings();
    Play(1.5);
    EXPECT_FALSE(UIManager::CreateUpdateAppWindow.Current()) << "the player is reading something else by now";
    UIManager::CreateMetaSettings.Hide();
    Play(0.5);
    const Object* window = UIManager::CreateUpdateAppWindow.Current();
    ASSERT_NE(window, nullptr);

    world.updates.nextUpdate.delay = 0;
    UIManager::CreateUpdateAppWindow.Call("OnRestoreClicked");
    UIManager::CreateUpdateAppWindow.Call("OnRestoreClicked");
    Play(0.1);
    // Counting starts after both presses, so the two further questions in two seconds come from
    // the repeated asking and not from the presses.
    const auto before = AskedOf("updates").size();
    Play(2);
    EXPECT_EQ(AskedOf("updates").size(), before + 2) << "the store's screen comes again and again";
    EXPECT_THAT(errors, IsEmpty()) << "who leaves it has made no mistake";
    EXPECT_EQ(UIManager::CreateUpdateAppWindow.Current(), window);
}

TEST_F(OutsideTest, ANoticeThatClosesTakesNoMorePresses) {
    for (int i = 0; i < 2; ++i) {  // the second time it comes out of the pool
        UIManager::CreateNoInternetPopup();
        Play(0.5);
        const Object& button = UIManager::CreateNoInternetPopup.Current()->FindBelow<views::Button>()->GetObject();
        Press(button);
        Play(0.06);
        ASSERT_TRUE(UIManager::CreateNoInternetPopup.Current()) << "it is still seen";
        // The notice is already closing but can still be seen. A second press that counted would
        // close it twice, and the sound count would exceed the one closing for each round.
        Press(button);
        Play(0.5);
        EXPECT_FALSE(UIManager::CreateNoInternetPopup.Current());
        EXPECT_EQ(std::ranges::count(stage::Sounds::Played(), "Popup closed", &stage::Sounds::Record::name), i + 1);
    }
}

TEST_F(OutsideTest, RestoredProgressStartsTheGameAnew) {
    int starts = 0;
    // Takes the place of the startup scene and only counts how often it is made. Two presses on
    // restore have to give one start.
    platform::Templates::Add("StartupScene", [&](Object&) { ++starts; });
    UIManager::CreateRestoreProgressWindow();
    Play(0.5);
    UIManager::CreateRestoreProgressWindow.Call("OnRestoreClicked");
    UIManager::CreateRestoreProgressWindow.Call("OnRestoreClicked");
    Play(0.1);
    EXPECT_EQ(starts, 1);
    EXPECT_EQ(WindowQueueManager::Instance().CurrentPopup(), nullptr);
}

}  // namespace
}  // namespace meta
