/*
 * Reads rooms from JSON files, refuses those the game couldn't play, and checks the content for
 * mistakes that would merely look wrong. ReadRoom is the core: it parses a file, sorts the looks
 * by price and throws when FaultOf finds a reason. ReadRooms and PlayableRooms run it over a
 * folder and drop what throws. The content reader runs it on one file and then passes the room
 * through the LookFor functions, which log and go on. Two of these go back to the file itself,
 * because the parsed room no longer shows what was written or in which order.
 */
#include "game/content/room_files.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <optional>
#include <set>
#include <utility>

#include "game/content/name_of_room.h"
#include "game/records/reward_traits.h"
#include "platform/content_reader.h"
#include "platform/json_record.h"
#include "platform/log.h"
#include "platform/twins.h"

namespace platform {

using namespace game;

// These tables tie names in the file to members of the structs. They stand in platform because a
// specialization belongs to the namespace of its template, and before the reading code because it
// must be declared before it is first used.
template <>
constexpr auto JsonMembers<RoomObjectParams> =
    std::tuple{JsonMember{"spriteName", &RoomObjectParams::spriteName},
               JsonMember{"spriteZoomedName", &RoomObjectParams::spriteZoomedName},
               JsonMember{"iconName", &RoomObjectParams::iconName},
               JsonMember{"locKey", &RoomObjectParams::locKey},
               JsonMember{"price", &RoomObjectParams::price},
               JsonMember{"objectPosition", &RoomObjectParams::objectPosition},
               JsonMember{"objectZoomedPosition", &RoomObjectParams::objectZoomedPosition}};

// Only the type is required. A slot that leaves out another member keeps the initial value from
// the struct, which is why LookForGaps looks for some of them separately.
template <>
constexpr auto JsonMembers<RoomObjectSO> =
    std::tuple{JsonMember{"type", &RoomObjectSO::type, JsonNeed::Required},
               JsonMember{"subType", &RoomObjectSO::subType},
               JsonMember{"objects", &RoomObjectSO::objects},
               JsonMember{"defaultParams", &RoomObjectSO::defaultParams},
               JsonMember{"isFree", &RoomObjectSO::isFree},
               JsonMember{"descLocKey", &RoomObjectSO::descLocKey},
               JsonMember{"buttonPosition", &RoomObjectSO::buttonPosition},
               JsonMember{"zoomFactor", &RoomObjectSO::zoomFactor},
               JsonMember{"zoomPos", &RoomObjectSO::zoomPos},
               JsonMember{"changeColorToOthersItems", &RoomObjectSO::changeColorToOthersItems},
               JsonMember{"needToShowInFade", &RoomObjectSO::needToShowInFade},
               JsonMember{"animationType", &RoomObjectSO::animationType},
               JsonMember{"needToSkipEndAnimation", &RoomObjectSO::needToSkipEndAnimation},
               JsonMember{"needToLoadDefaultOnFinish", &RoomObjectSO::needToLoadDefaultOnFinish},
               JsonMember{"overrideSortingOrder", &RoomObjectSO::overrideSortingOrder},
               JsonMember{"ignoreSubtypeInInteractionsCount", &RoomObjectSO::ignoreSubtypeInInteractionsCount},
               JsonMember{"animatedReplaceObject", &RoomObjectSO::animatedReplaceObject}};

template <>
constexpr auto JsonMembers<RoomIterationQueueModel> = std::tuple{JsonMember{"types", &RoomIterationQueueModel::types}};

template <>
constexpr auto JsonMembers<RoomZoomParams> =
    std::tuple{JsonMember{"startInteractionNumber", &RoomZoomParams::startInteractionNumber},
               JsonMember{"isZoomed", &RoomZoomParams::isZoomed}, JsonMember{"zoomValue", &RoomZoomParams::zoomValue},
               JsonMember{"camPosition", &RoomZoomParams::camPosition}};

template <>
constexpr auto JsonMembers<RoomBGParams> =
    std::tuple{JsonMember{"bgSprite", &RoomBGParams::bgSprite}, JsonMember{"bgSpriteName", &RoomBGParams::bgSpriteName},
               JsonMember{"position", &RoomBGParams::position}};

template <>
constexpr auto JsonMembers<RoomReward> =
    std::tuple{JsonMember{"type", &RoomReward::type}, JsonMember{"count", &RoomReward::count}};

template <>
constexpr auto JsonMembers<RoomInstagramComment> = std::tuple{JsonMember{"author", &RoomInstagramComment::author},
                                                              JsonMember{"locKey", &RoomInstagramComment::locKey}};

// A new member of RoomSO needs a line here, or its value in the files never reaches the struct.
template <>
constexpr auto JsonMembers<RoomSO> = std::tuple{JsonMember{"roomIndex", &RoomSO::roomIndex, JsonNeed::Required},
                                                JsonMember{"isEvent", &RoomSO::isEvent},
                                                JsonMember{"roomObjects", &RoomSO::roomObjects},
                                                JsonMember{"iterations", &RoomSO::iterations},
                                                JsonMember{"zoomParams", &RoomSO::zoomParams},
                                                JsonMember{"bgParams", &RoomSO::bgParams},
                                                JsonMember{"instagramDesc", &RoomSO::instagramDesc},
                                                JsonMember{"instagramComments", &RoomSO::instagramComments},
                                                JsonMember{"needToAutoOpenDialogs", &RoomSO::needToAutoOpenDialogs},
                                                JsonMember{"roomScaleFactor", &RoomSO::roomScaleFactor},
                                                JsonMember{"oneLikePerSeconds", &RoomSO::oneLikePerSeconds},
                                                JsonMember{"startedLikes", &RoomSO::startedLikes},
                                                JsonMember{"oneFolowerPerSeconds", &RoomSO::oneFolowerPerSeconds},
                                                JsonMember{"roomVisualEffect", &RoomSO::roomVisualEffect},
                                                JsonMember{"roomOwner", &RoomSO::roomOwner},
                                                JsonMember{"roomScreenshotName", &RoomSO::roomScreenshotName},
                                                JsonMember{"cameraYPos", &RoomSO::cameraYPos},
                                                JsonMember{"roomRewards", &RoomSO::roomRewards},
                                                JsonMember{"m3RoomObject", &RoomSO::m3RoomObject},
                                                JsonMember{"maxRoomObjectsCount", &RoomSO::maxRoomObjectsCount},
                                                JsonMember{"m3RoomObjectsTime", &RoomSO::m3RoomObjectsTime},
                                                JsonMember{"audioClipName", &RoomSO::audioClipName},
                                                JsonMember{"eventJsonName", &RoomSO::eventJsonName},
                                                JsonMember{"contentFolderPath", &RoomSO::contentFolderPath}};

}  // namespace platform

