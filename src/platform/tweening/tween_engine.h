#pragma once

#include <utility>
#include <vector>

#include "platform/guarded.h"
#include "platform/tweening/roster.h"
#include "platform/tweening/slab.h"
#include "platform/tweening/timeline.h"
#include "platform/tweening/tween_node.h"

namespace platform {

// Holds every tween there is and moves those that play. Callbacks may do anything at any time, so whoever has called
// one looks at the Run before going on, and memory is freed only after the outermost Phase.
class TweenEngine {
public:
    static TweenEngine& Shared();

    class Phase {
    public:
        Phase() { ++Shared().phases; }
        ~Phase();
        Phase(const Phase&) = delete;
        Phase& operator=(const Phase&) = delete;
    };

    template <typename M, typename... Args>
    static Tween Make(const Watched& subject, Args&&... args) {
        TweenNode& node = Shared().Take();
        node.Put<M>(std::forward<Args>(args)...);
        Shared().TieSubject(node, &subject);
        return Tween(&node);
    }
    template <typename M, typename... Args>
    static Tween MakeFree(Args&&... args) {  // tied to no thing with which it would end
        TweenNode& node = Shared().Take();
        node.Put<M>(std::forward<Args>(args)...);
        return Tween(&node);
    }
    static Tween MakeCall(Callback callback);
    TweenNode& TakeSequence();

    void Release(TweenNode& node);               // its last handle has gone
    void Remove(TweenNode& node, bool isHeard);  // handles go inert; only on-kill is called, and only when isHeard
    void Set(Callback*& slot, Callback callback);
    void TieSubject(TweenNode& node, const Watched* thing) { Link(node, node.subject, node.subjectTie, thing); }
    void TieTarget(TweenNode& node, const Watched* thing) { Link(node, node.target, node.targetTie, thing); }

    void Step(double gameDelta, double realDelta);
    void Reset();

    void Play(TweenNode& node);
    void Complete(TweenNode& node);
    void Finish(TweenNode& node);
    double Insert(TweenNode& sequence, double at, const Tween& tween);
    double InsertPause(TweenNode& sequence, double seconds);

    enum class Ending { Kill, Drop, Complete };         // Drop fires nothing, and swings take back what they added
    void EndAll(Ending ending, const Watched* target);  // no target: all that were played and aren't over

private:
    struct Found {
        TweenNode* node;
        unsigned turn;
        unsigned long rootMade;
        double at;
        bool operator<(const Found& other) const;
    };

    TweenNode& Take();
    void Link(TweenNode& node, Life& slot, Tie& tie, const Watched* thing);
    void Find(TweenNode& node);
    void Unlink(TweenNode& node);
    void MarkDead(TweenNode& node);
    void Bury();

    void Advance(TweenNode& node, double delta);
    template <typename Work>
    bool Try(TweenNode& node, const Work& work);
    void Report(const TweenNode& node);
    bool ShowSteady(TweenNode& node, double time);
    bool Begin(TweenNode& node);
    bool ReadStart(TweenNode& node);
    bool Show(TweenNode& node, double time);
    bool ShowPass(TweenNode& node, int pass, double progress);
    void End(TweenNode& node);
    void Close(TweenNode& node);
    void EndLoops(TweenNode& node);

    void RunSequence(TweenNode& sequence, bool toItsEnd);
    void RunNext(TweenNode& sequence, double until);
    void EndPass(TweenNode& sequence);
    bool ShowRunning(TweenNode& sequence);
    void PlanNext(TweenNode& item);

    Slab<TweenNode> nodes;
    Slab<Timeline> timelines;
    Slab<Callback> callbacks;
    Roster byAge;  // all that are in no sequence
    unsigned long made = 0;
    int phases = 0;
    std::vector<Tie*> ties;  // the first tie of each thing, by its Life::Entry()
    std::vector<TweenNode*> dead;
    std::vector<Callback*> replaced;
    std::vector<Found> found;  // used as a stack
};

// What a motion throws ends its tween.
template <typename Work>
bool TweenEngine::Try(TweenNode& node, const Work& work) {
    const Run run(node);
    try {
        work();
    } catch (...) {
        Report(node);
        if (run.Holds()) Remove(node, true);
    }
    return run.Holds();
}

// The short way for most tweens in most steps.
inline bool TweenEngine::ShowSteady(TweenNode& node, double time) {
    if (time >= node.steadyUntil || node.subject.IsGone()) return false;
    node.now = time;
    Try(node, [&] { node.GetMotion().Show(Eased(node.ease, time * node.pace), 0); });
    return true;
}

}  // namespace platform
