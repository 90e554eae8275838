#pragma once

#include <map>
#include <vector>

#include "engine/board/room.h"
#include "engine/model/board_entities.h"
#include "platform/routine.h"

namespace engine {

struct RuleRooms;

// Bushes eat a neighbour or grow into an empty cell after a move, unless a bush was destroyed.
class Bushes : public Room {
public:
    explicit Bushes(RuleRooms& allRooms) : rooms(allRooms) {}

    void TakeTier() override;
    void TakeTurn(double delay);
    static bool ElementCanBeEatenByBush(const M3Element& element);
    static int GetVineSpotPriority(const M3Element& element);  // lower is eaten and overgrown first
    bool IsEaten(const M3Element& element) const;
    void OnDestroyed(M3Element& bush, double delay);  // the others skip their next growth
    M3DirectionGroup& GetDirectionGroupForBushIsImmortal(const M3Element& bush, bool isImmortal);

    platform::Routine GenerateLevelBushDirections();
    void SkipTurn() { bushDestroyedThisTurn = true; }  // they don't grow the next time
    void Reset(bool) override;

    int Count() const { return static_cast<int>(bushes.size()); }  // without the immortal ones
    const std::vector<M3Element*>& ImmortalBushes() const { return immortalBushes; }
    const M3Element* EatenBy(const M3Element& bush) const;  // none when it has swallowed nothing

private:
    class Growth;

    M3DirectionGroup& DirectionsOf(const M3Element& bush);
    void Connect(const M3Element& bush, M3Direction side, const M3Element& neighbour);
    void Grow(M3Element& eater, M3Element* eaten, Position at, double delay);
    void GenerateBushDirections(const M3Element& bush);

    RuleRooms& rooms;
    std::vector<M3Element*> bushes;
    std::vector<M3Element*> immortalBushes;
    std::map<const M3Element*, M3Element*> eatenByBushElements;  // bush to what it swallowed
    bool bushDestroyedThisTurn = false;
    std::map<const M3Element*, M3DirectionGroup> bushDirectionGroups;
    std::map<const M3Element*, M3DirectionGroup> immortalBushDirectionGroups;
};

}  // namespace engine
