/*
 * Collects each name pattern as it is constructed, then checks a room against all of them and logs
 * each distinct fault once.
 */
#include "game/content/name_of_room.h"

#include <fmt/format.h>

#include <set>
#include <vector>

#include "platform/log.h"

namespace game {
namespace {

std::vector<NameOfRoom>& All() {
    // Made at the first call, so patterns constructed during start-up can register in whatever
    // order their files are initialized.
    static std::vector<NameOfRoom> all;
    return all;
}

}  // namespace

NameOfRoom::NameOfRoom(platform::AskedName::Kind itsKind, const char* itsPattern, int numberOfFirstRoom,
                       Condition itsCondition)
    : kind(itsKind), pattern(itsPattern), first(numberOfFirstRoom), isNeeded(itsCondition) {
    // The list holds a copy; copying doesn't run this constructor, so nothing registers twice.
    All().push_back(*this);
}

// With a first number of 1, room 0 gets "room_1_title" from "room_{}_title".
std::string NameOfRoom::Of(int roomIndex) const { return fmt::format(fmt::runtime(pattern), roomIndex + first); }

void NameOfRoom::LookForAll(const RoomSO& room) {
    std::set<std::string> faults;  // a set, since some names are shown in several places
    for (const NameOfRoom& one : All()) {
        if (room.isEvent || (one.isNeeded && !one.isNeeded(room))) continue;
        const std::string name = one.Of(room.roomIndex);
        faults.insert(platform::AskedName{one.kind, name}.Fault());
    }
    for (const std::string& fault : faults)
        if (!fault.empty()) platform::LogError("{}", fault);
}

}  // namespace game
