/*
 * Answers questions about the room on the screen from its model and the saved progress, which is
 * looked up anew on each call. The two free functions go by the player's current room instead, so
 * their answers can differ during a visit to an earlier one.
 */
#include "meta/room/shown_room.h"

#include "game/profile/room_progress.h"
#include "game/registry/data_manager.h"
#include "platform/asked_names.h"

namespace meta {

using namespace game;

bool ShownRoom::IsPlayersOwn() const { return currentRoomIndex == UserData::CurrentRoomIndex(); }

std::string ShownRoom::GetGamplayAudioClipName() const {
    return model && !model->audioClipName.empty() ? model->audioClipName : "VQ_Gameplay"_sound;
}

int ShownRoom::ChoicesMade() const { return UserData::GetIterationCountForRoom(currentRoomIndex); }

int ShownRoom::ThingsToChoose() const { return model ? static_cast<int>(model->GetAllInteractions().size()) : 0; }

// A finished room counts as fully chosen whatever its numbers say.
bool ShownRoom::IsAllChosen() const {
    return UserData::IsRoomFinished(currentRoomIndex) || ChoicesMade() >= ThingsToChoose();
}

int ShownRoom::ChoiceFor(RoomObjectType type) const {
    return UserData::GetRoomSelectedObjectByType(currentRoomIndex, type);
}

// Needs a model. With three looks, the choices 0 to 2 give a look, while -1 and 3 give nullptr.
const RoomObjectParams* ShownRoom::LookOf(RoomObjectType type) const {
    const RoomObjectSO* slot = model->Find(type);
    const int choice = ChoiceFor(type);
    return slot && choice >= 0 && choice < static_cast<int>(slot->objects.size())
               ? &slot->objects[static_cast<std::size_t>(choice)]
               : nullptr;
}

int PlayersChoices() { return UserData::GetIterationCountForRoom(UserData::CurrentRoomIndex()); }

const RoomSO* PlayersRoom() { return DataManager::Instance().GetRoomByIndex(UserData::CurrentRoomIndex()); }

}  // namespace meta
