/*
 * Keeps the progress of rooms, their tutorials and the picture feed. A room has one slot for a
 * type of object, and the slot holds the current choice and how often one was made. Setters for
 * choices and tutorial steps make missing records; getters only search, and answer with null, -1,
 * 0 or false when nothing is there.
 */
#include "framework/profile/client/user_data.h"
#include "game/settings/game_settings.h"

namespace framework::client {

using namespace game;

RoomModel* UserData::FindRoom(int roomIndex) { return FindRecord(Rooms().roomItems, &RoomModel::roomIndex, roomIndex); }

void UserData::SetRoomIndex(int index) {
    Rooms().currentRoomIndex = index;
    OnUserDataChanged();
}

int UserData::GetIterationCountForRoom(int roomIndex) {
    const RoomModel* room = FindRoom(roomIndex);
    // This counts the types of object chosen so far, not the choices: choosing another object of
    // the same type leaves it unchanged.
    return room ? static_cast<int>(room->selectedItems.size()) : 0;
}

void UserData::SetRoomSelectedObject(int roomIndex, RoomObjectType objectType, int objectIndex) {
    // The room's record begins with its first choice. Until then SetRoomIsCompleted finds nothing
    // to mark.
    RoomModel& room = EnsureRecord(Rooms().roomItems, &RoomModel::roomIndex, roomIndex);
    auto& slot = EnsureRecord(room.selectedItems, &RoomSelectedItemModel::type, objectType);
    slot.selectedItemIndex = objectIndex;
    // Choosing the same object again counts as well.
    ++slot.attempt;
    OnUserDataChanged();
}

RoomSelectedItemModel* UserData::GetRoomObjectByType(int roomIndex, RoomObjectType type) {
    RoomModel* room = FindRoom(roomIndex);
    return room ? FindRecord(room->selectedItems, &RoomSelectedItemModel::type, type) : nullptr;
}

int UserData::GetRoomSelectedObjectByType(int roomIndex, RoomObjectType type) {
    const RoomSelectedItemModel* slot = GetRoomObjectByType(roomIndex, type);
    return slot ? slot->selectedItemIndex : -1;
}

void UserData::SetRoomIsCompleted(int roomIndex) {
    RoomModel* room = FindRoom(roomIndex);
    if (!room) return;
    room->isFinished = true;
    OnUserDataChanged();
}

bool UserData::IsRoomFinished(int roomIndex) {
    const RoomModel* room = FindRoom(roomIndex);
    return room && room->isFinished;
}

int UserData::GetTutorialStepId(int roomIndex) {
    const auto* room = FindRecord(Part<TutorialUIModel>().rooms, &TutorialRoomModel::roomIndex, roomIndex);
    return room ? room->tutorialStepId : -1;
}

void UserData::SetTutorialStepId(int id, int roomIndex) {
    EnsureRecord(Part<TutorialUIModel>().rooms, &TutorialRoomModel::roomIndex, roomIndex).tutorialStepId = id;
    OnUserDataChanged();
}

void UserData::AddInstagramPost(int roomId, const std::string& scrName) {
    auto& feed = Part<UserInstagramModel>();
    const std::int64_t now = game::GameSettings::Timestamp();
    // The date of the feed is that of its first post, so it has to be set before the post is
    // added.
    if (feed.posts.empty()) feed.showDate = now;
    // A second post for a room is ignored, so the first picture, its time and its viewed mark
    // stay.
    if (!FindRecord(feed.posts, &UserInstagramPostModel::roomId, roomId))
        feed.posts.push_back({roomId, scrName, now, false});
    OnUserDataChanged();
}

void UserData::SetViewedInstagramPost() {
    // The post is looked up by the room that is current now, so call this before SetRoomIndex
    // moves on.
    auto* post = FindRecord(GetInstagramPosts(), &UserInstagramPostModel::roomId, CurrentRoomIndex());
    if (!post) return;
    post->isViewed = true;
    OnUserDataChanged();
}

}  // namespace framework::client
