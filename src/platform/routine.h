#pragma once

#include <concepts>
#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

#include "platform/tween.h"

namespace platform {

class RoutineStack;

// Work that takes several frames and reads top to bottom. Calling one makes it; Start, or co_await in another routine,
// runs it at once to its first wait. It may end without ever waiting.
class [[nodiscard]] Routine {
public:
    struct promise_type;

    Routine(Routine&& other) noexcept : handle(std::exchange(other.handle, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(handle, other.handle);
        return *this;
    }
    ~Routine() {
        if (handle) handle.destroy();
    }

    // Runs it and those it calls to the end, passing over waits for time, frames and conditions. Throws what it throws,
    // and at anything it awaits that runs on its own.
    void CompleteNow();

private:
    friend class RoutineStack;
    explicit Routine(std::coroutine_handle<promise_type> made) : handle(made) {}
    std::coroutine_handle<promise_type> handle;
};

// The handle of a started routine. It may be copied, and is harmless when the routine has ended.
class Running {
public:
    Running() = default;
    bool IsRunning() const;
    void Stop() const;  // and the calls that it awaits, but nothing that was started on its own
    explicit operator bool() const { return IsRunning(); }

private:
    friend class Routines;
    friend class RoutineStack;
    explicit Running(std::shared_ptr<RoutineStack> started) : stack(std::move(started)) {}
    std::shared_ptr<RoutineStack> stack;
};

Running StartTask(Routine routine);  // belongs to nobody, so it goes on after its screen has closed

// What a routine can wait for: co_await Seconds(0.3). Another routine, a Running, a playing Tween and anything that can
// tell whether it IsDone can be awaited too. Who waits for something that throws gets its exception.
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
struct Until {  // asked once a step, from the next one on
    template <typename Condition>
    requires std::is_invocable_r_v<bool, Condition&>
    explicit Until(Condition&& isTrue) : condition(std::forward<Condition>(isTrue)) {
        static_assert(std::is_lvalue_reference_v<Condition> || std::is_trivially_destructible_v<Condition>,
                      "g++ 12 destroys such a condition twice: name it on the line before");
    }
    std::function<bool()> condition;
};

template <typename T>
concept Awaitable = requires(const T& thing) {
    { thing.IsDone() } -> std::convertible_to<bool>;
};

// The promise's constructor gets a coroutine's arguments as lvalues. Only the object that the coroutine is a member of,
// such as a lambda, is none, and g++ 12 wraps it in two references.
template <typename Argument, typename Plain = std::remove_cvref_t<std::remove_cvref_t<Argument>>>
inline constexpr bool isCapturingLambda = !std::is_lvalue_reference_v<Argument> && !std::is_empty_v<Plain> && requires {
    &Plain::operator();
};

struct Routine::promise_type {
    // What the routine waits for is kept by its stack, so a Wait owns nothing.
    struct Wait {
        RoutineStack& stack;
        bool isOver;
        bool await_ready() const noexcept { return isOver; }
        void await_suspend(std::coroutine_handle<>) const noexcept {}
        void await_resume() const;  // throws what the awaited one threw
    };

    template <typename... Arguments>
    explicit promise_type(Arguments&&...) {
        static_assert((!isCapturingLambda<Arguments> && ...),
                      "what a lambda captures is gone when its coroutine goes on: pass it by value to a function");
    }

    Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }

    Wait await_transform(Routine&& called);
    Wait await_transform(NextStep);
    Wait await_transform(EndOfFrame);
    Wait await_transform(Seconds time);
    Wait await_transform(RealSeconds time);
    Wait await_transform(const Until& until) { return WaitUntil(until.condition, IsItsOwnMaster::No); }
    Wait await_transform(const Running& other);
    Wait await_transform(const Tween& tween);
    template <Awaitable T>
    Wait await_transform(const T& thing) {
        return WaitUntil([thing] { return thing.IsDone(); }, IsItsOwnMaster::Yes);
    }

    enum class IsItsOwnMaster { No, Yes };
    Wait WaitUntil(std::function<bool()> condition, IsItsOwnMaster isItsOwnMaster);

    RoutineStack* stack = nullptr;
    std::coroutine_handle<promise_type> caller;
    std::exception_ptr error;
};

}  // namespace platform
