/*
 * Feeds made-up presses, moves and keys to the stage and checks who is told what, and in which
 * order. Target puts a PointerTarget on an object and writes its events into told; Frame clears
 * told, runs one frame and returns what that frame added, so a test feeds first and calls Frame
 * after. Places fed are screen pixels, while boxes in the world are in units of ten pixels. The
 * last two tests, on links and on quitting, do without the fixture.
 */
#include "platform/stage/camera.h"
#include "platform/stage/canvas.h"
#include "platform/stage/group.h"
#include "platform/stage/links.h"
#include "platform/stage/mask.h"
#include "platform/stage/pointer_target.h"
#include "platform/stage/pointer_targets.h"
#include "platform/stage/right_button.h"
#include "platform/stage/stage_test.h"
#include "platform/stage/text_view.h"

namespace stage {
namespace {

using platform::FrameLoop;
using testing::ElementsAre;
using testing::IsEmpty;

// Writes down what its targets are told.
class Input : public StageTest {
protected:
    void SetUp() override {
        StageTest::SetUp();
        Place({}).Add<Camera>().SetHalfHeight(4.5);
        canvas = &Place({}).Add<Canvas>();
    }

    PointerTarget& Target(std::string name, Object& object) {
        auto& target = object.Add<PointerTarget>();
        // The handler keeps its own copy of the name, as the parameter is gone by the time an
        // event comes.
        onTarget.push_back(target.Happened.Subscribe([this, name](const PointerEvent& event) {
            // Indexed by the phase's number, so the words must stand in the order of the enum.
            static constexpr const char* Phases[]{"down", "drag", "up", "click"};
            told.push_back(name + " " + Phases[static_cast<int>(event.phase)]);
        }));
        return target;
    }

    std::vector<std::string> Frame() {
        told.clear();
        FrameLoop::RunFrame(1.0 / 60);
        return told;
    }

