/*
 * Builds a small made-up room beside the first real one and checks which pictures appear, when the
 * camera comes nearer, and what a visit or a move to another room changes. Choices are written to
 * UserData, and the room shows them when it is set up again or its zoom is checked. The later
 * tests use the room as it comes with the game and look at its dweller, its light and the width
 * the camera shows on many screens. Changes take time, so a test settles before it looks.
 */
#include "game/profile/identity.h"
#include "meta/room/items/controlling_camera_aspect_script.h"
#include "meta/room/items/room_dweller.h"
#include "meta/room/items/room_visual_effect_light.h"
#include "meta/room/iteration_buttons.h"
#include "meta/room/room_building.h"
#include "meta/room/room_items.h"
#include "meta/room/room_zoom.h"
#include "meta/room/shown_room.h"
#include "meta/windows/ui_manager.h"
#include "platform/files.h"
#include "platform/stage/screen.h"
#include "room_test.h"

// What a room looks like, and how much of it the camera shows.
namespace meta {
namespace {

using game::RoomObjectParams;
using game::RoomSO;

// Pictures that come with the game stand for those of a room.
RoomObjectParams Look(std::string picture, std::string nearby = "") {
    // The two positions differ, so that (3, 4) proves that the look from nearby is in use.
    return {.spriteName = std::move(picture),
            .spriteZoomedName = std::move(nearby),
            .objectPosition = {1, 2},
            .objectZoomedPosition = {3, 4}};
}

class Building : public RoomTest {
protected:
    Building() {
        // Leaves the first room and adds one with the index 1. Higher indices therefore stand for
        // rooms that don't exist, and rooms.back() is the made-up one.
        std::vector<RoomSO>& rooms = game::DataManager::Instance().rooms;
        rooms.resize(1);
        RoomSO& room = rooms.emplace_back();
        room.roomIndex = 1;
        // z1 names z2 as its subType, so a choice for z1 decides both: choice 1 shows "life"
        // together with "marble_owl".
        room.roomObjects = {{.type = Slot::z1,
                             .subType = Slot::z2,
                             .objects = {Look("coin"), Look("life", "lock")},
                             .defaultParams = Look("box_1", "box_2")},
                            {.type = Slot::z2,
                             .objects = {Look("marble_fox"), Look("marble_owl")},
                             .defaultParams = Look("marble_pig")},
                            {.type = Slot::z3, .objects = {Look("crystal")}, .defaultParams = Look("")},
                            {.type = Slot::DefaultRoom, .defaultParams = Look("shell_1")}};
        // z2 is missing here because it is chosen along with z1.
        room.iterations = {{{Slot::z1, Slot::DefaultRoom}}, {{Slot::z3}}};
        // The nearer view begins with the third choice, and the scene is then 9 wide.
        room.zoomParams = {{.startInteractionNumber = 0},
                           {.startInteractionNumber = 3, .isZoomed = true, .zoomValue = 9}};
        room.bgParams = {{.bgSprite = "garden"}};
        UserData::SetRoomIndex(1);
    }
    void Build() {
        // The function counts finished setups, so a test can tell that the room was built and that
        // whoever waits for it is called.
        Parts().building.SetupRoom([this] { ++built; }, false);
        Settle(0.5);
    }
    std::vector<std::string> Looks() const {
        return {LookOf(Slot::z1), LookOf(Slot::z2), LookOf(Slot::z3), LookOf(Slot::DefaultRoom)};
    }

