/*
 * Turns the share of things already chosen into a light colour and into the opacity of the night
 * and steam pictures. The first state is set at once; after each "onIterationMaked" the next is
 * faded in over two seconds.
 */
#include "meta/room/items/room_morning.h"

#include "meta/ports/action_bus.h"
#include "meta/room/room_manager.h"
#include "meta/room/shown_room.h"
#include "platform/stage/hex_color.h"

namespace meta {
namespace {

// With 4 stages and 6 things, 3 choices give 3 * 3 / 6 = 1 and 5 give 2, rounded down. The last
// stage is kept for when everything is chosen.
template <typename T>
T StageOf(const std::vector<T>& stages, const ShownRoom& room, T without) {
    if (stages.empty()) return without;
    const std::size_t last = stages.size() - 1;
    if (room.IsAllChosen()) return stages[last];
    return stages[last * static_cast<std::size_t>(room.ChoicesMade()) /
                  static_cast<std::size_t>(room.ThingsToChoose())];
}

}  // namespace

void RoomMorning::Made() {
    onAction = ActionBus::Happened.Subscribe([this](std::string_view name, const ActionBus::Ids&) {
        if (name == "onIterationMaked") Show(2);
    });
}

void RoomMorning::Started() {
    // Takes the nearest group above.
    for (platform::Object* above = GetObject().Parent(); above && !light; above = above->Parent())
        if (auto* group = above->Find<stage::Group>()) light = *group;
    Show(0);
    dust->Play();
}

// The group belongs to an object further up, so its tint is put back.
void RoomMorning::Destroyed() {
    if (light) light->SetColor({});
}

void RoomMorning::Show(double time) {
    const ShownRoom& room = RoomManager::Instance().Parts().shown;
    const auto colour = stage::ColorFromHex(StageOf(colors, room, std::string())).value_or(platform::Color());
    const platform::Color left{1, 1, 1, static_cast<float>(StageOf(nights, room, 0.0))};
    const auto turn = [time](auto& part, platform::Color to) {
        if (!part) return;
        if (time > 0)
            platform::ColorTo(*part, to).Over(time).Play();
        else
            part->SetColor(to);
    };
    turn(light, colour);
    turn(night, left);
    turn(steam, left);
}

}  // namespace meta