    Canvas* canvas = nullptr;
    std::vector<std::string> told;
    std::vector<platform::Subscription> onTarget;
};

// The centre of the screen, where the world's {0, 0} is seen. A white sprite there covers x from
// 75 to 85, so a press 6 pixels to the side misses it.
constexpr Vector2 Middle{80, 45};

TEST_F(Input, GoesToTheTopmost) {
    auto& piece = Show({}, Red);
    auto& other = Show({}, Red);
    // Both pieces lie at the same place, so the order has to decide between them. The button needs
    // none: what is on the canvas comes before the world.
    piece.SetOrder(1);
    Target("piece", piece.GetObject());
    Target("other", other.GetObject());
    auto& button = Show({}, Red, &canvas->GetObject());
    Target("button", button.GetObject());

    Pointer::FeedClick(Middle);
    EXPECT_THAT(Frame(), ElementsAre("button down", "button up", "button click"));
    button.GetObject().SetActive(false);
    Pointer::FeedClick(Middle);
    EXPECT_THAT(Frame(), ElementsAre("piece down", "piece up", "piece click"));
    Pointer::FeedClick(Middle + Vector2{6, 0});  // beside them
    EXPECT_THAT(Frame(), IsEmpty());
    Pointer::SetTargetsOn(false);
    Pointer::FeedClick(Middle);
    EXPECT_THAT(Frame(), IsEmpty());
}

// The button keeps the press it was told of and hears the release, but gets no click once the veil
// above it takes presses. The next press goes to the veil alone, though the veil has no box and
// the button is its child.
TEST_F(Input, WhoTakesThePressesOfAllBelowAlsoTakesThoseThatHaveBegun) {
    Object& window = Place({});
    PointerTarget& veil = Target("veil", window);
    Target("button", Show({}, Red, &window).GetObject());
    Pointer::FeedDown(Middle);
    EXPECT_THAT(Frame(), ElementsAre("button down"));
    veil.SetTakesPresses(true);
    Pointer::FeedUp(Middle);
    EXPECT_THAT(Frame(), ElementsAre("button up"));
    Pointer::FeedClick(Middle);
    EXPECT_THAT(Frame(), ElementsAre("veil down", "veil up"));
}

// A target switched off during a press still hears "up", so whatever it began on "down" can end;
// only the click is left out.
TEST_F(Input, ClicksNothingThatHasGoneUnderTheFinger) {
    PointerTarget& button = Target("button", Show({}, Red).GetObject());
    Pointer::FeedDown(Middle);
    EXPECT_THAT(Frame(), ElementsAre("button down"));
    button.GetObject().SetActive(false);
    Pointer::FeedUp(Middle);
    EXPECT_THAT(Frame(), ElementsAre("button up"));
}

TEST_F(Input, TellsDragsFromTaps) {
    auto& board = Target("board", Place({}));
    // Left, bottom, right and top in units: 16 x 9 of them, the whole screen.
    board.SetBox({-8, -4.5, 8, 4.5});
    board.SetTakesDrags(true);
    Pointer::FeedDown(Middle);
    Pointer::FeedMove(Middle + Vector2{3, 0});  // a shaky hand
    EXPECT_THAT(Frame(), ElementsAre("board down"));
    Pointer::FeedUp(Middle + Vector2{3, 0});
    EXPECT_THAT(Frame(), ElementsAre("board up", "board click"));

    Pointer::FeedDown(Middle, 1);
    Pointer::FeedMove(Middle + Vector2{30, 0}, 1);
    // The release lies 130 pixels from the press and 160 from the last move, so it brings a second
    // drag before the "up". A press that became a drag ends without a click.
    Pointer::FeedUp({-50, 0}, 1);  // outside: who was pressed gets the release
    EXPECT_THAT(Frame(), ElementsAre("board down", "board drag", "board drag", "board up"));

    Pointer::SetDragThreshold(40);
    Pointer::FeedDown(Middle);
    // 30 pixels were a drag above, but stay below the new threshold of 40 and end in a click.
    Pointer::FeedUp(Middle + Vector2{30, 0});
    EXPECT_THAT(Frame(), ElementsAre("board down", "board up", "board click"));
}

TEST_F(Input, HoldsNothingAnyMoreWhenTheGameWasPutAway) {
    auto& board = Target("board", Place({}));
    board.SetBox({-8, -4.5, 8, 4.5});
    board.SetTakesDrags(true);
    Pointer::FeedDown(Middle);
    RightButton::FeedDown(Middle);
    Frame();
    // The release is told during Raise itself, not in the next frame: told still holds that
    // frame's "board down" and gets "board up" added.
    Screen::Paused().Raise();
    EXPECT_EQ(told.back(), "board up");
    Pointer::FeedMove(Middle + Vector2{30, 0});
    EXPECT_THAT(Frame(), IsEmpty());
    EXPECT_FALSE(Pointer::IsDown() || RightButton::IsDown());
}

TEST_F(Input, LetsAListTakeTheDragFromItsButton) {
    Object& listPlace = Place({}, &canvas->GetObject());
    auto& list = Target("list", listPlace);
    list.SetBox({-900, -500, 900, 500});
    list.SetTakesDrags(true);
    auto& button = Target("button", Place({}, &listPlace));
    button.SetBox({-300, -100, 300, 100});

    Pointer::FeedClick(Middle);
    EXPECT_THAT(Frame(), ElementsAre("button down", "button up", "button click"));
    Pointer::FeedDown(Middle);
    // 20 pixels are past the threshold, and the button takes no drags. It is let go without a
    // click, and the list above it in the tree gets a "down" of its own before the drag. The
    // release is at the place of the last move, so there is just one drag.
    Pointer::FeedMove(Middle + Vector2{0, 20});
    Pointer::FeedUp(Middle + Vector2{0, 20});
    EXPECT_THAT(Frame(), ElementsAre("button down", "button up", "list down", "list drag", "list up"));

    list.SetTakesDrags(false);  // now a click may wander over the button
    Pointer::FeedDown(Middle);
    Pointer::FeedUp(Middle + Vector2{20, 0});
    EXPECT_THAT(Frame(), ElementsAre("button down", "button up", "button click"));
}

TEST_F(Input, ReachesOnlyWhatAllMasksShow) {
    Object& list = Place({}, &canvas->GetObject());
    list.Add<Mask>().SetBox({-600, -100, 600, 100});
    Object& row = Place({0, 80}, &list);
    // The row sits 80 higher, so its mask shows y from -20 to 180, and the list's shows -100 to
    // 100. Both show only x from -300 to 300 and y from -20 to 100: {0, 150} fails the list's
    // mask, {400, 50} the row's. The portrait's box holds all three places.
    row.Add<Mask>().SetBox({-300, -100, 300, 100});
    Target("portrait", Place({}, &row)).SetBox({-900, -900, 900, 900});
    struct Case {
        Vector2 place;
        bool isHit;
    };
    for (const Case& c : {Case{{0, 50}, true}, {{0, 150}, false}, {{400, 50}, false}}) {
        Pointer::FeedClick(canvas->GetObject().ToWorld(c.place));
        // A hit is told as down, up and click, hence 3.
        EXPECT_EQ(Frame().size(), c.isHit ? 3u : 0u);
    }
}

TEST_F(Input, TellsAllThatLiesUnderThePointer) {
    auto& piece = Target("piece", Show({}, Red).GetObject());
    auto& board = Target("board", Place({}));
    board.SetBox({-8, -4.5, 8, 4.5});
    Object& window = Place({}, &canvas->GetObject());
    auto& group = window.Add<Group>();
    auto& title = Target("title", window);
    // The text starts at the middle and runs to the right, so one pixel right of Middle is on the
    // title and one pixel left is not. The target has no box and goes by the text.
    window.Add<TextView>("Shop", TextStyle{.size = 80, .alignX = AlignX::Left});
    EXPECT_THAT(PointerTargets::AllAt(Middle + Vector2{1, 0}), ElementsAre(&title, &piece, &board));
    EXPECT_THAT(PointerTargets::AllAt(Middle - Vector2{1, 0}), ElementsAre(&piece, &board));

    group.SetTakesTouch(false);
    EXPECT_THAT(PointerTargets::AllAt(Middle + Vector2{1, 0}), ElementsAre(&piece, &board));
}

// Counts what its updates see.
struct Watcher : platform::Component {
    // WentDown adds one in the step that first sees a press, IsDown one in each step that finds
    // the key held.
    void Update() override {
        presses += Pointer::WentDown();
        keys += Keys::WentDown("Z");
        held += Keys::IsDown("Z");
    }
    int presses = 0, keys = 0, held = 0;
};

TEST_F(Input, ShowsAPressToOneStep) {
    auto& watcher = Place({}).Add<Watcher>();
    Frame();
    Pointer::FeedDown(Middle);
    Keys::FeedDown("Z");
    // One long frame of three steps: the key is held in all three, but goes down in one.
    FrameLoop::RunFrame(3.0 / 60);
    EXPECT_EQ(watcher.presses, 1);
    EXPECT_EQ(watcher.keys, 1);
    EXPECT_EQ(watcher.held, 3);
    EXPECT_TRUE(Pointer::IsDown());
    Keys::FeedUp("Z");
    Frame();
    Frame();
    // Of the two frames after the release, one still counts the key as held.
    EXPECT_EQ(watcher.held, 4);

    Keys::FeedDown("Z");  // and up before anybody has looked
    Keys::FeedUp("Z");
    Frame();
    Frame();
    // A press shorter than a frame is still held for one step, so it isn't lost.
    EXPECT_EQ(watcher.held, 5);
}

TEST(Links, OpenOnlyPagesAndLetters) {
    std::vector<std::string> opened;
    const auto onOpened = Links::Opened().Subscribe([&](const std::string& address) { opened.push_back(address); });
    // The scheme may be in capitals, and what passes is handed on unchanged. A bare host, a lone
    // "https" and an empty address open nothing.
    for (const char* address : {"https://example.org/help", "HTTP://example.org", "mailto:help@example.org?subject=7",
                                "file:///etc/passwd", "javascript:alert(1)", "example.org", "--help", "https", ""})
        Links::Open(address);
    EXPECT_THAT(opened,
                ElementsAre("https://example.org/help", "HTTP://example.org", "mailto:help@example.org?subject=7"));
}

TEST(ScreenTest, PutsTheGameAwayOnceWhenItQuits) {
    std::string told;
    const auto onPaused = Screen::Paused().Subscribe([&] { told += "paused "; });
    const auto onDraw = FrameLoop::At(platform::FramePhase::BeforeDraw).Subscribe([&] {
        told += "frame ";
        // Quitting lets one more frame run after Paused. That frame quits again, and Paused isn't
        // raised a second time, nor by PutAway below.
        Screen::Quit();
    });
    Screen::Run();
    EXPECT_EQ(told, "frame paused frame ");
    Screen::PutAway(true);
    EXPECT_EQ(told, "frame paused frame ");
}

}  // namespace
}  // namespace stage
