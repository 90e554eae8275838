/*
 * Translates what the engine says about goals, moves and flying pieces into changes of the match
 * window. Use must come first, since the other methods reach the screen through the pointers it
 * sets. ResetInfo empties the goals, SetupTask fills them, and UpdateTask moves them on when a
 * flying object arrives. The goals are kept in tasks as well as in the panel, so that RefreshTasks
 * can redraw them and the last arrival can be recognised. That arrival tells the engine's final
 * blow that the panel shows all goals complete.
 */
#include "meta/level/pomex_match_ui.h"

#include <algorithm>
#include <utility>

#include "engine/model/kind_conversions.h"
#include "engine/ports/board_camera.h"
#include "engine/rules/bonuses/final_blow.h"
#include "engine/turn/m3_engine_line.h"
#include "game/profile/level_progress.h"
#include "meta/level/results/level_complete_popup.h"
#include "platform/stage/texts.h"
#include "ui/sounds/sound_manager.h"

namespace meta {

namespace UserData = game::UserData;

void PomexMatchUI::Use(MatchWindow& itsWindow, stage::SpriteView& levelBack) {
    ResultFlow::Use(itsWindow);
    window = &itsWindow;
    match3BG = &levelBack;
    // Both subscriptions are kept in members because their handlers use this object; the panel's
    // resize is passed on as the event of this class.
    onPanelResized = window->PanelListener().OnSizeChanged.Subscribe([this] { OnSizeChanged.Raise(); });
    onCoinsGoalShown = LevelCompletePopup::CoinsGoalShown.Subscribe([this] { window->Info().SwitchTasksToCoins(); });
}

// ---- The window as a whole

void PomexMatchUI::ShowMatchWindow(bool fromConstructor) {
    // The window is made active and laid out before Setup, so the info panel, boosters and guests
    // start in a window that has its size.
    isFromConstructor = fromConstructor;
    window->GetObject().SetActive(true);
    window->SetUIVisibility(true);
    PutTasksBack();
    views::LayOut();  // the board is fitted into it
    Setup();
}

void PomexMatchUI::HideMatchWindow() { window->GetObject().SetActive(false); }

void PomexMatchUI::DarklightBackground(bool dark) {
    constexpr stage::Color bgNormalColor, bgBlockedColor{0.45F, 0.4F, 0.62F, 1};
    constexpr double timeToFadeBG = 0.25, ShadeAlpha = 0.6;
    // A change of mind within the quarter second starts from the present colour, instead of two
    // tweens pulling at the same picture.
    platform::KillTweensOf(*match3BG);
    platform::ColorTo(*match3BG, dark ? bgBlockedColor : bgNormalColor).Over(timeToFadeBG).Play();

    stage::SpriteView& shade = window->Info().GoalsShade();
    // An inactive shade could not be seen fading in, so it is switched on first; when fading out
    // it is switched off at the end. An earlier fade out must be stopped, or its end would hide a
    // shade that is darkening again.
    if (dark) shade.GetObject().SetActive(true);
    platform::KillTweensOf(shade);
    platform::Fade(shade, dark ? ShadeAlpha : 0)
        .Over(timeToFadeBG)
        .OnComplete([&shade, dark] { shade.GetObject().SetActive(dark); })
        .Play();
}

// ---- Goals and moves

void PomexMatchUI::Setup() {
    window->Info().Setup();
    window->Boosters().OnLevelStarted();
    for (LevelGuest* guest : window->Guests()) guest->OnLevelStarted();
}

void PomexMatchUI::ResetInfo() {
    tasks.clear();
    // Cleared with the goals, or the next win could not report its completed goals.
    areGoalsComplete = false;
    window->EndFlights();
    window->Info().ResetTasks();
}

void PomexMatchUI::SetupTask(M3TaskKind kind, const M3Task& task) {
    tasks.Ensure(kind) = task;
    window->Info().AddTask(kind, task);
}

// What has flown longer brings older news.
void PomexMatchUI::UpdateTask(M3TaskKind kind, const M3Task& task) {
    // If the panel shows 7 and a slower object arrives with 5, the 5 is dropped; equal progress
    // passes. Asking HasTask first keeps goals that were not set up out of tasks.
    if (!window->Info().HasTask(kind) || task.curProgress < tasks.Ensure(kind).curProgress) return;
    tasks.Ensure(kind) = task;
    window->Info().RefreshTask(kind, task);
    const engine::M3EngineLine& engine = *engine::M3EngineLine::SharedEngine;
    // Full goals are not enough: the engine must count the level as won too.
    const bool isOver = engine.finalBlow.IsLevelWon() &&
                        std::ranges::all_of(tasks, [](const auto& entry) { return entry.second.IsFinished(); });
    // The exchange sets the flag at the first completion, so later arrivals do not report it again
    // before ResetInfo.
    if (isOver && !std::exchange(areGoalsComplete, true)) engine.finalBlow.ShowAllGoalsComplete();
}

void PomexMatchUI::RefreshTasks() {
    for (const auto& [kind, task] : tasks) window->Info().RefreshTask(kind, task);
}

void PomexMatchUI::IncreaseCoinsTask(int count) {
    window->Info().IncreaseCoinsTask(count);
    ui::SoundManager::Instance().PlayCoinSound();
}

void PomexMatchUI::ShowFlyingObject(const engine::M3FlyingUIObject& object, std::function<void()> onComplete) {
    if (object.isHidden) {
        if (object.task) UpdateTask(object.taskKind, *object.task);
        return;
    }
    const platform::Vector2 from = engine::M3EngineLine::SharedEngine->camera.WorldToScreen(object.pos);
    // Holds its own copy of the object, as a flight can outlast this call. The goal is updated
    // before onComplete runs.
    auto arrive = [this, object, onComplete = std::move(onComplete)] {
        if (object.task) UpdateTask(object.taskKind, *object.task);
        if (onComplete) onComplete();
    };
    if (object.kind == engine::FlyingObjectKind::Pomexy) {
        const auto isCaught = [&](LevelGuest* guest) {
            return guest->Catch(engine::ToElementKind(object.taskKind), from, window->Flights(), arrive);
        };
        // The search stops at the first guest that catches the object. If none does, it counts as
        // arrived at once, so the goal does not wait for a flight that never starts.
        if (std::ranges::none_of(window->Guests(), isCaught)) arrive();
        return;
    }
    Match3FlyingObject::Show(*window, from, object.taskKind, object.task ? &*object.task : nullptr, object.randomSize,
                             flights, std::move(arrive));
}

void PomexMatchUI::ShowFlyingPomexy() {
    for (LevelGuest* guest : window->Guests()) guest->Come();
}

bool PomexMatchUI::IsGuestComing() const { return std::ranges::any_of(window->Guests(), &LevelGuest::IsComing); }

// Whoever leaves a level between two boards leaves the goals outside the screen.
void PomexMatchUI::PutTasksBack() {
    Object& sliding = window->Info().Sliding();
    platform::KillTweensOf(sliding);
    sliding.SetPosition({0, sliding.Position().y});
}

platform::Routine PomexMatchUI::MoveTasksViewCoroutine(double to, double time) {
    constexpr double WithItsMargin = 1.2;
    // The tween runs by itself; the wait of equal length lets the caller go on when the goals are
    // in place. A target of 1000 becomes 1200.
    platform::MoveXTo(window->Info().Sliding(), to * WithItsMargin).Over(time).With(platform::Ease::InOutSine).Play();
    co_await platform::Seconds(time);
}

void PomexMatchUI::SetLimitsType(engine::M3LimitKind kind) {
    if (kind == engine::M3LimitKind::None) window->Info().SetMovesEndless();
}

// Each move that is made takes its share of what was paid for those that are left.
void PomexMatchUI::UpdateTurnLimit(int current, int delta) {
    window->Info().SetMoves(current);
    // The divisor is the count before the move and so above zero: a refund of 90 with moves going
    // from 10 to 9 becomes 90 * 9 / 10 = 81. At no moves left it is 0, and added moves leave it
    // alone.
    if (delta < 0)
        UserData::SetRefundOfLevel(current > 0 ? UserData::RefundOfLevel() * current / (current - delta) : 0);
}

platform::Routine PomexMatchUI::AddTurnsCoroutine(int, std::function<void()>) { co_return; }

void PomexMatchUI::ResetProgressInfo() {
    window->Info().SetMoves(0);
    window->Info().ResetScore();
}

std::string PomexMatchUI::GetLocalization(std::string_view key) { return stage::Texts::Of(key); }

}  // namespace meta
