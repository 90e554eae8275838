#pragma once

#include <coroutine>
#include <functional>
#include <memory>

#include "platform/tween.h"

namespace platform {

class RoutineFrame;

// Work that takes several frames and reads top to bottom. Calling one makes it; Start, or co_await in another routine,
// runs it at once to its first wait. It may end without ever waiting.
class Routine {
public:
    struct promise_type;

    Routine(Routine&& other) noexcept;
    Routine& operator=(Routine&& other) noexcept;
    ~Routine();

    // Runs it and those it calls to the end, passing over waits for time, frames and conditions.
    void CompleteNow();

private:
    friend class Running;
    friend class RoutineFrame;
    explicit Routine(std::coroutine_handle<promise_type> made) : handle(made) {}
    std::coroutine_handle<promise_type> handle;
};

// The handle of a started routine. It may be copied, and is harmless when the routine has ended.
class Running {
public:
    Running() = default;
    bool IsRunning() const;
    void Stop() const;  // with the calls it awaits; what was started on its own is only watched
    explicit operator bool() const { return IsRunning(); }

private:
    friend class Component;
    friend class RoutineFrame;
    friend Running StartTask(Routine routine);
    std::shared_ptr<RoutineFrame> frame;
};

Running StartTask(Routine routine);  // belongs to nobody, so it goes on after its screen has closed

// What a routine can wait for: co_await Seconds(0.3). Another routine, a Running and a playing Tween can be awaited
// too.
struct NextStep {};
struct EndOfFrame {};
struct Seconds {
    explicit Seconds(double time) : seconds(time) {}
    double seconds;
};
struct RealSeconds {
    explicit RealSeconds(double time) : seconds(time) {}
    double seconds;
};
struct Until {
    explicit Until(std::function<bool()> isTrue) : condition(std::move(isTrue)) {}
    std::function<bool()> condition;
};

}  // namespace platform
