/*
 * Turns what happens on the board into points, star thresholds and praise. During a match loop
 * ScoreEarnedThisLoop sums the points and remembers the latest delay; FinishMatchLoop times the
 * progress bar and the praise by them. StartMatchLoop must clear these sums before the next loop,
 * while playerScore runs on until Reset. SetStarScores uses factors stored by Configure, which
 * therefore has to come first.
 */
#include "engine/rules/scores.h"

#include <algorithm>

#include "engine/board/board.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/model/piece_traits.h"
#include "engine/ports/match_config_base.h"
#include "engine/ports/match_ui_base.h"
#include "engine/rules/rule_rooms.h"

namespace engine {
namespace {

template <typename Kind>
struct Points {
    Kind kind;
    int score;
};

constexpr std::array ElementBlockerPoints{
    Points{M3ElementBlockerKind::Chain, 60},
    Points{M3ElementBlockerKind::Ice, 60},
    Points{M3ElementBlockerKind::Vine, 60},
};

constexpr std::array CellBlockerPoints{
    Points{M3CellBlockerKind::Snow, 500},
    Points{M3CellBlockerKind::Honey, 500},
    Points{M3CellBlockerKind::Slime, 40},
};

constexpr std::array BoosterCharges{
    Points{M3ElementKind::EvoBomb2, 600},
    Points{M3ElementKind::EvoBomb3, 900},
    Points{M3ElementKind::EvoBomb4, 1200},
};

// What is not listed gives nothing.
template <typename Table, typename Kind>
int PointsFor(const Table& table, Kind kind) {
    const auto found = std::ranges::find(table, kind, &Points<Kind>::kind);
    return found == table.end() ? 0 : found->score;
}

// The points of one match loop from which on it is praised, and praised more.
constexpr std::array PraisedFrom{2500, 5000, 10000};

}  // namespace

int Scores::GetScoreForElementKind(M3ElementKind kind) { return TraitsOf(kind).points; }

int Scores::GetScoreForElementBlocker(M3ElementBlockerKind kind) { return PointsFor(ElementBlockerPoints, kind); }

int Scores::GetScoreForCellBlocker(M3CellBlockerKind kind) { return PointsFor(CellBlockerPoints, kind); }

int Scores::ElementBoosterChargeValue(const M3Element& element) { return PointsFor(BoosterCharges, element.kind); }

void Scores::Configure(const MatchConfigData& data) {
    infinityLimitAdditionalScore = data.InfinityLimitAdditionalScore;
    turnLimitScoreMult = data.TurnLimitScoreMult;
    scoreValues = data.StarMults;
}

void Scores::SetStarScores(int minTaskScore) {
    // A level limited by turns is expected to bring more: 20 turns at a factor of 100 raise the
    // base by 2000. A level without a limit gets a fixed amount instead.
    if (rooms.turn.levelLimit == M3LimitKind::Turn) minTaskScore += rooms.turn.turnLimit * turnLimitScoreMult;
    if (rooms.turn.levelLimit == M3LimitKind::None) minTaskScore += infinityLimitAdditionalScore;
    starScores.clear();
    for (const float multiplier : scoreValues) {
        const float score = multiplier * static_cast<float>(minTaskScore);  // in this precision: levels rely on it
        // The cast cuts off the fraction, so 1.5 * 1001 = 1501.5 becomes a threshold of 1501.
        starScores.push_back(static_cast<int>(score));
    }
}

void Scores::ReachEveryStar() {
    // One point past the last threshold, which is the highest as long as the factors rise. Without
    // thresholds the score stays as it is.
    if (!starScores.empty()) playerScore = starScores.back() + 1;
}

void Scores::ScoreEarnedThisLoop(int score, double delay) {
    playerScore += score;
    earnedScore += score;
    // Counts the thresholds reached, so 2499 points give 0, 6000 give 2 and 10000 give 3.
    congratulationLevel =
        static_cast<int>(std::ranges::count_if(PraisedFrom, [this](int from) { return earnedScore >= from; }));
    // Scores may come in with delays in any order, so the largest is kept.
    lastScoreDelay = std::max(lastScoreDelay, delay);
    // The score itself has already grown; only the screen waits for the delay.
    rooms.mainFlow.InsertCallback(delay, [this, score] { rooms.ui.AddScore(score); });
}

void Scores::ShowScoreAt(int score, Position scoreCell, Position at, double delay) {
    rooms.ui.ShowScore(GenerateScorePosition(scoreCell), rooms.board.GenerateM3Position(at), score, delay);
}

platform::Vector2 Scores::GenerateScorePosition(Position at) const {
    const platform::Object& container = rooms.match3ContainerOffset;
    // Board positions are relative to the container, and its horizontal scale serves both axes:
    // (2, 3) at scale 0.5 in a container at (10, 0) becomes (11, 1.5).
    return rooms.board.GenerateM3Position(at) * container.Scale().x + container.Position();
}

void Scores::StartMatchLoop() {
    earnedScore = 0;
    congratulationLevel = 0;
    lastScoreDelay = 0;
}

void Scores::FinishMatchLoop() {
    constexpr double AfterTheLastScore = 0.05;
    rooms.mainFlow.InsertCallback(lastScoreDelay + AfterTheLastScore, [this] { rooms.ui.AnimatePrograssBar(); });
    // Below the first threshold the loop ends without praise, and the stored place is kept for a
    // later one.
    if (congratulationLevel == 0) return;
    rooms.ui.ShowCongratulation(lastActionPos, congratulationLevel, lastScoreDelay);
    lastActionPos = {};
}

void Scores::Reset(bool) {
    StartMatchLoop();
    playerScore = 0;
    lastActionPos = {};
}

}  // namespace engine
