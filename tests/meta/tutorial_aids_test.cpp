/*
 * Checks the helpers that guide a player: the highlight that leaves one thing pressable, the
 * pointing finger, the tooltips and the circle for a held press, and with them the volume sliders
 * of the settings. Most are made through UIManager over an object of the scene and then watched
 * while time passes. Handles returned by UIManager turn false when their object has gone, and many
 * checks rest on that. The order in which windows are opened matters, since a later one lies over
 * an earlier one.
 */
#include "meta/ports/action_bus.h"
#include "meta/windows/ui_manager.h"
#include "meta_test.h"
#include "platform/preferences.h"
#include "platform/stage/group.h"
#include "platform/stage/pointer.h"
#include "platform/stage/pointer_target.h"
#include "platform/stage/sprite_view.h"
#include "platform/templates.h"
#include "views/button.h"

namespace meta {
namespace {

using testing::ElementsAre;

class TutorialAidsTest : public MetaTest {
protected:
    // Null when no tooltip is shown.
    static const Object* Hint() { return UIManager::Tooltip.Current(); }
    UIManager& ui = UIManager::Instance();
};

TEST_F(TutorialAidsTest, OnlyTheHighlightedThingCanBePressed) {
    UIManager::CreateMetaSettings();
    UIManager::CreateNoInternetPopup();
    Play(0.5);
    const Object& popup = *UIManager::CreateNoInternetPopup.Current();
    Object& button = popup.FindBelow<views::Button>()->GetObject();
    Object& other = *popup.Child("Body")->Child("Card")->Child("Who");
    // Something that takes presses has to be highlighted first, so that the press on the button
    // fails because of the highlight and not for want of a target.
    other.Add<stage::PointerTarget>();
    ui.CreateTutorialPanel(other, TutorialMaskType::Circle, 0.7, 0.85);
    Play(0.1);
    Press(button);
    Play(0.3);
    EXPECT_NE(UIManager::CreateNoInternetPopup.Current(), nullptr);
    // The same press that did nothing before now has to close the popup, as the highlight has
    // moved to the button itself.
    ui.CreateTutorialPanel(button, TutorialMaskType::Square, 1.1, 1.25);
    Play(0.1);
    Press(button);
    Play(0.3);
    EXPECT_EQ(UIManager::CreateNoInternetPopup.Current(), nullptr);
}

// Whoever opens a window meanwhile can use it, and is led on when it has gone.
TEST_F(TutorialAidsTest, AHighlightGivesWayToWhatLiesOverItsThing) {
    const auto popup = UIManager::CreateNoInternetPopup();
    Object& button = popup->FindBelow<views::Button>()->GetObject();
    // Opened after the popup, so it covers the button that is highlighted next.
    const auto settings = UIManager::CreateMetaSettings();
    Play(0.5);
    ui.CreateTutorialPanel(button, TutorialMaskType::Square, 1.1, 1.25);
    ui.ShowClickEffect(button, false);
    // Held through the whole test: the panel is expected to fade out and come back as the same
    // object, not to be made anew.
    const Object& panel = *UIManager::TutorialPanel.Current();
    const auto darkness = [&] { return panel.FindBelow<stage::SpriteView>()->GetColor().a; };
    const stage::Group* finger = nullptr;
    // The finger is found by its object's name among the direct children of the windows' parent,
    // as ShowClickEffect is not asked for a handle here.
    for (const Object* window : ui.WindowsParent().Children())
        if (window->Name() == "Click Effect") finger = window->Find<stage::Group>();
    ASSERT_TRUE(finger);
    // Both the dark panel and the finger must be fully transparent by now, since the settings
    // cover their button.
    Play(0.6);
    EXPECT_EQ(darkness(), 0);
    EXPECT_EQ(finger->GetColor().a, 0);
    // Proves that the faded highlight no longer catches presses. Once the settings are gone, panel
    // and finger come back by themselves.
    Press(*settings->Child("Body")->Child("Card")->Child("Close"));
    Play(1);
    EXPECT_FALSE(settings) << "it could be closed";
    EXPECT_GT(darkness(), 0.4);
    EXPECT_EQ(finger->GetColor().a, 1);
    const auto& word = *button.FindBelow<stage::TextView>();
    // The bounds are in the word's own space, so its right edge is turned into world coordinates
    // before it is compared with the finger.
    EXPECT_GT(finger->GetObject().WorldPosition().x, word.GetObject().ToWorld({word.Bounds().right, 0}).x)
        << "its word can be read";
}

TEST_F(TutorialAidsTest, ATooltipWaitsBehindAHighlightAndMakesWayForTheNext) {
    Object& anything = room->CenterPoint();
    ui.CreateTutorialPanel(anything, TutorialMaskType::Square, 1, 1);
    // While a highlight is up, a tooltip with these flags is refused and the handle is empty. With
    // the flags of the next call it is made all the same.
    EXPECT_FALSE(ui.CreateTooltipDialog("loading_hint_1", false, true, 0));
    const auto first = ui.CreateTooltipDialog("loading_hint_1", true, false, 0);
    Play(1);
    Press(*first);
    Play(0.5);
    EXPECT_EQ(Hint(), &*first) << "a tap does not close it";
    // The first tooltip must be gone 0.4 seconds after this call. The last argument is the time it
    // stays: at 1.9 seconds it is still there, at 2.9 it has gone. The first one was given 0 and
    // outlasted 1.5 seconds.
    const auto second = ui.CreateTutorialTooltipDialog("loading_hint_2", true, true, TooltipPosition::Top, 2);
    Play(0.4);
    EXPECT_FALSE(first);
    Play(1.5);
    EXPECT_TRUE(second);
    Play(1);
    EXPECT_FALSE(second);
}

TEST_F(TutorialAidsTest, HighlightsFindTheirThingByName) {
    std::vector<std::string> actions;
    const auto onAction = ActionBus::Happened.Subscribe([&](auto name, const auto&) { actions.emplace_back(name); });
    // Without room layers these two calls find nothing. They must not raise an action either,
    // because the exact list at the end has room only for those of the later call.
    UIManager::HighlightMenuInRoom();
    ui.HighlightPlayButton();
    EXPECT_EQ(UIManager::TutorialPanel.Current(), nullptr) << "there is no room yet";
    Object& hud = Object::Make("Hud", &ui.WindowsParent());
    Object& play = Object::Make("Play Button", &hud);
    // Starts hidden, so the check that it is active shows that highlighting also switches the
    // button on.
    play.SetActive(false);
    // From here on names can be looked up below the hud, and the call that did nothing before
    // takes effect.
    ui.SetRoomLayers({.windowsParent = ui.WindowsParent(), .uiRoomParent = hud});
    ui.HighlightPlayButton();
    EXPECT_TRUE(play.IsActive());
    EXPECT_THAT(actions, ElementsAre("tutorialHighlight", "onPlayBtnHighlighted"));
}

TEST_F(TutorialAidsTest, ASecondWishForTheHoldCircleOnlyTakesTheFirstAway) {
    // The circle is made from a template of this name; an empty one will do, since only its place
    // and its life are checked.
    platform::Templates::Add("Edit Mode Progress Circle", [](Object&) {});
    int stopped = 0;
    Object& thing = room->CenterPoint();
    stage::Pointer::FeedMove({960, 800});
    Play(0.1);
    const auto circle = ui.CreateEditProgressCircle(thing, [&] { ++stopped; });
    EXPECT_EQ(circle->Position(), (Vector2{0, 270})) << "never higher";
    EXPECT_TRUE(ui.IsCurrentSpriteDetector(thing));
    // With a circle already up, this call removes it, reports one stop and returns nothing. Both
    // callbacks raise the same counter, so the test fixes how many run, not which. The third call
    // finds no circle and makes one again.
    EXPECT_FALSE(ui.CreateEditProgressCircle(thing, [&] { ++stopped; }));
    EXPECT_FALSE(circle);
    EXPECT_EQ(stopped, 1);
    EXPECT_TRUE(ui.CreateEditProgressCircle(thing, [&] { ++stopped; }));
}

TEST_F(TutorialAidsTest, TheVolumesAreKept) {
    // Stored before the window opens, so the icon must be right from the start and not only after
    // a change.
    platform::Preferences::SetNumber("music", 0);
    UIManager::CreateMetaSettings();
    Play(0.5);
    const Object& paper = *UIManager::CreateMetaSettings.Current()->Child("Body")->Child("Card")->Child("Paper");
    const auto shows = [&](const char* row) {
        return paper.Child(row)->Child("Icon")->Find<stage::SpriteView>()->GetSprite()->name;
    };
    EXPECT_EQ(shows("Sound"), "sound_on");
    EXPECT_EQ(shows("Music"), "music_off");
    const Object& knob = *paper.Child("Sound")->Child("Slider")->Child("Knob");
    stage::Pointer::FeedDown(knob.WorldPosition());
    // Pulls the knob far enough to the left to reach the end of its slider, where the value is
    // exactly 0.
    stage::Pointer::FeedMove(knob.WorldPosition() - Vector2{600, 0});
    stage::Pointer::FeedUp(knob.WorldPosition() - Vector2{600, 0});
    Play(0.1);
    // The fallback is 1, so reading 0 proves that the value was really stored.
    EXPECT_EQ(platform::Preferences::Number("sound", 1), 0);
    EXPECT_EQ(shows("Sound"), "sound_off");
}

}  // namespace
}  // namespace meta
