#pragma once

namespace engine {

struct RuleRooms;

// Jewelry boxes open and close with every move.
class JewelryBoxes {
public:
    explicit JewelryBoxes(RuleRooms& allRooms) : rooms(allRooms) {}

    void ChangeJewelryBoxesState();

private:
    RuleRooms& rooms;
};

}  // namespace engine
