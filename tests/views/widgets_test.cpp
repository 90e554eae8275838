/*
 * Drives the widgets from the outside and checks what they do. A test reads a JSON layout, builds
 * a Desk with the widget inside it, feeds pointer or key input and runs frames by hand. It then
 * compares the widget's state with its expected value, and often the Desk's record of calls too.
 * Input is only fed at first, so a frame has to run before its effect is checked. Positions in the
 * tests are measured from the middle of the canvas, with y growing upwards.
 */
#include "views/widgets.h"
#include "platform/stage/keys.h"
#include "platform/stage/text_view.h"
#include "views/button.h"
#include "views/drop_down.h"
#include "views/list.h"
#include "views/slider.h"
#include "views/text_field.h"
#include "views/toggle.h"
#include "views_test.h"

namespace views {
namespace {

using platform::FrameLoop;
using stage::Keys;
using stage::Pointer;

// Writes down what the widgets call.
class Desk : public View {
public:
    // In the order of the calls. Tests compare the whole vector, so a call too many fails them
    // just as a missing one does.
    std::vector<Value> heard;

private:
    template <typename T>
    void Hear(const T& value) {
        heard.emplace_back(value);
    }
    // A layout reaches these by name: a widget whose "calls" says "OnNumber" ends up here. The
    // parameter type decides which kind of Value is recorded.
    Operation number{*this, "OnNumber", [this](double value) { Hear(value); }};
    Operation turned{*this, "OnTurned", [this](bool value) { Hear(value); }};
    Operation written{*this, "OnWritten", [this](const std::string& value) { Hear(value); }};
    Operation pressed{*this, "OnPressed", [this] { Hear(std::string("pressed")); }};
};

// Builds one widget per test and turns finger and key gestures into fed input followed by frames.
class WidgetsTest : public ViewsTest {
protected:
    WidgetsTest() {
        AddWidgets();
        platform::ComponentTypes::Add<Desk>();
        Keys::Reset();
    }
    // Builds a Desk around the given parts and returns the first Widget below it. A frame runs
    // first, so tests start with a widget that has already been through one.
    template <typename Widget>
    Widget& On(const std::string& parts, const std::string& others = "") {
        // The first added brace closes "Desk" and the last one the whole object. So others holds
        // further templates beside Desk and has to begin with a comma.
        Read(R"({"Desk": {"Rect": {"fill": 0}, "Desk": {}, "parts": )" + parts + "}" + others + "}");
        desk = &platform::Templates::Make<Desk>("Desk", &canvas);
        Frame();
        return *desk->GetObject().FindBelow<Widget>();
    }

    static void Frame() { FrameLoop::RunFrame(1.0 / 60); }
    static void Click(Vector2 fromMiddle) {
        Pointer::FeedClick(Pixel(fromMiddle));
        Frame();
    }
    // Presses at from and moves in equal steps, one a frame: 85 over 10 frames is 8.5 each. The
    // finger stays down at the end, so a test that needs the release calls LetGo.
    static void Drag(Vector2 from, Vector2 way, int frames = 10) {
        Pointer::FeedDown(Pixel(from));
        for (int i = 1; i <= frames; ++i) {
            Pointer::FeedMove(Pixel(from + way * i / frames));
            Frame();
        }
    }
    static void LetGo(Vector2 fromMiddle) {
        Pointer::FeedUp(Pixel(fromMiddle));
        Frame();
    }
    // All the keys go down and up before the one frame, so the widget has to handle them in the
    // order they were fed, after any text fed just before.
    static void Strike(std::initializer_list<const char*> keys) {
        for (const char* key : keys) {
            Keys::FeedDown(key);
            Keys::FeedUp(key);
        }
        Frame();
    }
    static Vector2 Pixel(Vector2 fromMiddle) { return fromMiddle + Vector2{960, 540}; }

