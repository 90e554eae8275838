/*
 * Checks how rectangles are placed and sized, by comparing boxes measured from the middle of the
 * canvas with y upwards. Each test makes a layout from JSON, has LayOut settle it and reads the
 * result through BoxOf. After a change to a layout the boxes are read again only once LayOut or a
 * frame has run. The tests go from a single rectangle to rows and columns, which take their size
 * from their parts or share out their own.
 */
#include "views/rect.h"

#include "platform/pool.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "platform/tween.h"
#include "views/button.h"
#include "views_test.h"

namespace views {
namespace {

class RectTest : public ViewsTest {
protected:
    // Where an object's rectangle, or its place, is on the canvas.
    static Box BoxOf(const Object& object) {
        const Vector2 place = (object.WorldPosition() - Vector2{960, 540});
        const auto* rect = object.Find<Rect>();
        // Without a Rect the box shrinks to the object's place, a point.
        const Box box = rect ? rect->Inside() : Box{};
        return {place.x + box.left, place.y + box.bottom, place.x + box.right, place.y + box.top};
    }
};

TEST_F(RectTest, HangsOnTheOneAbove) {
    // The parent reaches from -400 to 400 and from -200 to 200. The pivot follows the anchor
    // unless it is given: anchor [0, 0.5] alone puts the left edge at -400, while pivot [0.5, 0.5]
    // puts the middle there, so the box starts at -450. Group has no Rect and is looked through.
    const std::pair<std::string, Box> cases[]{
        {R"({"size": [100, 50]})", {-50, -25, 50, 25}},
        {R"({"size": [100, 50], "anchor": [1, 1]})", {300, 150, 400, 200}},
        {R"({"size": [100, 50], "anchor": [0, 0.5]})", {-400, -25, -300, 25}},
        {R"({"size": [100, 50], "anchor": [0, 0.5], "pivot": [0.5, 0.5]})", {-450, -25, -350, 25}},
        {R"({"fill": 10})", {-390, -190, 390, 190}},
        {R"({"fillWidth": 0, "size": [0, 60], "anchor": [0.5, 1]})", {-400, 140, 400, 200}},
    };
    for (const auto& [rect, box] : cases) {
        Object& root =
            Make(R"({"Rect": {"size": [800, 400]}, "parts": {"Group": {"parts": {"Part": {"Rect": )" + rect + "}}}}}");
        LayOut();
        EXPECT_EQ(BoxOf(*root.Child("Group")->Child("Part")), box) << rect;
    }
    EXPECT_TRUE(lines.empty());
}

TEST_F(RectTest, MovesWithItsAnchorAndLeavesTweensAlone) {
    Object& corner = Make(R"({"at": [-20, -30], "Rect": {"size": [100, 50], "anchor": [1, 1]}})");
    LayOut();
    // The canvas ends at 960, 540, so the top right corner is at 960 - 20 = 940 and 540 - 30 =
    // 510.
    EXPECT_EQ(BoxOf(corner), (Box{840, 460, 940, 510}));
    platform::MoveBy(corner, {-100, 0}).Over(1).Play();
    platform::FrameLoop::RunFor(2);
    EXPECT_EQ(BoxOf(corner), (Box{740, 460, 840, 510}));
    stage::Screen::Resize(1920 * 2, 1080);
    platform::FrameLoop::RunFrame(0);
    // The canvas is now 3840 wide, so its right edge is at 1920. Less 20, less the 100 of the
    // tween and less half the width of 50 gives 1750: the new layout keeps the tween's shift.
    EXPECT_EQ(corner.Position(), (Vector2{1750, 485}));
}

TEST_F(RectTest, GivesItsSizeToWhatItsObjectHas) {
    // Whole gives no size and takes the sprite's 40 x 20. Wide gives only a width, so the height
    // keeps the sprite's shape: 100 * 20 / 40 = 50. Label has 300 - 2 * 5 = 290 to fit its words
    // into, and sits at its left edge, -150 + 5.
    Object& root = Make(R"({"Rect": {"size": [300, 90]}, "SpriteView": {"sprite": "tile"}, "Button": {}, "parts": {
        "Whole": {"Rect": {}, "SpriteView": {"sprite": "tile"}},
        "Wide": {"Rect": {"size": [100, 0]}, "SpriteView": {"sprite": "tile"}},
        "Label": {"Rect": {"fill": 5}, "TextView": {"plain": "three long words", "size": 80, "align": "left"}}}})");
    LayOut();
    EXPECT_EQ(root.Find<stage::SpriteView>()->Size(), (Vector2{300, 90}));
    EXPECT_EQ(root.Child("Whole")->Find<Rect>()->Size(), (Vector2{40, 20}));
    EXPECT_EQ(root.Child("Wide")->Find<stage::SpriteView>()->Size(), (Vector2{100, 50}));
    const Object& label = *root.Child("Label");
    EXPECT_LE(label.Find<stage::TextView>()->Size().x, 290);
    EXPECT_LE(label.Find<stage::TextView>()->Size().y, 80);
    EXPECT_EQ(label.Position().x, -145);
    int clicks = 0;
    const auto onClick = root.Find<Button>()->Clicked.Subscribe([&] { ++clicks; });
    // The button reaches 150 to the side and 45 down, so the first click hits and the second, at
    // 155, misses.
    stage::Pointer::FeedClick({960 + 145, 540 - 40});
    stage::Pointer::FeedClick({960 + 155, 540});
    platform::FrameLoop::RunFor(0.1);
    EXPECT_EQ(clicks, 1);
}

