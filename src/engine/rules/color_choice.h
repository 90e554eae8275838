#pragma once

#include <vector>

#include "engine/board/room.h"
#include "engine/board/weighted_collection.h"
#include "engine/model/board_entities.h"

namespace engine {

struct RuleRooms;

// The tier's colours, and the pass that gives them to the pieces whose colour is still open.
class ColorChoice : public Room {
public:
    explicit ColorChoice(RuleRooms& allRooms) : rooms(allRooms) {}
    void Reset(bool) override { randomSpawnedElements.clear(); }

    void SetWeighting(bool isOn) { useWeightColorGenerationMethod = isOn; }  // opening a level switches it off
    void SetTierColors(const std::vector<M3Color>& tierColors);
    void RandomizeElementsColors();

    M3Color GetRandomedColor();
    M3Color GetRandomAllowedWeightedColor();
    M3Color GetRandomAllowedWeightedColor(const std::vector<M3Color>& exceptColors);
    std::vector<M3Element*> GetMaxLineForElement(M3Element& element, std::vector<M3Element*> path = {},
                                                 int enoughLength = -1);

    const std::vector<M3Color>& Colors() const { return colors; }  // in the order of the level file

    // Pieces that wait for a colour. RandomizeElementsColors colours them and leaves them here.
    const std::vector<M3Element*>& WaitingPieces() const { return randomSpawnedElements; }
    void LetWait(M3Element& piece) { randomSpawnedElements.push_back(&piece); }
    bool StopWaiting(M3Element& piece) { return std::erase(randomSpawnedElements, &piece) > 0; }
    void ForgetWaiting() { randomSpawnedElements.clear(); }

private:
    M3Color ColorByWeightTable(M3Element& element);
    int InLineForColorAt(M3Color color, Position at) const;
    int InCrossForColorAt(M3Color color, Position at) const;

    RuleRooms& rooms;
    std::vector<M3Color> colors;
    WeightedCollection<M3Color> colorsWeighet;
    std::vector<M3Element*> randomSpawnedElements;
    int colorRandomizerLineDeepLimit = -1;

    // The weighting scores every colour by the lines that it would build.
    bool useWeightColorGenerationMethod = true;
    bool useCrossGenerationMethod = true;
    bool useMinMaxWeights = true;
    double lineWeightDevider = 3;
    double crossWeightMultiplier = 3;
    double minWeight = 10;
    double maxWeight = 1000;
    std::vector<std::vector<double>> weightsForCount;  // by attempt, then by the length of the line
};

}  // namespace engine
