/*
 * Checks how objects keep their place, order and activity in the tree, and how scenes built from
 * templates replace or join one another. Objects belong to a world shared by all tests, so a test
 * holds only references and ends with FrameLoop::Reset. A scene load is merely requested by the
 * call; a frame has to run before its result shows.
 */
#include "platform/object.h"

#include "platform/scenes.h"
#include "platform/templates.h"
#include "platform/tween.h"
#include "play.h"

namespace platform {
namespace {

void ExpectNear(Vector2 is, Vector2 expected) {
    EXPECT_NEAR(is.x, expected.x, 1e-9);
    EXPECT_NEAR(is.y, expected.y, 1e-9);
}

TEST(Object, KeepsItsPlaceInTheWorldWhenAsked) {
    Object& board = Object::Make("board");
    board.SetPosition({10, 0});
    board.SetAngle(90);
    board.SetScale({-2, 2});
    Object& piece = Object::Make("piece", &board);
    piece.SetPosition({1, 3});
    piece.SetAngle(30);
    // The parent scales, then turns, then moves: (1, 3) scaled by (-2, 2) is (-2, 6), turned by 90
    // degrees it is (-6, -2), and moved by (10, 0) it is (4, -2).
    ExpectNear(piece.WorldPosition(), {4, -2});
    ExpectNear(piece.ToLocal(piece.ToWorld({0.3, -0.7})), {0.3, -0.7});

    const Vector2 corner = piece.ToWorld({1, 1});
    Object& hand = Object::Make("hand");
    hand.SetScale(0.5);
    piece.SetParent(&hand, Object::Keep::World);
    ExpectNear(piece.WorldPosition(), {4, -2});
    ExpectNear(piece.ToWorld({1, 1}), corner);
    piece.SetParent(&board);
    piece.SetWorldPosition({0, 0});
    ExpectNear(piece.WorldPosition(), {0, 0});
    // A negative x scale reverses the sense of turning, so the world angle is 90 minus the local
    // one, and 0 needs a local 90.
    piece.SetWorldAngle(0);
    EXPECT_EQ(piece.Angle(), 90);  // the board is mirrored
    EXPECT_EQ(piece.WorldAngle(), 0);

    // A zero scale cannot be undone, so no local place under hand gives the old world place; the
    // local (5, 5) stays as it is.
    hand.SetScale({0, 1});
    piece.SetPosition({5, 5});
    piece.SetParent(&hand, Object::Keep::World);  // there is no such place
    EXPECT_EQ(piece.Position(), (Vector2{5, 5}));
    // piece hangs under hand by now, so this would close a loop of parents.
    EXPECT_THROW(hand.SetParent(&piece), std::logic_error);
    FrameLoop::Reset();
}

TEST(Object, MovesAmongItsSiblings) {
    Object& table = Object::Make("table");
    Object& a = Object::Make("a", &table);
    Object& b = Object::Make("b", &table);
    Object& c = Object::Make("c", &table);
    c.SetPlaceAmongSiblings(0);
    EXPECT_EQ(table.Children(), (std::vector{&c, &a, &b}));
    // The place is counted without c itself: in c, a, b the index of a is 1, and c put at 1 among
    // the remaining a, b gives a, c, b.
    c.SetPlaceAmongSiblings(a.PlaceAmongSiblings());
    EXPECT_EQ(table.Children(), (std::vector{&a, &c, &b}));
    a.SetPlaceAmongSiblings(Object::Last);
    EXPECT_EQ(table.Children(), (std::vector{&c, &b, &a}));
    FrameLoop::Reset();
}

TEST(Object, IsActiveWithAllAboveIt) {
    FrameLoop::Reset();
    Object& house = Object::Make("house");
    Object& room = Object::Make("room", &house);
    room.Add<Actor>("lamp");
    room.SetActive(false);
    house.SetActive(false);
    // room is switched on while house is off: IsActive asks all above, but FindBelow judges only
    // the switches below the object it starts from.
    room.SetActive(true);
    EXPECT_FALSE(room.IsActive());
    EXPECT_EQ(house.FindBelow<Actor>(), room.Find<Actor>());
    room.SetActive(false);
    EXPECT_EQ(house.FindBelow<Actor>(), nullptr);
    EXPECT_EQ(house.FindBelow<Actor>(true), room.Find<Actor>());
    room.SetActive(true);
    room.SetParent(nullptr);
    EXPECT_TRUE(room.IsActive());
    FrameLoop::Reset();
}

struct Door : Component {
    // The template adds Window after Door, so this finds it only because Created waits until the
    // whole template is built.
    void Created() override { isSeen = Scenes::Find<Window>() != nullptr; }
    struct Window : Component {};
    bool isSeen = false;
};

TEST(Scenes, LoadAloneOrBesideAndAgain) {
    FrameLoop::Reset();
    Templates::Add("boot", [](Object& root) {
        Object::Make("settings", &root).Add<Actor>("settings").GetObject().StayAcrossScenes();
        root.Add<Door>();
        root.Add<Door::Window>();
    });
    Templates::Add("room", [](Object&) {});
    EXPECT_THROW(Scenes::Load("cellar"), std::logic_error);

    const SceneLoad boot = Scenes::Load("boot");
    const SceneLoad room = Scenes::LoadBeside("room");
    EXPECT_FALSE(boot.IsDone());
    EXPECT_EQ(boot.Progress(), 0);
    FrameLoop::RunFrame(0);
    EXPECT_TRUE(boot.IsDone() && room.IsDone());
    EXPECT_TRUE(Scenes::Find<Door>()->isSeen);
    Ref<Object> home = Scenes::Named("room");
    ASSERT_TRUE(home);
    home->SetActive(false);
    EXPECT_EQ(Scenes::Named("room"), nullptr);
    EXPECT_EQ(Scenes::Named("room", true), home.Get());

    Templates::Add("ruin", [](Object&) { throw std::runtime_error("no roof"); });
    const SceneLoad ruin = Scenes::LoadBeside("ruin");
    // What the builder throws does not leave RunFrame; the load keeps it and throws it when asked.
    FrameLoop::RunFrame(0);
    EXPECT_THROW(ruin.IsDone(), std::runtime_error);

    bool hasKnocked = false;
    After(0.5, [&hasKnocked] { hasKnocked = true; });
    // home lives until the next frame does the loading. The timer of 0.5 s goes with the old
    // scene, so a frame of 1 s does not fire it.
    Scenes::Load("boot");
    EXPECT_TRUE(home);
    FrameLoop::RunFrame(0);
    EXPECT_FALSE(home);
    FrameLoop::RunFrame(1);
    EXPECT_FALSE(hasKnocked) << "nobody is there any more";
    EXPECT_EQ(Object::Roots().size(), 3U);  // the boot scene, its settings and those of the first time
    FrameLoop::Reset();
}

}  // namespace
}  // namespace platform