TEST_F(RectTest, RowsAndColumnsTakeTheSizeOfTheirContent) {
    // Row is 40 + 20 + 100 = 160 wide and 60 high, as Gone is inactive and takes neither room nor
    // gap. The column adds its margins: 160 + 2 * 5 = 170 wide, and 4 + 60 + 10 with two gaps of
    // 10 and 2 * 15 makes 124 high.
    Object& root = Make(R"({"Column": {"gap": 10, "margin": [5, 15], "anchor": [0, 1]},
                           "SpriteView": {"sprite": "tile"}, "parts": {
        "Line": {"Rect": {"fillWidth": 0, "size": [0, 4]}},
        "Row": {"Row": {"gap": 20}, "parts": {
            "Icon": {"SpriteView": {"sprite": "tile"}},
            "Gone": {"active": false, "SpriteView": {"sprite": "tile"}},
            "Box": {"at": [0, 3], "Rect": {"size": [100, 60], "anchor": [0.5, 1]}}}},
        "Small": {"Rect": {"size": [30, 10], "anchor": [1, 0.5]}}}})");
    LayOut();
    EXPECT_EQ(BoxOf(root), (Box{-960, 540 - 124, -960 + 170, 540}));
    EXPECT_EQ(root.Find<stage::SpriteView>()->Size(), (Vector2{170, 124}));
    EXPECT_EQ(BoxOf(*root.Child("Line")), (Box{-955, 521, -795, 525}));
    const Object& row = *root.Child("Row");
    EXPECT_EQ(BoxOf(*row.Child("Icon")), (Box{-935, 481, -935, 481}));
    // Box's own "at" lifts it by 3 from its place in the row, from 451 to 454, without making the
    // row higher.
    EXPECT_EQ(BoxOf(*row.Child("Box")), (Box{-895, 454, -795, 514}));
    EXPECT_EQ(BoxOf(*root.Child("Small")), (Box{-825, 431, -795, 441}));

    row.Child("Gone")->SetActive(true);
    // Scale doesn't count in a row: Icon still takes 40. With Gone back the width is 40 + 20 + 40
    // + 20 + 100 + 10 = 230.
    row.Child("Icon")->SetScale(3);
    LayOut();
    EXPECT_EQ(root.Find<Rect>()->Size().x, 230);
    EXPECT_EQ(BoxOf(*row.Child("Box")).left, -835);
    row.Child("Gone")->SetActive(false);
    LayOut();
    EXPECT_EQ(BoxOf(*row.Child("Box")).left, -895);
}

TEST_F(RectTest, WhatFillsARowSharesTheRest) {
    // Icon takes 40 of the 400, and the two that fill get half of the remaining 360 each. Long
    // words don't claim more than their 180.
    const Object& root = Make(R"({"Row": {"size": [400, 50]}, "parts": {
        "Icon": {"Rect": {"size": [40, 40]}},
        "Words": {"Rect": {"fillWidth": 0}, "TextView": {"plain": "as many words as there is room for in two lines", "size": 30}},
        "More": {"Rect": {"fillWidth": 0, "fillHeight": 5}}}})");
    LayOut();
    EXPECT_EQ(root.Child("Words")->Find<Rect>()->Size().x, 180);
    EXPECT_EQ(BoxOf(*root.Child("More")), (Box{20, -20, 200, 20}));
}

TEST_F(RectTest, APooledRowFindsItsPlaceAgain) {
    Object& column = Make(R"({"Column": {"size": [300, 0]}})");
    Read(R"({"Entry": {"at": [0, 1], "Rect": {"size": [100, 50], "anchor": [0, 1]}}})");
    platform::Pool& pool = platform::Pool::Named("Rows");
    // Entry brings a shift of 1 upwards. Were it added again on each turn, the boxes would climb,
    // so three turns must give the same places.
    for (int turn = 0; turn < 3; ++turn) {
        const auto first = pool.Spawn("Entry", &column), second = pool.Spawn("Entry", &column);
        LayOut();
        EXPECT_EQ(BoxOf(*first), (Box{-150, 1, -50, 51}));
        EXPECT_EQ(BoxOf(*second), (Box{-150, -49, -50, 1}));
        pool.Despawn(*first);
        pool.Despawn(*second);
    }
}

}  // namespace
}  // namespace views
