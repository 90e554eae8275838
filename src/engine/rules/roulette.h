/*
 * Declares a slot-machine level rule that works through the engine line handed to its constructor,
 * and keeps both the colours of the reels and the groups of pieces found for the payout.
 */
#pragma once

#include <functional>
#include <map>
#include <vector>

#include "engine/model/board_entities.h"
#include "engine/model/grid.h"
#include "platform/routine.h"

namespace engine {

class M3EngineLine;

// A level that works like a slot machine.
class Roulette {
public:
    explicit Roulette(M3EngineLine& owner) : engine(owner) {}

    void PrepareRouletteColors();
    void RandomizeRouletteColor(M3Element& element);
    void RouletteBtnClick();
    void LetRoulettePlay();
    void RouletteLoop();
    void GenerateRouletteResult();
    int GetRouletteCoinsPrize() const;
    platform::Routine RunRouletteTest();
    void StartTest();
    void Reset();

private:
    // A reference, so the owner must outlive this object, which also cannot be assigned to.
    M3EngineLine& engine;
    std::vector<M3Color> rouletteColors;
    std::vector<std::vector<M3Element*>> findedColoredTurns;
};

}  // namespace engine
