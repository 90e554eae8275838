#pragma once

namespace engine {

class M3EngineLine;

// Jewelry boxes open and close with every move.
class JewelryBoxes {
public:
    explicit JewelryBoxes(M3EngineLine& owner) : engine(owner) {}

    void ChangeJewelryBoxesState();

private:
    M3EngineLine& engine;
};

}  // namespace engine
