#pragma once

namespace engine {

struct RuleRooms;

// Shells that lost a life close again when a later match loop hurts only other pieces.
class Shells {
public:
    explicit Shells(RuleRooms& allRooms) : rooms(allRooms) {}

    void IncreaseLiveIfNoDamage();

private:
    RuleRooms& rooms;
};

}  // namespace engine
