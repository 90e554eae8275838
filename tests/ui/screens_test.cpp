/*
 * Opens screens by name through ScreenManager and checks what comes, what goes and in which order,
 * then does the same for popups that are opened by signals. For the screens, the fixture writes
 * its own names into the shared ScreenManagerConfig and puts the old settings back afterwards;
 * SlowScene notes its loading and unloading in a list shared with the callbacks. For the popups, a
 * SignalBus carries the signal to a PopupManager on the canvas, which has to be told beforehand
 * which popup answers it.
 */
#include "ui/widgets/screens/screen_manager.h"

#include "framework/popups/popup_manager.h"
#include "platform/scenes.h"
#include "platform/shared_settings.h"
#include "platform/stage/camera.h"
#include "ui/widgets/screens/scene_changes.h"
#include "ui/widgets/screens/screen_hooks.h"
#include "views/rect.h"
#include "widgets_test.h"

namespace ui {
namespace {

using platform::Scenes;
using testing::ElementsAre;

// Shared by the scenes and the callbacks of a test, so that their order can be compared. The
// fixture empties it.
std::vector<std::string> notes;

// Takes its time to load, and says goodbye.
class SlowScene : public platform::Component, public IAsyncScreenLoader, public IScreenEventHandler {
public:
    // By saying no it leaves the start to whoever opens the screen, who then calls StartLoading.
    bool IsAsyncLoadingStarted() const override { return false; }
    void StartLoading() override { notes.emplace_back("loading"); }
    // Keeps the new scene loading for 0.3 s, during which the cover has to stay.
    platform::Routine WaitForAsyncLoading() override { co_await platform::Seconds(0.3); }
    void OnScreenEvent(ScreenEvent event) override {
        notes.push_back(event == ScreenEvent::Loaded ? "loaded" : "unloading");
    }
};

class ScreensTest : public WidgetsTest {
protected:
    ScreensTest() {
        notes.clear();
        platform::ComponentTypes::Add<SlowScene>();
        Read(R"({
            "Cover": {"CommonTransition": {}, "ClipPlayer": {"clips": "moves"}},
            "Bare": {"NoAnimationTransition": {}},
            "Old": {"SlowScene": {}, "parts": {"Eye": {"SceneCamera": {}}}},
            "New": {"SlowScene": {}, "parts": {"Eye": {"SceneCamera": {}}}},
            "Blind": {},
            "Card": {}
        })");
        config.DefaultTransition = "cover";
        config.Transitions = {{"cover", {"Cover"}}, {"bare", {"Bare"}}};
        // "new" and "beside" lead to the same scene and differ in Exclusive: the first replaces
        // the present scene, the second joins it. "gone" and "lost card" have a scene and a parent
        // that do not exist.
        config.Screens = {
            {"new", {.SceneName = "New", .Exclusive = true}},
            {"beside", {.SceneName = "New"}},
            {"blind", {.SceneName = "Blind", .Exclusive = true}},
            {"gone", {.SceneName = "No Such Scene", .Exclusive = false}},
            {"card", {ScreenType::Prefab, ScreenPrefabParentType::Custom, "Canvas", "", false, "Card"}},
            {"lost card", {ScreenType::Prefab, ScreenPrefabParentType::Custom, "Nowhere", "", false, "Card"}}};
        // The scene that is present when a test begins.
        platform::Templates::Make("Old");
        Frame();
    }
    ~ScreensTest() override { config = before; }

