#pragma once

#include <memory>

#include "board_view/visualizer/tolvar_match_visualizer.h"
#include "engine/ports/match_shaker.h"
#include "engine/turn/level_run.h"
#include "engine/turn/m3_engine_line.h"
#include "meta/level/level_ports.h"
#include "meta/level/pomex_match_manager.h"
#include "meta/level/pomex_match_ui.h"
#include "meta/ports/match_port.h"

namespace meta {

// The scene of the levels: the board, its camera, the picture behind and the screen around. It is made at the first
// level and stays.
class MatchGameStart : public views::View, public MatchPort {
public:
    static MatchGameStart* Instance() { return current; }

    void PlayLevel(std::function<void()> onReady) override;
    void ExitLevel();  // to the room, behind the curtain

    void SetLevelBack(int currentRoomIndex);
    void ShowLevelBack(bool isShown) { levelBack->GetObject().SetActive(isShown); }

    engine::M3EngineLine& Engine() const { return *engine; }
    PomexMatchUI& UI() { return ui; }

protected:
    void Destroyed() override;

private:
    void Prepare();  // once: a check of the content makes the scene without a game
    std::unique_ptr<engine::M3Level> NextLevel();
    platform::Routine ShowGoals();
    void ReturnToRoom();

    views::Part<stage::Camera> camera{*this, "Camera"};
    views::Part<stage::SpriteView> levelBack{*this, "Level Back"};
    views::Part<Object> board{*this, "Board"};
    views::Part<stage::PointerTarget> touch{*this, "Touch"};

    static inline MatchGameStart* current = nullptr;

    LevelCamera levelCamera;
    InputPanel input;
    LevelSounds sounds;
    LevelWindows windows;
    LevelKeys keys;
    LevelProgress progress;
    engine::MatchAnalytics analytics;
    engine::DummyConfig config;
    engine::DummyTutorials tutorials;
    PomexMatchManager manager{[this] { ExitLevel(); }};
    PomexMatchUI ui{[this] { ExitLevel(); }};
    std::unique_ptr<board_view::TolvarMatchVisualizer> visualizer;
    platform::Ref<engine::M3EngineLine> engine;
    std::unique_ptr<engine::LevelRun> run;
    platform::Ref<Object> windowCanvas;
};

}  // namespace meta
