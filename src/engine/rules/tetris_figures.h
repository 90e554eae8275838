#pragma once

#include <vector>

#include "engine/model/board_entities.h"

namespace engine {

class M3EngineLine;

// Goals that ask for chains of four in a certain shape.
class TetrisFigures {
public:
    explicit TetrisFigures(M3EngineLine& owner) : engine(owner) {}

    void PrepareTetris();  // the figures that the tier's goals ask for
    void CheckSelection(const std::vector<M3Element*>& selected);
    void CheckTetrisSelectHighlight();

    bool haveTetrisTask = false;

private:
    M3EngineLine& engine;
    std::vector<TetrisFigureType> tetrisTypes;
};

}  // namespace engine
