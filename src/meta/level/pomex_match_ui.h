#pragma once

#include "engine/ports/match_ui_base.h"
#include "meta/level/boosters/level_boosters.h"
#include "meta/level/hud/match3_flying_object.h"
#include "meta/level/hud/match_window.h"
#include "meta/level/results/result_flow.h"
#include "meta/level/tutorial/spoken_dialogs.h"

namespace meta {

// What the board asks of the screen around it: the goals, the moves and what flies to them, boosters, and the popups at
// the end of a level. Much that a board could say stays unsaid in this game; those operations keep their empty
// defaults.
class PomexMatchUI : public engine::MatchUIBase, public ResultFlow, public LevelBoosters, public SpokenDialogs {
public:
    void Use(MatchWindow& itsWindow, stage::SpriteView& levelBack);  // of the scene

    // The window as a whole.
    void ShowMatchWindow(bool isFromConstructor) override;
    void HideMatchWindow() override;
    void HideAllWindows() override { window->Overlays().CloseAll(ui::CloseWay::Immediately); }
    engine::ScreenRect GetBoardPanel() override { return window->BoardPanel(); }
    void InvokeRectTransformListener() override { window->PanelListener().Invoke(); }
    bool IsGuestComing() const;
    void RandomSize() override { window->RandomSize(); }
    bool IsFromConstructor() const override { return isFromConstructor; }
    void DarklightBackground(bool dark) override;

    // Goals and moves.
    void Setup() override;
    void ResetInfo() override;
    void SetupTask(M3TaskKind kind, const M3Task& task) override;
    void UpdateTask(M3TaskKind kind, const M3Task& task) override;
    void RefreshTasks() override;
    void BounceCoinsTask() override { window->Info().BounceCoinsTask(); }
    void IncreaseCoinsTask(int count) override;
    void ShowFlyingObject(const engine::M3FlyingUIObject& object, std::function<void()> onComplete) override;
    void ShowFlyingPomexy() override;
    platform::Routine MoveTasksViewCoroutine(double to, double time) override;
    void SetLimitsType(engine::M3LimitKind kind) override;
    void UpdateTurnLimit(int current, int delta) override;
    platform::Routine AddTurnsCoroutine(int count, std::function<void()> onAdd) override;
    platform::Vector2 GetTurnsLabelPosition() override { return window->Info().TurnsLabel().WorldPosition(); }
    platform::Vector2 GetTurnsArrowPositionMatch3() override { return window->Info().TurnsArrow().WorldPosition(); }
    void AddScore(int score) override { window->Info().AddScore(score); }
    void ResetProgressInfo();

    std::string GetLocalization(std::string_view key) override;

private:
    void PutTasksBack();
    const PreLosePopup::Goals& Tasks() const override { return tasks; }

    MatchWindow* window = nullptr;
    stage::SpriteView* match3BG = nullptr;
    PreLosePopup::Goals tasks;
    bool isFromConstructor = false;  // the level editor shows the window
    bool areGoalsComplete = false;   // the level is won, and the panel shows it
    Match3FlyingObject::Stream flights;
    platform::Subscription onPanelResized, onCoinsGoalShown;
};

}  // namespace meta
