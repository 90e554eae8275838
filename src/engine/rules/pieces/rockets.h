#pragma once

#include <map>
#include <vector>

#include "engine/board/m3_damage.h"
#include "engine/board/room.h"

namespace engine {

struct RuleRooms;

// Rockets count destroyed marbles of their colour and then fly off the board, through everything in their way.
class Rockets : public Room {
public:
    explicit Rockets(RuleRooms& allRooms) : rooms(allRooms) {}

    void TakeTier() override;
    void FillRocketsToActivate(const M3Element& marble, double delay, M3DamageType type);
    void ProcessRocketsTurn();
    void ActivateRocketAtEndOfMainflow();  // after a booster
    bool HaveCharged() const { return !rocketsToActivate.empty(); }
    // A flight that has not reported may still complete the goal. The last to report tells the turn machine.
    bool AreFlying() const { return flights > 0; }
    bool HasRocketOf(M3Color color) const;
    void Remove(const M3Element& rocket);  // from those that still count marbles, and from the charged
    void Reset(bool) override;

private:
    struct BushHits {
        std::map<double, bool> times;  // whether a bush was hit then
        std::map<double, platform::Vector2> places;
    };

    void Launch(M3Element& rocket);
    BushHits DamageLine(const M3Element& rocket);
    void FireLightning(M3Element& lightning, double time, bool createHoney);

    RuleRooms& rooms;
    std::map<M3Color, std::vector<M3Element*>> allRockets;  // not yet charged; in a colour by rocketId
    std::vector<M3Element*> rocketsToActivate;
    int flights = 0;
    int boardNumber = 0;  // a flight that is left over from an earlier board reports to nobody
};

}  // namespace engine
