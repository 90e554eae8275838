/*
 * Checks how room files become a sorted list of rooms, and which rooms are refused. The tests
 * write JSON into a test folder and read the whole folder with ReadRooms. One good room, Attic,
 * serves both: it is read as it is, then again with one passage spoilt at a time.
 */
#include <gmock/gmock.h>

#include "game/content/room_files.h"
#include "platform/log.h"
#include "test_folder.h"

namespace game {
namespace {

using testing::ElementsAre;
using Slot = RoomObjectType;

// The second test searches this text for exact passages, spaces included. If one is reworded here,
// find fails and replace throws out_of_range.
constexpr std::string_view Attic = R"({"roomIndex": 1,
    "roomObjects": [
        {"type": "DefaultRoom", "defaultParams": {"spriteName": "dust", "price": 0}},
        {"type": "z1", "subType": "z2", "animationType": "Bounce", "buttonPosition": [1.5, -2, 0], "objects": [
            {"spriteName": "dear", "price": 300}, {"spriteName": "cheap", "price": 100}, {"spriteName": "fair", "price": 200}]},
        {"type": 1, "objects": [{"spriteName": "a"}, {"spriteName": "b"}, {"spriteName": "c"}]}],
    "iterations": [{"types": ["DefaultRoom", "z1"]}, {"types": ["z1"]}],
    "zoomParams": [{"startInteractionNumber": 7}, {"startInteractionNumber": 0}, {"startInteractionNumber": 3, "isZoomed": true}]})";

class Rooms : public testing::Test {
protected:
    std::vector<RoomSO> Read() { return ReadRooms(folder); }

    TestFolder folder;
};

TEST_F(Rooms, AreReadByTheirIndex) {
    // The event room has the lower index and the earlier file name, and still has to come after
    // the ordinary room.
    const std::string event =
        R"({"roomIndex": -2, "isEvent": true, "roomObjects": [{"type": "z1"}], "zoomParams": [{}]})";
    platform::Files::Write(folder / "a.json", event);
    platform::Files::Write(folder / "b.json", Attic);
    const std::vector<RoomSO> rooms = Read();
    ASSERT_EQ(rooms.size(), 2);
    EXPECT_TRUE(rooms[1].isEvent);

    const RoomSO& attic = rooms[0];
    // The iterations are joined in order and repeats are kept, so z1 appears twice.
    EXPECT_THAT(attic.GetAllInteractions(), ElementsAre(Slot::DefaultRoom, Slot::z1, Slot::z1));
    EXPECT_EQ(attic.Key(), "dust");
    const RoomObjectSO& slot = *attic.Find(Slot::z1);
    // The file lists the prices 300, 100 and 200; the objects come out sorted from cheap to dear.
    EXPECT_THAT(slot.objects, ElementsAre(testing::Field(&RoomObjectParams::spriteName, "cheap"),
                                          testing::Field(&RoomObjectParams::spriteName, "fair"),
                                          testing::Field(&RoomObjectParams::spriteName, "dear")));
    EXPECT_EQ(slot.buttonPosition, Vector2(1.5, -2));
    EXPECT_EQ(attic.FindParent(Slot::z2), &slot);
    EXPECT_EQ(attic.FindParent(Slot::None), nullptr);
    // The starts are 7, 0 and 3 in the file. At interaction 2 only 0 is reached. At 8 all are, and
    // 3 is taken because it stands last, not 7, the highest.
    EXPECT_EQ(attic.GetCurrentZoomParams(2)->startInteractionNumber, 0);
    EXPECT_EQ(attic.GetCurrentZoomParams(8)->startInteractionNumber, 3) << "the last that is reached, in their order";
}

TEST_F(Rooms, ThatWouldStopThePlayerAreLeftOut) {
    // Each pair spoils one passage. With the first, no zoom applies at interaction 0; with the
    // second, an iteration names a slot that the room doesn't have. Such a room is left out
    // without an exception.
    for (const auto& [part, spoilt] : {std::pair{R"("startInteractionNumber": 0)", R"("startInteractionNumber": 1)"},
                                       std::pair{R"(["z1"])", R"(["z9"])"}, std::pair{R"("type": 1)", R"("type": 5)"},
                                       std::pair{R"("subType": "z2",)", R"("subType": "z2", "isFree": true,)"},
                                       std::pair{R"("roomIndex": 1)", R"("roomIndex": "one")"}}) {
        std::string room(Attic);
        room.replace(room.find(part), std::string_view(part).size(), spoilt);
        platform::Files::Write(folder / "room.json", room);
        EXPECT_TRUE(Read().empty()) << spoilt;
    }
}

}  // namespace
}  // namespace game
