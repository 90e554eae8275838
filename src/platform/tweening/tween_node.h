#pragma once

#include <cstddef>
#include <exception>
#include <functional>
#include <limits>
#include <memory>
#include <new>
#include <utility>

#include "platform/frame_time.h"
#include "platform/tween.h"
#include "platform/tweening/motion.h"

namespace platform {

class Timeline;
using Callback = std::function<void()>;

inline constexpr double Never = std::numeric_limits<double>::infinity();

// Which callbacks of a tween are called: Finish leaves out some.
enum class Voice : char { All, CompletionOnly, None };

// Tells whether a thing is still there, and whether two are the same.
class Life : public AnyRef {
public:
    Life() = default;
    explicit Life(const Watched& thing) : AnyRef(thing) {}
    using AnyRef::Entry;
};

class TweenNode;

// One of the tweens that have to do with a thing, linked to the others.
struct Tie {
    TweenNode* node = nullptr;
    Tie* before = nullptr;
    Tie* next = nullptr;
};

// The state of one tween, callback or sequence. It lives in a slab and is used again under another turn number.
class alignas(64) TweenNode {
public:
    // What most steps of a playing tween read shares a cache line, and the motion begins on the next.
    double now = 0;  // a free tween's time, or a free sequence's in this pass; below 0 while its start is delayed
    double scale = 1;
    double steadyUntil = -Never;  // while its time is below this, a step has only to show it
    double pace = 0;              // of its progress, in 1/s, while it is steady
    double startedAt = 0;         // of an item: the time in its sequence at which its own time was 0
    Life subject;                 // what the motion writes to
    unsigned run = 0;             // changes whenever what was planned for it no longer holds
    unsigned starts = 0;          // changes whenever it starts in a sequence or leaves one
    Ease ease = Ease::OutQuad;
    Voice voice = Voice::All;
    bool isSequence : 1 = false;
    bool hasTarget : 1 = false;
    bool hasMotion : 1 = false;
    bool hasCurve : 1 = false;
    bool isPlayed : 1 = false;
    bool isFresh : 1 = false;  // played, and no time has passed since
    bool isPaused : 1 = false;
    bool isRunning : 1 = false;  // between its start and its end
    bool isDone : 1 = false;
    bool isInRealTime : 1 = false;
    bool isWatched : 1 = false;  // has an on-step
    bool goesBack : 1 = false;
    bool isReady : 1 = false;     // its motion has begun
    bool knowsStart : 1 = false;  // for later passes of a sequence around it
    bool isCompleting : 1 = false;
    bool endsLoops : 1 = false;  // endless loops in it end with the pass that they are in
    bool isKept : 1 = false;

    alignas(64) std::byte room[112];  // for the motion

    Timeline* timeline = nullptr;  // of a sequence only
    Callback* action = nullptr;    // what a callback or a delayed call does at its end
    Callback* onStart = nullptr;
    Callback* onStep = nullptr;
    Callback* onComplete = nullptr;
    Callback* onKill = nullptr;
    std::function<double(double)> curve;
    std::shared_ptr<std::exception_ptr> failure;  // what it has thrown, for who waits for it
    double duration = 0;
    double total = 0;  // of all its passes
    int loops = 1;
    int passes = 1;  // of a tween: all of this run; of a sequence: those left
    double speed = 0;
    double delay = 0;
    double playedAt = 0;  // on the clock of the game
    double playedAtReal = 0;
    Life target;  // what the caller ties it to
    Tie subjectTie;
    Tie targetTie;
    unsigned turn = 1;  // another number for each tween that uses this node; handles of earlier ones are harmless
    unsigned handles = 0;
    unsigned long made = 0;  // its number in the order in which tweens were made

    std::size_t seat = 0;         // in the roster that it is in
    TweenNode* parent = nullptr;  // the sequence that holds it
    double at = 0;                // when it starts there, in seconds
    unsigned order = 0;           // in which it was put in there

    template <typename M, typename... Args>
    void Put(Args&&... args) {
        static_assert(sizeof(M) <= sizeof(room));
        Motion* motion = new (room) M(std::forward<Args>(args)...);
        hasMotion = static_cast<void*>(motion) == room;
    }
    Motion& GetMotion() { return *std::launder(reinterpret_cast<Motion*>(room)); }

    bool IsOrphaned() const { return subject.IsGone() || (hasTarget && target.IsGone()); }
    double Progress(double linear) { return hasCurve ? OnCurve(linear) : Eased(ease, linear); }
    double OnCurve(double linear);  // a curve that fails is logged and given up
    void Settle() {
        const bool isPlain =
            hasMotion && isRunning && !isPaused && !isInRealTime && !hasTarget && !hasCurve && !isWatched;
        if (!isPlain || duration <= 0) return;
        steadyUntil = duration - SameTime;
        pace = 1 / duration;
    }
    void SetPasses(int count) {
        passes = count;
        total = count == Endless ? Never : count * duration;
    }
};

// Tells whether a callback has ended or restarted a tween.
class Run {
public:
    explicit Run(const TweenNode& watched) : node(watched), number(watched.run) {}
    bool Holds() const { return node.run == number; }

private:
    const TweenNode& node;
    unsigned number;
};

}  // namespace platform
