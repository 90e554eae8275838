/*
 * Runs sequences: their items start, show and end in the order of their planned times. RunSequence
 * goes from one planned moment to the next until it reaches the playhead, and has RunNext do what
 * is due there. A sequence inside another isn't run by itself: PlanNext puts its next moment into
 * the timeline around it, and RunNext passes the call down. Callbacks may end or restart a
 * sequence at nearly any point, so a Run is checked before its state is used again.
 */
#include <algorithm>
#include <stdexcept>

#include "platform/tweening/tween_engine.h"

namespace platform {
namespace {

// An ease bends the time of a whole sequence: these two lead from its steady time to the playhead and back.
double Playhead(TweenNode& sequence, double steady) {
    const double length = sequence.timeline->length;
    const bool isBent = sequence.hasCurve || sequence.ease != Ease::Linear;
    // Time outside the pass is left unbent, so that what is left over after the end carries into
    // the next pass. This also keeps a length of 0 out of the division.
    if (!isBent || steady <= 0 || steady >= length || length == Never) return steady;
    return length * std::clamp(sequence.Progress(steady / length), 0.0, 1.0);
}

double SteadyTime(TweenNode& sequence, double playhead) {
    const double length = sequence.timeline->length;
    const bool isBent = sequence.hasCurve || sequence.ease != Ease::Linear;
    if (!isBent || playhead <= 0 || playhead >= length || length == Never) return playhead;
    double before = 0;
    double after = length;
    // Halving keeps the playhead short of the goal at before and at or past it at after. Fifty
    // rounds narrow a length of 10 to about 1e-14, and returning after means that the moment has
    // been reached by then.
    for (int i = 0; i < 50; ++i) {
        const double middle = (before + after) / 2;
        (Playhead(sequence, middle) < playhead ? before : after) = middle;
    }
    return after;
}

// When a sequence has something to do next, at the latest the end of its pass.
struct Moment {
    double time;
    bool isEnd;
};

Moment NextMoment(TweenNode& sequence) {
    Timeline& line = *sequence.timeline;
    if (const Plan* next = line.Next()) return {next->time, next->isEnd};
    // An endless pass that is told to finish has no end to wait for, so it ends where it is.
    return {sequence.endsLoops && line.length == Never ? line.now : line.length, false};
}

// A pass in which no time passes is played once a step.
double PassLength(const TweenNode& sequence) {
    const double length = sequence.timeline->length;
    // Without this floor EndPass would take next to nothing off the time, and an endless sequence
    // of no length would hold RunSequence in its loop.
    return length > SameTime ? length : StepLength;
}

double LengthInSequence(const TweenNode& item) {
    if (item.loops == Endless || item.scale <= 0) return Never;
    if (!item.timeline) return item.loops * item.duration / item.scale;
    if (item.timeline->length == Never) return Never;
    // The last pass counts with its true length, since none has to follow it. Three loops of 2
    // seconds at scale 2 take (2 * 2 + 2) / 2 = 3 seconds.
    return ((item.loops - 1) * PassLength(item) + item.timeline->length) / item.scale;
}

}  // namespace

// Long stretches of time are run like many short steps, so that what starts finds others where they should be.
void TweenEngine::RunSequence(TweenNode& sequence, bool toItsEnd) {
    Timeline& line = *sequence.timeline;
    const Run run(sequence);
    while (true) {
        // Worked out on every round, because EndPass takes a pass off sequence.now.
        const double until = toItsEnd ? Never : Playhead(sequence, sequence.now);
        const Moment next = NextMoment(sequence);
        if (next.time == Never || next.time > until + SameTime) {
            if (toItsEnd) return Close(sequence);
            line.now = std::max(line.now, until);
            ShowRunning(sequence);
            return;
        }
        line.now = std::max(line.now, next.time);
        // After a long stretch the running items are first shown at this moment. That sets
        // line.shown, so the next round finds the same moment again and runs it.
        if (line.now > line.shown + StepLength + SameTime)
            ShowRunning(sequence);
        else
            RunNext(sequence, next.time);
        if (!run.Holds()) return;
        if (sequence.isPaused && !toItsEnd) {
            // A callback has paused the sequence here. Its steady time is set back to match the
            // playhead, so that it resumes from this moment and not from the end of the step.
            sequence.now = SteadyTime(sequence, line.now);
            return;
        }
    }
}

void TweenEngine::RunNext(TweenNode& sequence, double until) {
    if (sequence.IsOrphaned()) return Remove(sequence, false);
    Timeline& line = *sequence.timeline;
    const Moment moment = NextMoment(sequence);
    if (moment.time > until + SameTime) return;  // what it was called for is gone
    line.now = std::max(line.now, moment.time);
    const Plan* next = line.Next();
    if (!next) return EndPass(sequence);
    TweenNode& item = *next->item;
    if (!item.isRunning) {
        ++item.run;
        // The planned time is the item's zero, so its own time is right even if the playhead is
        // slightly past it.
        item.startedAt = next->time;
        Begin(item);
    } else if (item.timeline) {
        const Run run(item);
        RunNext(item, item.timeline->planned);
        if (run.Holds()) PlanNext(item);
    } else {
        End(item);
    }
}

void TweenEngine::EndPass(TweenNode& sequence) {
    // With 3 passes left, the first two calls go on to a new pass and the third closes the
    // sequence.
    if (sequence.passes != Endless && --sequence.passes <= 0) return Close(sequence);
    // An item's time is counted from startedAt, so its zero moves on; a free sequence keeps the
    // rest of its time, as 2.3 becomes 0.3 after a pass of 2.
    if (sequence.parent)
        sequence.startedAt += PassLength(sequence) / sequence.scale;
    else
        sequence.now -= PassLength(sequence);
    sequence.timeline->StartPass();
}

bool TweenEngine::ShowRunning(TweenNode& sequence) {
    Timeline& line = *sequence.timeline;
    const Run run(sequence);
    const double now = line.shown = line.now;
    // The time is captured by value, so that all items are shown at the same moment even if a
    // callback moves the line.
    line.ForEachRunning([&, now](TweenNode& item) {
        const double time = (now - item.startedAt) * item.scale;
        if (ShowSteady(item, time)) return run.Holds();
        if (item.IsOrphaned()) {
            Remove(item, false);
        } else if (item.isSequence) {
            item.timeline->now = std::max(item.timeline->now, Playhead(item, time));
            ShowRunning(item);
        } else if (Show(item, time)) {
            item.Settle();
        }
        return run.Holds();
    });
    return run.Holds();
}

// Tells the sequence around a running item when the item has to be called next.
void TweenEngine::PlanNext(TweenNode& item) {
    Moment next{item.total, true};
    if (item.timeline) {
        next = NextMoment(item);
        item.timeline->planned = next.time;
        next.time = SteadyTime(item, next.time);
    }
    // The new number voids the item's earlier plan, and the plan added below carries it. At scale
    // 0 the old plan is void and no new one is made.
    ++item.run;
    if (item.scale <= 0) return;
    item.parent->timeline->Add({item.startedAt + next.time / item.scale, next.isEnd, item.order, &item, item.run});
}

double TweenEngine::Insert(TweenNode& sequence, double at, const Tween& tween) {
    TweenNode& item = *tween.node;
    // All checks come before the first change, so a throw leaves both tweens as they were.
    if (sequence.parent) throw std::logic_error("a sequence inside another takes no more items");
    if (item.parent) throw std::logic_error("this tween is in a sequence already");
    if (&item == &sequence) throw std::logic_error("a sequence can't hold itself");
    if (item.speed > 0) throw std::logic_error("a tween by speed plays free, never in a sequence");
    Timeline& line = *sequence.timeline;
    const double playhead = sequence.isRunning ? line.now : 0;
    // Nothing can start in the past of a running sequence. Written as a negation, this also sends
    // NaN to the playhead.
    if (!(at > playhead)) at = playhead;

    Unlink(item);
    item.steadyUntil = -Never;
    line.items.Add(item);
    ++item.run;
    item.isRunning = item.isPlayed = item.isPaused = item.isDone = item.knowsStart = false;
    item.parent = &sequence;
    item.order = ++line.insertions;
    item.at = at + (item.delay > 0 ? item.delay / item.scale : 0);
    const double end = item.at + LengthInSequence(item);
    line.length = std::max(line.length, end);
    // In a sequence that isn't running, StartPass plans the item from its place.
    if (sequence.isRunning) line.Add({item.at, false, item.order, &item, item.run});
    return end;
}

double TweenEngine::InsertPause(TweenNode& sequence, double seconds) {
    if (sequence.parent) throw std::logic_error("a sequence inside another takes no more items");
    Timeline& line = *sequence.timeline;
    return line.length += std::max(seconds, 0.0);
}

}  // namespace platform