    Desk* desk = nullptr;
};

TEST_F(WidgetsTest, ASliderFollowsTheFinger) {
    // The knob is 60 wide on a track of 400, so its middle travels 340, from -170 to 170.
    auto& slider = On<Slider>(R"({"Volume": {"Rect": {"size": [400, 60]}, "Slider": {"calls": "OnNumber"}, "parts": {
        "Knob": {"Rect": {"size": [60, 60]}}}}})");
    std::vector<double> letGo;
    const auto onLetGo = slider.LetGo.Subscribe([&](double value) { letGo.push_back(value); });
    // Pressed 5 to the right of the knob's middle, which goes from -170 to -85: 85 / 340 = 0.25.
    Drag({-165, 5}, {85, 0});  // the knob stays as far from the finger as it was
    EXPECT_NEAR(slider.Value(), 0.25, 1e-9);
    EXPECT_EQ(std::get<double>(desk->heard.back()), slider.Value());
    EXPECT_TRUE(letGo.empty());
    // Far outside the slider the drag still counts, and the value stops at its upper end, 1.
    LetGo({900, 300});
    EXPECT_THAT(letGo, testing::ElementsAre(1));
    // This misses the knob, now at the right end, so the knob jumps to the finger: (85 + 170) /
    // 340 = 0.75.
    Click({85, 0});
    EXPECT_THAT(letGo, testing::ElementsAre(1, 0.75));

    slider.least = 1, slider.most = 5, slider.isWhole = true;
    slider.SetValue(2.4);
    EXPECT_EQ(slider.Value(), 2);
    desk->heard.clear();
    // 180 / 340 of the way from 1 to 5 is about 3.12, which rounds to 3. Press and release
    // together make a single call.
    Click({10, 0});
    EXPECT_THAT(desk->heard, testing::ElementsAre(Value(3.0)));
}

TEST_F(WidgetsTest, AToggleShowsWhatItIs) {
    auto& toggle = On<Toggle>(R"({"Sound": {"Rect": {"size": [100, 60]}, "Toggle": {"calls": "OnTurned"}, "parts": {
        "On": {}, "Off": {}}}})");
    const Object& on = *toggle.GetObject().Child("On");
    EXPECT_FALSE(on.IsActive());
    Click({});
    EXPECT_TRUE(on.IsActive() && toggle.IsOn() && !toggle.GetObject().Child("Off")->IsActive());
    // Setting it from code calls nothing, so the Desk has heard only the click.
    toggle.SetOn(false);
    EXPECT_THAT(desk->heard, testing::ElementsAre(Value(true)));
}

TEST_F(WidgetsTest, ATextFieldIsWritten) {
    auto& field =
        On<TextField>(R"({"Name": {"Rect": {"size": [300, 60]}, "TextField": {"calls": "OnWritten"}, "parts": {
        "Text": {"at": [-130, 0], "TextView": {"size": 40, "align": "left"}},
        "Hint": {}, "Caret": {}}}})");
    const Object& hint = *field.GetObject().Child("Hint");
    const Object& caret = *field.GetObject().Child("Caret");
    Keys::FeedText("nobody writes");
    Frame();
    EXPECT_TRUE(field.Text().empty() && hint.IsActive() && !caret.IsActive());

    Click({});
    EXPECT_TRUE(!hint.IsActive() && caret.IsActive());
    Keys::FeedText("Аня!");
    // Backspace takes the "!", and two steps left put the caret after the first letter. Cyrillic
    // letters are two bytes each in UTF-8, so steps must go by letters, not bytes.
    Strike({"Backspace", "Left", "Left"});
    Keys::FeedText("н");
    Frame();
    EXPECT_EQ(field.Text(), "Ання");
    Strike({"Home", "Delete", "End"});
    Keys::FeedText(" and all her many friends");
    Frame();
    EXPECT_NEAR(caret.Position().x, 130, 0.01);  // the line has moved on
    EXPECT_TRUE(desk->heard.empty());
    Strike({"Return"});
    EXPECT_THAT(desk->heard, testing::ElementsAre(Value("ння and all her many friends")));
    const Object& line = *field.GetObject().Child("Text");
    EXPECT_NEAR(line.Position().x, -130, 0.01);  // and back to its beginning
    // The line begins at -130, so a click there puts the caret before the first letter.
    Click({-130, 0});
    Keys::FeedText("А");
    Strike({"Return"});
    EXPECT_EQ(field.Text(), "Ання and all her many friends");
    Click({-130, 0});
    Strike({"Delete", "Return"});

    std::string heard;
    const auto hearing = field.Changed.Subscribe([&](const std::string& text) { heard = text; });
    Click({});
    Keys::FeedText("?");
    // Escape gives up the "?" and brings back the text from before the click; Changed reports the
    // restored text.
    Strike({"Escape"});
    EXPECT_EQ(field.Text(), "ння and all her many friends");
    EXPECT_EQ(heard, field.Text());
    field.letters = Letters::Decimal;
    field.most = 4;
    field.SetText("");
    Click({});
    // The "a" is refused, and "-1.5" already fills the four letters allowed, so the rest is
    // dropped.
    Keys::FeedText("-1a.5.77");
    Click({500, 500});  // elsewhere
    EXPECT_EQ(field.Text(), "-1.5");
    EXPECT_EQ(TextField::Writing(), nullptr);
}

