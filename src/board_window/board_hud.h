#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "plain_game/plain_game.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "views/view.h"

namespace board_window {

// A goal in the panel: what it is and how much of it is left.
class BoardGoal : public views::View {
public:
    views::Part<stage::SpriteView> icon{*this, "Icon"};
    views::Part<stage::TextView> left{*this, "Left"};
};

// Goals, moves and score beside the board, the boosters that the player owns, and the word at the end of a level.
class BoardHud : public views::View {
public:
    enum class Choice { Next, Again };

    void Show(plain_game::PlainGame& played, std::function<void(Choice)> onChoice);
    platform::Vector2 GoalPlace(engine::M3TaskKind kind) const;  // in pixels

protected:
    void Update() override;

private:
    void ShowGoals();
    void ShowEnd(bool isWon);
    void Use(const std::string& booster);

    views::Part<stage::TextView> name{*this, "Name"};
    views::Part<stage::TextView> moves{*this, "Moves"};
    views::Part<stage::TextView> score{*this, "Score"};
    views::Part<stage::SpriteView> scoreFill{*this, "Score Fill"};
    views::Part<> goalList{*this, "Goals"};
    views::Part<> boosters{*this, "Boosters"};
    views::Part<> end{*this, "End"};
    views::Part<stage::TextView> verdict{*this, "Verdict"};
    views::Part<> stars{*this, "Stars"};
    views::Part<stage::TextView> points{*this, "Points"};
    views::Operation again{*this, "OnAgainClicked", [this] { choose(Choice::Again); }};
    views::Operation next{*this, "OnNextClicked", [this] { choose(Choice::Next); }};
    views::Operation use{*this, "OnBoosterClicked", [this](const std::string& booster) { Use(booster); }};

    plain_game::PlainGame* game = nullptr;
    std::function<void(Choice)> choose;
    std::vector<std::pair<engine::M3TaskKind, BoardGoal*>> goals;
    int shownTier = -1;
};

}  // namespace board_window
