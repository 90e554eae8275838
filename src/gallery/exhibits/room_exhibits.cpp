/*
 * Turns a room's index and a list of looks into a finished room on the screen. All looks are read
 * and checked against the room's slots before the profile is touched, so a wrong one throws and
 * leaves it as it was. The choices are then stored in the profile, and only after that is the room
 * opened, as it is built from what is stored.
 */
#include "gallery/exhibits/room_exhibits.h"

#include <fmt/core.h>

#include <algorithm>
#include <charconv>
#include <map>
#include <stdexcept>
#include <string_view>

#include "gallery/exhibits/window_exhibits.h"
#include "game/profile/room_progress.h"
#include "game/registry/data_manager.h"
#include "meta/windows/ui_manager.h"
#include "ui/sounds/sound_manager.h"

namespace gallery {
namespace {

namespace UserData = game::UserData;
using game::RoomObjectSO;

const game::RoomSO& RoomOf(int index) {
    const game::DataManager& game = game::DataManager::Instance();
    if (const game::RoomSO* room = game.GetRoomByIndex(index)) return *room;
    std::string known;
    // Lists the indexes that would have worked, for the error's text.
    for (const game::RoomSO& room : game.rooms) known += fmt::format(" {}", room.roomIndex);
    throw std::runtime_error(fmt::format("there is no room {}; known are{}", index, known));
}

int NumberOf(std::string_view look, std::string_view word) {
    int number = -1;
    const auto [end, fault] = std::from_chars(word.data(), word.data() + word.size(), number);
    // The number has to fill the whole word: "2a" is read as 2 but stops before the end and is
    // refused, as are an empty word and a negative number.
    if (fault != std::errc() || end != word.data() + word.size() || number < 0)
        throw std::runtime_error(
            fmt::format("{} is no look, which is a number, or a slot and a number as in z3=2", look));
    return number;
}

int CountLooks(const RoomObjectSO& slot) {
    // Goes by the order of the enum: types from DefaultRoom on count as one look, whatever their
    // objects.
    const bool isOnlyClearedAway = slot.type >= game::RoomObjectType::DefaultRoom;
    return isOnlyClearedAway ? 1 : static_cast<int>(slot.objects.size());
}

}  // namespace

void OpenFinishedRoom(int index, const std::vector<std::string>& looks) {
    const game::RoomSO& room = RoomOf(index);
    std::map<game::RoomObjectType, int> chosen;
    for (const RoomObjectSO& slot : room.roomObjects) chosen[slot.type] = 1;
    for (const std::string_view look : looks) {
        const std::size_t equals = look.find('=');
        // "z3=2" gives the name "z3"; a plain "2" has no equals sign and gives an empty name,
        // which stands for all slots.
        const std::string_view name = look.substr(0, equals == look.npos ? 0 : equals);
        // Without an equals sign the position is npos, and adding 1 wraps it to 0.
        const int number = NumberOf(look, look.substr(equals + 1));  // the whole text when it names no slot
        bool isKnown = false;
        for (const RoomObjectSO& slot : room.roomObjects) {
            const int count = CountLooks(slot);
            const bool isNamed = platform::NameOf(slot.type) == name;
            // A named slot is strict, while a number for all slots is cut to what each has: "3"
            // gives 2 where there are two looks. Later looks replace earlier ones.
            if (isNamed && number > count)
                throw std::runtime_error(fmt::format("{} has no look {}, the last is {}", name, number, count));
            if (isNamed || name.empty()) chosen[slot.type] = std::min(number, count);
            isKnown |= isNamed || name.empty();
        }
        if (!isKnown) throw std::runtime_error(fmt::format("room {} has no slot {}", index, name));
    }
    UserData::SetRoomIndex(index);
    UserData::RemoveAllDataFromRoom(index);
    // Looks count from 1 and the profile from 0, so look 2 is stored as 1. Look 0 stores nothing
    // and leaves the slot as cleared above.
    for (const auto& [slot, look] : chosen)
        if (look > 0) UserData::SetRoomSelectedObject(index, slot, look - 1);
    OpenRoom();
    meta::UIManager::Instance().SetUIState(false);
    ui::SoundManager::Instance().PlayMetaMusic();
}

}  // namespace gallery
