#pragma once

#include <array>
#include <map>
#include <vector>

#include "engine/board/room.h"
#include "engine/model/board_entities.h"
#include "engine/model/m3_level.h"

namespace engine {

struct RuleRooms;

// What the cells of one spawnerLevel (1, 2 or 3) make besides ordinary marbles.
struct SpawnProgramme {
    M3SpawnKind kind = M3SpawnKind::None;
    M3SpawnKind icedKind = M3SpawnKind::None;
    int count = 0;  // custom pieces still to come; -1 = without end
    int rate = 0;
    int nextSpawn = 0;  // ordinary pieces still to pass before the next custom one
};

// Refills the board in cycles of one drop pass and one spawn pass, until a cycle changes nothing.
class Refill : public Room {
public:
    explicit Refill(RuleRooms& allRooms) : rooms(allRooms) {}

    void TakeTier() override;
    void FillField();
    M3Element& CreateCustomSpawnElement(M3SpawnKind kind, M3SpawnKind icedKind, bool forSpawnerDisplay);
    // The valid programmes of the spawner levels that the board has.
    std::vector<const M3SpawnHolder*> OccurringProgrammes(const M3Tier& tier) const;
    M3Element* ShownOnSpawner(const M3Cell& cell) const;
    void Reset(bool) override;

    const std::vector<M3Cell*>& SpawnerCells() const { return spawnerCells; }

private:
    void SetupProgrammes(const M3Tier& tier);
    bool SpawnElements();
    void ColorNewPieces();
    M3Element& NextPieceOf(const M3Cell& spawner);
    void MoveIn(M3Element& piece, M3Cell& spawner);
    bool CanSpawnAdvanced(const SpawnProgramme& programme) const;

    RuleRooms& rooms;
    std::vector<M3Cell*> spawnerCells;
    std::map<int, M3Element*> customSpawnerElements;  // by spawner level, 1 to 3: what its cells show
    std::array<SpawnProgramme, 3> programmes;
    int MaxDropCycleCount = 500;
};

}  // namespace engine
