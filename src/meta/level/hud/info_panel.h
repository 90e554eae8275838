#pragma once

#include <string>
#include <utility>
#include <vector>

#include "meta/level/hud/goal_view_controller.h"

namespace meta {

// Beside the board: the level's number, the moves that are left, and the goals, which give way to the coins of a win.
class InfoPanel : public views::View {
public:
    void Setup();
    void SetMoves(int value);
    void SetMovesEndless();
    void AddScore(double value) { realScore += value; }
    void ResetScore() { realScore = 0; }

    void AddTask(M3TaskKind kind, const M3Task& task);
    void RefreshTask(M3TaskKind kind, const M3Task& task);
    GoalViewController* GetTask(M3TaskKind kind) const;  // none when it is no goal of this board
    bool HasTask(M3TaskKind kind) const { return GetTask(kind) != nullptr; }
    GoalViewController* GetFirstTask() const { return goalViews.empty() ? nullptr : goalViews.front().second; }
    void ResetTasks();

    void SwitchTasksToCoins();
    void BounceCoinsTask();
    void IncreaseCoinsTask(int count);

    Object& TurnsLabel() const { return MovesCounter->GetObject(); }
    Object& Sliding() const { return *panel; }  // out of the screen and back, between two boards
    Object& TurnsArrow() const { return topArrow->GetObject(); }
    stage::SpriteView& GoalsShade() const { return *goalsShade; }

protected:
    void Destroyed() override { moveBlurSeq.Kill(); }

private:
    void ShowMoves(const std::string& text, const stage::Color& color);

    views::Part<> panel{*this, "Panel"};
    views::Part<stage::TextView> MovesCounter{*this, "Moves"};
    views::Part<stage::TextView> LevelIndexLbl{*this, "Level"};
    views::Part<Object> GoalsContainer{*this, "Goals"};
    views::Part<stage::SpriteView> goalsShade{*this, "Goals Shade"};
    views::Part<stage::SpriteView> topArrow{*this, "Top Arrow"};
    views::Part<stage::SpriteView> botArrow{*this, "Bottom Arrow"};
    views::Part<stage::SpriteView> movesGlow{*this, "Moves Glow"};
    views::Part<Object> isLevelHard{*this, "Hard Level"};

    std::vector<std::pair<M3TaskKind, GoalViewController*>> goalViews;
    double realScore = 0;
    platform::Tween moveBlurSeq;
};

}  // namespace meta