namespace game {
namespace {

using platform::NameOf;

// Why the game leaves a room out; empty when it doesn't.
std::string FaultOf(const RoomSO& room) {
    using Slot = RoomObjectType;
    // Later code takes the first object for granted, as LookForGaps does when it opens the list in
    // the file.
    if (room.roomObjects.empty()) return "it has no objects";
    // With no choices made yet, some stage must start at 0 or below, or the camera would have
    // nothing to go by.
    if (!room.GetCurrentZoomParams(0)) return "it has no stage to begin with";
    // Both sides are truth values, so this catches an event with index 3 as well as an ordinary
    // room with index -2.
    if (room.isEvent != (room.roomIndex == -2)) return "the room of the event, and no other, has the index -2";
    for (const Slot type : room.GetAllInteractions()) {
        const RoomObjectSO* slot = room.Find(type);
        if (!slot) return NameOf(type) + " is offered, and has no object";
        // The order of the enum matters here: types before DefaultRoom are decorated by choosing a
        // look, while DefaultRoom itself is only cleared.
        if (type < Slot::DefaultRoom && (slot->objects.empty() || slot->isFree))
            return NameOf(type) + " could never be chosen: it needs looks, and none that are free";
        if (type == Slot::DefaultRoom && !slot->objects.empty()) return "DefaultRoom can only be cleared away";
    }
    // A companion changes together with its slot, so it needs at least as many looks. With three
    // looks against two, the third choice would have no counterpart.
    for (const RoomObjectSO& slot : room.roomObjects) {
        if (slot.subType == Slot::None) continue;
        const RoomObjectSO* companion = room.Find(slot.subType);
        if (!companion || companion->objects.size() < slot.objects.size())
            return NameOf(slot.type) + " has looks that its companion lacks";
    }
    return "";
}

// The event's room is thus expected in "room_-2.json".
std::string FileNameOf(const RoomSO& room) { return "room_" + std::to_string(room.roomIndex) + ".json"; }

// Only names that start with "room_" claim an index. A file called "draft.json" is never taken for
// another room's, whatever index it holds.
bool IsOfAnotherRoom(const platform::Files::Path& file, const RoomSO& room) {
    const std::string name = file.filename();
    return name.starts_with("room_") && name != FileNameOf(room);
}

// Finds out whether the index is already taken. A file whose name claims another index is reported
// at once, and one with the fitting name is accepted. Just a file with a free name is compared
// with all its neighbours.
void LookForOthersLike(const RoomSO& room, const platform::Files::Path& itsFile) {
    if (IsOfAnotherRoom(itsFile, room))
        return platform::LogError("roomIndex: it is {}, which belongs into {}", room.roomIndex, FileNameOf(room));
    if (itsFile.filename() == FileNameOf(room)) return;  // another file with this index is the wrong one
    // The try is the body of the loop, so a neighbour that can't be read is passed over and the
    // search continues with the next.
    for (const auto& file : std::filesystem::directory_iterator(itsFile.parent_path())) try {
            // The paths are compared first, or the room would be found to collide with itself.
            if (file.path() != itsFile && ReadRoom(file).roomIndex == room.roomIndex)
                platform::LogError("roomIndex: {} is that of {}, too", room.roomIndex, file.path().filename().string());
        } catch (const std::exception&) {
            continue;  // that file is checked by itself
        }
}

// Both limits count from the middle in either direction, and the limit itself is allowed: x of -10
// passes, -10.5 is logged.
void LookForPlace(const std::string& name, platform::Vector2 at) {
    constexpr platform::Vector2 Farthest{10, 6};  // a little inside the edges of the wall
    if (std::abs(at.x) > Farthest.x || std::abs(at.y) > Farthest.y)
        platform::LogError("{}: nobody would see it at {}, {}", name, at.x, at.y);
}

// Slots that are offered, and their looks, must have these members written: nobody would notice a default.
void LookForGaps(const RoomSO& room, const platform::Files::Path& file) {
    constexpr std::string_view OfSlot[]{"buttonPosition", "overrideSortingOrder"};
    constexpr std::string_view OfZoom[]{"zoomPos"};
    constexpr std::string_view OfLook[]{"spriteName", "iconName", "locKey", "price", "objectPosition"};
    // The raw document is needed, because in a RoomSO a price of 200 that was written looks the
    // same as one that was left out.
    const platform::JsonDocument document(platform::Files::Read(file).value());
    platform::JsonFaults faults;
    const auto expect = [](const platform::JsonValue& in, const auto& members) {
        // An empty string counts as missing, like a member that isn't there. A written 0 is
        // accepted.
        for (const std::string_view member : members)
            if (const auto written = in.Member(member); !written || written->Written() == R"("")")
                platform::TryJson(in, [&] { in.Fail(fmt::format("\"{}\" is missing", member)); });
    };
    const std::vector<RoomObjectType> offered = room.GetAllInteractions();
    // ReadRoom has refused rooms without objects, so the list is there. Its items match
    // room.roomObjects by position, since only the looks within a slot are sorted, never the
    // slots.
    const platform::JsonValue root = document.Root(&faults), slots = *root.Member("roomObjects");
    for (std::size_t i = 0; i < room.roomObjects.size(); ++i) {
        if (std::ranges::count(offered, room.roomObjects[i].type) == 0) continue;
        const platform::JsonValue slot = slots.ItemAt(i);
        expect(slot, OfSlot);
        // Where the camera looks matters only if the slot sets a width for it.
        if (room.roomObjects[i].zoomFactor > 0) expect(slot, OfZoom);
        const std::optional<platform::JsonValue> looks = slot.Member("objects");
        // The looks are taken from the document alone: after sorting by price, the same position
        // in the RoomSO may be a different look.
        for (std::size_t j = 0; looks && j < looks->ItemCount(); ++j) expect(looks->ItemAt(j), OfLook);
    }
    // The faults are raised together after the loops. This leaves the function by an exception, so
    // a check placed after it in the reader would be skipped.
    faults.Throw();
}

// The game puts looks in the order of their prices, and keeps players' choices as places in it.
void LookForCheaperLooks(const platform::Files::Path& file) {
    // Parsed afresh instead of through ReadRoom, which sorts the looks and would hide the very
    // thing that is looked for.
    RoomSO written;
    platform::ReadJson(platform::Files::Read(file).value(), written);
    for (const RoomObjectSO& slot : written.roomObjects) {
        // Gives the first look that is cheaper than its predecessor: of prices 200, 300, 250 it is
        // the last. Further ones in the same slot show up once this is put right.
        const auto cheaper = std::ranges::is_sorted_until(slot.objects, {}, &RoomObjectParams::price);
        if (cheaper != slot.objects.end())
            platform::LogError("{}: {} costs less than the look before it, so whoever chose one would find the other",
                               NameOf(slot.type), cheaper->spriteName);
    }
}

// Walls and floors fade in over the whole room, so whatever lies behind them is bought and never seen.
void LookForOrder(const RoomSO& room, const RoomObjectSO& slot) {
    if (slot.overrideSortingOrder < 0) platform::LogError("{}: overrideSortingOrder counts from 1", NameOf(slot.type));
    // Only a slot that fades in and has looks can cover others.
    if (slot.animationType != RoomItemAnimationType::Fade || slot.objects.empty()) return;
    // The written orders are compared, and a tie counts as behind: beside a fading slot with 3,
    // another with 3 is logged and one with 4 is not. Slots that fade as well are left out, and so
    // the slot never meets itself.
    for (const RoomObjectSO& other : room.roomObjects)
        if (other.animationType != RoomItemAnimationType::Fade &&
            other.overrideSortingOrder <= slot.overrideSortingOrder)
            platform::LogError("{}: it would lie behind {}, so it needs an overrideSortingOrder above {}",
                               NameOf(other.type), NameOf(slot.type), slot.overrideSortingOrder);
}

void LookForWidth(const std::string& name, double width) {
    constexpr double Least = 5, Most = 19.2;  // the width of the room that the scene begins with
    // 0 stands for the default width and passes. Otherwise both ends are allowed: 5 and 19.2 pass,
    // 4 and 20 are logged.
    if (width != 0 && (width < Least || width > Most))
        platform::LogError("{}: the camera would show {} units of the room; there can be {} to {}", name, width, Least,
                           Most);
}

// In the season's room the event's script shows some looks that nobody is offered.
void LookForOffer(const RoomSO& room, const RoomObjectSO& slot) {
    const std::string name = NameOf(slot.type);
    const std::vector<RoomObjectType> offered = room.GetAllInteractions();
    // Counted over all steps together, so a slot offered once in each of two steps is a
    // repetition, too.
    const auto times = std::ranges::count(offered, slot.type);
    // A companion needs no offer of its own, because it changes with its parent. A slot without
    // looks has nothing to offer.
    if (times == 0 && !room.isEvent && !slot.objects.empty() && !room.FindParent(slot.type))
        platform::LogError("iterations: {} has looks, but nobody is ever offered them", name);
    if (times > 1) platform::LogError("iterations: {} is offered twice", name);
}

// The caller sets the least price, since what may cost nothing depends on the slot and the room.
// The picture's name is added to the message only when there is one, as a default may show
// nothing.
void LookAt(const RoomObjectSO& slot, const RoomObjectParams& look, int leastPrice) {
    const std::string name = NameOf(slot.type) + (look.spriteName.empty() ? "" : " with " + look.spriteName);
    if (look.price < leastPrice) platform::LogError("{}: its price is {}", name, look.price);
    for (const platform::Vector2 at : {look.objectPosition, look.objectZoomedPosition}) LookForPlace(name, at);
}

// The insertion fails for a name already in the set, so a look that stands there three times is
// logged twice. Looks without a picture count as equal.
void LookForTwins(const RoomObjectSO& slot) {
    std::set<std::string> seen;
    for (const RoomObjectParams& look : slot.objects)
        if (!seen.insert(look.spriteName).second)
            platform::LogError("{}: the look {} stands there twice", NameOf(slot.type), look.spriteName);
}

void LookForWhatBelongsToARoom(const RoomSO& room) {
    // This also holds for an empty list, so a room without any bgParams is reported like one whose
    // walls all lack pictures.
    if (std::ranges::all_of(
            room.bgParams, [](const RoomBGParams& wall) { return wall.bgSprite.empty() && wall.bgSpriteName.empty(); }))
        platform::LogError("bgParams: it has no walls");
    for (const RoomBGParams& wall : room.bgParams) LookForPlace("bgParams", wall.position);
    // A time above 0 switches the event on, and then it needs both a picture to hide and at least
    // one object.
    if (room.m3RoomObjectsTime > 0 && (room.m3RoomObject.empty() || room.maxRoomObjectsCount < 1))
        platform::LogError("m3RoomObjectsTime: its event needs m3RoomObject and maxRoomObjectsCount");
    for (const RoomReward& reward : room.roomRewards)
        if (const std::string fault = FaultOfGift(reward.type); !fault.empty())
            platform::LogError("roomRewards: {}", fault);
    // The checks above hold for every room; an owner and rewards are expected only of rooms in the
    // house.
    if (room.isEvent) return;
    if (room.roomOwner.empty()) platform::LogError("roomOwner: nobody lives here");
    if (room.roomRewards.empty()) platform::LogError("roomRewards: nobody gets anything for it");
}

// Constructing this object hands over the check for the "rooms" folder. ReadRoom comes first, so
// when it throws, none of the checks below run on a room that is unfit.
const platform::ContentReader reader("rooms", [](const auto& file) {
    const RoomSO room = ReadRoom(file);
    LookForOthersLike(room, file);
    NameOfRoom::LookForAll(room);
    if (const std::string twins = platform::FaultOfTwins(room.roomObjects, &RoomObjectSO::type); !twins.empty())
        platform::LogError("roomObjects: {}", twins);
    LookForWhatBelongsToARoom(room);
    // GetCurrentZoomParams takes the last stage that is reached. With stages from 0, 12 and 5, a
    // player with 13 choices would get the one from 5.
    if (!std::ranges::is_sorted(room.zoomParams, {}, &RoomZoomParams::startInteractionNumber))
        platform::LogError("zoomParams: a stage that begins earlier must stand before the others");
    for (const RoomZoomParams& stage : room.zoomParams) LookForWidth("zoomParams", stage.zoomValue);
    const std::string script = room.eventJsonName + ".json";
    // The file lies in the rooms folder, so two steps up lead to the folder that also holds
    // events.
    if (!room.eventJsonName.empty() && !exists(file.parent_path().parent_path() / "events" / script))
        platform::LogError("eventJsonName: there is no events/{}", script);
    for (const RoomObjectSO& slot : room.roomObjects) {
        LookForOffer(room, slot);
        LookForOrder(room, slot);
        LookForWidth(NameOf(slot.type) + "'s zoomFactor", slot.zoomFactor);
        LookForPlace(NameOf(slot.type) + "'s button", slot.buttonPosition);
        // Clearing a slot away may cost nothing, so 0 is enough for the default.
        LookAt(slot, slot.defaultParams, 0);
        // An ordinary look must cost at least 1. In the event's room and in free slots 0 will do.
        for (const RoomObjectParams& look : slot.objects) LookAt(slot, look, room.isEvent || slot.isFree ? 0 : 1);
        LookForTwins(slot);
    }
    LookForCheaperLooks(file);
    LookForGaps(room, file);
});

}  // namespace

// Sorting precedes the check, and both precede the return, so every room that gets out has its
// looks by ascending price and passes FaultOf. Callers must be ready for an exception.
RoomSO ReadRoom(const platform::Files::Path& file) {
    RoomSO room;
    platform::ReadJson(platform::Files::Read(file).value(), room);
    // Stable, because a saved choice is a position: looks of the same price must keep their order
    // from the file. Prices 300, 200, 200 become the second, the third and then the first look.
    for (RoomObjectSO& slot : room.roomObjects) std::ranges::stable_sort(slot.objects, {}, &RoomObjectParams::price);
    if (const std::string fault = FaultOf(room); !fault.empty()) throw std::runtime_error(fault);
    return room;
}

// A faulty room costs only itself: the reason is logged and the other files are still read.
std::vector<RoomSO> ReadRooms(const platform::Files::Path& folder) {
    std::vector<RoomSO> rooms;
    for (const auto& file : std::filesystem::directory_iterator(folder)) {
        if (file.path().extension() != ".json") continue;
        try {
            rooms.push_back(ReadRoom(file.path()));
        } catch (const std::exception& error) {
            platform::LogError("The room in {} is left out: {}", file.path().filename().string(), error.what());
        }
    }
    // false sorts before true, so the event's room comes last, although its index of -2 would put
    // it first.
    std::ranges::sort(rooms, {}, [](const RoomSO& room) { return std::pair(room.isEvent, room.roomIndex); });
    return rooms;
}

// A quiet variant of ReadRooms: it logs nothing, and it also drops a room whose file name claims
// another index. The rooms come in the order of the directory, which isn't fixed, so callers must
// not rely on it.
std::vector<RoomSO> PlayableRooms() {
    std::vector<RoomSO> rooms;
    for (const auto& file : std::filesystem::directory_iterator(platform::Files::ContentFolder() / "rooms")) {
        try {
            RoomSO room = ReadRoom(file.path());
            // The name is compared before the room is moved from.
            if (!IsOfAnotherRoom(file.path(), room)) rooms.push_back(std::move(room));
        } catch (const std::exception&) {
            // Whatever isn't a readable room ends up here, since this loop doesn't look at the
            // extension.
            continue;
        }
    }
    return rooms;
}

}  // namespace game
