#pragma once

#include <map>
#include <vector>

#include "engine/board/room.h"
#include "engine/model/board_entities.h"
#include "engine/rules/roulette/roulette_lines.h"
#include "platform/routine.h"
#include "platform/tween.h"

namespace engine {

struct RuleRooms;

// A level that works like a slot machine: one press spins the reels, the next stops them on a result, the last one pays
// for every colour in which the match rule finds a move.
class Roulette : public Room {
public:
    explicit Roulette(RuleRooms& allRooms) : rooms(allRooms) {}

    void PrepareRouletteColors();
    void RandomizeRouletteColor(M3Element& element);
    void RouletteBtnClick();
    void LetRoulettePlay();
    void RouletteLoop();
    void GenerateRouletteResult();
    int GetRouletteCoinsPrize() const;
    platform::Routine RunRouletteTest();
    void StartTest();
    void Reset(bool) override;

private:
    void RouletteSpawnLoop(bool isStart);
    void SpinOut(Position at);
    void Enter(int column, double delay, M3Element* result);
    void EnterNow(int column, M3Element* result);
    platform::Tween FallBy(M3Element& piece, int rows);  // to its row, at the reels' pace
    void LeaveBelow(platform::Sequence& fall, M3Element& piece, int rows);

    platform::Routine SearchResult();
    void PutResult(const std::vector<RouletteLines::Line>& lines);
    void FindColoredTurns(const std::vector<M3Color>& colors);
    void LogResult() const;
    void CountTestRun();
    void LogTestResults() const;

    RuleRooms& rooms;
    std::vector<M3Color> rouletteColors;
    std::vector<M3Element*> rouletteGeneratedElements;        // the result, row by row
    std::vector<std::vector<M3Element*>> findedColoredTurns;  // a move for each colour that has one
    platform::Running search;

    std::map<int, std::map<int, int>> rouletteTestResults;  // by lines asked for: lines found and how often
    int curRouletteIteration = 0;                           // test runs left with the same number of lines
};

}  // namespace engine
