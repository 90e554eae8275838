/*
 * Default coroutines of the goal screen: adding turns ends at once, while moving the tasks waits
 * out its time.
 */
#include "engine/ports/screen/goal_screen.h"

namespace engine {

platform::Routine GoalScreen::AddTurnsCoroutine(int, std::function<void()>) {
    OnCalled("AddTurnsCoroutine");
    co_return;
}

platform::Routine GoalScreen::MoveTasksViewCoroutine(double, double time) {
    OnCalled("MoveTasksViewCoroutine");
    co_await platform::Seconds(time);
}

}  // namespace engine
