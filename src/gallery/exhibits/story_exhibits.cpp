/*
 * Opens the story at a given message, in the room it belongs to. The profile is brought to the
 * point just before that message, then the room is opened, and last the dialog or chat on top of
 * it.
 */
#include "gallery/exhibits/story_exhibits.h"

#include <fmt/core.h>

#include <stdexcept>

#include "gallery/exhibits/window_exhibits.h"
#include "game/databases/db_manager.h"
#include "game/profile/room_progress.h"
#include "game/profile/story_progress.h"
#include "game/registry/data_manager.h"
#include "meta/windows/ui_manager.h"

namespace gallery {

namespace UserData = game::UserData;

void OpenPassage(int messageId) {
    const auto message = game::DBManager::Instance().dialogsDB->GetMessageWithId(messageId);
    // An unknown message gives no room either, so both cases end in the same error before the
    // profile changes.
    const auto* room = message ? game::DataManager::Instance().GetRoomByIndex(message->roomId) : nullptr;
    if (!room) throw std::runtime_error(fmt::format("no room tells the message {}", messageId));
    UserData::SetRoomIndex(message->roomId);
    UserData::RemoveAllDataFromRoom(message->roomId);
    // Checked anew before each choice, so it stops as soon as the room has reached the message's
    // iteration; an iteration of 0 needs no choice.
    for (const game::RoomObjectType type : room->GetAllInteractions())
        if (UserData::GetIterationCountForRoom(message->roomId) < message->iterationId)
            UserData::SetRoomSelectedObject(message->roomId, type, 0);
    UserData::LastMessageId = messageId;
    OpenRoom();
    if (message->dialogType == static_cast<int>(game::DialogType::Meta))
        meta::UIManager::CreateMetaDialog(message->dialogId, false, false);
    else
        meta::UIManager::CreateChatPopup(message->dialogId, false, false);
}

}  // namespace gallery
