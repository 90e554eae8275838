/*
 * Judges the end of a room in two separate ways: by its slots for the completion that is stored,
 * and by the picture feed or the story for whether it is finished.
 */
#include "meta/room/finish/room_completion.h"

#include <algorithm>

#include "game/profile/picture_feed.h"
#include "game/profile/room_progress.h"
#include "game/registry/data_manager.h"
#include "meta/ports/story_port.h"
#include "meta/room/room_parts.h"
#include "meta/room/shown_room.h"

namespace meta {

namespace UserData = game::UserData;

void RoomCompletion::CheckRoomIsCompleted() {
    const int room = parts.shown.currentRoomIndex;
    // A cleared slot has the choice 0 and counts as well; only a negative choice is still open.
    const auto isChosen = [this](game::RoomObjectType type) { return parts.shown.ChoiceFor(type) >= 0; };
    if (std::ranges::all_of(parts.shown.model->GetAllInteractions(), isChosen)) UserData::SetRoomIsCompleted(room);
}

bool RoomCompletion::IsRoomFinished() const {
    if (UserData::IsInstagramPostExist(UserData::CurrentRoomIndex())) return true;
    const std::optional<int> next = StoryPort::Current().RoomOfNextMessage();
    // With the next message in room 5, a player in room 4 has finished it, but one in room 5
    // hasn't.
    return next ? *next > UserData::CurrentRoomIndex()
                : game::DataManager::Instance().IsLastRoom(parts.shown.currentRoomIndex);
}

}  // namespace meta
