/*
 * Checks the geometry that fits a board to the screen and the motions that shake a board or bounce
 * a piece. The tests of motion reset the frame loop, start a movement and run the loop to chosen
 * times, looking at positions on the way and at rest. Whatever was moved must come back to where
 * it stood, since leftover offsets would add up over a game.
 */
#include "engine/turn/match_tools.h"

#include <gtest/gtest.h>

#include "board_fixture.h"
#include "engine/ports/board_camera.h"
#include "engine/ports/match_shaker.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/tween_factories.h"
#include "platform/frame_loop.h"

namespace engine {
namespace {

using platform::Object;
using platform::Vector2;

// A hundred pixels are one unit of the world.
class Camera : public BoardCamera {
public:
    Vector2 ScreenSize() const override { return {2000, 2000}; }
    // Twice this, 20 units, spans the 2000 pixels of the screen's height.
    double HalfHeight() const override { return 10; }
};

TEST(MatchTools, FitABoardIntoItsPanel) {
    const Camera camera;
    const ScreenRect panel{{500, 400}, {1500, 1600}};  // 10 by 12 units around the middle
    const Vector2 cell{1.28, 1.28};
    // Nine cells of 1.28 and a border of 0.384 on both sides make 12.288 units. The panel's width
    // of 10 is tighter than its height of 12, so it sets the scale.
    EXPECT_DOUBLE_EQ(MatchTools::CalcBoardScaleToFitUI(panel, camera, 9, 9, cell, 0.384, {}), 10 / 12.288);
    // With a single column the width no longer limits. The height does, and the top inset of 1 is
    // added to the 12.288.
    EXPECT_DOUBLE_EQ(MatchTools::CalcBoardScaleToFitUI(panel, camera, 9, 1, cell, 0.384, {.top = 1}), 12 / 13.288);
    // An inset at the top moves the middle of the free area down by half of it, 0.5 / 2 = 0.25.
    EXPECT_EQ(MatchTools::CalcBoardPositionToFitUI(panel, camera, 1, {.top = 0.5}), Vector2(0, -0.25));
}

TEST(BoardFitting, DrawsASmallBoardNoLargerThanSevenBySeven) {
    const auto scaleOf = [](int side) {
        std::string row;
        for (int column = 0; column < side; ++column) row += "R ";
        // The temporary board lives until the end of this statement, long enough for its scale to
        // be copied out.
        return TestBoard(Rows(static_cast<std::size_t>(side), row)).Engine().match3ContainerOffset.Scale().x;
    };
    EXPECT_EQ(scaleOf(5), scaleOf(7));
    EXPECT_GT(scaleOf(7), scaleOf(8));
    EXPECT_GT(scaleOf(8), scaleOf(9));
}

TEST(MatchShaker, ShakesOnceAndPutsTheBoardBack) {
    platform::FrameLoop::Reset();
    Object& board = Object::Make("Board");
    board.SetPosition({3, 4});
    auto& shaker = Object::Make("Shaker").Add<MatchShaker>(board);
    shaker.Animate(ShakeReason::Combo);
    platform::FrameLoop::RunFor(0.2);
    EXPECT_NE(board.Position(), Vector2(3, 4));
    // Stops the shake on its way; the board must return to where it stood, not to the origin.
    shaker.ResetShake();
    EXPECT_NEAR((board.Position() - Vector2(3, 4)).Length(), 0, 1e-9);

    shaker.Animate(ShakeReason::Kite);
    platform::FrameLoop::RunFor(0.4);
    shaker.Animate(ShakeReason::Kite);  // is dropped
    // The first shake is over 0.6 seconds after its start. Had the second call begun one of its
    // own, that would be only 0.2 seconds old here.
    platform::FrameLoop::RunFor(0.2);
    EXPECT_NEAR((board.Position() - Vector2(3, 4)).Length(), 0, 1e-9);
}

// A piece's view reduced to three nested objects. The scales of a bounce are written down and not
// played.
class View : public TweenedView {
public:
    Object& PushTrans() override { return push; }
    Object& ElemView() override { return picture; }
    Object& ScaleContainer() override { return scaled; }
    void AnimateFallBounce(Vector2 scale, double) override { scales.push_back(scale); }

    // Parents come before children, as members are initialised in the order of their declaration
    // and each child takes its parent's address.
    Object& push = Object::Make("Push");
    Object& picture = Object::Make("Picture", &push);
    Object& scaled = Object::Make("Scaled", &picture);
    std::vector<Vector2> scales;
};

TEST(TweenFactories, TurnABounceWithTheGravity) {
    platform::FrameLoop::Reset();
    View view;
    ScalePivotBounceTween bounce;
    bounce.Steps = {{.Duration = 0.1, .Scale = {1.2, 0.8}, .Delay = 0.1}, {.Duration = 0.2}};
    bounce.PivotOffset = {0.1, -0.5};
    // Delays count: 0.1 + 0.1 for the first step and 0.2 for the second.
    EXPECT_DOUBLE_EQ(GetDuration(bounce), 0.4);
    // Gravity down is the base case, and gravity up only negates the pivot. A sideways gravity
    // swaps the two parts of the scale and turns the pivot by a quarter: (0.1, -0.5) becomes
    // (-0.5, -0.1) to the left and (0.5, 0.1) to the right.
    for (const auto& [gravity, scale, pivot] : {
             std::tuple{Vector2{0, -1}, Vector2{1.2, 0.8}, Vector2{0.1, -0.5}},
             std::tuple{Vector2{0, 1}, Vector2{1.2, 0.8}, Vector2{-0.1, 0.5}},
             std::tuple{Vector2{-1, 0}, Vector2{0.8, 1.2}, Vector2{-0.5, -0.1}},
             std::tuple{Vector2{1, 0}, Vector2{0.8, 1.2}, Vector2{0.5, 0.1}},
         }) {
        view.scales.clear();
        CreateTween(bounce, view, gravity).Play();
        platform::FrameLoop::RunFor(0.15);
        EXPECT_EQ(view.scales, std::vector{scale});
        EXPECT_EQ(view.picture.Position(), pivot);
        // The picture moves by the pivot and the container inside it moves back by as much, so the
        // piece scales around another point without leaving its place.
        EXPECT_EQ(view.scaled.Position(), -pivot);
        platform::FrameLoop::RunFor(0.4);
        EXPECT_EQ(view.scales.size(), 2);
        EXPECT_EQ(view.picture.Position(), Vector2());
    }
}

TEST(TweenFactories, PushAPieceOutAndBack) {
    platform::FrameLoop::Reset();
    View view;
    CreateTween(BombPushNormal{.Multiplier = 0.5, .Duration = 0.1}, view, {0, 1}).Play();
    CreateTween(PunchMoveTween{.Duration = 0.2, .Direction = M3Direction::Right}, view, {0, 1}).Play();
    platform::FrameLoop::RunFor(0.1);
    // The bomb's push is close to the 0.5 of its Multiplier by now. The punch runs at the same
    // time, and neither may leave an offset behind.
    EXPECT_GT(view.push.Position().y, 0.4);
    platform::FrameLoop::RunFor(0.3);
    EXPECT_NEAR(view.push.Position().Length(), 0, 1e-9);
}

}  // namespace
}  // namespace engine
