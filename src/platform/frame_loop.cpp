#include "platform/frame_loop.h"

#include <algorithm>
#include <array>
#include <chrono>
#include <mutex>
#include <stdexcept>
#include <utility>
#include <vector>

#include "platform/clock.h"
#include "platform/frame_time.h"
#include "platform/guarded.h"
#include "platform/routine_stack.h"
#include "platform/scenes.h"
#include "platform/tween_step.h"
#include "platform/world.h"

namespace platform {
namespace {

constexpr double DroppedRest = StepLength / 10;
constexpr double MostMadeUp = 0.05;  // seconds of real time that a frame makes up for, when there is a window

std::mutex answersMutex;
auto& answers = *new std::vector<std::function<void()>>;  // outlives the threads that post them
double steppingLimit = 0;
bool isInFrame = false;

std::vector<std::function<void()>> TakeAnswers() {
    const std::scoped_lock lock(answersMutex);
    return std::exchange(answers, {});
}

void Step(double length) {
    FrameTime& time = FrameTime::Shared();
    time.delta = length;
    time.now += length;
    Routines::Shared().BeginStep();
    World& world = World::Shared();
    world.StartComponents();
    world.Update();
    Routines::Shared().Step();
    StepTweens(time.delta, time.realDelta);
    FrameLoop::At(FramePhase::Animators).Raise();
    world.LateUpdate();
    world.Bury();
    world.StartComponents();  // what this step made is ready to be drawn, and to run in the next
    FrameLoop::At(FramePhase::StepDone).Raise();
    time.realDelta = 0;
}

// No step is longer than StepLength, so that the order of events does not depend on the frame. When time runs slower
// than real time, what is due is not carried over but played as a shorter step.
void RunSteps(double realSeconds) {
    const auto started = std::chrono::steady_clock::now();
    FrameTime& time = FrameTime::Shared();
    double scale = time.scale;
    if (steppingLimit > 0) realSeconds = std::min(realSeconds, MostMadeUp);
    double due = time.carried + realSeconds * scale;
    bool isFirst = true;
    while (isFirst || due >= (scale < 1 ? DroppedRest : StepLength / 2)) {
        const double length = scale < 1 ? std::clamp(due, 0.0, StepLength) : StepLength;
        Step(length);
        due -= length;
        isFirst = false;
        if (time.scale != scale) due *= scale > 0 ? time.scale / scale : 0;
        scale = time.scale;
        const std::chrono::duration<double> taken = std::chrono::steady_clock::now() - started;
        if (steppingLimit > 0 && taken.count() > steppingLimit) due = 0;
    }
    time.carried = std::abs(due) < DroppedRest ? 0 : std::max(due, -StepLength / 2);
}

}  // namespace

Event<>& FrameLoop::At(FramePhase phase) {
    static std::array<Event<>, static_cast<std::size_t>(FramePhase::End) + 1> phases;
    return phases[static_cast<std::size_t>(phase)];
}

void FrameLoop::RunFrame(double realSeconds) {
    if (std::exchange(isInFrame, true)) throw std::logic_error("a frame can't run inside a frame");
    FrameTime& time = FrameTime::Shared();
    const double before = time.now;
    time.realNow += realSeconds;
    time.realDelta = realSeconds;
    At(FramePhase::Poll).Raise();
    for (const auto& answer : TakeAnswers()) Guarded(answer);
    At(FramePhase::Input).Raise();

    RunSteps(realSeconds);

    time.delta = time.now - before;
    time.realDelta = realSeconds;
    At(FramePhase::BeforeDraw).Raise();
    At(FramePhase::Draw).Raise();
    Routines::Shared().EndFrame();
    At(FramePhase::End).Raise();
    Scenes::Switch();
    isInFrame = false;
}

void FrameLoop::RunFor(double gameSeconds) {
    const double end = Clock::Now() + gameSeconds - StepLength / 100;
    while (Clock::Now() < end) {
        if (Clock::Scale() == 0) throw std::logic_error("game time stands still");
        RunFrame(StepLength / std::max(Clock::Scale(), 1.0));
    }
}

void FrameLoop::Post(std::function<void()> answer) {
    const std::scoped_lock lock(answersMutex);
    answers.push_back(std::move(answer));
}

void FrameLoop::LimitStepping(double realSeconds) { steppingLimit = realSeconds; }

void FrameLoop::Reset() {
    if (isInFrame) throw std::logic_error("the world can't be reset inside a frame");
    Routines::Shared().StopAll();
    World::Shared().DestroyAll(World::Whom::All);
    Routines::Shared().StopAll();  // those that the hooks started
    ResetTweens();
    Scenes::Reset();
    TakeAnswers();  // destroys them after the mutex is free again, as what they hold may post more
    FrameTime::Shared() = {};
}

}  // namespace platform
