/*
 * Drags elements and scroll windows with a simulated finger and checks where they end up and whom
 * they tell. The tests of DraggableElement splice their settings into one JSON prefix.
 * ScrollRectTest sets two scroll windows side by side, so that drags can be made on one and looked
 * for in the other, and can also hand a window its drag events directly, without any finger.
 */
#include "ui/widgets/input/custom_scroll_rect.h"
#include "ui/widgets/input/draggable_element.h"
#include "widgets_test.h"

namespace ui {
namespace {

using DragsTest = WidgetsTest;

// Left open on purpose: a test appends the element's settings and the closing brace.
constexpr const char* Toy = R"({"Rect": {"size": [100, 100]}, "DraggableElement": )";

TEST_F(DragsTest, FollowsTheFingerAlongItsWays) {
    auto& toy = On<DraggableElement>(Toy + std::string(R"({"horizontal": false}})"));
    std::vector<std::string> told;
    const auto onStart = toy.OnSwipeStart.Subscribe([&](const auto&) { told.push_back("start"); });
    const auto onEnd = toy.OnSwipeEnd.Subscribe([&](const auto&) { told.push_back("end"); });
    Press({30, 20});
    MoveTo({130, 120});
    MoveTo({150, 220});
    // The toy keeps the offset at which it was taken: from 20 to 220 the finger has gone 200. Its
    // way of 120 to the side is dropped, as horizontal is off.
    EXPECT_EQ(toy.GetObject().Position(), (Vector2{0, 200}));
    toy.SetInteractableSelf(false);  // it still follows, but tells nobody
    LetGo({150, 230});
    EXPECT_EQ(toy.GetObject().Position(), (Vector2{0, 210}));
    EXPECT_THAT(told, testing::ElementsAre("start"));
}

TEST_F(DragsTest, ComesSoftlyBehind) {
    auto& toy = On<DraggableElement>(Toy + std::string(R"({"smooth": 0.5}})"));
    Press({});
    MoveTo({100, 0});
    LetGo({100, 0});
    // The finger is gone, yet the toy is still on its way. It has to arrive at exactly 100 by
    // itself.
    Play(0.2);
    EXPECT_GT(toy.GetObject().Position().x, 10);
    EXPECT_LT(toy.GetObject().Position().x, 90);
    Play(5);
    EXPECT_EQ(toy.GetObject().Position(), (Vector2{100, 0}));
}

class ScrollRectTest : public WidgetsTest {
protected:
    // A tall content in a window 300 high, beside one more.
    ScrollRectTest() {
        // The X is a placeholder that at() replaces in a copy, so it has to be the first capital X
        // in the text. The content is 900 high in a window of 300.
        const std::string window =
            R"({"at": [X, 0], "Rect": {"size": [300, 300]}, "CustomScrollRect": {}, "parts": {"All": {"Rect": {"size": [300, 900]}}}})";
        const auto at = [&](const char* x) { return std::string(window).replace(window.find('X'), 1, x); };
        Object& root =
            On<views::Rect>(R"({"Rect": {"fill": 0}, "parts": {"One": )" + at("0") + ", \"Other\": " + at("400") + "}}")
                .GetObject();
        // The windows are 300 wide and 400 apart, so a press in the middle lands on the first one
        // and cannot touch the other.
        one = root.Child("One")->Find<CustomScrollRect>();
        other = root.Child("Other")->Find<CustomScrollRect>();
    }
    // Here y is where the finger is and moved is the step it reports. They are given apart so that
    // a test can let them disagree.
    static stage::PointerEvent At(double y, double moved) {
        return {stage::PointerPhase::Drag, 0, Pixel({0, y}), Pixel({}), {0, moved}};
    }

    CustomScrollRect* one;
    CustomScrollRect* other;
};

TEST_F(ScrollRectTest, HandsItsDragsToAnother) {
    one->SetEventTarget(other->GetObject());
    Press({});
    MoveTo({0, 100});
    EXPECT_EQ(one->Place(), 0);
    EXPECT_NEAR(other->Place(), 100, 1e-9);
}

TEST_F(ScrollRectTest, IsMovedByWhatLiesInFront) {
    int moves = 0;
    const auto onMove = one->OnMove.Subscribe([&] { ++moves; });
    // The calls keep the order of a real drag: initialize, begin, drag, end.
    one->DispatchOnInitializeDrag(At(0, 0));
    one->DispatchOnBeginDrag(At(0, 0));
    one->DispatchOnDrag(At(100, 100));
    EXPECT_NEAR(one->Place(), 100, 1e-9);
    one->DispatchOnEndDrag(At(120, 0));  // farther than the last drag: that way counts, and the drag ends a step later
    EXPECT_NEAR(one->Place(), 120, 1e-9);
    // The places 100 and 120 were reached within one frame, and together they raise OnMove once.
    Frame();
    EXPECT_EQ(moves, 1);
    Play(5);
    EXPECT_GT(one->Place(), 120);  // it has glided on
    // After 5 s the glide has come to rest, and a window at rest must raise no more OnMove.
    const int ended = moves;
    Play(0.1);
    EXPECT_EQ(moves, ended);
}

TEST_F(ScrollRectTest, LeavesDragsToTheOneAround) {
    one->SetInteractable(false);
    Press({});
    MoveTo({0, 100});
    Play(0.1);
    EXPECT_EQ(one->Place(), 0);
}

}  // namespace
}  // namespace ui
