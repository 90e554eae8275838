/*
 * Draws small scenes and checks the pixels that come out. The fixture sets up a camera over a
 * screen of 160 by 90 pixels, ten to a unit of the world, and most tests change one thing and look
 * at a few places through At, which takes a new picture on each call. Others compare whole
 * pictures: pieces gathered or drawn singly, and resting layers against the things they stand for.
 * The last test opens a screen of its own to follow textures that are read over several frames.
 */
#include <chrono>

#include "full_disk.h"
#include "platform/random.h"
#include "platform/stage/camera.h"
#include "platform/stage/canvas.h"
#include "platform/stage/draw_to_picture.h"
#include "platform/stage/group.h"
#include "platform/stage/mask.h"
#include "platform/stage/painter.h"
#include "platform/stage/stage_test.h"
#include "platform/stage/still_layers.h"
#include "platform/stage/texture.h"
#include "test_folder.h"

namespace stage {
namespace {

class Drawing : public DrawingTest {
protected:
    void SetUp() override {
        DrawingTest::SetUp();
        SortingLayers::Set({"Back", "Front"});
        camera = &Place({}).Add<Camera>();
        // Nine units fill the 90 rows, which gives ten pixels to a unit and a view from -8 to 8
        // sideways.
        camera->SetHalfHeight(4.5);
    }

    // What is seen at a place of the world.
    Color At(Vector2 world) const {
        Vector2 screen = camera->ToScreen(world);
        // Screen places count upwards from the bottom and rows of a picture downwards from the
        // top, so the row is turned round: 0 becomes 89.
        return Screen::TakePicture().At(static_cast<int>(screen.x), 89 - static_cast<int>(screen.y));
    }

