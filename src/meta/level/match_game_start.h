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

// The scene of the levels: the board, its camera, the picture behind and the screen around. It is made at the first
// level and stays.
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
    void ExitLevel();  // to the room, behind the curtain
    void Restart();    // from its first board, with all moves

    // The level editor plays a level that it keeps, which is ready within the call. It hears of its end by onLeft.
    void RunLevelFromConstructor(engine::M3Level& level, const engine::PreBoosterCounts& preboosters);
    void AddCheatsMenuOptions(CheatMenu& menu) override;

    // Who plays levels without a room says which, and goes on when one is left.
    std::function<std::unique_ptr<engine::M3Level>()> chooseLevel = NextLevel;
    std::function<void()> onLeft;
    std::optional<engine::DialogsHolder> dialogs;  // what the characters say in them; the game has none

    void SetLevelBack(int currentRoomIndex);
    void ShowLevelBack(bool isShown) { levelBack->GetObject().SetActive(isShown); }

    bool IsStarting() const { return run->IsStarting(); }  // until its goals have been read
    engine::M3EngineLine& Engine() const { return *engine; }
    PomexMatchUI& UI() { return ui; }

protected:
    void Update() override;
    void Destroyed() override;

private:
    void Prepare();  // once: a check of the content makes the scene without a game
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

    std::function<double()> openCurtain;  // of the room
    platform::Running goalsShown, restarting;
    platform::Spawned<> startPanel;
    bool isLeaving = false;
    int playedCount = 0;             // levels, with the one that runs
    bool hasLookedForOffer = false;  // of moves, which it brings along, also when it begins anew
    platform::Subscription onExitClicked, onResized, onRestarted;
};

}  // namespace meta
