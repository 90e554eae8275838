#pragma once

#include <functional>
#include <string>
#include <vector>

#include "boardlab/lab_session.h"
#include "platform/stage/canvas.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"

namespace board_window {

// Goals, moves and score beside the board, the boosters that the player owns, and the word at the end of a level.
class BoardHud : public platform::Component {
public:
    enum class Choice { Next, Again };

    BoardHud(boardlab::LabSession& played, std::function<void(Choice)> onChoice);

    platform::Vector2 GoalPlace(engine::M3TaskKind kind) const;  // in pixels

protected:
    void Created() override;
    void Update() override;

private:
    struct Goal {
        engine::M3TaskKind kind;
        platform::Object* place;
        stage::TextView* left;
    };

    platform::Object& Part(const char* name, platform::Vector2 place, platform::Object* parent = nullptr);
    stage::TextView& Text(platform::Object& at, std::string text, double size, stage::Color color);
    platform::Object& Button(const char* sprite, platform::Vector2 place, std::function<void()> onClick,
                             platform::Object* parent = nullptr);
    void ShowGoals();
    void ShowBoosters();
    void ShowEnd(bool isWon);

    boardlab::LabSession& session;
    std::function<void(Choice)> choose;
    platform::Object* panel = nullptr;
    std::vector<Goal> goals;
    std::vector<std::pair<engine::M3BoosterKind, platform::Object*>> boosters;
    std::vector<platform::Subscription> clicks;
    stage::TextView* moves = nullptr;
    stage::TextView* score = nullptr;
    stage::SpriteView* scoreFill = nullptr;
    int shownTier = -1;
    bool isEndShown = false;
};

}  // namespace board_window
