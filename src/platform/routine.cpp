#include "platform/routine.h"

#include "platform/clock.h"
#include "platform/routine_stack.h"

namespace platform {

using Promise = Routine::promise_type;

void Routine::CompleteNow() {
    RoutineStack stack(std::move(*this), RoutineStack::Mode::AtOnce);
    stack.Run();
    stack.ThrowIfFailed();
}

bool Running::IsRunning() const { return stack && stack->IsRunning(); }

void Running::Stop() const {
    const auto kept = stack;  // what it holds may hold this handle
    if (kept) kept->Stop();
}

Running StartTask(Routine routine) { return Routines::Shared().Start(std::move(routine), nullptr); }

void Promise::Wait::await_resume() const { stack.ThrowIfFailed(); }

Promise::Wait Promise::await_transform(Routine&& called) { return stack->Push(std::move(called)); }
Promise::Wait Promise::await_transform(NextStep) { return stack->WaitFor({}); }
Promise::Wait Promise::await_transform(EndOfFrame) { return stack->WaitFor({.isEndOfFrame = true}); }
Promise::Wait Promise::await_transform(Seconds time) {
    return stack->WaitFor({.gameTime = Clock::Now() + time.seconds});
}
Promise::Wait Promise::await_transform(RealSeconds time) {
    return stack->WaitFor({.realTime = Clock::RealNow() + time.seconds});
}

Promise::Wait Promise::await_transform(const Running& other) { return stack->WaitForOther(other); }

Promise::Wait Promise::await_transform(const Tween& tween) {
    const auto isOver = [tween, failure = tween.Failure()] {
        if (*failure) std::rethrow_exception(*failure);
        return tween.IsOver();
    };
    return WaitUntil(isOver, IsItsOwnMaster::Yes);
}

Promise::Wait Promise::WaitUntil(std::function<bool()> condition, IsItsOwnMaster isItsOwnMaster) {
    if (isItsOwnMaster == IsItsOwnMaster::Yes) {
        if (condition()) return {*stack, true};
        stack->RefuseAtOnce();
    }
    return stack->WaitFor({.condition = std::move(condition)});
}

}  // namespace platform