    Camera* camera = nullptr;
};

TEST_F(Drawing, PilesUpByLayerOrderDepthAndAge) {
    auto& first = Show({}, Red);
    auto& second = Show({}, Green);
    first.SetLayer("Back");
    second.SetLayer("Back");
    // With all else equal, the younger one lies on top. Each step below lets a stronger rule win
    // over the one before: depth over age, order over depth, layer over order.
    EXPECT_EQ(At({}), Green);
    first.GetObject().SetDepth(1);
    EXPECT_EQ(At({}), Red);
    second.SetOrder(32767);
    EXPECT_EQ(At({}), Green);
    first.SetLayer("Front");
    // The lowest order in the front layer still lies above the highest one in the back.
    first.SetOrder(-32768);
    EXPECT_EQ(At({}), Red);
    first.SetVisible(false);
    EXPECT_EQ(At({}), Green);
    second.GetObject().SetActive(false);
    EXPECT_EQ(At({}), Black);
}

TEST_F(Drawing, LaysColoursOverEachOther) {
    struct Case {
        Blend blend;
        Color top;
        Color seen;
    };
    Show({}, {0.6f, 0.4f, 0.2f, 1});
    auto& top = Show({}, White);
    // For the first case, half white over 0.6 gives 0.5 + 0.3 = 0.8. In the last, black at half
    // strength multiplies by 0.5 and not by 0, so 0.6 becomes 0.3.
    for (const Case& c : {Case{Blend::Normal, {1, 1, 1, 0.5f}, {0.8f, 0.7f, 0.6f, 1}},
                          Case{Blend::Additive, {0.2f, 0.2f, 0.2f, 1}, {0.8f, 0.6f, 0.4f, 1}},
                          Case{Blend::Multiply, {0.5f, 1, 0, 1}, {0.3f, 0.4f, 0, 1}},
                          Case{Blend::Multiply, {0, 0, 0, 0.5f}, {0.3f, 0.2f, 0.1f, 1}}}) {
        top.SetBlend(c.blend);
        top.SetColor(c.top);
        Color seen = At({});
        EXPECT_NEAR(seen.r, c.seen.r, 0.01);
        EXPECT_NEAR(seen.g, c.seen.g, 0.01);
        EXPECT_NEAR(seen.b, c.seen.b, 0.01);
        // The picture stays opaque, whatever the blend and the alpha of what is laid over it.
        EXPECT_EQ(seen.a, 1);
    }
}

// Pieces of three textures in a heap, drawn together and one by one.
TEST_F(Drawing, GathersPiecesWithoutChangingThePicture) {
    struct Piece {
        const Sprite* sprite;
        Vector2 place;
        Color color;
    };
    std::vector<const Sprite*> sprites;
    for (const char* name : {"one", "two", "three"})
        sprites.push_back(&Sprites::Add(name, Picture{10, 10, std::vector<std::uint8_t>(400, 255)}, 1));
    // A fixed seed, so both drawings and every run get the same heap.
    platform::Random random(5);
    auto shade = [&] { return static_cast<float>(random.Real(0, 1)); };
    std::vector<Piece> heap, rows;
    for (int i = 0; i < 300; ++i)
        heap.push_back({random.Pick(sprites), {random.Real(0, 160), random.Real(0, 90)}, {shade(), shade(), shade()}});
    for (int i = 0; i < 8; ++i)
        for (std::size_t column = 0; column < 3; ++column)
            rows.push_back({sprites[column], {20 + 20.0 * static_cast<double>(column), 5 + 10.0 * i}, White});

    int calls = 0;
    auto draw = [&](const std::vector<Piece>& pieces, bool oneByOne) {
        return DrawToPicture(160, 90, Black, [&](Painter& painter, Vector2) {
            for (const Piece& piece : pieces) {
                painter.Draw(*piece.sprite->texture, *piece.sprite, Affine::Of(piece.place, 0, {1, -1}), piece.color,
                             Blend::Normal);
                // Flushing after each piece keeps it from being joined with others; that picture
                // is the measure for the gathered one.
                if (oneByOne) painter.Flush();
            }
            painter.Flush();
            calls = painter.Calls();
        });
    };
    // Here pieces of different textures overlap, so gathering them in the wrong order would show.
    EXPECT_EQ(draw(heap, false).pixels, draw(heap, true).pixels);
    EXPECT_EQ(draw(rows, false).pixels, draw(rows, true).pixels);
    // Drawn once more, as calls holds the count of whichever drawing came last, and the order of
    // the two above is not fixed.
    draw(rows, false);
    // One call for each texture, since pieces that do not overlap may change their order.
    EXPECT_EQ(calls, 3);
}

// How many steps the pictures are apart where they differ most.
int Apart(const Picture& one, const Picture& other) {
    // No two bytes are more than 255 apart, so 256 marks pictures of different sizes. It also
    // keeps the loop from reading past the shorter one.
    int most = one.pixels.size() == other.pixels.size() ? 0 : 256;
    for (std::size_t i = 0; most < 256 && i < one.pixels.size(); ++i)
        most = std::max(most, std::abs(one.pixels[i] - other.pixels[i]));
    return most;
}

// A border of half clear pictures in a heap, between a wall and a thing in front.
TEST_F(Drawing, ShowsALayerThatRestsAsItsThings) {
    SpriteView& wall = Show({}, {0.3f, 0.6f, 0.9f, 1});
    wall.SetOwnScale({16, 9});
    wall.SetLayer("Back");
    Object& board = Place({});
    std::vector<SpriteView*> border;
    for (int i = 0; i < 20; ++i) {
        border.push_back(
            &Show({i % 5 * 0.73 - 2, i / 5 * 0.61 - 1}, {0.05f * static_cast<float>(i), 0.5f, 0, 0.3f}, &board));
        border.back()->SetLayer("Front");
        border.back()->GetObject().SetAngle(i * 7);
    }
    Show({0.4, 0.2}, Green).SetOrder(1);
    // One piece that adds its colour, which a layer drawn into a picture of its own has to carry
    // as well.
    border[7]->SetBlend(Blend::Additive);

    // The changes add up: each one starts from the scene that the one before has left.
    const std::pair<const char*, std::function<void()>> changes[] = {
        {"moved", [&] { board.SetPosition(Vector2(0.33, 0.1)); }},
        {"fading", [&] { board.Add<Group>().SetColor(Color(1, 1, 1, 0.4f)); }},
        {"another colour", [&] { border[3]->SetColor(Red); }},
        {"one less", [&] { border[4]->GetObject().SetActive(false); }},
        {"beyond the edge", [&] { board.SetPosition(Vector2(7, -4)); }},
        {"another size", [&] { Screen::Resize(320, 180); }},
        {"a new screen", [] { Screen::Open({.width = 160, .height = 90, .hasWindow = false}); }},
        {"gone", [&] { board.SetActive(false); }},
    };
    const auto watch = [](int frames) {
        std::vector<Picture> seen;
        for (; frames > 0; --frames) {
            // Taken before the frame runs, so the first picture shows the scene right after the
            // change, when a stale layer would be seen.
            seen.push_back(Screen::TakePicture());
            platform::FrameLoop::RunFrame(1.0 / 60);
        }
        return seen;
    };
    for (const auto& [name, change] : changes) {
        StillLayers::Set("Front", "Front");
        const Picture before = watch(3).back();  // by then one picture stands in for the layer
        change();
        const std::vector<Picture> seen = watch(4);
        // From here each thing is drawn by itself, which gives the picture that the resting layer
        // must match.
        StillLayers::SetNone();
        const Picture things = Screen::TakePicture();
        // Guards the test itself: a change that cannot be seen would pass with an old picture. A
        // new screen size counts as 256.
        EXPECT_GT(Apart(seen.back(), before), 1) << name << " can be seen";
        // A layer blended by way of its own picture may round differently, hence the one step
        // allowed.
        for (std::size_t i = 0; i < seen.size(); ++i) EXPECT_LE(Apart(seen[i], things), 1) << name << ", frame " << i;
    }
}

TEST_F(Drawing, FollowsTheTreeAndTheCamera) {
    Object& parent = Place({2, 0});
    parent.SetAngle(90);
    parent.SetScale({2, 1});
    // The parent doubles the way of 1 and turns it upwards, so the middle is at (2, 2). The
    // picture covers 1 to 3 in height and 1.5 to 2.5 in width.
    Show({1, 0}, Red, &parent);  // two up from the parent, twice as high as wide
    EXPECT_EQ(At({2, 2.9}), Red);
    EXPECT_EQ(At({2, 1.1}), Red);
    EXPECT_EQ(At({2.6, 2}), Black);
    camera->GetObject().SetPosition({2, 2});
    EXPECT_EQ(Screen::TakePicture().At(80, 45), Red);
    EXPECT_EQ(camera->ToWorld({80, 45}), (Vector2{2, 2}));
    // Nine pixels for nine units, one each. What nothing covers is clear here, not black as on the
    // screen.
    EXPECT_EQ(camera->TakePicture(9, 9).At(0, 0), Clear);
    EXPECT_EQ(camera->TakePicture(9, 9).At(4, 4), Red);
}

TEST_F(Drawing, LaysCanvasesOverTheWorldInTreeOrder) {
    // Even this order does not lift a thing of the world above a canvas.
    Show({}, Red).SetOrder(1000);
    Canvas& canvas = Place({}).Add<Canvas>();
    Object& window = Place({0, 0}, &canvas.GetObject());
    auto& button = Show({0, 0}, Green, &window);
    auto& shade = Show({0, 0}, Blue, &canvas.GetObject());
    button.SetSize({120, 120});
    shade.SetSize({36, 36});
    EXPECT_EQ(At({}), Blue);
    // Three pixels from the middle: beyond the 36 of the shade, but still within the 120 of the
    // button. Sizes on a canvas are thus not pixels of this screen, although world positions are.
    EXPECT_EQ(At({0.3, 0.3}), Green);
    EXPECT_EQ(button.GetObject().WorldPosition(), (Vector2{80, 45}));
    // Drawn before the window now, and so below the button inside it.
    shade.GetObject().SetPlaceAmongSiblings(0);
    EXPECT_EQ(At({}), Green);
    // As the last child of the window, it comes after the button again.
    shade.GetObject().SetParent(&window);
    EXPECT_EQ(At({}), Blue);

    auto& group = window.Add<Group>();
    group.SetColor({1, 1, 1, 0.5f});
    // The button fades to half, so half of the red world behind it shows through.
    EXPECT_NEAR(At({0.3, 0.3}).r, 0.5, 0.01);
    EXPECT_NEAR(At({0.3, 0.3}).g, 0.5, 0.01);
}

TEST_F(Drawing, CutsWithMasks) {
    Object& holder = Place({});
    auto& mask = holder.Add<Mask>();
    mask.SetBox({-1, -1, 1, 1});
    Show({}, Red, &holder).SetOwnScale({8, 8});
    EXPECT_EQ(At({0.8, 0}), Red);
    EXPECT_EQ(At({1.2, 0}), Black);
    mask.SetCutsOut(true);
    EXPECT_EQ(At({0.8, 0}), Black);
    EXPECT_EQ(At({1.2, 0}), Red);
    mask.SetCutsOut(false);
    holder.SetAngle(45);  // no clip rectangle any more
    // The corner of the turned box reaches 1.41 along the axis, so 1.2 is inside. The point (0.9,
    // 0.9) was inside before and is 1.27 from the middle, beyond the side at 1.
    EXPECT_EQ(At({1.2, 0}), Red);
    EXPECT_EQ(At({0.9, 0.9}), Black);
}

// A list with a picture in each row, cut to a shape that is clear on its right side.
TEST_F(Drawing, CutsThroughAllMasksAbove) {
    Picture half{20, 20, {}};
    // Four equal bytes for a pixel: white on the left ten columns, fully clear on the right.
    for (int i = 0; i < 400; ++i) half.pixels.insert(half.pixels.end(), 4, i % 20 < 10 ? 255 : 0);
    Sprites::Add("half", half, 1);
    Object& list = Place({});
    list.Add<Mask>().SetBox({-3, -1, 3, 1});
    std::vector<Mask*> shapes;
    for (double x : {-2.0, 2.0}) {
        Object& row = Place({x, 0.5}, &list);
        shapes.push_back(&row.Add<Mask>());
        shapes.back()->SetSprite("half");
        // In the world the first shape covers -3 to -1 across and -0.5 to 1.5 in height, and only
        // its left half, up to -2, lets anything through.
        shapes.back()->SetBox({-1, -1, 1, 1});
        Show({}, Red, &row).SetOwnScale({8, 8});
        // A child of the list and not of the row, so the shape beside it does not cut it.
        Show({x, 0.5}, Green, &list).SetOwnScale({0.2, 0.2});
    }
    EXPECT_EQ(At({-2.9, 0.5}), Red);
    EXPECT_EQ(At({1.1, 0.5}), Red);
    EXPECT_EQ(At({-2.9, 1.2}), Black);  // beyond the list
    EXPECT_EQ(At({-1.1, 0.5}), Black);  // beyond the shape
    EXPECT_EQ(At({-0.5, 0.5}), Black);
    EXPECT_EQ(At({-2, 0.5}), Green);
    // Asks the mask itself without drawing. The first place is in the opaque half, the second
    // beyond the box.
    EXPECT_TRUE(shapes[0]->Shows({-2.5, 0.5}));
    EXPECT_FALSE(shapes[0]->Shows({-0.9, 0.5}));

    // Half a turn swaps the sides: now -2 to -1 is open.
    shapes[0]->GetObject().SetAngle(180);
    EXPECT_EQ(At({-1.1, 0.5}), Red);
    EXPECT_EQ(At({-2.9, 0.5}), Black);
    shapes[0]->GetObject().SetAngle(90);  // clear on its upper side
    EXPECT_EQ(At({-2.8, -0.3}), Red);
    EXPECT_EQ(At({-2.8, 0.8}), Black);
    EXPECT_EQ(At({-3.2, -0.3}), Black);
}

TEST_F(Drawing, CutsSeveralHolesIntoADarkLayer) {
    Object& dark = Place({});
    for (double x : {-3.0, 3.0}) {
        // Both masks sit on one object. A place is hidden if either hole covers it, so the second
        // must not fill the first one again.
        auto& hole = dark.Add<Mask>();
        hole.SetBox({x - 1, -1, x + 1, 1});
        hole.SetCutsOut(true);
    }
    Show({}, Red).SetOwnScale({20, 20});
    Show({}, Blue, &dark).SetOwnScale({20, 20});
    for (double x : {-3.0, 3.0}) EXPECT_EQ(At({x, 0}), Red);
    for (double x : {-5.0, 0.0, 5.0}) EXPECT_EQ(At({x, 0}), Blue);
    EXPECT_EQ(At({3, 2}), Blue);
}

// In a page of two pictures, the left one half gone, lit and grey.
TEST_F(Drawing, DissolvesLightsAndGreys) {
    Picture page{200, 80, {}};
    for (int i = 0; i < 200 * 80; ++i) {
        // The right half of the page is blue, so any blue in the picture means that the neighbour
        // on the page was drawn as well.
        std::uint8_t blue = i % 200 < 100 ? 0 : 255;
        page.pixels.insert(page.pixels.end(), {100, 50, blue, 255});
    }
    Sprite left = Sprites::Add("page", page);
    // Changes a copy, which now ends in the middle of the texture.
    left.right = 0.5;
    auto& view = Show({}, White);
    view.SetSprite(&left);
    view.SetSize({10, 8});
    auto near = [](Color a, Color b) { return std::abs(a.r - b.r) + std::abs(a.g - b.g) + std::abs(a.b - b.b) < 0.02; };
    auto count = [&](Color color) {
        Picture picture = Screen::TakePicture();
        int found = 0;
        // The view of 10 by 8 units fills exactly these 100 by 80 pixels, hence the 8000 below.
        for (int y = 5; y < 85; ++y)
            for (int x = 30; x < 130; ++x) found += near(picture.At(x, y), color);
        return found / 8000.0;
    };
    const Color plain{100 / 255.0f, 50 / 255.0f, 0, 1}, grey{59 / 255.0f, 59 / 255.0f, 59 / 255.0f, 1};
    EXPECT_EQ(count(plain), 1);
    for (double part : {0.25, 0.5, 0.75}) {
        view.SetDissolved(part);
        EXPECT_NEAR(count(plain), 1 - part, 0.1);
        EXPECT_NEAR(count(Black), part, 0.2);  // some of it is still going
    }
    auto& next = Show({}, White);  // takes the place of the other one without a hole
    next.SetSprite(&left);
    next.SetSize({10, 8});
    // Both use the same pattern: where one has lost 0.4 of its pixels the other has gained them,
    // so the two together stay whole.
    view.SetDissolved(0.4);
    next.SetAppeared(0.4);
    EXPECT_GT(count(plain), 0.99);
    // At the ends nothing may be left over: 0 shows no pixel of the new one and 1 none of the old.
    next.SetAppeared(0);
    view.SetDissolved(1);
    EXPECT_EQ(count(Black), 1);
    view.SetDissolved(0);

    // A light that passes over the view. Half way, it doubles the colour in the middle, 100 to
    // 200, and leaves the edge as it is; at 1 it has passed, and all is plain.
    view.SetLight(0.5);
    EXPECT_TRUE(near(At({0, 0}), {200 / 255.0f, 100 / 255.0f, 0, 1}));
    EXPECT_TRUE(near(At({-4.9, 0}), plain));
    view.SetLight(1);
    EXPECT_EQ(count(plain), 1);

    view.SetGrey(true);
    EXPECT_EQ(count(grey), 1);
}

TEST_F(Drawing, ReadsAndWritesPictureFiles) {
    TestFolder folder;
    Picture two{2, 1, {255, 0, 0, 255, 0, 64, 0, 64}};
    two.Save(folder / "clear.png");
    two.Save(folder / "full.png", Picture::Alpha::None);
    EXPECT_EQ(Picture::Load(folder / "clear.png").pixels, two.pixels);
    // Colours are held already multiplied by their alpha, so laid on black the green stays 64 and
    // only the alpha becomes 255.
    const std::vector<std::uint8_t> onBlack{255, 0, 0, 255, 0, 64, 0, 255};
    EXPECT_EQ(Picture::Load(folder / "full.png").pixels, onBlack);
    {
        const FullDisk full(40);  // it takes the beginning
        // The write breaks off half way. The old file can stay only because the new one is not
        // written over it directly.
        EXPECT_THROW(two.Save(folder / "full.png"), std::runtime_error);
    }
    EXPECT_EQ(Picture::Load(folder / "full.png").pixels, onBlack) << "the one before stays";
    EXPECT_FALSE(exists(folder / "full.png.new"));

    const Sprite* sprite = Sprites::FromFile(folder / "full.png", {0, 0}, 1);
    ASSERT_TRUE(sprite);
    // One pixel to a unit and the origin in the lower left corner, so nothing lies left of 0.
    EXPECT_EQ(sprite->bounds, (Box{0, 0, 2, 1}));
    Show({}, White).SetSprite(sprite);
    EXPECT_EQ(At({0.3, 0.5}), Red);
    EXPECT_EQ(At({-0.3, 0.5}), Black);
    // The same file gives the same sprite again, while a file that does not exist gives none.
    EXPECT_EQ(Sprites::FromFile(folder / "full.png", {0, 0}, 1), sprite);
    EXPECT_EQ(Sprites::FromFile(folder / "none.png"), nullptr);
}

TEST_F(Drawing, KeepsOnlyPicturesThatAreDrawn) {
    int loads = 0;
    Sprite sprite = *Sprites::Find("white");
    sprite.name = "own";
    // The function is called whenever the texture needs its pixels, so loads counts how often they
    // had been dropped.
    sprite.texture = std::make_shared<Texture>([&] { return ++loads, Picture{1, 1, {255, 255, 255, 255}}; });
    Show({}, Red).SetSprite(&sprite);
    for (int second = 0; second < 20; ++second) {
        platform::FrameLoop::RunFrame(1);
        // At draws the scene, which keeps the picture in use over all 20 seconds.
        EXPECT_EQ(At({}), Red);
    }
    EXPECT_EQ(loads, 1);
    // These frames take no picture, so the sprite goes undrawn and its pixels are dropped. The
    // next At has to read them again.
    for (int second = 0; second < 20; ++second) platform::FrameLoop::RunFrame(1);
    EXPECT_EQ(At({}), Red);
    EXPECT_EQ(loads, 2);
}

TEST_F(Drawing, ShowsWhatIsTooLargeForTheGraphicsCard) {
    constexpr int Width = 40'000, Height = 4;
    // Ten pixels to a unit make it 4000 units wide, so only a small middle piece is on the screen.
    const Sprite wide =
        Sprites::Add("wide", Picture{Width, Height, std::vector<std::uint8_t>(Width * Height * 4, 255)}, 10);
    Show({}, Red).SetSprite(&wide);
    EXPECT_EQ(At({}), Red);
}

TEST_F(Drawing, FillsAndStretches) {
    Picture frame{12, 12, {}};  // a red rim of 4 around green
    for (int y = 0; y < 12; ++y)
        for (int x = 0; x < 12; ++x) {
            bool isRim = x < 4 || y < 4 || x > 7 || y > 7;
            frame.pixels.insert(frame.pixels.end(),
                                {std::uint8_t(isRim ? 255 : 0), std::uint8_t(isRim ? 0 : 255), 0, 255});
        }
    Sprite framed = Sprites::Add("framed", frame, 10);
    // The rim of 4 pixels at ten to a unit. It keeps this width when the view grows, and only the
    // inside stretches.
    framed.border = {0.4, 0.4, 0.4, 0.4};
    auto& view = Show({}, White);
    view.SetSprite(&framed);
    view.SetSize({8, 4});
    EXPECT_EQ(At({3.8, 0}), Red);
    // Without a border the rim would be stretched to a third of the 8 units and this place would
    // be red.
    EXPECT_EQ(At({2.5, 0}), Green);
    EXPECT_EQ(At({3.4, 1.8}), Red);
    EXPECT_EQ(view.Size(), (Vector2{8, 4}));

    view.SetFill(0.75);
    // Filled from the left edge at -4 to -4 + 0.75 * 8 = 2. The fill upwards below ends at -2 +
    // 0.25 * 4 = -1.
    EXPECT_EQ(At({1.8, 0}), Green);
    EXPECT_EQ(At({2.2, 0}), Black);
    view.SetFill(0.25, SpriteView::Fill::Up);
    EXPECT_EQ(At({0, -1.2}), Green);
    EXPECT_EQ(At({0, -0.8}), Black);
}

// Reading one of these pictures takes longer than a frame may spend on reading.
TEST(Covered, ReadsItsPicturesOverSeveralFrames) {
    platform::FrameLoop::Reset();
    Screen::Open({.width = 160, .height = 90});
    const auto read = [] {
        using Time = std::chrono::steady_clock;
        // Busy for 11 milliseconds of real time, as the time for reading is not measured in game
        // time.
        for (const auto start = Time::now(); Time::now() - start < std::chrono::milliseconds(11);) continue;
        return Picture{1, 1, {255, 255, 255, 255}};
    };
    Texture first(read), second(read);
    Texture::LetComeLater();
    EXPECT_TRUE(first.OnScreen());
    // The first picture has used up the time of this frame, so the second waits for the next one.
    EXPECT_FALSE(second.OnScreen());
    platform::FrameLoop::RunFrame(1.0 / 60);
    EXPECT_FALSE(Texture::AreAllThere());

    // Asked for again in the new frame, where there is time to read the second picture.
    Texture::LetComeLater();
    EXPECT_TRUE(second.OnScreen());
    platform::FrameLoop::RunFrame(1.0 / 60);
    EXPECT_TRUE(Texture::AreAllThere());
    Screen::Close();
}

}  // namespace
}  // namespace stage
