#pragma once

#include <optional>
#include <vector>

#include "engine/model/special_elements.h"
#include "engine/ports/board_config.h"
#include "engine/rules/bonus_help.h"
#include "platform/vector2.h"

namespace engine {

class M3EngineLine;

enum class FireflyKind { None = -1, EvoBomb = 0 };

// A bonus that has been earned and is on its way to its cell.
struct Firefly {
    FireflyKind kind = FireflyKind::None;
    double delay = 0;         // when it is ready to fly
    int power = -1;           // what the match rule makes a bonus of; -1 = by chance
    Position target{-1, -1};  // -1: the last selected cell, or a marble by chance
    std::optional<bool> isHor = std::nullopt;
    M3Color color = M3Color::None;
};

// Bonuses that a match, a swap or the final blow has released: collected in a turn, placed before the refill.
class Fireflies {
public:
    explicit Fireflies(M3EngineLine& owner) : help(owner), engine(owner) {}

    bool TrySpawnBonusHelper(double matchDelay, M3Element& element, std::optional<bool> isHorizontal, bool isColored,
                             bool doDamage);
    void QueueBonusSpawn(Position at, int power, std::optional<bool> isHorizontal);
    void SpawnFirefly(platform::Vector2 from, Firefly firefly, bool show);
    void SpawnCollectedEvoBombs(double delay, bool useRandomTargets);
    void SpawnBeforeRefill();  // those that this match loop has released
    std::vector<M3Element*> GatherFirefliesTargets() const;
    int WaitingCount() const { return static_cast<int>(fireflies.size()); }  // that found no marble to land on
    void StartMatchLoop();
    void Reset(bool fullReset);

    BonusHelp help;

    static constexpr double fireflyAppearDelay = 0.45;

private:
    bool AreShown(FirefliesStrategyType when) const;
    void SpawnInThisLoop(double delay);
    double Land(const Firefly& firefly, Position at, double delay);
    void OnBonusCreated(M3Element& bonus);

    M3EngineLine& engine;
    std::vector<Firefly> fireflies;
    bool spawnHelpEvoBombFromMatch3 = false;
    bool spawnEvoBombBeforeFieldFill = false;
    double beforeFieldFillEvoBombSpawnDelay = 0;
};

}  // namespace engine
