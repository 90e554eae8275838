#include "meta/room/items/room_morning.h"

#include <algorithm>

#include "game/profile/room_progress.h"
#include "meta/ports/action_bus.h"
#include "meta/ports/room_port.h"
#include "platform/stage/hex_color.h"

namespace meta {

void RoomMorning::Made() {
    onAction = ActionBus::Happened.Subscribe([this](std::string_view name, const ActionBus::Ids&) {
        if (name == "onIterationMaked") platform::ColorTo(*light, Present()).Over(2).Play();
    });
}

void RoomMorning::Started() {
    light->SetColor(Present());
    dust->Play();
}

platform::Color RoomMorning::Present() const {
    if (colors.empty()) return {};
    const int choices = game::UserData::GetIterationCountForRoom(RoomPort::Current()->CurrentRoomIndex());
    return stage::ColorFromHex(colors[std::min(static_cast<std::size_t>(choices), colors.size() - 1)])
        .value_or(platform::Color());
}

}  // namespace meta
