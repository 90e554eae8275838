#include "meta/level/pomex_match_ui.h"

#include "engine/ports/board_camera.h"
#include "engine/turn/m3_engine_line.h"
#include "game/boot/ui_text.h"
#include "game/profile/pre_boosters.h"
#include "meta/level/hud/match3_flying_object.h"

namespace meta {

void PomexMatchUI::Use(MatchWindow& itsWindow) {
    window = &itsWindow;
    onPanelResized = window->PanelResized.Subscribe([this] { OnSizeChanged.Raise(); });
}

// ---- The window as a whole

void PomexMatchUI::ShowMatchWindow(bool) {
    window->GetObject().SetActive(true);
    Setup();
}

void PomexMatchUI::HideMatchWindow() { window->GetObject().SetActive(false); }

void PomexMatchUI::HideAllWindows() {}

// ---- Goals and moves

void PomexMatchUI::Setup() {
    window->Info().Setup();
    UpdateBoosterButtons();
}

void PomexMatchUI::ResetInfo() {
    tasks.clear();
    window->Info().ResetTasks();
}

void PomexMatchUI::SetupTask(M3TaskKind kind, const M3Task& task) {
    tasks.Ensure(kind) = task;
    window->Info().AddTask(kind, task);
}

void PomexMatchUI::UpdateTask(M3TaskKind kind, const M3Task& task) {
    if (!window->Info().HasTask(kind)) return;
    tasks.Ensure(kind) = task;
    window->Info().RefreshTask(kind, task);
}

void PomexMatchUI::RefreshTasks() {
    for (const auto& [kind, task] : tasks) window->Info().RefreshTask(kind, task);
}

void PomexMatchUI::ShowFlyingObject(const engine::M3FlyingUIObject& object, std::function<void()> onComplete) {
    if (object.isHidden) {
        if (object.task) UpdateTask(object.taskKind, *object.task);
        return;
    }
    const platform::Vector2 from = engine::M3EngineLine::SharedEngine->camera.WorldToScreen(object.pos);
    Match3FlyingObject::Fly(*window, object, from, [this, object, onComplete = std::move(onComplete)] {
        if (object.task) UpdateTask(object.taskKind, *object.task);
        if (onComplete) onComplete();
    });
}

platform::Routine PomexMatchUI::MoveTasksViewCoroutine(double to, double time) {
    platform::MoveXTo(window->Info().GetObject(), -to).Over(time).With(platform::Ease::InOutSine).Play();
    co_await platform::Seconds(time);
}

void PomexMatchUI::UpdateTurnLimit(int current, int) { window->Info().SetMoves(current); }

platform::Routine PomexMatchUI::AddTurnsCoroutine(int, std::function<void()>) { co_return; }

void PomexMatchUI::ResetProgressInfo() {
    window->Info().SetMoves(0);
    window->Info().ResetScore();
}

// ---- Boosters

void PomexMatchUI::UpdateBoosterButtons() {}

int PomexMatchUI::HasPreBonusByType(engine::PreBoosterType type) { return game::UserData::IsHavePreBonusByType(type); }

void PomexMatchUI::AddPreBonusByType(engine::PreBoosterType type, int count) {
    game::UserData::AddPreBonusByType(type, count);
}

// ---- The end

void PomexMatchUI::ShowVictoryScreen() { leave(); }

void PomexMatchUI::ShowPreLoseScreen() { leave(); }

std::string PomexMatchUI::GetLocalization(std::string_view key) { return game::UiText(std::string(key)); }

}  // namespace meta
