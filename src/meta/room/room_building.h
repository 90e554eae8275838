#pragma once

#include <functional>
#include <set>
#include <string>

#include "game/content/room_content.h"
#include "platform/ref.h"
#include "platform/routine.h"

namespace meta {

using platform::Vector2;

// Puts a room on the screen, as its file and the player's choices say, and leads from one room to another.
class RoomBuilding {
public:
    using Callback = std::function<void()>;

    explicit RoomBuilding(struct RoomParts& allParts) : parts(allParts) {}

    static constexpr int PlayersRoomIndex = -1;
    // Returns at once and builds over several frames. When another room is wanted meanwhile, this one is given up.
    // onFinish is called all the same, since it may open the curtain, but not when a download was given up.
    void SetupRoom(Callback onFinish, bool useRoomScale, bool setupButtons = true, int roomIndex = PlayersRoomIndex);

    // With needToOverrideUserdata the player moves there for good; without it, it is a visit.
    void ChangeRoom(int index, Callback onLoadingShowed, bool needToOverrideUserdata, Callback onChangedFinish);
    // The same, to a room that is known to be there. The studio isn't told that the player's room is finished.
    void GoTo(int index, Callback onLoadingShowed, bool needToOverrideUserdata, Callback onChangedFinish);
    void ReturnToPrevRoom(Callback onFinish);  // a visit as well, or home from one

    // The picture and place that a look has, from nearby or from afar.
    struct Look {
        std::string picture;
        Vector2 position;
    };
    static Look LookAs(const game::RoomObjectParams& params, bool isZoomed);

private:
    void ShowLastRoomInstead();
    platform::Routine Build(Callback onFinish, bool setupButtons);
    platform::Routine Download(int build);
    platform::Routine ShowItems(int build);
    platform::Routine ShowItem(int build, class RoomItemParams* item);
    platform::Routine ShowBackgrounds(int build);
    void ShowEffect();
    void MoveIn(int index);
    void FinishChange(const Callback& onChangedFinish, bool needToOverrideUserdata);

    RoomParts& parts;
    int builds = 0;  // only the newest one may touch the room
    int leftBuild = 0;
    bool isZoomed = false;                      // the looks of the present build are those from nearby
    std::set<game::RoomObjectType> companions;  // slots that got their look with that of another one
    platform::Ref<platform::Object> visualEffect;
};

}  // namespace meta
