#pragma once

#include <string>

#include "game/content/room_content.h"

namespace meta {

// The room on the screen. While the player visits an earlier one, it is not the one that is being decorated.
class ShownRoom {
public:
    explicit ShownRoom(struct RoomParts&) {}

    int currentRoomIndex = 0;
    const game::RoomSO* model = nullptr;          // none before the first build
    const game::RoomZoomParams* stage = nullptr;  // how the camera shows it; none until RoomZoom sets it

    bool IsPlayersOwn() const;
    bool IsRoomEvent() const { return model && model->isEvent; }
    bool IsRoomZoomed() const { return stage && stage->isZoomed; }
    double GetZoomValue() const { return stage ? stage->zoomValue : 0; }
    std::string GetGamplayAudioClipName() const;

    int ChoicesMade() const;  // by which the story and the stages go
    int ThingsToChoose() const;
    bool IsAllChosen() const;                                               // or was, when the room was finished
    int ChoiceFor(game::RoomObjectType type) const;                         // the look's place in its list; -1 for none
    const game::RoomObjectParams* LookOf(game::RoomObjectType type) const;  // none without a choice from the list
};

// The room that the player is decorating.
const game::RoomSO* PlayersRoom();
int PlayersChoices();

}  // namespace meta
