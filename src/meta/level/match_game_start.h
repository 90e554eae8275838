#pragma once

#include <memory>
#include <optional>

#include "board_view/visualizer/tolvar_match_visualizer.h"
#include "engine/turn/level_run.h"
#include "engine/turn/m3_engine_line.h"
#include "meta/level/level_ports.h"
#include "meta/level/pomex_match_manager.h"
#include "meta/level/pomex_match_ui.h"
#include "meta/level/tutorial/level_tutorials.h"
#include "meta/ports/cheat_menu.h"
#include "meta/ports/match_port.h"

namespace meta {

// The scene of the levels: the board, its camera, the picture behind and the screen around. It stays from level to
// level.
class MatchGameStart : public views::View, public MatchPort, public ICheatMenuOptionProvider {
public:
    static MatchGameStart* Instance() { return instance.Get(); }

    void PlayLevel(std::function<double()> onReady) override;
    void GoToLoseLevel() override;
    bool IsTeaching() const override { return tutorials.IsTutorialActive(); }
    bool IsBusy() const override;
    Object* ButtonOf(M3BoosterKind booster) const override;
    void UpdateBoosterButtons() override;
    void GiveBoughtMoves() override;
    void ExitLevel();  // to the room, or calls onLeft
    void Restart();    // from its first board, with all moves

    // The level editor plays a level that it keeps. The board is ready when the call returns; onLeft says that the
    // player has left it.
    void RunLevelFromConstructor(engine::M3Level& level, const engine::PreBoosterCounts& preboosters);
    void AddCheatsMenuOptions(CheatMenu& menu) override;

    // Who plays levels without a room says here which, and what follows when the player has left one.
    std::function<std::unique_ptr<engine::M3Level>()> chooseLevel = NextLevel;
    std::function<void()> onLeft;
    std::optional<engine::DialogsHolder> dialogs;  // what the characters say in levels; the game has none

    void SetLevelBack(int currentRoomIndex);
    void ShowLevelBack(bool isShown) { levelBack->GetObject().SetActive(isShown); }

    bool IsStarting() const { return run->IsStarting(); }  // until the goals have been read and the guests have come
    engine::M3EngineLine& Engine() const { return *engine; }
    PomexMatchUI& UI() { return ui; }

protected:
    void Update() override;
    void Destroyed() override;

private:
    void Prepare();  // with the first level, as a check of the content makes the scene without a game
    void MakeScreen();
    void MakeEngine();
    static std::unique_ptr<engine::M3Level> NextLevel();
    void Refuse(const std::string& reason);
    bool CanBeGivenUp() const;

    void Begin();
    platform::Routine PrepareBoard();
    platform::Routine GiveOfferedMoves(double untilTheyCome);
    platform::Routine BringBoughtMoves();
    platform::Routine ShowGoals();  // and open the curtain
    platform::Routine WaitForGoals();
    platform::Routine RunEditedLevel(engine::M3Level& level, const engine::PreBoosterCounts& preboosters);
    platform::Routine GoOnAfterRestart();
    void LeaveToEditor();
    void ReturnToRoom();

    views::Part<> cameraPlace{*this, "Camera"};
    views::Part<stage::SpriteView> levelBack{*this, "Level Back"};
    views::Part<stage::PointerTarget> touch{*this, "Touch"};
    views::Part<> board{*this, "Board"};

    static inline platform::Ref<MatchGameStart> instance;

    LevelCamera levelCamera;
    InputPanel input;
    LevelSounds sounds;
    LevelWindows windows;
    LevelKeys keys;
    LevelProgress progress;
    LevelAnalytics analytics;
    LevelTutorials tutorials;
    PomexMatchManager manager{*this};
    PomexMatchUI ui;
    std::unique_ptr<board_view::TolvarMatchVisualizer> visualizer;
    platform::Ref<engine::M3EngineLine> engine;
    std::unique_ptr<engine::LevelRun> run;
    stage::Camera* camera = nullptr;
    platform::Ref<Object> canvas;

    std::function<double()> openCurtain;  // and says how many seconds that takes
    platform::Running goalsShown, restarting;
    platform::Spawned<> startPanel;
    bool isLeaving = false;
    int playedCount = 0;             // levels, with the one that runs
    bool hasLookedForOffer = false;  // of moves, since the level began or began anew
    platform::Subscription onExitClicked, onResized, onRestarted;
};

}  // namespace meta
