/*
 * Presses, taps and drags buttons with a simulated finger, lets simulated time pass, and checks
 * what clicks, sounds and scales come of it. Button() builds one button from JSON and records the
 * click count of its clicks, so a test reads clicks for what got through and Heard() for what was
 * sounded. Time moves on through Play(), which is why the waits between steps decide the results.
 * The last two tests build other kinds of button themselves and count their events with local
 * counters.
 */
#include "framework/elements/animated_button.h"
#include "ui/widgets/input/animated_button.h"
#include "ui/widgets/input/canvas_group.h"
#include "ui/widgets/input/clickable_sprite.h"
#include "widgets_test.h"

namespace ui {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class ButtonsTest : public WidgetsTest {
protected:
    ButtonsTest() { stage::Sounds::Load(platform::Files::ContentFolder() / "sounds"); }

    // Of 200 x 100 in the middle, below a group.
    AnimatedButton& Button(const std::string& values = "{}") {
        // The values are spliced in as raw JSON, so they must be an object of their own. The
        // button becomes a child of the object with the CanvasGroup, which lets a test reach the
        // group through Parent().
        auto& button = On<AnimatedButton>(R"({"CanvasGroup": {}, "parts": {"Button": {"Rect": {"size": [200, 100]},
            "AnimatedButton": )" + values +
                                          "}}}");
        // The subscription is kept in the fixture because it has to outlast this method; a second
        // call would replace it.
        onClick =
            button.OnClick.Subscribe([this](const PointerEventData& event) { clicks.push_back(event.clickCount); });
        return button;
    }

    std::vector<int> clicks;  // each with its place in a row of taps
    platform::Subscription onClick;
};

TEST_F(ButtonsTest, GivesWayAndSpringsBack) {
    const Object& button = Button().GetObject();
    // At a scale of 0.85 the half width of 100 becomes 85, so a finger at -98 is on the button
    // when it presses and outside it when it lets go.
    Press({-98, 0});
    Play(0.1);
    EXPECT_EQ(button.Scale(), (Vector2{0.85, 0.8}));
    LetGo({-98, 0});  // its edge has shrunk away from under the finger
    EXPECT_THAT(clicks, ElementsAre(1));
    EXPECT_THAT(Heard(), ElementsAre("menu-open"));
    Play(0.4);
    // The way back takes longer than 0.4 s and is over by 0.6 s, when the scale is exactly 1
    // again.
    EXPECT_NE(button.Scale(), (Vector2{1, 1}));
    Play(0.2);
    EXPECT_EQ(button.Scale(), (Vector2{1, 1}));
}

TEST_F(ButtonsTest, IsAtRestWhenItGoesUnderTheFinger) {
    Object& button = Button().GetObject();
    Press({});
    Play(0.1);
    button.SetActive(false);
    // No frame passes between switching off and this check, so the scale has to be put back at
    // once.
    EXPECT_EQ(button.Scale(), (Vector2{1, 1}));
    LetGo({500, 0});
    button.SetActive(true);
    // Nothing of the old press may go on moving the button after it returns.
    Play(0.05);
    EXPECT_EQ(button.Scale(), (Vector2{1, 1}));
}

TEST_F(ButtonsTest, CountsTapsThatFollowQuickly) {
    AnimatedButton& button = Button();
    Click({});
    // A wait of 0.25 s continues the row and one of 0.35 s begins a new one, hence 1, 2, 1.
    Play(0.25);
    Click({});
    Play(0.35);
    Click({});
    EXPECT_THAT(clicks, ElementsAre(1, 2, 1));
    button.UseCustomDoubleTouchTime = true;
    button.CustomDoubleTouchTime = 1;
    // With its own limit of 1 s, a wait of 0.9 s still continues the row.
    Play(0.9);
    Click({});
    EXPECT_EQ(clicks.back(), 2);
}

