#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "boardlab/lab_session.h"

namespace random_play {

// How fast a game is played. It must not change what happens in it.
struct Pace {
    double frame = 1.0 / 60;  // real seconds
    double timeScale = 1;
};

// One level, played by moves that are drawn from the seed. What goes wrong is noted in `problems`.
class RandomGame {
public:
    // A restless player also acts while the board still moves, restarts and leaves.
    RandomGame(std::uint64_t seed, bool isRestless, Pace playedAt = {});

    void Play();

    std::vector<std::string> problems;
    std::vector<std::string> boards;  // after each move
    std::string end;                  // how it ended

private:
    void PlayMoves();
    void Move();
    void TapAnywhere();
    void FollowTheHint();
    void TrySwaps();
    bool GoOnAfterLoss();
    void UseBooster();
    void Disturb();
    void PlayUntilSettled();
    void RunFor(double seconds);

    struct Wanted {
        int missing = 0;
        std::set<int> pieces;  // by their numbers
    };
    std::map<engine::M3TaskKind, Wanted> WhatIsWanted() const;
    void CheckGoals(const std::map<engine::M3TaskKind, Wanted>& before);

    void CheckBoard();
    void CheckPlaces();
    void CheckHoles();
    std::string Describe() const;
    void Report(std::string problem);

    std::uint64_t seed;
    bool isRestless;
    Pace pace;
    platform::Random random;
    std::unique_ptr<boardlab::LabSession> session;
    platform::Subscription onLogLine;
    bool hasMoved = false;  // until then pieces may hang over empty cells
    bool neverSettles = false;
};

}  // namespace random_play
