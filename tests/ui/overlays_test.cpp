/*
 * Opens popups, tooltips, menus and dialogs through one UIController and follows them until their
 * objects are gone. NotedPopup writes its hooks into a shared list, which shows the order of
 * states, while counters on the events show that each is raised as often as it should be. The
 * fixture reads the templates, makes the host from them and gives it one collection for its three
 * kinds of lookup. Since closing may take time, tests hold a Ref to an object and look at it again
 * after Play().
 */
#include "platform/stage/camera.h"
#include "ui/popups/screen_place.h"
#include "ui/popups/ui_controller.h"
#include "ui/sounds/sound_manager.h"
#include "widgets_test.h"

namespace ui {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Writes down what happens to it.
class NotedPopup : public PopupController {
public:
    // Static because the host makes the popups from templates. The list outlives a test, so the
    // fixture has to clear it.
    static inline std::vector<std::string> notes;

    // The "-" marks a popup that was given no word.
    void Init(const PopupArgs& args) override { notes.push_back("init " + args.GetStringSafe("word", "-")); }

protected:
    void OnShowing() override { notes.emplace_back("showing"); }
    void OnShown() override { notes.emplace_back("shown"); }
    void OnClosing() override { notes.emplace_back("closing"); }
    void OnClosed() override { notes.emplace_back("closed"); }
};

class OverlaysTest : public WidgetsTest {
protected:
    OverlaysTest() {
        // The type is made known first, so that the templates below can name it.
        platform::ComponentTypes::Add<NotedPopup>();
        NotedPopup::notes.clear();
        // "Moving" is "Still" with clips, so one popup class can be tried with and without
        // animation. The host has a separate container for each kind of overlay, and "Under" lies
        // there to catch taps that get past them.
        Read(R"({
            "Host": {"Rect": {"fill": 0}, "UIController": {}, "parts": {"Under": {"Rect": {"size": [400, 400]}, "PointerTarget": {}},
                "Popups": {"Rect": {"fill": 0}}, "Dialogs": {"Rect": {"fill": 0}},
                "Tooltips": {"Rect": {"fill": 0}}, "Context Menus": {"Rect": {"fill": 0}}}},
            "Still": {"Rect": {"size": [200, 200]}, "NotedPopup": {}},
            "Moving": {"like": "Still", "ClipPlayer": {"clips": "moves"}},
            "Tip": {"Rect": {}, "TooltipController": {}, "parts": {"Text": {"TextView": {"size": 30}}}},
            "Context Menu": {"Column": {"pivot": [0, 1]}, "ContextMenuController": {"item": "Item"}, "parts": {"Items": {"Column": {}}}},
            "Item": {"Rect": {"size": [300, 100]}, "ContextMenuItem": {}, "AnimatedButton": {},
                "parts": {"Name": {"TextView": {"size": 30}}, "Icon": {"SpriteView": {}}}},
            "Talk": {"Rect": {"size": [200, 200]}, "DialogController": {}, "parts": {
                "Text": {"TextView": {"size": 30}}, "Next": {}, "Last": {}, "Skip": {}}}
        })");
        host = &platform::Templates::Make<UIController>("Host", &canvas);
        // One collection answers for popups, tooltips and dialogs alike, so the names in styles
        // must not clash between the kinds.
        host->PopupCollection = host->TooltipCollection = host->DialogStyles = &styles;
        Frame();
    }

    static void Forget() { NotedPopup::notes.clear(); }
    // Gives null when the container has no shade, which is how a test sees that the shade is gone.
    static const Object* ShadeOf(const Object& container) { return container.Child("BackgroundShade"); }
    // To be called only while there is a shade, as the result of ShadeOf() is used without a
    // check.
    double Darkness() const { return ShadeOf(host->PopupContainer())->Find<stage::SpriteView>()->GetColor().a; }

    // "hasty" points to a template that the fixture does not read; the one test that opens it
    // reads it in itself.
    OverlayCollection styles{
        {}, {{"still", "Still"}, {"moving", "Moving"}, {"default", "Tip"}, {"talk", "Talk"}, {"hasty", "Hasty"}}};
    UIController* host;
};