TEST_F(ButtonsTest, MovesAndSoundsButDoesNothingWhileItsGroupIsOff) {
    AnimatedButton& button = Button();
    auto& group = *button.GetObject().Parent()->Find<CanvasGroup>();
    group.SetInteractable(false);
    Click({});
    EXPECT_THAT(clicks, IsEmpty());
    EXPECT_THAT(Heard(), ElementsAre("menu-open"));

    // A group on the button itself that ignores its parents lifts the ban. The count is 2 because
    // the refused tap already counted in the row.
    button.GetObject().Add<CanvasGroup>().SetIgnoresParentGroups(true);
    Click({});
    EXPECT_THAT(clicks, ElementsAre(2));

    // The tap above was heard, so the record is emptied before the silence of a button that is off
    // is checked.
    stage::Sounds::Reset();
    button.SetOn(false);
    Click({});
    EXPECT_EQ(clicks.size(), 1U);
    EXPECT_THAT(Heard(), IsEmpty());
}

TEST_F(ButtonsTest, FallsBackToASoundThatExists) {
    Button().clickSoundName = "no such clip";
    Click({});
    EXPECT_THAT(Heard(), ElementsAre("button-press"));
}

TEST_F(ButtonsTest, AReleaseCanBeTheClick) {
    Button(R"({"clickOnRelease": true})");
    Press({});
    LetGo({500, 0});
    EXPECT_THAT(clicks, ElementsAre(1));
}

TEST_F(ButtonsTest, OneThatMovesByClipsWaitsForAScroll) {
    auto& button = On<framework::AnimatedButton>(R"({"Rect": {"size": [200, 100]}, "ClipPlayer": {"clips": "moves"},
        "ClipButton": {"drags": "HardButton"}})");
    framework::UiManager manager;
    // Two entries share one type, and the first is the one that counts: 40 is expected below, not
    // 9.
    manager.thresholds = {{framework::DraggableButtonType::HardButton, 40},
                          {framework::DraggableButtonType::HardButton, 9}};
    button.Construct(manager);
    const double usual = Pointer::DragThreshold();
    auto& clips = *button.GetObject().Find<stage::ClipPlayer>();
    int clicked = 0, refused = 0;
    const auto onClicked = button.Clicked.Subscribe([&] { ++clicked; });
    const auto onRefused = button.DisabledClicked.Subscribe([&] { ++refused; });

    Press({});
    EXPECT_EQ(Pointer::DragThreshold(), 40);
    // The press clip waits for the release, since until then the finger may still turn out to be
    // scrolling.
    EXPECT_FALSE(clips.IsPlaying("press"));
    LetGo({});
    EXPECT_EQ(Pointer::DragThreshold(), usual);
    EXPECT_TRUE(clips.IsPlaying("press"));
    Play(0.15);
    EXPECT_TRUE(clips.IsPlaying("released"));

    Press({}, 1);
    LetGo({}, 1);  // not the first finger
    // The parent now takes drags. A move of 60 exceeds the threshold of 40, so the press goes to
    // the parent and is not a click.
    button.GetObject().Parent()->Add<stage::PointerTarget>().SetTakesDrags(true);
    Press({});
    MoveTo({0, 60});  // a list has taken it
    LetGo({0, 60});
    // From here a tap raises DisabledClicked instead of Clicked, which leaves one of each.
    button.SetupInteractable(false, true);
    Click({});
    EXPECT_EQ(clicked, 1);
    EXPECT_EQ(refused, 1);

    // The threshold is shared by all pointers, so a button that vanishes while pressed has to put
    // it back without waiting for a release.
    Press({});
    button.GetObject().SetActive(false);
    EXPECT_EQ(Pointer::DragThreshold(), usual) << "nobody else may have to drag farther";
    LetGo({});
    EXPECT_EQ(refused, 1);
}

TEST_F(ButtonsTest, AThingInTheWorldTakesATapButNoSwipe) {
    auto& thing = On<ClickableSprite>(R"({"SpriteView": {"sprite": "tile"}, "ClickableSprite": {"box": [300, 300]}})");
    int clicked = 0;
    onClick = thing.onClick.Subscribe([&] { ++clicked; });
    // The two tries differ in how far the finger travels: 80 still makes a tap, 120 does not.
    Press({});
    LetGo({80, 0});
    Press({});
    LetGo({120, 0});
    EXPECT_EQ(clicked, 1);
}

}  // namespace
}  // namespace ui
