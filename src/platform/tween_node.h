#pragma once

#include <cstddef>
#include <functional>
#include <limits>
#include <new>
#include <utility>

#include "platform/motion.h"
#include "platform/tween.h"

namespace platform {

class Timeline;
using Callback = std::function<void()>;

inline constexpr double never = std::numeric_limits<double>::infinity();
inline constexpr double sameTime = 1e-6;  // times this close are the same
inline constexpr double gameStep = 1.0 / 60;

// Whose callbacks are heard while a tween is skipped.
enum class Voice : char { All, CompletionOnly, None };

// The state of one tween, callback or sequence. It lives in a slab and is used again under another turn number.
class alignas(64) TweenNode {
public:
    // What every step reads comes first, to share cache lines.
    TweenNode* next = nullptr;
    TweenNode* previous = nullptr;
    Motion* motion = nullptr;
    double now = 0;  // of a free one: its own time, below 0 while its start is delayed; of a sequence, in this pass
    double duration = 0;
    double scale = 1;
    unsigned turn = 1;  // whose turn it is; a handle of another turn is harmless
    unsigned run = 0;   // changes whenever what was planned for it no longer holds
    int loops = 1;
    int passes = 1;  // of a tween: all of this run; of a sequence: those left
    unsigned playedIn = 0;
    Ease ease = Ease::OutQuad;
    Voice voice = Voice::All;
    bool hasCurve = false;
    bool goesBack = false;
    bool isPlayed = false;
    bool isPaused = false;
    bool isRunning = false;  // between its start and its end
    bool isDone = false;
    bool isInRealTime = false;
    bool knowsStart = false;
    bool isCompleting = false;
    bool endsLoops = false;  // it and its items finish the pass they are in
    bool isKept = false;
    bool hasSubject = false;
    bool hasTarget = false;
    Ref<const Watched> subject;  // what the motion writes to
    Ref<const Watched> target;   // what the caller ties it to
    Callback* onStep = nullptr;
    alignas(std::max_align_t) std::byte room[112];

    Callback* action = nullptr;  // what a callback or a delayed call does at its end
    Callback* onStart = nullptr;
    Callback* onComplete = nullptr;
    Callback* onKill = nullptr;
    std::function<double(double)> curve;
    double speed = 0;
    double delay = 0;
    unsigned handles = 0;
    unsigned long made = 0;  // the how manieth

    Timeline* timeline = nullptr;  // of a sequence
    TweenNode* parent = nullptr;   // the sequence that holds it
    double at = 0;                 // its place there
    unsigned order = 0;            // the how manieth put in there
    std::size_t place = 0;         // among those that run there
    double startedAt = 0;          // the time there at which its own time was 0

    template <typename M, typename... Args>
    void Put(Args&&... args) {
        static_assert(sizeof(M) <= sizeof(room));
        motion = new (room) M(std::forward<Args>(args)...);
    }

    bool IsOrphaned() const { return (hasSubject && !subject.IsAlive()) || (hasTarget && !target.IsAlive()); }
    double Total() const { return passes == Endless ? never : passes * duration; }
    double Progress(double linear) const { return hasCurve ? curve(linear) : Eased(ease, linear); }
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

// Nodes in the order in which they came.
class NodeList {
public:
    TweenNode* First() const { return first; }
    void Append(TweenNode& node);
    void Remove(TweenNode& node);

private:
    TweenNode* first = nullptr;
    TweenNode* last = nullptr;
};

}  // namespace platform