TEST_F(OverlaysTest, APopupGoesThroughItsStates) {
    PopupController& popup = host->ShowPopup("moving", PopupArgs().Add("word", "hello"));
    // Init and OnShowing have both run before ShowPopup returns, with Init first, so a popup knows
    // its arguments when it begins to show. "shown" is still to come, as the clip is running.
    EXPECT_THAT(NotedPopup::notes, ElementsAre("init hello", "showing"));
    EXPECT_THAT(host->ActivePopups(), ElementsAre(&popup));
    EXPECT_EQ(Darkness(), 0);
    // The shade takes the lower place among the siblings, so it lies behind the popup it belongs
    // to.
    EXPECT_LT(ShadeOf(host->PopupContainer())->PlaceAmongSiblings(), popup.GetObject().PlaceAmongSiblings());
    // After 0.35 s the shade has its full 0.8, and after 0.55 s in all the popup has arrived too.
    Play(0.35);
    EXPECT_NEAR(Darkness(), 0.8, 1e-6);
    Play(0.2);
    EXPECT_EQ(popup.State(), PopupState::Shown);

    Forget();
    int closing = 0, closed = 0;
    const auto onClosing = popup.Closing.Subscribe([&] { ++closing; });
    const auto onClosed = popup.Closed.Subscribe([&] { ++closed; });
    // A Ref turns false when its object is destroyed, so it can be asked after the popup has gone,
    // when the plain reference no longer may be used.
    const platform::Ref<Object> object = popup.GetObject();
    popup.Close();
    // The second call must change nothing: both events and both hooks are expected once.
    popup.Close();
    // The object is still there after 0.25 s and gone after 0.35 s.
    Play(0.25);
    ASSERT_TRUE(object);
    Play(0.1);  // until the shade has faded
    EXPECT_FALSE(object);
    EXPECT_THAT(NotedPopup::notes, ElementsAre("closing", "closed"));
    EXPECT_EQ(closing, 1);
    EXPECT_EQ(closed, 1);
    EXPECT_THAT(host->ActivePopups(), IsEmpty());
    EXPECT_FALSE(ShadeOf(host->PopupContainer()));
}

TEST_F(OverlaysTest, APopupWithoutClipsIsThereAtOnce) {
    // Without clips there is nothing to wait for, so showing and shown both happen inside
    // ShowPopup.
    EXPECT_EQ(host->ShowPopup("still").State(), PopupState::Shown);
    EXPECT_THAT(NotedPopup::notes, ElementsAre("init -", "showing", "shown"));
}

TEST_F(OverlaysTest, APopupThatGoesTakesNoMorePresses) {
    PopupController& popup = host->ShowPopup("still");
    int pressed = 0;
    const auto onPress = popup.GetObject().Add<AnimatedButton>().OnClick.Subscribe([&](const auto&) {
        ++pressed;
        popup.Close();
    });
    Frame();
    // Of three taps at the same place the first closes the popup, and the other two must no longer
    // reach its button.
    Pointer::FeedClick(Pixel({}));
    Click({});
    Click({});
    EXPECT_EQ(pressed, 1);
}

// Closes from within OnShowing, that is, while ShowPopup is still at work on it.
class HastyPopup : public PopupController {
    void OnShowing() override { Close(); }
};

TEST_F(OverlaysTest, APopupMayCloseBeforeItIsSeen) {
    platform::ComponentTypes::Add<HastyPopup>();
    Read(R"({"Hasty": {"HastyPopup": {}, "ClipPlayer": {"clips": "moves"}}})");
    PopupController& popup = host->ShowPopup("hasty");
    EXPECT_EQ(popup.State(), PopupState::Closing);
    bool isOver = false;
    // The wait is begun when the popup is already closing. isOver is set by Closed and not by this
    // task, so the test asks only that such a late wait does no harm.
    platform::StartTask(popup.WaitTillClosing());
    const auto onClosed = popup.Closed.Subscribe([&] { isOver = true; });
    Play(0.4);
    EXPECT_TRUE(isOver);
    EXPECT_THAT(host->ActivePopups(), IsEmpty());
}

TEST_F(OverlaysTest, AClosedPopupIsNeverShown) {
    // Closed while its showing clip still runs. "closing" is noted at once and then forgotten, so
    // "closed" alone remains; a "shown" would mean that the interrupted opening had gone on.
    host->ShowPopup("moving").Close();
    Forget();
    Play(1);
    EXPECT_THAT(NotedPopup::notes, ElementsAre("closed"));
}

TEST_F(OverlaysTest, ThoseThatFadeAreClosedAtOnceWithTheOthers) {
    // One popup is already closing and the other is open when everything is closed at once,
    // together with a tooltip and a menu.
    PopupController& fading = host->ShowPopup("moving");
    host->ShowPopup("moving");
    host->ShowTooltip(TooltipRect(Pixel({})), "words");
    host->ShowContextMenu(Pixel({}), {{nullptr, "one"}});
    int closed = 0;
    const auto onClosed = fading.Closed.Subscribe([&] { ++closed; });
    fading.Close();
    Frame();
    Forget();
    host->CloseAll(CloseWay::Immediately);
    Frame();
    // The popup that was fading raises Closed once, not a second time for CloseAll. The list holds
    // no "closed" at all: closing at once runs OnClosing of the open popup but the OnClosed hook
    // of neither.
    EXPECT_EQ(closed, 1);
    EXPECT_THAT(NotedPopup::notes, ElementsAre("closing"));  // the other one
    for (const char* container : {"Popups", "Tooltips", "Context Menus"})
        EXPECT_THAT(host->GetObject().Child(container)->Children(), IsEmpty()) << container;
}

