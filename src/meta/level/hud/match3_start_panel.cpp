/*
 * Shows the level's name and goals when a level opens, and checks the names in the level files.
 * Show starts the clip, and the operations ShowTasks, HideTasks and Hide do the rest, the last of
 * them returning the panel to its pool. The goal views are made anew in ShowTasks and held in
 * spawnedGoals until they are hidden or the panel is despawned.
 */
#include "meta/level/hud/match3_start_panel.h"

#include <algorithm>

#include "engine/rules/goal_progress.h"
#include "engine/turn/m3_engine_line.h"
#include "game/profile/level_progress.h"
#include "game/registry/data_manager.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "platform/content_names.h"
#include "platform/content_reader.h"
#include "platform/json_value.h"
#include "platform/log.h"
#include "platform/stage/texts.h"
#include "platform/templates.h"
#include "ui/sounds/sound_manager.h"

namespace meta {
namespace {

constexpr double GoalWidth = 130, WidthOfCard = 600;  // inside of its frame

// A level's name is the key of its text. Only a level file that is played alone may have any other, which is shown as
// it stands.
const platform::ContentReader reader("levels", [](const auto& file) {
    if (file.extension() != ".json") return;
    const platform::JsonDocument level(platform::Files::Read(file).value());
    const auto name = level.Root().Member("level_name");
    if (!name) return;
    const std::string fault = platform::TextKey(name->Text()).Fault();
    if (!fault.empty()) platform::LogError("level_name: {}", fault);
});

}  // namespace

void Match3StartPanel::OnSpawned() {
    BasePopup::OnSpawned();
    // The body stays hidden until Show has set the name and the hard level's mark, so a reused
    // panel does not flash its previous contents.
    bodyRect->SetActive(false);
}

void Match3StartPanel::OnDespawned() {
    // Destroys what HideTasks has not already let go of, as when the panel leaves before its goals
    // were hidden. A view may be gone by then, hence the check.
    for (const auto& goal : spawnedGoals)
        if (goal) goal->GetObject().Destroy();
    spawnedGoals.clear();
}

void Match3StartPanel::Show(const std::string& nameOfLevel) {
    levelName->SetText(stage::Texts::Find(nameOfLevel).value_or(nameOfLevel));
    bodyRect->SetActive(true);
    hardLevelObjects->SetActive(game::DataManager::IsLevelHard(game::UserData::GetLevelIndex()));
    anim->Play("Matsh3StartPanel_show");
    ui::SoundManager::Instance().PlaySound("sfx_start_game_tasks"_sound);
}

void Match3StartPanel::ShowTasks() {
    const auto& tasks = engine::M3EngineLine::SharedEngine->goals.GetTasks();
    const auto count = static_cast<double>(tasks.size());
    // Goals stand 130 + 46 = 176 apart until the card gets too narrow: 3 goals keep 176 and start
    // at -176, 4 get 600 / 4 = 150 and start at -225.
    const double step = std::min(GoalWidth + taskOffset, WidthOfCard / count);
    double x = -step * (count - 1) / 2;
    platform::Sequence reveal;
    for (const auto& [kind, task] : tasks) {
        auto& goal = platform::Templates::Make<GoalViewController>("Start Panel Goal"_template, &*tasksParent);
        goal.GetObject().SetName("StartPanel_TaskObject");
        goal.GetObject().SetPosition({x, 0});
        goal.Setup(kind, task);
        goal.PrepareForStartPanel();
        reveal.Append(goal.ShowStartPanelAnim());
        reveal.AppendPause(showTasksDelay);
        spawnedGoals.emplace_back(goal);
        x += step;
    }
    reveal.Play();
}

void Match3StartPanel::HideTasks() {
    for (const auto& goal : spawnedGoals)
        if (goal) goal->HideAnim();
    // Forgetting the views leaves them to finish hiding; if they stayed in the list, a despawn of
    // the panel would destroy them in the middle of it.
    spawnedGoals.clear();
}

void Match3StartPanel::Hide() { UIManager::UIPool().Despawn(GetObject()); }

}  // namespace meta
