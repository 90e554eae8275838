/*
 * Times the loading curtain and the app loader by playing frames and noting when their callbacks
 * come. The curtain closes in 5 * 0.12 = 0.6 seconds, opens in 1.5 times that, 0.9, and stays for
 * half a second more before it is switched off. The loader is a screen of its own, which follows
 * the progress upwards and leaves after it reaches 100.
 */
#include "meta/windows/entrance/app_loader_screen.h"
#include "meta/windows/entrance/loading_screen.h"
#include "meta/windows/ui_manager.h"
#include "meta_test.h"
#include "platform/clock.h"
#include "platform/stage/group.h"
#include "platform/stage/pointer_target.h"

namespace meta {
namespace {

using testing::DoubleNear;

constexpr double Frame = 1.0 / 60;
constexpr double Strips = 5;  // that a screen of 1920 x 1080 shows
constexpr double StripTime = 0.12;

class LoadingTest : public MetaTest {
protected:
    // Returns a callback that notes how many seconds from now it is called.
    std::function<void()> NoteTime(double& time) {
        // The start is taken when the callback is made. The result goes through a reference, so
        // the variable must outlive the callback.
        return [&time, start = platform::Clock::Now()] { time = platform::Clock::Now() - start; };
    }
    UIManager& ui = UIManager::Instance();
};

TEST_F(LoadingTest, TheCurtainTellsWhenItIsClosedAndWhenItIsOpen) {
    double closed = 0, open = 0;
    ui.CreateLoadingScreen().Show(NoteTime(closed));
    Play(2);
    // Callbacks come on a frame, so the time may be off by up to two of them.
    EXPECT_THAT(closed, DoubleNear(Strips * StripTime, 2 * Frame));
    // Keeps hold of this curtain so that it can be watched after the hiding has begun.
    const platform::Ref curtain(ui.CreateLoadingScreen().GetObject());
    EXPECT_THAT(ui.HideLoadingScreen(NoteTime(open)), DoubleNear(Strips * StripTime * 1.5 + 0.5, 1e-6));
    // Stops at 1.3 seconds: the curtain has been open since 0.9 but isn't switched off until 1.4,
    // which the next 0.2 seconds pass.
    Play(Strips * StripTime * 1.5 + 0.4);
    EXPECT_THAT(open, DoubleNear(Strips * StripTime * 1.5, 2 * Frame));
    EXPECT_TRUE(curtain->IsActive());
    EXPECT_FALSE(curtain->Child("Gradient")->Find<stage::PointerTarget>()->IsOn()) << "what can be seen answers";
    Play(0.2);
    EXPECT_FALSE(curtain->IsActive());
    EXPECT_EQ(ui.HideLoadingScreen(), 0) << "there is none";
}

TEST_F(LoadingTest, WhoeverClosesTheCurtainIsTold) {
    int told = 0;
    ui.CreateLoadingScreen().Show([&] { ++told; });
    ui.CreateLoadingScreen().Show([&] { ++told; });
    Play(1);
    EXPECT_EQ(told, 2);
    // A curtain that is already closed answers within 0.1 seconds instead of the 0.6 that closing
    // takes.
    ui.CreateLoadingScreen().Show([&] { ++told; });
    Play(0.1);
    EXPECT_EQ(told, 3) << "it is closed already";
}

TEST_F(LoadingTest, AnOldCurtainDoesNotTakeTheNewOneWithIt) {
    ui.CreateLoadingScreen().Show();
    Play(1);
    ui.HideLoadingScreen();
    // One second of the old curtain's 1.4 has passed, so its end falls into the life of the new
    // one.
    Play(1);
    ui.CreateLoadingScreen().Show();  // while the old one still goes
    Play(1);
    bool isOpen = false;
    EXPECT_GT(ui.HideLoadingScreen([&] { isOpen = true; }), 0);
    Play(2);
    EXPECT_TRUE(isOpen);
}

TEST_F(LoadingTest, TheLoaderNeverGoesBackAndGoesWhenAllIsReady) {
    QuietStart start;
    AppLoaderScreen& loader = AppLoaderScreen::Open();
    const auto& bar = *loader.GetObject().Child("Bar")->Child("Fill")->Find<stage::SpriteView>();
    const auto& hint = *loader.GetObject().Child("Hint")->Find<stage::TextView>();
    EXPECT_EQ(hint.Text(), "") << "the player's language isn't known yet";
    loader.SetProgress(60);
    // The lower value must be ignored, so the bar stays at 0.6.
    loader.SetProgress(50);
    Play(0.3);
    EXPECT_EQ(bar.GetFill(), 0.6);
    const std::string first = hint.Text();
    Play(0.3);
    // Waits at most 5 * 3 = 15 seconds and stops as soon as the hint changes.
    for (int i = 0; i < 5 && hint.Text() == first; ++i) Play(3);
    EXPECT_NE(hint.Text(), first);

    loader.SetProgress(100);
    // Reaching 100 a second time must do no harm.
    loader.SetProgress(100);
    Play(0.1);
    EXPECT_TRUE(start.isLoaded);
    EXPECT_EQ(hint.Text(), "");
    Play(0.1);
    EXPECT_FALSE(loader.GetObject().Find<stage::Group>()->TakesTouch()) << "the sun can be seen";
    Play(0.4);
    EXPECT_EQ(AppLoaderScreen::Instance(), nullptr);
}

}  // namespace
}  // namespace meta
