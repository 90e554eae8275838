#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/ports/sound_manager_base.h"
#include "platform/tween.h"

namespace platform {
class Object;
}

namespace engine {

struct BoardRooms;
class Board;
class BoardCamera;
class Tiles;
class ViewReports;

// What the views have around them: the board to read, the few things that they need to show it, and where they tell the
// rules what they show.
class ViewRooms {
public:
    explicit ViewRooms(BoardRooms& allRooms);

    const Board& board;
    const Tiles& tiles;
    const BoardCamera& camera;
    platform::Object& container;  // of all views, in board units
    ViewReports& reports;

    double Insert(double at, platform::Tween tween) const;  // on the turn's timeline; answers the tween's end
    void InsertCallback(double at, std::function<void()> callback) const;
    platform::Sequence NewSequenceBeside() const;  // starts when it is played, and ends with the board
    void PlaySound(std::string_view clip, const BoardSound& how = {}) const;
    void Vibrate() const;
    std::string RoomObject() const;      // the picture of what marbles hide for the player's room
    bool CheckCoroutineCounter() const;  // true when a long routine is to wait for the next step

private:
    BoardRooms& rooms;
};

}  // namespace engine
