#pragma once

#include <utility>
#include <vector>

#include "engine/board/room.h"
#include "engine/model/board_entities.h"

namespace engine {

struct RuleRooms;

// Clouds that drift over the board and keep damage from the pieces that they cover, until a goal is completed.
class Mist : public Room {
public:
    explicit Mist(RuleRooms& allRooms) : rooms(allRooms) {}

    void TakeTier() override;
    void HandleMistTurn(double delay);
    void HideMist(double delay);
    void Reset(bool) override { mistClouds.clear(); }

private:
    using Cloud = std::vector<Position>;

    void AddToCloud(int cloudId, Position at);
    bool CanMoveCloudTo(M3Direction direction, const Cloud& cloud, int cloudId) const;
    void MoveCloud(M3Direction direction, Cloud& cloud, int cloudId, std::vector<Position>& changed);
    void ShowChange(Position at, double delay);
    void ShowCleared(M3Cell& cell, double time, double drawnAs);

    RuleRooms& rooms;
    std::vector<std::pair<int, Cloud>> mistClouds;  // in the order in which the board holds them
};

}  // namespace engine