    ScreenManagerConfig& config = platform::Settings<ScreenManagerConfig>();
    // Copied when the members are made, before the constructor's body changes the settings. It is
    // initialized from config, so it has to stay below it.
    ScreenManagerConfig before = config;
};

TEST_F(ScreensTest, ASceneTakesThePlaceOfAnotherUnderCover) {
    std::vector<double> progress;
    platform::Subscription onProgress;
    // The test makes the worker itself, so that it can subscribe before the first progress is
    // told. The subscription is kept outside the lambda, or it would end with the call.
    const auto make = [&](const ScreenObject& screen) {
        auto worker = std::make_unique<CommonTransitionWorker>(screen);
        onProgress = worker->OnProgressChanged.Subscribe([&](double, double now) { progress.push_back(now); });
        return worker;
    };
    ScreenManager::OpenScreen("new", {}, make, [] { notes.emplace_back("covering"); });
    // After 0.4 s the cover is still closing and the old scene is untouched. By 0.7 s the old
    // scene has said goodbye and gone, and the new one loads behind the cover.
    Play(0.4);
    EXPECT_THAT(notes, ElementsAre("covering"));
    EXPECT_TRUE(Scenes::Named("Old"));
    Play(0.3);
    EXPECT_THAT(notes, ElementsAre("covering", "unloading", "loading"));
    EXPECT_FALSE(Scenes::Named("Old"));
    EXPECT_TRUE(Scenes::Named("Cover"));
    Play(0.8);
    EXPECT_EQ(notes.back(), "loaded");
    EXPECT_EQ(ActiveScene(), Scenes::Named("New"));
    EXPECT_FALSE(Scenes::Named("Cover"));
    EXPECT_EQ(progress.front(), 0);
    // The comparison is exact, and 0.8 - 0.1 is not the same double as 0.7.
    EXPECT_THAT(std::vector(progress.end() - 3, progress.end()), ElementsAre(0.8 - 0.1, 0.8, 1));
}

TEST_F(ScreensTest, TheOldCameraStaysUntilThereIsANewOne) {
    // Taken before the second scene with an "Eye" is opened, so it means the old camera and not
    // one found later by name.
    const platform::Ref<Object> eye = Scenes::Named("Eye");
    ScreenManager::OpenScreen("blind", "bare");
    Play(0.2);
    EXPECT_FALSE(Scenes::Named("Old"));
    // "Blind" brings no camera, so the old one outlives the scene it came with.
    EXPECT_TRUE(eye);
    ScreenManager::OpenScreen("beside", "bare");
    Play(0.5);
    EXPECT_TRUE(Scenes::Named("Blind") && Scenes::Named("New"));
    EXPECT_EQ(ActiveScene(), Scenes::Named("New"));
}

TEST_F(ScreensTest, ATemplateComesIntoThePresentScene) {
    ScreenManager::OpenScreen("card", "bare");
    ScreenManager::OpenScreen("lost card", "bare");
    Play(0.1);
    EXPECT_TRUE(canvas.Child("Card"));
    // A missing parent is reported, but the card is made all the same: it is the one "Card" among
    // the roots, while the other hangs below the canvas.
    EXPECT_THAT(lines, ElementsAre("Failed to find custom parent with name \"Nowhere\""));
    EXPECT_EQ(std::ranges::count(Object::Roots(), "Card", &Object::Name), 1);
}

TEST_F(ScreensTest, WhatFailsIsUncoveredAgain) {
    // Unknown names throw at once, before anything is covered. A missing scene comes to light
    // during the transition, so it is reported as a line; the old scene stays and the cover has to
    // go.
    EXPECT_THROW(ScreenManager::OpenScreen("no such screen"), std::out_of_range);
    EXPECT_THROW(ScreenManager::OpenScreen("new", "no such transition"), std::out_of_range);
    ScreenManager::OpenScreen("gone");
    Play(1.5);
    EXPECT_THAT(lines, ElementsAre("there is no scene named No Such Scene"));
    EXPECT_TRUE(Scenes::Named("Old"));
    EXPECT_FALSE(Scenes::Named("Cover"));
}

// ---- Popups of the framework

struct WakeUpSignal {};
class WakeUpPopup : public framework::SignalPopup<WakeUpSignal> {
public:
    WakeUpPopup() { closeFromTapOnBack = true; }
};
// Not registered with the manager, for the test of an unknown popup.
class NobodysPopup : public framework::SignalPopup<WakeUpSignal> {};

class SignalsTest : public WidgetsTest {
protected:
    SignalsTest() {
        platform::ComponentTypes::Add<WakeUpPopup>();
        Read(R"({"Wake Up": {"Rect": {}, "WakeUpPopup": {}, "parts": {
            "Background": {"Rect": {"fill": 0}, "SpriteView": {"sprite": "tile"}}, "Content": {}}}})");
        canvas.Add<views::Rect>();
        // The manager gets its bus first. Know ties the popup class to its template, and the
        // declaration ties the signal to the popup; a signal that is not declared throws when it
        // is fired.
        popups.Construct(bus);
        popups.Know<WakeUpPopup>("Wake Up");
        popups.DeclareShowPopUpSignal<WakeUpSignal, WakeUpPopup>();
    }

    framework::SignalBus bus;
    framework::PopupManager& popups = canvas.Add<framework::PopupManager>();
};

TEST_F(SignalsTest, EachSignalOpensAPopupUntilItIsHidden) {
    // Two signals make two popups; the one that is open is not used again.
    bus.Fire<WakeUpSignal>();
    bus.Fire<WakeUpSignal>();
    Play(0.3);
    ASSERT_EQ(popups.SpawnedCount(), 2U);
    const Object& upper = *canvas.Children().back();
    EXPECT_EQ(upper.Child("Content")->Scale(), (Vector2{1, 1}));
    EXPECT_NEAR(upper.Child("Background")->Find<stage::SpriteView>()->GetColor().a, 0.3921, 1e-4);
    // Lands on the background of the upper popup, which closes on such a tap. The lower one must
    // not take the same tap.
    Click({});
    Play(0.3);
    EXPECT_EQ(popups.SpawnedCount(), 1U);
    bus.Fire<WakeUpSignal>();
    // HideAll also has to reach the popup that was opened just before and is still appearing.
    popups.HideAll();
    Play(0.3);
    EXPECT_EQ(popups.SpawnedCount(), 0U);
}

TEST_F(SignalsTest, WhatNobodyKnowsIsAFault) {
    EXPECT_EQ(popups.ShowPopup<NobodysPopup>(WakeUpSignal()), nullptr);
    EXPECT_THAT(lines, ElementsAre("Cannot find popup NobodysPopup for signal WakeUpSignal"));
    struct StrangeSignal {};
    EXPECT_THROW(bus.Fire<StrangeSignal>(), std::logic_error);
}

}  // namespace
}  // namespace ui
