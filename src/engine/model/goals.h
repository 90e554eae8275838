#pragma once

#include <span>
#include <string>
#include <string_view>

#include "engine/model/vocabulary.h"

namespace engine {

// A goal of a tier: what is asked for, and how much of it.
struct M3TaskHolder {
    M3TaskKind kind = M3TaskKind::None;
    M3Color color = M3Color::None;  // of a marble goal
    int target = 0;
    bool isColored = false;  // of a ground goal: some pieces have a destroyColor

    static std::span<const M3Color> marbleColors();  // what the level editor offers, in its order
    static std::span<const M3TaskKind> taskKinds();
    static bool IsColorForMarbleTask(M3Color color);

    bool IsMarbleTask() const;
    bool IsBlockerTask() const;
    bool IsValid() const;
    bool IsDummy() const;
    void Shift(bool decrement);  // to the next or previous choice; each marble colour is one

    bool operator==(const M3TaskHolder&) const = default;
};

// How far a goal has got while its tier is played.
struct M3Task {
    int curProgress = 0;
    int targetProgress = 0;
    M3Color color = M3Color::None;
    bool canBeOverFinished = false;
    bool canBeNegateiveProgress = false;
    bool needForWin = true;
    bool isColored = false;  // of a ground goal: some pieces have a destroyColor

    bool IsFinished() const { return curProgress >= targetProgress; }
    void AddCurProgress(int progress);
};

// One measure of how far a level has got, for analytics.
struct M3TaskResult {
    M3TaskResult(int cur, int ofTarget, std::string_view description);

    std::string taskKind;
    float result;  // 1 when nothing was asked for
    int count;
    int target;
};

// How far a quest from outside the level has got in it.
struct Quest {
    QuestKind kind = QuestKind::None;
    int currentCount = 0;
    int targetCount = 0;
    M3Color color = M3Color::None;
    bool needToGiveCoins = false;

    bool Finished() const { return currentCount >= targetCount; }
    bool IsValid() const { return kind != QuestKind::None && targetCount > 0; }
};

}  // namespace engine
