#pragma once

#include <filesystem>
#include <memory>
#include <vector>

#include "board_window/board_hud.h"
#include "board_window/shaken_board.h"
#include "plain_game/plain_game.h"
#include "platform/stage/camera.h"
#include "platform/stage/screen.h"

namespace board_window {

void AddViews();  // makes those of this folder known to templates

// The screen, the sound and the game's pictures, for as long as it lives.
class OpenStage {
public:
    explicit OpenStage(const stage::ScreenOptions& options);
    ~OpenStage();
    OpenStage(const OpenStage&) = delete;
    OpenStage& operator=(const OpenStage&) = delete;
};

// Plays levels by hand, one after the other, until the window is closed. Needs an open stage.
class BoardWindow {
public:
    explicit BoardWindow(const plain_game::GameOptions& options);

    void Play(const std::vector<std::filesystem::path>& levels);
    void Open(const std::filesystem::path& level);

    plain_game::PlainGame& Game() { return game; }

private:
    void MakeStage();
    void Fit();
    void ShowFlight(const engine::M3FlyingUIObject& object);
    void ShowScore(platform::Vector2 place, int score, double delay);

    ShakenHost host;
    plain_game::PlainGame game;
    stage::Camera* camera = nullptr;
    platform::Object* garden = nullptr;
    platform::Object* panels = nullptr;
    platform::Object* flights = nullptr;
    platform::Ref<BoardHud> hud;
    platform::Subscription onPointer;
    platform::Subscription onResized;
    std::optional<BoardHud::Choice> choice;
};

}  // namespace board_window