// As a keyboard sends them: each key comes before its letter.
TEST_F(WidgetsTest, AChosenNumberIsTypedOver) {
    auto& field = On<TextField>(R"({"Number": {"Rect": {"size": [300, 60]},
        "TextField": {"letters": "Whole", "choosesAll": true}, "parts": {"Text": {"TextView": {}}}}})");
    // Key names of one character double as the text they type; longer names such as "Left Shift"
    // send no text.
    const auto type = [&](std::initializer_list<const char*> keys) {
        for (const std::string key : keys) {
            Keys::FeedDown(key);
            if (key.size() == 1) Keys::FeedText(key);
            Keys::FeedUp(key);
        }
    };
    // Begin chooses all of "24". A letter that fits replaces it, an arrow drops the choice and
    // puts the caret at that end, and neither Shift nor a refused "A" disturbs it.
    const struct {
        std::initializer_list<const char*> keys;
        const char* text;
    } cases[]{{{"4", "2"}, "42"},     {{"Left Shift", "4"}, "4"}, {{"A"}, "24"},
              {{"A", "7"}, "7"},      {{"Backspace", "7"}, "7"},  {{"Delete", "7"}, "7"},
              {{"Left", "7"}, "724"}, {{"Right", "7"}, "247"},    {{"4", "2", "Escape"}, "24"}};
    for (const auto& [keys, text] : cases) {
        field.SetText("24");
        field.Begin();
        type(keys);
        Frame();
        // Copied into strings so that a failure prints the key names rather than pointers.
        EXPECT_EQ(field.Text(), text) << testing::PrintToString(std::vector<std::string>(keys.begin(), keys.end()));
        field.End();
    }
}

TEST_F(WidgetsTest, ATextFieldTakesWholeWordsWithCtrl) {
    auto& field = On<TextField>(R"({"Name": {"Rect": {"size": [300, 60]},
        "TextField": {"keepsOn": true}, "parts": {"Text": {"TextView": {}}}}})");
    field.Begin();
    // Backspace takes a word with the spaces after it, Delete a word with the spaces before it.
    // Left stops at a word's beginning and Right at its end, which is why the last case loses both
    // spaces.
    const struct {
        std::vector<std::string> keys;
        const char* text;
    } cases[]{{{"Backspace"}, "Аня и  "},
              {{"Left", "Left", "Backspace"}, "и  Ада"},
              {{"Left", "Left", "Delete"}, "Аня   Ада"},
              {{"Home", "Right", "Right", "Delete"}, "Аня и"}};
    for (const auto& [keys, text] : cases) {
        // This also has to put the caret at the end, since the case before may have left it
        // elsewhere.
        field.SetText("Аня и  Ада");
        Keys::FeedDown("Left Ctrl");
        for (const std::string& key : keys) Keys::FeedDown(key), Keys::FeedUp(key);
        Keys::FeedUp("Left Ctrl");
        Frame();
        EXPECT_EQ(field.Text(), text) << keys.back();
    }

    bool isEntered = false;
    const auto onEntered = field.Entered.Subscribe([&] { isEntered = true; });
    // With keepsOn a click elsewhere does not end the writing, so Return still reaches the field.
    Click({500, 500});
    Strike({"Return"});
    EXPECT_TRUE(isEntered) << "its window is there for nothing else";
}

