#pragma once

#include <optional>

#include "engine/board/room.h"
#include "engine/ports/highlight_data.h"

namespace engine {

struct RuleRooms;

// The move that was last found on the board, and its hint to the player.
class MoveHint : public Room {
public:
    explicit MoveHint(RuleRooms& allRooms) : rooms(allRooms) {}

    void SetTurn(std::optional<HighlightData> turn) { highlightedTurn = std::move(turn); }
    const std::optional<HighlightData>& HighlightedTurn() const { return highlightedTurn; }
    void HighlightTurn(bool needPause);
    void PlayHighlight();  // the hint that was prepared paused
    void Reset(bool) override { highlightedTurn.reset(); }

private:
    RuleRooms& rooms;
    std::optional<HighlightData> highlightedTurn;
};

}  // namespace engine
