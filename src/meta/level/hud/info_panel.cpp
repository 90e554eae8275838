/*
 * Fills the panel beside the board and keeps its goal views in the order in which they were added.
 * That order matters after a win, because the first view alone stays visible and counts the coins.
 * Setup starts the endless pulse of the glow, while SetMoves and SetMovesEndless decide whether it
 * is seen. Calls for a goal that is not there do nothing.
 */
#include "meta/level/hud/info_panel.h"

#include <fmt/core.h>

#include <algorithm>

#include "game/profile/level_progress.h"
#include "game/registry/data_manager.h"
#include "platform/asked_names.h"
#include "platform/stage/texts.h"
#include "platform/templates.h"

namespace meta {
namespace {

constexpr stage::Color Ink{0.42F, 0.24F, 0.16F, 1};

// The fewer moves are left, the warmer they look.
struct Trouble {
    int mostMoves;
    stage::Color color;
    stage::Color glow;
};
// Sorted by rising mostMoves, because SetMoves takes the first row that fits: 3 gives the first
// row, 4 and 5 the second, 6 none. With the rows swapped, 2 would get the colors meant for 5.
constexpr Trouble Troubles[] = {{3, {0.83F, 0.16F, 0.16F, 1}, {1, 0.35F, 0.3F, 1}},
                                {5, {0.82F, 0.42F, 0.05F, 1}, {1, 0.75F, 0.25F, 1}}};

}  // namespace

void InfoPanel::Setup() {
    constexpr double Beat = 1;
    constexpr double Small = 0.7;
    ResetScore();
    const int index = game::UserData::GetLevelIndex();
    LevelIndexLbl->SetText(fmt::format(fmt::runtime(stage::Texts::Of("lvl {0}"_text)), index + 1));
    isLevelHard->SetActive(game::DataManager::IsLevelHard(index));

    // Setup can run more than once, so the old endless pulse is killed and the scale put back to 1
    // first; otherwise two pulses could pull at the same scale.
    moveBlurSeq.Kill();
    movesGlow->GetObject().SetScale(1);
    platform::Sequence pulse;
    for (const double scale : {Small, 1.0})
        pulse.Append(platform::ScaleTo(movesGlow->GetObject(), scale).Over(Beat).With(platform::Ease::InOutCubic));
    moveBlurSeq = pulse.Loop(platform::Endless).Play();
}

void InfoPanel::SetMoves(int value) {
    const auto* trouble =
        std::ranges::find_if(Troubles, [value](const Trouble& known) { return value <= known.mostMoves; });
    const bool isCalm = trouble == std::end(Troubles);
    ShowMoves(fmt::format("{}", value), isCalm ? Ink : trouble->color);
    movesGlow->GetObject().SetActive(!isCalm);
    if (!isCalm) movesGlow->SetColor(trouble->glow);
}

void InfoPanel::SetMovesEndless() {
    ShowMoves("\u221E", Ink);
    movesGlow->GetObject().SetActive(false);
}

void InfoPanel::ShowMoves(const std::string& text, const stage::Color& color) {
    MovesCounter->SetText(text);
    MovesCounter->SetColor(color);
    for (const auto& arrow : {&topArrow, &botArrow}) (*arrow)->SetColor(color);
}

void InfoPanel::AddTask(M3TaskKind kind, const M3Task& task) {
    auto& view = platform::Templates::Make<GoalViewController>("Goal View"_template, &*GoalsContainer);
    view.Setup(kind, task);
    goalViews.emplace_back(kind, &view);
    constexpr double MostAtFullSize = 4.4;
    // Worked out again with each added goal: 4 goals keep the scale of 1, 5 get 4.4 / 5 = 0.88.
    GoalsContainer->SetScale(std::min(1.0, MostAtFullSize / static_cast<double>(goalViews.size())));
}

void InfoPanel::RefreshTask(M3TaskKind kind, const M3Task& task) {
    if (GoalViewController* view = GetTask(kind)) view->Refresh(task, true);
}

GoalViewController* InfoPanel::GetTask(M3TaskKind kind) const {
    const auto found = std::ranges::find(goalViews, kind, &std::pair<M3TaskKind, GoalViewController*>::first);
    return found == goalViews.end() ? nullptr : found->second;
}

void InfoPanel::ResetTasks() {
    // goalViews holds plain pointers, so destroying the views and clearing the list belong
    // together; an entry that was kept would point to a destroyed view.
    for (const auto& [kind, view] : goalViews) view->GetObject().Destroy();
    goalViews.clear();
}

void InfoPanel::SwitchTasksToCoins() {
    for (const auto& [kind, view] : goalViews) view->GetObject().SetActive(view == GetFirstTask());
    if (GoalViewController* first = GetFirstTask()) first->SwitchToCoin();
}

void InfoPanel::BounceCoinsTask() {
    if (GoalViewController* first = GetFirstTask()) first->Bounce();
}

void InfoPanel::IncreaseCoinsTask(int count) {
    if (GoalViewController* first = GetFirstTask()) first->IncreaseCoinsCount(count);
}

}  // namespace meta
