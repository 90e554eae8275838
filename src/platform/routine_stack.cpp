/*
 * Runs coroutines that call one another as a chain of frames, and lets waiting ones go on in a
 * later step or at the end of a frame. Push puts a called routine on top of its caller, Run
 * resumes the top until it waits, ends or is stopped, and Pop leaves its error in the stack for
 * the caller. Step and EndFrame compare waitsSince with the shared counters, so BeginStep has to
 * raise steps before Step lets anyone go on.
 */
#include "platform/routine_stack.h"

#include <stdexcept>

#include "platform/clock.h"
#include "platform/frame_time.h"
#include "platform/guarded.h"

namespace platform {

void RoutineStack::Run() {
    isWaiting = false;
    isResumed = true;
    wish = {};
    while (innermost && !isStopped && !isWaiting) {
        innermost.resume();
        if (innermost.done()) Pop();
    }
    isResumed = false;
    if (isStopped) DropCalls();
    if (!innermost) waitsSince = Routines::Shared().steps;
}

void RoutineStack::Pop() {
    // The frame leaves the chain before it is destroyed, so innermost doesn't point to a dead
    // call. Its error is copied even when null, which clears an earlier one.
    const Call ended = std::exchange(innermost, innermost.promise().caller);
    error = ended.promise().error;
    ended.destroy();
}

void RoutineStack::Stop() {
    if (isStopped || !innermost) return;
    isStopped = true;
    // A coroutine must not be destroyed while it runs, so a stop from inside sets the flag and Run
    // drops the calls once resume has returned.
    if (!isResumed) DropCalls();
}

void RoutineStack::DropCalls() {
    while (innermost) std::exchange(innermost, innermost.promise().caller).destroy();
    wish = {};
}

RoutineStack::Wait RoutineStack::Push(Routine&& called) {
    // The stack takes over the frame and destroys it in Pop or DropCalls. The emptied Routine is
    // refused if it is pushed again.
    const Call call = std::exchange(called.handle, nullptr);
    if (!call) throw std::logic_error("a routine runs only once");
    call.promise().stack = this;
    call.promise().caller = innermost;
    innermost = call;
    return {*this, false};
}

RoutineStack::Wait RoutineStack::WaitFor(Wish newWish) {
    if (mode == Mode::AtOnce) return {*this, true};
    wish = std::move(newWish);
    waitsSince = wish.isEndOfFrame ? Routines::Shared().frames : Routines::Shared().steps;
    isWaiting = true;
    return {*this, false};
}

RoutineStack::Wait RoutineStack::WaitForOther(const Running& running) {
    const std::shared_ptr<RoutineStack>& other = running.stack;
    if (!other) return {*this, true};
    if (other->IsRunning()) {
        RefuseAtOnce();
        return WaitFor({.other = other});
    }
    TakeErrorOf(*other);
    return {*this, true};
}

void RoutineStack::TakeErrorOf(RoutineStack& other) {
    error = other.error;
    other.isErrorKnown = true;
}

void RoutineStack::RefuseAtOnce() const {
    if (mode == Mode::AtOnce) throw std::logic_error("what runs on its own can't be completed at once");
}

void RoutineStack::ThrowIfFailed() {
    if (error) std::rethrow_exception(std::exchange(error, nullptr));
}

// The routine counts as resumed while its condition is asked, because that may stop it.
bool RoutineStack::IsWaitOver() {
    if (wish.other) {
        if (wish.other->IsRunning()) return false;
        TakeErrorOf(*wish.other);
        return true;
    }
    // A time that wasn't set is minus infinity and so has passed, which makes an empty wish over
    // as soon as it is asked.
    if (!wish.condition)
        return Clock::Now() >= wish.gameTime - SameTime && Clock::RealNow() >= wish.realTime - SameTime;
    isResumed = true;
    // Stays true when the condition throws, so the routine goes on with the error stored for
    // ThrowIfFailed.
    bool isOver = true;
    try {
        isOver = wish.condition();
    } catch (...) {
        error = std::current_exception();
    }
    isResumed = false;
    return isOver || isStopped;
}

Routines& Routines::Shared() {
    static auto* routines = new Routines;  // outlives every static thing that holds a routine
    return *routines;
}

Running Routines::Start(Routine routine, Component* owner) {
    const auto stack = std::make_shared<RoutineStack>(std::move(routine), RoutineStack::Mode::Frames);
    stack->owner = owner;
    if (owner) owner->componentState.hasRoutines = true;
    all.push_back(stack);
    stack->Run();
    return Running(stack);
}

void Routines::StopOf(Component& owner) {
    if (!std::exchange(owner.componentState.hasRoutines, false)) return;
    for (std::size_t i = 0; i < all.size(); ++i)
        if (all[i]->owner == &owner) Running(all[i]).Stop();
}

void Routines::StopAll() {
    for (std::size_t i = 0; i < all.size(); ++i) Running(all[i]).Stop();
    all.clear();
}

void Routines::Step() {
    // Routines started during the walk lie past end and wait for a later step. The pointer is
    // copied because a start may move the vector's storage.
    for (std::size_t i = 0, end = all.size(); i < end; ++i) {
        const std::shared_ptr<RoutineStack> stack = all[i];
        const bool mayGoOn = stack->isWaiting && !stack->wish.isEndOfFrame && stack->waitsSince < steps;
        if (mayGoOn && stack->IsRunning() && stack->IsWaitOver()) stack->Run();
    }
    ForgetEnded();
}

void Routines::EndFrame() {
    // Raised first: a wait begun with frames at 4 goes on now at 5, while one begun in this loop
    // notes 5 and stays for the next frame.
    ++frames;
    for (std::size_t i = 0, end = all.size(); i < end; ++i) {
        const std::shared_ptr<RoutineStack> stack = all[i];
        const bool mayGoOn = stack->isWaiting && stack->wish.isEndOfFrame && stack->waitsSince < frames;
        if (mayGoOn && stack->IsRunning()) stack->Run();
    }
}

// What a routine threw is logged in the next step, unless somebody who waits for the routine has got it by then.
void Routines::ForgetEnded() {
    for (std::size_t i = 0; i < all.size(); ++i) {
        RoutineStack& ended = *all[i];
        // An error from step 7 is left alone in step 7 and logged in step 8, so a waiter has time
        // to take it.
        if (ended.innermost || !ended.error || ended.isErrorKnown || ended.waitsSince >= steps) continue;
        ended.isErrorKnown = true;
        LogException(ended.error);
    }
    std::erase_if(all, [](const auto& stack) { return !stack->innermost && (!stack->error || stack->isErrorKnown); });
}

}  // namespace platform
