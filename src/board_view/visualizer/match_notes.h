#pragma once

#include <algorithm>

#include "engine/board/view_rooms.h"
#include "platform/asked_names.h"

namespace board_view {

// The more marbles a move takes, the higher its notes rise. What goes at the same moment has one note.
class MatchNotes {
public:
    void Reset() { taken = 0, isWaiting = false; }
    void Take(const engine::ViewRooms& rooms) {
        ++taken;
        if (std::exchange(isWaiting, true)) return;
        platform::Sequence note = rooms.NewSequenceBeside();
        note.Insert(0, [this, &rooms] {
            constexpr int Highest = 19;
            isWaiting = false;
            rooms.PlaySound(platform::Numbered("element_select_{1..19}"_sound, std::min(taken, Highest)));
        });
        note.Play();
    }

private:
    int taken = 0;
    bool isWaiting = false;
};

}  // namespace board_view
