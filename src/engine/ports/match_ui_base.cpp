/*
 * Default coroutines of the match screen: both record their call, and only the goal panel's move
 * takes time.
 */
#include "engine/ports/match_ui_base.h"

namespace engine {

platform::Routine MatchUIBase::AddTurnsCoroutine(int, std::function<void()>) {
    OnCalled("AddTurnsCoroutine");
    co_return;
}

platform::Routine MatchUIBase::MoveTasksViewCoroutine(double, double time) {
    OnCalled("MoveTasksViewCoroutine");
    co_await platform::Seconds(time);
}

}  // namespace engine
