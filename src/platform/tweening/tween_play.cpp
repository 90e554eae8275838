/*
 * Moves playing tweens on by one step and takes each from its start to its end. Step tries the
 * short way first; other tweens go through Advance, which calls Begin once the delay is over, Show
 * while time is left, and End, which shows the last value and closes. Callbacks and motions may
 * end or restart the tween that called them, so these methods compare its run number afterwards
 * and answer false when it has changed, and the caller must then leave the node alone. Complete
 * and Finish take the same path at once.
 */
#include <algorithm>
#include <cmath>

#include "platform/clock.h"
#include "platform/guarded.h"
#include "platform/tweening/tween_engine.h"

namespace platform {
namespace {

double OwnTime(const TweenNode& node) {
    // An item's time follows from the playhead: with its sequence at 5, a start at 3 and scale 2
    // it is (5 - 3) * 2 = 4.
    return node.parent ? (node.parent->timeline->now - node.startedAt) * node.scale : node.now;
}

// Whether it can be played again, by its handle or by another pass of a sequence around it.
bool ComesAgain(const TweenNode& node) {
    if (!node.parent) return node.isKept && node.handles > 1;  // one of the handles is Close's own
    // One kept or looping sequence at any level around it is enough to need the item again.
    for (const TweenNode* around = node.parent; around; around = around->parent)
        if (around->isKept || around->loops != 1) return true;
    return false;
}

// What starts in a step runs from the next one on, and what starts in input gets nothing of that frame's real time.
bool HasJustBeenPlayed(TweenNode& node) {
    // Fresh lasts as long as the clock shows the moment of playing; once cleared, the clock isn't
    // asked again.
    if (node.isFresh)
        node.isFresh = node.isInRealTime ? Clock::RealNow() == node.playedAtReal : Clock::Now() == node.playedAt;
    return node.isFresh;
}

// The start value is read anew when a kept tween is played again, but not in the passes of a loop.
void ForgetStart(TweenNode& node) {
    node.knowsStart = false;
    if (node.timeline) node.timeline->items.ForEach(ForgetStart);
}

void SilenceItems(TweenNode& node) {
    if (!node.timeline) return;
    node.timeline->items.ForEach([](TweenNode& item) {
        item.voice = Voice::None;
        SilenceItems(item);
    });
}

}  // namespace

double TweenNode::OnCurve(double linear) {
    try {
        return curve(linear);
    } catch (...) {
        LogException(std::current_exception());
        // Later steps go straight to the ease, so a broken curve is logged once and not in each
        // step.
        hasCurve = false;
        return Eased(ease, linear);
    }
}

void TweenEngine::Play(TweenNode& node) {
    if (node.parent || (node.isDone && !node.isKept)) return;
    if (node.isDone) {
        // Voids what was planned for the finished run before a new one begins.
        ++node.run;
        node.isDone = false;
        ForgetStart(node);
        node.now = -node.delay;
    }
    // Playing a tween that already plays changes nothing here, so it loses no step.
    if (!node.isPlayed || node.isPaused) {
        node.isFresh = true;
        node.playedAt = Clock::Now();
        node.playedAtReal = Clock::RealNow();
    }
    node.isPlayed = true;
    node.isPaused = false;
}

void TweenEngine::Step(double gameDelta, double realDelta) {
    const Phase phase;
    byAge.ForEach([=, this](TweenNode& node) {
        // Game time is right here because Settle makes no tween in real time steady.
        if (ShowSteady(node, node.now + gameDelta * node.scale)) return;
        if (node.isPlayed && !node.isPaused && !HasJustBeenPlayed(node))
            Advance(node, node.isInRealTime ? realDelta : gameDelta);
    });
}

void TweenEngine::Advance(TweenNode& node, double delta) {
    if (node.IsOrphaned()) return Remove(node, false);
    node.now += delta * node.scale;
    // Time left over from the delay counts: at -0.1 a step of 0.16 begins the tween and shows it
    // at 0.06.
    if (!node.isRunning && (node.now < -SameTime || !Begin(node))) return;
    if (node.isSequence) return RunSequence(node, false);
    if (node.now >= node.total - SameTime) return End(node);
    if (Show(node, node.now)) node.Settle();
}

// Answers false when the tween has ended meanwhile, as do the others below.
bool TweenEngine::Begin(TweenNode& node) {
    if (node.IsOrphaned()) {
        Remove(node, false);
        return false;
    }
    node.isRunning = true;
    node.isReady = false;
    // Set anew from loops, since EndLoops may have cut the passes of the run before.
    node.SetPasses(node.loops);
    if (node.timeline) node.timeline->StartPass();
    if (node.parent) {
        // Limits an endless item before it is planned, so that the plan can have an end.
        if (node.parent->endsLoops) EndLoops(node);
        node.parent->timeline->AddRunning(node);
        PlanNext(node);
    }
    const Run run(node);
    if (node.onStart && node.voice == Voice::All) Guarded(*node.onStart);
    return run.Holds() && ReadStart(node);
}

// After on-start, which may put the thing to where it starts.
bool TweenEngine::ReadStart(TweenNode& node) {
    // ShowPass asks again each time; isReady lets the start be read once in a run.
    if (!node.hasMotion || node.isReady) return true;
    node.isReady = true;
    if (!Try(node, [&] { node.knowsStart ? node.GetMotion().Again() : node.GetMotion().Begin(); })) return false;
    node.knowsStart = true;
    // The distance is known only now: 300 at a speed of 100 lasts 3 seconds, and the total has to
    // follow.
    if (node.speed > 0) {
        node.duration = node.GetMotion().Distance() / node.speed;
        node.SetPasses(node.passes);
    }
    return true;
}

bool TweenEngine::Show(TweenNode& node, double time) {
    if (time < node.duration) return ShowPass(node, 0, std::max(time, 0.0) / node.duration);
    if (node.duration <= 0) return ShowPass(node, 0, 1);
    // With a duration of 2, time 5 gives 2.5: pass 2, half done. The limit keeps the number within
    // an int.
    const double done = std::min(time / node.duration, 1e9);
    const int pass = static_cast<int>(done);
    // At the very end, time 6 with 3 passes of 2 would be the start of a pass 3; the end of pass 2
    // is shown instead.
    if (node.passes != Endless && pass >= node.passes) return ShowPass(node, node.passes - 1, 1);
    return ShowPass(node, pass, done - pass);
}

bool TweenEngine::ShowPass(TweenNode& node, int pass, double progress) {
    if (!ReadStart(node)) return false;
    if (node.hasMotion) {
        // Odd passes run backwards, so two passes end at progress 0, where they began. The motion
        // then gets pass 0, as nothing adds up from pass to pass.
        if (node.goesBack && pass % 2 == 1) progress = 1 - progress;
        const double shown = node.Progress(progress);
        if (!Try(node, [&] { node.GetMotion().Show(shown, node.goesBack ? 0 : pass); })) return false;
    }
    if (!node.isWatched || node.voice != Voice::All) return true;
    const Run run(node);
    Guarded(*node.onStep);
    return run.Holds();
}

// Who waits for the tween gets what it has thrown; when nobody does, it is logged.
void TweenEngine::Report(const TweenNode& node) {
    // A count above 1 means that someone besides the node holds the place for the failure. Call
    // this only while an exception is being handled.
    if (node.failure.use_count() > 1)
        *node.failure = std::current_exception();
    else
        LogException(std::current_exception());
}

void TweenEngine::End(TweenNode& node) {
    if (node.IsOrphaned()) return Remove(node, false);
    // Turns an endless count into a real one first, as the last pass is worked out from it.
    EndLoops(node);
    if (ShowPass(node, node.passes - 1, 1)) Close(node);
}

void TweenEngine::Close(TweenNode& node) {
    // Keeps the node from being released when a callback drops the last other handle.
    const Tween held(&node);
    const Voice voice = node.voice;
    ++node.run;
    node.steadyUntil = -Never;
    node.isPlayed = node.isRunning = node.isCompleting = node.endsLoops = false;
    node.isDone = true;
    node.voice = Voice::All;
    // Taken after the run number has moved on, so it notices a callback that plays the tween
    // again; such a tween is neither completed further nor removed.
    const Run run(node);
    if (node.action && voice == Voice::All) {
        try {
            (*node.action)();
        } catch (...) {
            Report(node);
        }
    }
    if (run.Holds() && node.onComplete && voice != Voice::None) Guarded(*node.onComplete);
    if (run.Holds() && !ComesAgain(node)) Remove(node, true);
}

// The pass that an endless one is in becomes its last.
void TweenEngine::EndLoops(TweenNode& node) {
    if (!node.timeline) {
        if (node.passes != Endless) return;
        const double done = node.duration > 0 ? OwnTime(node) / node.duration : 0;
        // At 5 seconds with a duration of 2, 2.5 passes are done, so 3 remain as the count and the
        // total becomes 6.
        node.SetPasses(static_cast<int>(std::clamp(done, 0.0, 1e9)) + 1);
        return;
    }
    // Items that start later in this pass learn of it in Begin; those running are cut and planned
    // anew below.
    node.endsLoops = true;
    if (node.passes == Endless) node.passes = 1;
    node.timeline->items.ForEach([this](TweenNode& item) {
        if (!item.isRunning) return;
        EndLoops(item);
        PlanNext(item);
    });
}

void TweenEngine::Complete(TweenNode& node) {
    if (node.isCompleting || node.isDone) return;
    const Phase phase;
    // Stops a callback that completes the same tween from going round again.
    node.isCompleting = true;
    if (!node.isRunning) {
        ++node.run;
        // Its start plan is void now, so the item starts at the playhead.
        if (node.parent) node.startedAt = node.parent->timeline->now;
        if (!Begin(node)) return;
    }
    if (!node.timeline) return End(node);
    EndLoops(node);
    RunSequence(node, true);
}

void TweenEngine::Finish(TweenNode& node) {
    if (node.isCompleting || node.isDone) return;
    // Set before Complete, which may still have to begin the tween and would otherwise call its
    // on-start. Close sets the voice back.
    node.voice = Voice::CompletionOnly;
    SilenceItems(node);
    Complete(node);
}

}  // namespace platform