TEST_F(WidgetsTest, ADropDownOffersItsOptions) {
    auto& choice = On<DropDown>(R"({"Title": {"at": [0, 0], "Rect": {"size": [200, 60]},
        "DropDown": {"options": ["Guest", "Friend", "Host"], "calls": "OnNumber"}, "parts": {"Label": {"TextView": {}}}}})",
                                R"(,
        "Drop Down List": {"Rect": {"fill": 0}, "parts": {"Panel": {"Rect": {}, "parts": {
            "Opening": {"Rect": {"fill": 0}, "Mask": {}, "Scroll": {}, "parts": {"Options": {"Column": {}}}}}}}},
        "Drop Down Option": {"Rect": {"size": [200, 50]}, "TextView": {}, "Button": {}})");
    const auto& label = *choice.GetObject().Child("Label")->Find<stage::TextView>();
    EXPECT_EQ(label.Text(), "Guest");
    Click({});
    Click({0, -30 - 75});  // the second of three rows below it
    EXPECT_EQ(label.Text(), "Friend");
    EXPECT_THAT(desk->heard, testing::ElementsAre(Value(1.0)));
    Click({});
    // A click beside the list closes it without choosing, so the next click, where the first row
    // was, changes nothing.
    Click({600, 0});
    Click({0, -30 - 25});
    EXPECT_EQ(choice.Chosen(), 1);

    choice.GetObject().Find<Rect>()->anchor = {0.5, 0};  // no room below
    Frame();
    Click({0, -510});
    // The list now opens upwards from the button's top at -480. Its three rows of 50 keep their
    // order, so the first is the topmost, with its middle 125 up.
    Click({0, -480 + 125});
    EXPECT_EQ(choice.Chosen(), 0);

    // Thirty rows of 50 need 1500, more than the canvas is high, so the list has to scroll.
    choice.options.resize(30, "One of many");  // no room on either side
    choice.Choose(29);
    choice.GetObject().Find<Rect>()->anchor = {0.5, 0.4};
    Frame();
    Click({0, -108});
    Click({0, -78 + 25});  // the last one is in sight
    EXPECT_EQ(choice.Chosen(), 29);
    Click({0, -108});
    Pointer::FeedMove(Pixel({0, 300}));
    // Far more than the list's length, so it stops at its beginning, with the second row 75 below
    // the canvas's top.
    Pointer::FeedWheel(100);
    FrameLoop::RunFor(1);
    Click({0, 540 - 75});
    EXPECT_EQ(choice.Chosen(), 1);
}

class ScrollTest : public WidgetsTest {
protected:
    // The rows add up to 900 in a window of 300, which leaves 600 to scroll. At the beginning the
    // button covers y from 150 to -50 and the slider lies below it.
    static constexpr const char* Window =
        R"({"Window": {"Rect": {"size": [400, 300]}, "Mask": {}, "Scroll": {}, "parts": {
        "Rows": {"Column": {}, "parts": {
            "First": {"Rect": {"size": [400, 200]}, "Button": {"calls": "OnPressed"}},
            "Second": {"Rect": {"size": [400, 200]}, "Slider": {}},
            "Third": {"Rect": {"size": [400, 500]}}}}}}})";
};

