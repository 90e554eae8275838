/*
 * Fills one row of the room list and decides whether its room can be entered. UpdateItem sets the
 * title, lock, mark and dweller at once, then starts a routine that puts the picture in when it
 * has loaded. A press is handed to the current tasks window together with roomIndex, so that has
 * to be set before the row is updated or pressed.
 */
#include "meta/room/menu/task_item.h"

#include <algorithm>

#include "game/content/name_of_room.h"
#include "game/profile/room_progress.h"
#include "game/registry/data_manager.h"
#include "meta/room/finish/room_completion.h"
#include "meta/room/menu/tasks_window.h"
#include "meta/room/room_manager.h"
#include "meta/windows/room_picture.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"

namespace meta {

namespace UserData = game::UserData;

namespace {

const game::NameOfRoom Title(platform::AskedName::Kind::Text, "room_{}_title");
const game::NameOfRoom Icon(platform::AskedName::Kind::Picture, "room{}_icon", 1);

}  // namespace

// Whoever has finished his room can go on to the next, but past none: each has its part of the story.
bool TaskItem::IsOpen(int roomIndex) {
    const int own = UserData::CurrentRoomIndex();
    if (UserData::IsRoomFinished(roomIndex) || roomIndex == own) return true;
    if (!RoomManager::Instance().Parts().completion.IsRoomFinished()) return false;
    // Each earlier room that is no event must be finished, his own excepted. With 0 and 1 finished
    // and his own at 2, room 3 opens, but 4 stays shut until 3 is finished too.
    return std::ranges::none_of(game::DataManager::Instance().rooms, [=](const game::RoomSO& room) {
        const bool isBefore = !room.isEvent && room.roomIndex < roomIndex && room.roomIndex != own;
        return isBefore && !UserData::IsRoomFinished(room.roomIndex);
    });
}

void TaskItem::UpdateItem() {
    const bool isOpen = IsOpen(roomIndex);
    titleLbl->SetKey(isOpen ? Title.Of(roomIndex) : "task_coming_soon"_text);
    if (lockedIconObject) lockedIconObject->SetActive(!isOpen);
    const bool isOwn = roomIndex == UserData::CurrentRoomIndex();
    dweller->GetObject().SetActive(isOwn);
    if (isOwn)
        dweller->SetSprite(
            game::DataManager::Instance().GetMainCharacter()->GetEmotionSprite(game::DialogAuthorEmotion::Neutral));
    doneMark->SetActive(!isOwn && UserData::IsRoomFinished(roomIndex));
    // The old picture goes first, so that a row which is shut or still loading shows none.
    roomImg->SetSprite(nullptr);
    if (isOpen)
        loading = Start(ShowPicture());
    else
        loading.Stop();
}

platform::Routine TaskItem::ShowPicture() {
    const RoomPicture icon(Icon.Of(roomIndex));
    co_await icon;
    roomImg->SetSprite(icon.Sprite());
}

void TaskItem::OnClicked() {
    if (const Object* window = UIManager::CreateTasksWindow.Current())
        window->Find<TasksWindow>()->OnRoomClicked(roomIndex);
}

}  // namespace meta
