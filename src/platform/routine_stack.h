#pragma once

#include <limits>
#include <vector>

#include "platform/component.h"
#include "platform/routine.h"

namespace platform {

// A started routine with the calls it awaits, of which the innermost runs. They are resumed from a loop, so that the
// depth of the calls costs no stack.
class RoutineStack {
public:
    using Call = std::coroutine_handle<Routine::promise_type>;

    enum class Mode { Frames, AtOnce };
    RoutineStack(Routine routine, Mode howItRuns) : mode(howItRuns) { Push(std::move(routine)); }
    RoutineStack(const RoutineStack&) = delete;
    RoutineStack& operator=(const RoutineStack&) = delete;
    ~RoutineStack() { DropCalls(); }

    void Run();  // to the next wait or the end
    void Stop();
    bool IsRunning() const { return innermost && !isStopped; }
    using Wait = Routine::promise_type::Wait;
    Wait Push(Routine&& called);
    struct Wish {
        double gameTime = -std::numeric_limits<double>::infinity();
        double realTime = -std::numeric_limits<double>::infinity();
        bool isEndOfFrame = false;
        std::function<bool()> condition{};
        std::shared_ptr<RoutineStack> other{};
    };
    Wait WaitFor(Wish newWish);
    Wait WaitForOther(const Running& running);
    void RefuseAtOnce() const;  // throws in AtOnce: what runs on its own can't be completed
    void ThrowIfFailed();

private:
    friend class Routines;
    bool IsWaitOver();
    void TakeErrorOf(RoutineStack& other);
    void Pop();
    void DropCalls();

    Mode mode;
    Call innermost;
    Component* owner = nullptr;
    Wish wish;
    unsigned long waitsSince = 0;  // the number of the step, or of the frame when it waits for a frame's end
    bool isWaiting = false;
    bool isResumed = false;
    bool isStopped = false;
    bool isErrorKnown = false;
    std::exception_ptr error;  // of what was awaited last; in the end its own
};

// Every started routine. Those whose wait is over go on in the order in which they were started.
class Routines {
public:
    static Routines& Shared();

    Running Start(Routine routine, Component* owner);
    void StopOf(Component& owner);
    void StopAll();

    void BeginStep() { ++steps; }  // who starts to wait from here on doesn't go on in this one
    void Step();
    void EndFrame();

private:
    friend class RoutineStack;
    void ForgetEnded();

    std::vector<std::shared_ptr<RoutineStack>> all;
    unsigned long steps = 0;
    unsigned long frames = 0;
};

}  // namespace platform