TEST_F(ScrollTest, GlidesAndComesBackFromItsEnds) {
    auto& scroll = On<Scroll>(Window);
    EXPECT_EQ(scroll.Length(), 600);
    Drag({0, 50}, {0, 90});  // begins on the button, which hears no click
    EXPECT_NEAR(scroll.Place(), 90, 1e-9);
    LetGo({0, 140});
    EXPECT_TRUE(desk->heard.empty());
    // The finger was still moving when it let go, so the place must run on by itself.
    const double atOnce = scroll.Place();
    FrameLoop::RunFor(0.2);
    EXPECT_GT(scroll.Place(), atOnce + 30);

    FrameLoop::RunFor(3);
    const double rest = scroll.Place();
    FrameLoop::RunFor(1);
    EXPECT_EQ(scroll.Place(), rest);
    // Pulled past the beginning the place goes below 0 while the finger holds it, and returns to 0
    // after the release.
    Drag({0, 0}, {0, -500});
    EXPECT_LT(scroll.Place(), 0);
    LetGo({0, -500});
    FrameLoop::RunFor(2);
    EXPECT_EQ(scroll.Place(), 0);

    Click({0, 100});
    EXPECT_EQ(desk->heard.size(), 1U);
    scroll.GoTo(1e9, 0.5);
    FrameLoop::RunFor(0.6);
    EXPECT_EQ(scroll.Place(), 600);
}

TEST_F(ScrollTest, ATapLetsItArrive) {
    auto& scroll = On<Scroll>(Window);
    scroll.GoTo(300);
    scroll.GoTo(600, 0.2);
    Frame();
    // A tap in the middle of the glide must not cut it short.
    Click({0, -100});
    FrameLoop::RunFor(0.3);
    EXPECT_EQ(scroll.Place(), 600);
    scroll.GoTo(0, 0.2);
    Drag({0, -100}, {0, 60});
    FrameLoop::RunFor(0.3);
    EXPECT_GT(scroll.Place(), 400) << "a drag leads it elsewhere";
}

TEST_F(ScrollTest, FollowsTheWheelWhereAFingerWouldMoveIt) {
    auto& scroll = On<Scroll>(Window);
    Pointer::FeedMove(Pixel({0, 50}));
    // Each line adds 120 to the goal, not to the place reached so far, so four quick ones make 480
    // even while it is still gliding.
    for (int line = 0; line < 4; ++line) {  // a line a frame
        Pointer::FeedWheel(-1);
        Frame();
    }
    EXPECT_GT(scroll.Place(), 120);
    FrameLoop::RunFor(0.5);
    EXPECT_EQ(scroll.Place(), 480);
    // Two lines on from 480 would be 720, but the goal is held at 600. One line back therefore
    // gives 480; an unlimited goal would give 600.
    Pointer::FeedWheel(-2);
    Frame();
    Pointer::FeedWheel(1);  // back from the end, beyond which it has not gone
    FrameLoop::RunFor(0.5);
    EXPECT_EQ(scroll.Place(), 480);

    // Made later and as large as the canvas, this target takes the pointer, so the wheel no longer
    // reaches the scroll beneath.
    Object& window = Object::Make("Another Window", &canvas);
    window.Add<stage::PointerTarget>().SetBox({-960, -540, 960, 540});
    Pointer::FeedWheel(1);
    FrameLoop::RunFor(0.5);
    EXPECT_EQ(scroll.Place(), 480);
}

