#pragma once

#include <utility>
#include <vector>

#include "engine/model/board_entities.h"

namespace engine {

class M3EngineLine;

// Clouds that drift over the board and keep every damage from what they cover, until a goal is completed.
class Mist {
public:
    explicit Mist(M3EngineLine& owner) : engine(owner) {}

    void AddToCloud(int cloudId, Position at);
    void HandleMistTurn(double delay);
    void HideMist(double delay);
    void Reset() { mistClouds.clear(); }

private:
    using Cloud = std::vector<Position>;
    bool CanMoveCloudTo(M3Direction direction, const Cloud& cloud, int cloudId) const;
    void MoveCloud(M3Direction direction, Cloud& cloud, int cloudId, std::vector<Position>& changed);
    void ShowChange(Position at, double delay);
    void ShowCleared(M3Cell& cell, double time, double drawnAs);

    M3EngineLine& engine;
    std::vector<std::pair<int, Cloud>> mistClouds;  // in the order in which the board holds them
};

}  // namespace engine
