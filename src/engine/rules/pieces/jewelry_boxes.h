#pragma once

namespace engine {

struct RuleRooms;

// Jewelry boxes open with one move and close with the next.
class JewelryBoxes {
public:
    explicit JewelryBoxes(RuleRooms& allRooms) : rooms(allRooms) {}

    void ChangeJewelryBoxesState();

private:
    RuleRooms& rooms;
};

}  // namespace engine
