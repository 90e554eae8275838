#pragma once

#include <utility>
#include <vector>

#include "meta/level/hud/goal_view_controller.h"
#include "platform/pool.h"
#include "ui/popups/base_popup.h"
#include "views/rect.h"

namespace meta {

// Presents the goals when a level opens. From the moment when it is made until it has gone the board takes no touch.
// Its clip says when the goals come and go.
class Match3StartPanel : public ui::BasePopup {
public:
    static constexpr double showTasksDelay = 0.1;  // seconds between two goals
    static constexpr double taskOffset = 46;

    void Show(const std::string& nameOfLevel);

protected:
    void OnSpawned() override;
    void OnDespawned() override;

private:
    void ShowTasks();
    void HideTasks();
    void Hide();

    views::Part<stage::ClipPlayer> anim{*this};
    views::Part<stage::TextView> levelName{*this, "Level Name"};
    views::Part<> tasksParent{*this, "Goals"};
    views::Part<> hardLevelObjects{*this, "Hard Level"};
    views::Operation showTasks{*this, "ShowTasks", [this] { ShowTasks(); }};
    views::Operation hideTasks{*this, "HideTasks", [this] { HideTasks(); }};
    views::Operation hide{*this, "Hide", [this] { Hide(); }};

    std::vector<platform::Ref<GoalViewController>> spawnedGoals;
};

}  // namespace meta
