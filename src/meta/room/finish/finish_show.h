#pragma once

#include <set>
#include <vector>

#include "game/content/room_content.h"
#include "platform/routine.h"
#include "platform/tween.h"

namespace meta {

class RoomItemParams;

// Everything in a finished room goes, and comes back thing by thing, as the player has chosen it.
class FinishShow {
public:
    explicit FinishShow(struct RoomParts& allParts) : parts(allParts) {}

    void ShowRoomFinishAnim();
    void SetRoomCompeteParticlesState(bool state);

private:
    struct Thing {
        const game::RoomObjectSO* slot;
        RoomItemParams* item;
    };
    std::vector<Thing> AllThings() const;
    static bool IsFading(const Thing& thing);  // bit by bit, as walls and floors do
    const game::RoomObjectParams* LookOf(const Thing& thing) const;
    void Clear(const Thing& thing);
    platform::Routine ShowDefault(Thing thing);             // unless the chosen look has come back already
    platform::Routine Return(Thing thing, double stained);  // for so many seconds a wall or a floor has dark stains

    RoomParts& parts;
    std::set<game::RoomObjectType> returned;
    platform::Sequence playing;
};

}  // namespace meta