TEST_F(OverlaysTest, AnUnknownNameOpensNothing) {
    EXPECT_THAT([&] { host->ShowPopup("none"); },
                testing::ThrowsMessage<std::invalid_argument>("Unknown popup \"none\"."));
    EXPECT_THAT([&] { host->ShowDialog("words", "none"); },
                testing::ThrowsMessage<std::invalid_argument>("Unknown dialog style \"none\"."));
    // The name is refused before anything is made, so not even a shade is left over.
    EXPECT_THAT(host->PopupContainer().Children(), IsEmpty());
}

TEST_F(OverlaysTest, ACollectionAddsToItsParentAndReplaces) {
    // The first argument names the parent collection. An entry of the child wins over the
    // parent's, and what the child lacks is looked up there. Names are compared with their case,
    // so "Above" finds nothing.
    const OverlayCollection child{"tooltips", {{"default", "Still"}}};
    EXPECT_EQ(*child.Find("default"), "Still");
    EXPECT_EQ(*child.Find("above"), "Tooltip Above");
    EXPECT_FALSE(child.Find("Above"));
}

TEST_F(OverlaysTest, ArgumentsKeepWhatTheyWereGiven) {
    int called = 0;
    PopupArgs args;
    args.Add("moves", 5).Add("name", "Snooze").Add("done", [&] { ++called; });
    args.Get<std::function<void()>>("done")();
    EXPECT_EQ(called, 1);
    // GetValueType gives the fallback for a value of another type, as for "name" below.
    EXPECT_EQ(args.GetValueType("moves", 1), 5);
    EXPECT_EQ(args.GetValueType("name", 1), 1);
    // Get treats the two cases differently: a value of another type gives an empty string, and the
    // fallback is used when the name is missing.
    EXPECT_EQ(args.Get<std::string>("moves", "fallback"), "");
    EXPECT_EQ(args.Get<std::string>("missing", "fallback"), "fallback");
    // A name can be added once. The refused second Add leaves the first value, 5, in place.
    EXPECT_THROW(args.Add("moves", 6), std::logic_error);
    EXPECT_EQ(args.GetValueType("moves", 1), 5);
}

TEST_F(OverlaysTest, ATapBesideReachesWhatLiesBelowOnlyWhenItMay) {
    int below = 0, closed = 0;
    const auto onBelow =
        host->GetObject().Child("Under")->Find<stage::PointerTarget>()->Clicked.Subscribe([&] { ++below; });
    for (const auto taps : {BackgroundShade::Taps::Stay, BackgroundShade::Taps::GoThrough}) {
        // The shade lives for one pass of the loop, so the second does not lie over the first.
        // Both report the tap, which makes 2, but only GoThrough lets it reach "Under", which
        // makes 1.
        BackgroundShade shade(host->PopupContainer(), 0.5, {}, taps);
        const auto onTap = shade.Clicked.Subscribe([&] { ++closed; });
        Frame();
        Click({});
    }
    EXPECT_EQ(below, 1);
    EXPECT_EQ(closed, 2);
}

TEST_F(OverlaysTest, ATooltipStandsWhereItIsToAndFollowsItsWords) {
    int asked = 0;
    // The getter returns a new number at each call, so the text shows how often it was asked: once
    // on showing and once in the frame that follows.
    TooltipController& tip =
        host->ShowTooltip(TooltipRect(Pixel({100, 50}), {0.5, 0}), [&] { return std::to_string(++asked); });
    Frame();
    const auto& words = *tip.GetObject().FindBelow<stage::TextView>();
    EXPECT_EQ(words.Text(), "2");
    // The pivot {0.5, 0} puts the lower edge at y = 50, and half of the height of 150 brings the
    // middle to 125.
    EXPECT_EQ(tip.GetObject().WorldPosition(), Pixel({100, 125}));  // 150 high, above the place
    // The place asked for is near the corner at 960, 540. A tooltip 500 wide and 150 high fits
    // there with its middle 250 and 75 away from the edges.
    Object& atEdge = host->ShowTooltip(TooltipRect(Pixel({900, 540})), "").GetObject();
    // Without a getter the last words stay, so the text is still "2" a frame later.
    tip.SetTextGetter({});
    Frame();
    EXPECT_EQ(words.Text(), "2");
    EXPECT_LT((atEdge.WorldPosition() - Pixel({960 - 250, 540 - 75})).Length(), 1e-6);  // all of it is on the screen
    const platform::Ref<Object> object = atEdge;
    Click({-500, 0});
    EXPECT_FALSE(object);
}

