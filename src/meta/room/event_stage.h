#pragma once

#include <map>
#include <optional>

#include "meta/ports/event_room_port.h"
#include "platform/routine.h"
#include "platform/vector2.h"

namespace meta {

// Lets the season change the pictures of its room while its story is told there.
class EventStage final : public EventRoomPort {
public:
    explicit EventStage(struct RoomParts& allParts) : parts(allParts) { Connect(); }

    void ShowPlayersRoom(std::function<void()> onShown) override;
    void ShowInSlot(game::RoomObjectType slot, const std::string& picture) override;
    void ShowInTheMiddle(game::RoomObjectType slot, const std::string& picture) override;
    void FollowIterationButtons() override;
    bool CanOpenDialog() const override;

private:
    platform::Routine Show(game::RoomObjectType slot, std::string picture, std::optional<platform::Vector2> place);

    RoomParts& parts;
    std::map<game::RoomObjectType, int> wishes;  // only the newest one counts
};

}  // namespace meta