TEST_F(ScrollTest, LeavesSidewaysDragsToWhatTakesThem) {
    auto& scroll = On<Scroll>(Window);
    auto& slider = *scroll.GetObject().FindBelow<Slider>();
    // Mostly sideways, so the slider takes it. Without a knob its travel is the full 400: (100 +
    // 200) / 400 = 0.75.
    Drag({0, -100}, {100, 20});
    LetGo({100, -80});
    EXPECT_EQ(scroll.Place(), 0);
    EXPECT_NEAR(slider.Value(), 0.75, 1e-9);
    // Mostly upwards, so the scroll takes it. The slider must not even jump to the press at 0,
    // which would make it 0.5.
    Drag({0, -100}, {20, 100});
    EXPECT_NEAR(scroll.Place(), 100, 1e-9);
    EXPECT_NEAR(slider.Value(), 0.75, 1e-9);
}

TEST_F(ScrollTest, AFingerThatStopsItPressesNothing) {
    auto& scroll = On<Scroll>(Window);
    scroll.GoTo(300);
    Drag({0, 0}, {0, -60}, 2);
    LetGo({0, -60});
    Frame();
    // This is 10 below the window's top, where the button lies once the place is under 190. The
    // click may only stop the glide.
    Click({0, 140});
    const double stopped = scroll.Place();
    FrameLoop::RunFor(0.5);
    EXPECT_EQ(scroll.Place(), stopped);
    EXPECT_TRUE(desk->heard.empty());
}

TEST_F(WidgetsTest, AListHasOnlyTheRowsThatAreSeen) {
    auto& list = On<List>(R"({"Chat": {"Rect": {"size": [400, 300]}, "Mask": {}, "List": {"gap": 10}}})",
                          R"(, "Line": {"Rect": {"size": [380, 0]}, "TextView": {"size": 30}})");
    // The text is captured by value because a row may be filled long after this call, when it
    // comes into sight.
    const auto say = [](std::string text) {
        return List::Row{"Line", [text](Object& row) { row.Find<stage::TextView>()->SetText(text); }};
    };
    // Captured by reference below, so that filling the row again picks up a new text.
    std::string text499 = "short";
    for (int i = 0; i < 1000; ++i)
        list.Add(i == 499 ? List::Row{"Line", [&](Object& row) { row.Find<stage::TextView>()->SetText(text499); }}
                          : say(i % 2 ? "short" : "a long one that needs more than a line, and then some"));
    Frame();
    EXPECT_GT(list.Height(0), 1.5 * list.Height(1));
    EXPECT_EQ(list.Top(2), list.Height(0) + list.Height(1) + 20);
    const auto countShown = [&] {
        int count = 0;
        for (std::size_t i = 0; i < list.Count(); ++i) count += list.Shown(i) != nullptr;
        return count;
    };
    EXPECT_TRUE(list.Shown(0) && !list.Shown(20));
    EXPECT_LT(countShown(), 10);

    list.GoTo(list.Top(500));
    Frame();
    ASSERT_TRUE(list.Shown(500));
    EXPECT_EQ(list.Shown(500)->Find<stage::TextView>()->Text().substr(0, 6), "a long");
    // The window's top is at 540 + 150, and the row's middle lies half its height below that.
    EXPECT_NEAR(list.Shown(500)->WorldPosition().y, 540 + 150 - list.Height(500) / 2, 0.01);
    EXPECT_LT(countShown(), 10);

    text499 = "now it is this one that needs more than a single line";
    list.FillAgain(499);  // those below move on
    Frame();
    EXPECT_NEAR(list.Top(500) - list.Top(499), list.Height(0) + 10, 0.01);
    // No frame runs after this one: FillAgain has to measure the row at once.
    text499 = "short again";
    list.FillAgain(499);
    EXPECT_EQ(list.Height(499), list.Height(1));
    const double top = list.Top(600);
    list.SetHeight(0, list.Height(0) + 100);
    EXPECT_NEAR(list.Top(600), top + 100, 0.01);
    list.Clear();
    // A row with no fill function and a height of its own shows no object. Its 50 fit into the
    // window's 300, so there is nothing to scroll.
    list.Add({"", nullptr, 50});
    Frame();
    EXPECT_EQ(list.Length(), 0);
    EXPECT_EQ(countShown(), 0);
}

}  // namespace
}  // namespace views
