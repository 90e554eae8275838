#pragma once

#include "engine/board/room.h"

namespace engine {

class M3Element;
class M3EngineLine;

// Looks whether the board still holds a move, hints it, and shuffles when there is none.
class TurnCheck : public Room {
public:
    explicit TurnCheck(M3EngineLine& owner) : engine(owner) {}

    bool CheckTurn(bool atStart, bool highlightPause);
    bool CanGoOn() const;  // whether a player who gets more moves could play on
    bool Shuffle(bool showMessage, M3Element* tapped);
    void OnPlayerTurn() { shufflesInARow = 0; }
    void Reset(bool) override { shufflesInARow = 0; }

private:
    bool MayShuffle() const;
    bool HasHelp() const;  // a free booster or a pre-booster waits, which needs no match

    M3EngineLine& engine;
    int shufflesInARow = 0;  // since the player last had the turn
};

}  // namespace engine
