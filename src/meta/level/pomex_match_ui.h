#pragma once

#include <functional>

#include "engine/ports/match_ui_base.h"
#include "meta/level/hud/match_window.h"

namespace meta {

// What the board asks of the screen around it: the goals, the moves and what flies to them, boosters, and the popups at
// the end of a level. Much that a board could say stays unsaid in this game; those operations keep their empty defaults.
class PomexMatchUI : public engine::MatchUIBase {
public:
    explicit PomexMatchUI(std::function<void()> exitLevel) : leave(std::move(exitLevel)) {}

    void Use(MatchWindow& itsWindow);  // of the scene

    // The window as a whole.
    void ShowMatchWindow(bool isFromConstructor) override;
    void HideMatchWindow() override;
    void HideAllWindows() override;
    engine::ScreenRect GetBoardPanel() override { return window->BoardPanel(); }
    void DarklightBackground(bool dark) override { window->Darken(dark); }

    // Goals and moves.
    void Setup() override;
    void ResetInfo() override;
    void SetupTask(M3TaskKind kind, const M3Task& task) override;
    void UpdateTask(M3TaskKind kind, const M3Task& task) override;
    void RefreshTasks();
    void BounceCoinsTask() override { window->Info().BounceCoinsTask(); }
    void IncreaseCoinsTask(int count) override { window->Info().IncreaseCoinsTask(count); }
    void ShowFlyingObject(const engine::M3FlyingUIObject& object, std::function<void()> onComplete) override;
    platform::Routine MoveTasksViewCoroutine(double to, double time) override;
    void UpdateTurnLimit(int current, int delta) override;
    platform::Routine AddTurnsCoroutine(int count, std::function<void()> onAdd) override;
    platform::Vector2 GetTurnsLabelPosition() override { return window->Info().TurnsLabel().WorldPosition(); }
    platform::Vector2 GetTurnsArrowPositionMatch3() override { return window->Info().TurnsArrow().WorldPosition(); }
    void AddScore(int score) override { window->Info().AddScore(score); }
    void ResetProgressInfo();

    // Boosters.
    void UpdateBoosterButtons() override;
    int HasPreBonusByType(engine::PreBoosterType type) override;
    void AddPreBonusByType(engine::PreBoosterType type, int count) override;

    // The end.
    void ShowVictoryScreen() override;
    void ShowPreLoseScreen() override;

    std::string GetLocalization(std::string_view key) override;

    const platform::OrderedMap<M3TaskKind, M3Task>& Tasks() const { return tasks; }

private:
    MatchWindow* window = nullptr;
    std::function<void()> leave;
    platform::OrderedMap<M3TaskKind, M3Task> tasks;
    platform::Subscription onPanelResized;
};

}  // namespace meta