    int built = 0;
};

TEST_F(Building, ShowsChoicesAndWhatBelongsToThem) {
    using testing::ElementsAre;
    Open();
    EXPECT_THAT(Looks(), ElementsAre("box_1", "", "", "shell_1")) << "z2 is only a part of z1";
    UserData::SetRoomSelectedObject(1, Slot::z1, 1);
    Build();
    EXPECT_THAT(Looks(), ElementsAre("life", "marble_owl", "", "shell_1"));
    // With z1 these make three choices, which begins the nearer view: z1 changes from "life" to
    // "lock". DefaultRoom has no objects to choose from, so its shell is gone.
    UserData::SetRoomSelectedObject(1, Slot::DefaultRoom, 0);
    UserData::SetRoomSelectedObject(1, Slot::z3, 0);
    Build();
    EXPECT_THAT(Looks(), ElementsAre("lock", "marble_owl", "", "")) << "from nearby, where the crystal can't be seen";
    EXPECT_EQ(Parts().items.GetItemParamsByType(Slot::z1)->GetObject().Position(), Vector2(3, 4));
    EXPECT_EQ(built, 2);
}

TEST_F(Building, GoesOnWhenARoomIsMissingOrAnotherOneIsWanted) {
    Open();
    // There are the rooms 0 and 1. Setting up room 7 falls back to the last one and still calls
    // the function.
    UserData::SetRoomIndex(7);
    Build();
    EXPECT_EQ(built, 1) << "nobody is left behind a curtain";
    EXPECT_EQ(Parts().shown.currentRoomIndex, 1) << "the last room there is";
    EXPECT_THAT(errors, testing::IsEmpty());
    UserData::SetRoomIndex(1);
    game::DataManager::Instance().rooms.back().roomObjects.back().defaultParams.spriteName = "not_here";
    // The second setup begins before the first has settled. Both functions must be called, which
    // takes built from 1 to 3, but the room of the later call, 0, is the one that stays.
    Parts().building.SetupRoom([this] { ++built; }, false);
    Parts().building.SetupRoom([this] { ++built; }, false, true, 0);
    Settle();
    EXPECT_EQ(built, 3);
    EXPECT_EQ(LookOf(Slot::z1), "room_0_bed_mattress");
    Build();
    EXPECT_EQ(LookOf(Slot::z1), "box_1");
    EXPECT_EQ(LookOf(Slot::DefaultRoom), "") << "a gap is all that a missing picture leaves";
}

TEST_F(Building, ChangesToTheLooksFromNearbyBehindTheCurtain) {
    Open();
    Enter();
    EXPECT_EQ(Parts().shown.GetZoomValue(), 0);
    // Three choices are enough for the nearer view, but saving them changes nothing on the screen
    // until the zoom is checked.
    for (const Slot slot : {Slot::z1, Slot::DefaultRoom, Slot::z3}) UserData::SetRoomSelectedObject(1, slot, 1);
    actions.clear();
    // True means that a change has begun. The old look stays at first and is replaced out of
    // sight; the second call returns false, since the room is already shown from nearby.
    EXPECT_TRUE(Parts().zoom.CheckRoomZoom(true));
    EXPECT_EQ(LookOf(Slot::z1), "box_1");
    Settle(4);
    EXPECT_EQ(LookOf(Slot::z1), "lock");
    EXPECT_NEAR(Parts().scene.cam.sceneWidth, 9, 1e-6);
    EXPECT_FALSE(Parts().zoom.CheckRoomZoom(true));
    for (const int room : {0, 1}) {
        // Room 0 must get the default width and room 1 its nearer view again, so the zoom follows
        // the room and doesn't carry over.
        Parts().building.ChangeRoom(room, {}, false, {});
        Settle(4);
        EXPECT_EQ(Parts().scene.cam.sceneWidth == Parts().scene.cam.DefaultSceneWidth(), room == 0) << room;
    }
    EXPECT_NEAR(Parts().scene.cam.sceneWidth, 9, 1e-6) << "as the visitor has left it";
}

TEST_F(Building, VisitsOtherRoomsAndMovesOn) {
    Open();
    Enter();
    // With false as the third argument this is a visit: the shown room changes, but the one saved
    // in UserData stays. With true the player moves, and the saved index changes too.
    Parts().building.ChangeRoom(0, {}, false, {});
    Settle(4);
    EXPECT_EQ(Parts().shown.currentRoomIndex, 0);
    EXPECT_EQ(UserData::CurrentRoomIndex(), 1);
    EXPECT_FALSE(IsSeen("Iteration Button")) << "nothing is decorated on a visit";
    Parts().iterations.HideIterationButtons(true, true);
    Parts().iterations.ShowIterationButtons();
    EXPECT_TRUE(IsSeen("Play Button")) << "after a look there was changed";
    Parts().building.ReturnToPrevRoom({});
    Settle(4);
    // The window for choosing a room is told to hide before the buttons are looked for.
    UIManager::CreateSelectRoomWindow.Call("HideWindow");
    Settle(1);
    EXPECT_TRUE(IsSeen("Iteration Button")) << "at home again";
    Parts().building.ChangeRoom(0, {}, false, {});
    Settle(4);
    Parts().levels.ShowAfterLevel();
    Settle(1);
    EXPECT_EQ(Parts().shown.currentRoomIndex, 1) << "whoever has played comes home";
    EXPECT_TRUE(IsSeen("Iteration Button"));
    // A move to a room that doesn't exist must leave the saved index alone, or the next start
    // would look for room 5.
    Parts().building.ChangeRoom(5, {}, true, {});
    Settle(1);
    EXPECT_EQ(UserData::CurrentRoomIndex(), 1) << "there is no such room";
    Parts().building.ChangeRoom(1, {}, false, {});
    Settle(4);
    EXPECT_TRUE(IsSeen("Iteration Button"));
}

// The buttons of the old room are still there while the pictures of the new one come.
TEST_F(Building, MovesIntoARoomThatIsStillToCome) {
    // A thousand bytes at 2000 a second take half a second to come, well within the four seconds
    // given below.
    platform::Files::Write(folder / "over" / "slow.png", std::string(1000, ' '));
    outside->content.laidOver = folder / "over";
    outside->content.bytesPerSecond = 2000;
    // The fixture has saved room 1, so the test first goes back to room 0 to have somewhere to
    // move from.
    UserData::SetRoomIndex(0);
    Open();
    Enter();
    game::DataManager::Instance().rooms.back().roomObjects.back().defaultParams.spriteName = "slow";
    Parts().building.ChangeRoom(1, {}, true, {});
    Settle(4);
    EXPECT_EQ(UserData::CurrentRoomIndex(), 1);
    EXPECT_EQ(LookOf(Slot::z1), "box_1");
    EXPECT_TRUE(IsSeen("Iteration Button"));
}

TEST_F(RoomTest, KnowsWithWhichLookNobodyWouldLiveThere) {
    Open();
    const auto& bramble = *Find("Bramble")->Find<RoomDweller>();
    // A copy, so the change below doesn't touch the room that is shown.
    RoomSO room = *Parts().shown.model;
    EXPECT_EQ(bramble.FaultIn(room), "");
    // Renames the last look of the bed she uses to one that nobody has drawn for her; the fault
    // must then name that look.
    std::ranges::find(room.roomObjects, bramble.bed, &game::RoomObjectSO::type)->objects.back().spriteName = "new bed";
    EXPECT_THAT(bramble.FaultIn(room), testing::HasSubstr("new bed"));
}

TEST_F(RoomTest, ShowsTheHedgehogWithHerNewQuillsAtOnce) {
    Open();
    UserData::CharacterVariant = game::MainAuthorEmotionsVariants::TypeB;
    Settle(0.1);
    EXPECT_EQ(Find("Bramble")->Find<stage::SpriteView>()->GetSprite()->name, "bramble_topknot_neutral");
}

TEST_F(RoomTest, StepsBackWithItsWallsBehindAChat) {
    Open();
    for (const bool isBehind : {true, false}) {
        Parts().items.SetMetaBlurState(isBehind);
        Settle(1);
        for (const stage::SpriteView* wall : Parts().scene.bgItems) EXPECT_EQ(wall->GetColor().r < 1, isBehind);
    }
}

TEST_F(RoomTest, TakesItsLightAlong) {
    platform::Object& room = platform::Object::Make("Room");
    for (const char* part : {"Light", "Next Light"}) platform::Object::Make(part, &room).Add<stage::SpriteView>();
    room.Add<RoomVisualEffect_Light>().sprites = {"coin", "life"};
    Settle(1);
    // There is nothing to compare here. The six seconds after Destroy() give a light that still
    // runs the time to reach for sprites that are gone.
    room.Destroy();
    Settle(6);
}

// Screens of the usual shapes show as much of a room as was drawn for them, others no more of it than there is.
TEST_F(RoomTest, FitsEveryScreen) {
    Open();
    ControllingCameraAspectScript& cam = Parts().scene.cam;
    // "seen" is the width of the view after UnZoom(), "zoomed" the width after asking for 13.
    // Narrow screens are limited by height: 1280 x 1024 and 1000 x 1400 both show about 12.8 from
    // top to bottom, as 16 / 1.25 and 9.14 * 1.4. On the last one zooming makes no difference to
    // the width.
    struct {
        int width, height;
        double seen, zoomed;
    } constexpr Screens[]{{1920, 1080, 20.47, 13},  {1366, 768, 20.47, 13},    {1024, 768, 16.5, 9.1},
                          {1000, 1000, 12, 6.5},    {1280, 800, 19.9, 13},     {1500, 1000, 19.2, 13},
                          {2000, 1000, 19.2, 14.6}, {2560, 1080, 22.76, 17.3}, {1280, 1024, 16, 13},
                          {1000, 1400, 9.14, 9.14}};
    for (const auto& [width, height, seen, zoomed] : Screens) {
        stage::Screen::Resize(width, height);
        cam.UnZoom();
        Settle(0.5);
        EXPECT_NEAR(cam.Camera().View().Width(), seen, 0.01) << width << " x " << height;
        // The corner draws the view as far right and down as it goes, which puts the limits
        // checked below to the test.
        cam.ZoomToPoint(13, game::CamZoomPos::BottomRight, 0.2);
        Settle(0.3);
        const stage::Box view = cam.Camera().View();
        EXPECT_NEAR(view.Width(), zoomed, 0.1) << width << " x " << height;
        EXPECT_LE(view.right, 11.5) << width << " x " << height << ": the room ends there";
        EXPECT_GE(view.bottom, -6.5) << width << " x " << height;
    }
    stage::Screen::Resize(1024, 768);
    // On this screen the width asked for shrinks to 0.7 of itself: 10 becomes 7, just as 13
    // becomes 9.1 in the table.
    cam.ZoomToPoint(10, Vector2{1, 2}, 0.2);
    Settle(0.3);
    EXPECT_NEAR(cam.sceneWidth, 7, 1e-6) << "less on a small screen";
    EXPECT_EQ(cam.GetObject().Position(), Vector2(1, 2));
    // No new zoom is asked for. The camera must remember the 10 it was given, not the 7 it made of
    // it.
    stage::Screen::Resize(1920, 1080);
    Settle(0.1);
    EXPECT_NEAR(cam.sceneWidth, 10, 1e-6) << "the window may change while it looks";
    cam.UnZoom();
    // The window changes while the camera is on its way back, so it must arrive at the 12 of the
    // new shape and not at the width it set out for.
    stage::Screen::Resize(1000, 1000);
    Settle(0.5);
    EXPECT_NEAR(cam.sceneWidth, 12, 1e-6) << "and while it goes back";
}

TEST_F(RoomTest, StaysWithWhatIsChosenWhileTheRoomStillComesBack) {
    Open();
    Enter();
    const ControllingCameraAspectScript& cam = Parts().scene.cam;
    // Going in for a moment and out at once leaves a way back that is still running when the next
    // zoom begins. The later zoom must win and end at 9.
    UIManager::Instance().ZoomCameraToCenter(0.05);
    UIManager::Instance().UnzoomCameraToCenter();
    Settle(0.3);
    Parts().zoom.ZoomCameraToPoint(9, Vector2{5, 2});
    Parts().items.FadeInObjectsExcept(Slot::z2, 0.3);
    Settle(3);
    EXPECT_NEAR(cam.sceneWidth, 9, 1e-6) << "or black would show beside the room";
    // The names are seen from the item that is spared: z2 is excepted and has FadeOutColor, while
    // z1 gets FadeInColor.
    EXPECT_EQ(Parts().items.GetItemParamsByType(Slot::z1)->itemSpriteRenderer->GetColor(), RoomItems::FadeInColor);
    EXPECT_EQ(Parts().items.GetItemParamsByType(Slot::z2)->itemSpriteRenderer->GetColor(), RoomItems::FadeOutColor);
}

}  // namespace
}  // namespace meta
