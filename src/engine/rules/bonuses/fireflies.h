#pragma once

#include <optional>
#include <vector>

#include "engine/board/room.h"
#include "engine/model/special_elements.h"
#include "engine/ports/board_config.h"
#include "engine/ports/firefly.h"
#include "platform/vector2.h"

namespace engine {

struct RuleRooms;

// Bonuses that a match or the final blow has released: collected in a turn and placed before the refill, those of the
// final blow after it.
class Fireflies : public Room {
public:
    explicit Fireflies(RuleRooms& allRooms) : rooms(allRooms) {}

    bool TrySpawnBonusHelper(double matchDelay, M3Element& element, std::optional<bool> isHorizontal, bool isColored,
                             bool doDamage);
    void QueueBonusSpawn(Position at, int power, std::optional<bool> isHorizontal);
    void SpawnFirefly(platform::Vector2 from, Firefly firefly, bool show);
    void SpawnCollectedEvoBombs(double delay, bool useRandomTargets);
    void SpawnBeforeRefill();  // those that this match loop has released
    std::vector<M3Element*> GatherFirefliesTargets() const;
    bool IsDueAt(Position at) const;                                         // a bonus comes there before the refill
    int WaitingCount() const { return static_cast<int>(fireflies.size()); }  // that found no marble to land on
    void StartMatchLoop() override;
    void Reset(bool) override;

    static constexpr double fireflyAppearDelay = 0.45;

private:
    bool AreShown(FirefliesStrategyType when) const;
    void SpawnInThisLoop(double delay);
    double Land(const Firefly& firefly, Position at, double delay);
    void OnBonusCreated(M3Element& bonus);

    RuleRooms& rooms;
    std::vector<Firefly> fireflies;
    int made = 0;
    bool spawnHelpEvoBombFromMatch3 = false;
    bool spawnEvoBombBeforeFieldFill = false;
    double beforeFieldFillEvoBombSpawnDelay = 0;
};

}  // namespace engine
