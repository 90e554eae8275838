/*
 * Runs a worker inside a transition. Run takes the worker and starts the routine of the subclass,
 * which awaits Work between what it does before and after the change. CommonTransition plays a
 * clip on either side, while NoAnimationTransition shows nothing.
 */
#include "ui/widgets/screens/transition.h"

#include <utility>

#include "platform/guarded.h"
#include "platform/stage/clip_player.h"

namespace ui {

void Transition::Run(std::unique_ptr<TransitionWorker> newWorker) {
    hasBegun = true;
    worker = std::move(newWorker);
    Start(CreateTransitionRoutine());
}

platform::Routine Transition::Work() {
    std::exception_ptr failure;
    try {
        if (worker) co_await worker->Task();
    } catch (...) {
        failure = std::current_exception();
    }
    if (failure) platform::LogException(failure);
    Completed.Raise();
}

platform::Routine CommonTransition::CreateTransitionRoutine() {
    co_await OpenRoutine();
    co_await Work();
    co_await DestroyRoutine();
}

platform::Routine CommonTransition::OpenRoutine() { co_await PlayToEnd(showAnimationName); }

platform::Routine CommonTransition::DestroyRoutine() {
    co_await PlayToEnd(hideAnimationName);
    // The whole scene of the transition goes, not just this object.
    Object* scene = &GetObject();
    while (scene->Parent()) scene = scene->Parent();
    scene->Destroy();
}

platform::Routine CommonTransition::PlayToEnd(std::string state) {
    auto* animator = GetObject().FindBelow<stage::ClipPlayer>();
    // Without a player, or when the clip can't be played, this ends at once and the change goes on
    // uncovered.
    if (!animator || !animator->Play(state)) co_return;
    while (animator->IsPlaying(state)) co_await platform::NextStep();
}

platform::Routine NoAnimationTransition::CreateTransitionRoutine() {
    // Comes before the work, since the worker may unload scenes while this routine still runs.
    GetObject().StayAcrossScenes();
    co_await Work();
    GetObject().Destroy();
}

}  // namespace ui
