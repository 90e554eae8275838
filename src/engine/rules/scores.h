#pragma once

#include <array>
#include <vector>

#include "engine/board/room.h"
#include "engine/model/board_entities.h"
#include "platform/vector2.h"

namespace engine {

struct MatchConfigData;
struct RuleRooms;

// The points of the tier, and the praise for those of one match loop.
class Scores : public Room {
public:
    explicit Scores(RuleRooms& allRooms) : rooms(allRooms) {}

    static int GetScoreForElementKind(M3ElementKind kind);
    static int GetScoreForElementBlocker(M3ElementBlockerKind kind);
    static int GetScoreForCellBlocker(M3CellBlockerKind kind);
    static int ElementBoosterChargeValue(const M3Element& element);

    void Configure(const MatchConfigData& data);
    void SetStarScores(int minTaskScore);  // from what the goals and the bombs on the board bring
    void ScoreEarnedThisLoop(int score, double delay);
    void ShowScoreAt(int score, Position scoreCell, Position at, double delay);  // the screen hears of it at once
    platform::Vector2 GenerateScorePosition(Position at) const;
    void StartMatchLoop() override;
    void FinishMatchLoop();  // asks the screen to move its progress bar and to praise
    void Reset(bool) override;

    int PlayerScore() const { return playerScore; }
    const std::vector<int>& StarScores() const { return starScores; }
    void SetLastActionPos(platform::Vector2 place) { lastActionPos = place; }  // where the praise is shown
    void ReachEveryStar();

private:
    RuleRooms& rooms;
    int playerScore = 0;
    std::vector<int> starScores;
    platform::Vector2 lastActionPos;
    int infinityLimitAdditionalScore = 0;
    int turnLimitScoreMult = 0;
    std::array<float, 4> scoreValues{};  // the factor of each threshold in SetStarScores
    int earnedScore = 0;
    int congratulationLevel = 0;
    double lastScoreDelay = 0;
};

}  // namespace engine
