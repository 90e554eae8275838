#pragma once

#include <array>
#include <vector>

#include "engine/model/board_entities.h"
#include "platform/vector2.h"

namespace engine {

class M3EngineLine;

// The points of the level, and the praise for those of one match loop.
class Scores {
public:
    explicit Scores(M3EngineLine& owner) : engine(owner) {}

    static int GetScoreForElementKind(M3ElementKind kind);
    static int GetScoreForElementBlocker(M3ElementBlockerKind kind);
    static int GetScoreForCellBlocker(M3CellBlockerKind kind);
    static int ElementBoosterChargeValue(const M3Element& element);

    void ScoreEarnedThisLoop(int score, double delay);
    void ShowScoreAt(int score, Position scoreCell, Position at, double delay);  // a label, at once
    platform::Vector2 GenerateScorePosition(Position at) const;
    void StartMatchLoop();
    void FinishMatchLoop();  // moves the progress bar and praises
    void Reset();

    int playerScore = 0;
    std::vector<int> starScores;
    platform::Vector2 lastActionPos;  // where the praise is shown
    int infinityLimitAdditionalScore = 0;
    int turnLimitScoreMult = 0;
    std::array<float, 4> scoreValues{};  // by which the goals' score is multiplied for each star

private:
    M3EngineLine& engine;
    int earnedScore = 0;
    int congratulationLevel = 0;
    double lastScoreDelay = 0;
};

}  // namespace engine