TEST_F(OverlaysTest, AMenuTellsWhatWasChosen) {
    ContextMenuController& menu = host->ShowContextMenu(Pixel({}), {{nullptr, "one"}, {nullptr, "two"}});
    std::string chosen;
    const auto onItem = menu.ItemSelected.Subscribe([&](const ContextMenuVariant& variant, int index) {
        // Name, index and Result() are joined into one string, so "two11" shows that the result is
        // already set when ItemSelected is raised.
        chosen = variant.Name + std::to_string(index) + std::to_string(menu.Result());
    });
    Frame();
    EXPECT_EQ(menu.Result(), -1);
    const platform::Ref<Object> object = menu.GetObject();
    // The menu hangs down and to the right from the middle, its pivot being its upper left corner.
    // With items 100 high the second spans -100 to -200, so -150 hits it.
    Click({100, -150});
    EXPECT_EQ(chosen, "two11");
    EXPECT_FALSE(object);
}

TEST_F(OverlaysTest, ADialogTurnsItsPages) {
    DialogController& dialog = host->ShowDialog({{"first"}, {"second"}}, "talk");
    const Object& object = dialog.GetObject();
    Frame();
    // Before the last page there are Next and Skip. On the last page Last takes the place of Next,
    // and a tap beside the dialog closes it instead of turning the page.
    EXPECT_TRUE(object.Child("Next")->IsActive() && object.Child("Skip")->IsActive());
    EXPECT_FALSE(object.Child("Last")->IsActive());
    Click({-500, 0});  // beside it
    EXPECT_EQ(dialog.CurrentPage(), 1);
    EXPECT_EQ(object.FindBelow<stage::TextView>()->Text(), "second");
    EXPECT_TRUE(object.Child("Last")->IsActive() && !object.Child("Next")->IsActive());
    Click({-500, 0});
    EXPECT_EQ(dialog.State(), PopupState::Closing);
    host->CloseAll(CloseWay::Immediately);  // leaves dialogs alone
    EXPECT_THAT(host->ActiveDialogs(), ElementsAre(&dialog));
    Play(0.4);
    EXPECT_THAT(host->ActiveDialogs(), IsEmpty());
    // A dialog given no pages still gets one, so front() has something to return.
    EXPECT_EQ(host->ShowDialog(std::vector<DialogPage>(), "talk").Pages().front().Text, "NO TEXT");
}

TEST_F(OverlaysTest, NothingStaysBehind) {
    // Counts objects with everything below them. A lambda cannot name itself, so it is handed to
    // itself as the first argument.
    const auto count = [](const auto& self, const std::vector<Object*>& objects) -> std::size_t {
        std::size_t all = objects.size();
        for (const Object* object : objects) all += self(self, object->Children());
        return all;
    };
    SoundManager::Instance();  // else the first sound would make it
    const std::size_t before = count(count, Object::Roots());
    // Everything is closed as soon as it is opened. Shades, containers' children or loose roots
    // left behind would add up over 100 rounds and show in the count.
    for (int i = 0; i < 100; ++i) {
        host->ShowPopup("moving").Close();
        host->ShowDialog("words", "talk").Close();
        host->ShowTooltip(TooltipRect(Pixel({})), "words").Close();
        host->ShowContextMenu(Pixel({}), {{nullptr, "one"}, {nullptr, "two"}}).Close();
        Frame();
    }
    // Gives the last ones time to fade before the count.
    Play(0.5);
    EXPECT_EQ(count(count, Object::Roots()), before);
}

TEST_F(OverlaysTest, ThingsOfTheWorldHaveAPlaceOnTheScreen) {
    // Half the screen is 540 high and shows 5.4 units, so one unit is 100 on the screen. From the
    // middle at 960, 540 the flower at -2, 1 lies 200 to the left and 100 up.
    Object::Make("Eye").Add<stage::Camera>().SetHalfHeight(5.4);
    Object& flower = Object::Make("Flower");
    flower.SetPosition({-2, 1});
    const Vector2 place = WorldToUIPosition(flower, *canvas.Find<stage::Canvas>());
    EXPECT_LT((place - Vector2{960 - 200, 540 + 100}).Length(), 1e-6);
}

}  // namespace
}  // namespace ui
