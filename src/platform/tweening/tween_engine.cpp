/*
 * Ends tweens in two stages, so that a callback may end anything while others are still running.
 * MarkDead takes a node out of its roster and changes its numbers, which makes handles and plans
 * inert at once; Bury later frees what the node held and returns it to its slab, when the
 * outermost Phase closes. Ties list the tweens of a thing, and EndAll walks them to find what has
 * to end. Nodes, closures and timelines come from slabs that one shared engine owns.
 */
#include "platform/tweening/tween_engine.h"

#include <algorithm>
#include <tuple>

#include "platform/guarded.h"
#include "platform/object.h"
#include "platform/tween_step.h"

namespace platform {

TweenEngine& TweenEngine::Shared() {
    static auto* engine = new TweenEngine;  // outlives every static thing that holds a tween
    return *engine;
}

TweenEngine::Phase::~Phase() {
    TweenEngine& engine = Shared();
    // Buries while the count is still 1: a Phase opened by a closure's destructor then counts 2
    // and doesn't start a second burial inside this one.
    if (engine.phases == 1) engine.Bury();
    --engine.phases;
}

TweenNode& TweenEngine::Take() {
    TweenNode& node = nodes.Take();
    node.made = ++made;
    byAge.Add(node);
    return node;
}

TweenNode& TweenEngine::TakeSequence() {
    TweenNode& node = Take();
    node.timeline = &timelines.Take();
    node.isSequence = true;
    node.ease = Ease::Linear;
    return node;
}

Tween TweenEngine::MakeCall(Callback callback) {
    TweenNode& node = Shared().Take();
    Shared().Set(node.action, std::move(callback));
    return Tween(&node);
}

void TweenEngine::Set(Callback*& slot, Callback callback) {
    // An empty callback leaves the slot null, so callers need to test only the pointer.
    const Phase phase;  // the one that is replaced may be running
    if (slot) replaced.push_back(slot);
    slot = callback ? &callbacks.Take() : nullptr;
    if (slot) *slot = std::move(callback);
}

void TweenEngine::Link(TweenNode& node, Life& slot, Tie& tie, const Watched* thing) {
    // A tie with nothing before it heads its list, so the table entry has to move on to the next.
    // The old entry comes from the slot, which is why the slot is overwritten only after
    // unlinking.
    if (tie.node) {
        (tie.before ? tie.before->next : ties[slot.Entry()]) = tie.next;
        if (tie.next) tie.next->before = tie.before;
        tie = {};
    }
    slot = thing ? Life(*thing) : Life();
    if (!thing) return;
    if (slot.Entry() >= ties.size()) ties.resize(slot.Entry() * 2);
    Tie*& first = ties[slot.Entry()];
    tie = {&node, nullptr, first};
    if (first) first->before = &tie;
    first = &tie;
}

void TweenEngine::Release(TweenNode& node) {
    // Without handles nobody can resume a paused tween or play a waiting one, so those go. An item
    // stays for its sequence.
    const bool playsOn = node.parent || (node.isPlayed && !node.isPaused && !node.isDone);
    if (!playsOn) Remove(node, false);
}

void TweenEngine::Remove(TweenNode& node, bool isHeard) {
    const Phase phase;
    // A removal inside an on-kill appends to the same list, so this call keeps to its own range.
    // The items of a sequence are in that range and are heard too. It goes by index because the
    // list may grow and move.
    const std::size_t first = dead.size();
    MarkDead(node);
    const std::size_t end = dead.size();
    for (std::size_t i = first; isHeard && i < end; ++i)
        if (Callback* onKill = dead[i]->onKill) Guarded(*onKill);
}

void TweenEngine::Unlink(TweenNode& node) {
    (node.parent ? node.parent->timeline->items : byAge).Remove(node);
    node.parent = nullptr;
}

void TweenEngine::MarkDead(TweenNode& node) {
    Unlink(node);
    ++node.turn;
    // Sends the node past ShowSteady, which reads no other sign that the tween has ended.
    node.steadyUntil = -Never;
    ++node.run;
    ++node.starts;
    node.isRunning = node.isPlayed = false;
    dead.push_back(&node);
    if (node.timeline) node.timeline->items.ForEach([this](TweenNode& item) { MarkDead(item); });
}

// What the closures hold may end other tweens when it goes, which then join the dead.
void TweenEngine::Bury() {
    while (!dead.empty() || !replaced.empty()) {
        if (!replaced.empty()) {
            Callback* callback = replaced.back();
            // Popped before it is emptied, since the destructor of what it holds may put more on
            // this list.
            replaced.pop_back();
            *callback = nullptr;
            callbacks.Return(*callback);
            continue;
        }
        TweenNode& node = *dead.back();
        dead.pop_back();
        for (Callback* callback : {node.action, node.onStart, node.onStep, node.onComplete, node.onKill})
            if (callback) replaced.push_back(callback);
        // The motion was built in place in the node's room, so its destructor has to be called by
        // hand.
        if (node.hasMotion) node.GetMotion().~Motion();
        TieSubject(node, nullptr);
        TieTarget(node, nullptr);
        if (node.timeline) {
            node.timeline->Clear();
            timelines.Return(*node.timeline);
        }
        const auto curve = std::move(node.curve);  // goes when the node is clean
        // The three numbers outlive the reset. If turn went back to 1, something noted for the
        // node's first tween would match the next one as well.
        const unsigned turn = node.turn;
        const unsigned run = node.run;
        const unsigned starts = node.starts;
        node = {};
        node.turn = turn;
        node.run = run;
        node.starts = starts;
        nodes.Return(node);
    }
}

void TweenEngine::Reset() {
    const Phase phase;
    byAge.ForEach([this](TweenNode& node) { Remove(node, false); });
}

bool TweenEngine::Found::operator<(const Found& other) const {
    return std::tuple(rootMade, at, node->made) < std::tuple(other.rootMade, other.at, other.node->made);
}

void TweenEngine::Find(TweenNode& node) {
    double at = 0;
    const TweenNode* root = &node;
    // Turns the start into the root's time, level by level. An item at 2 in a sequence of scale 2
    // that stands at 3 in the root gives 3 + 2 / 2 = 4. A scale of 0 adds nothing instead of
    // dividing.
    for (; root->parent; root = root->parent) at = root->at + (root->scale > 0 ? at / root->scale : 0);
    if (root->isPlayed && !root->isDone) found.push_back({&node, node.turn, root->made, at});
}

void TweenEngine::EndAll(Ending ending, const Watched* target) {
    const Life wanted = target ? Life(*target) : Life();
    if (target && (wanted.Entry() >= ties.size() || !ties[wanted.Entry()])) return;
    const Phase phase;
    // Callbacks may call EndAll again; the inner call works above this mark and cuts the stack
    // back to it.
    const std::size_t first = found.size();
    // Only roots are looked at here, as their items end with them.
    if (!target) byAge.ForEach([this](TweenNode& node) { Find(node); });
    for (const Tie* tie = target ? ties[wanted.Entry()] : nullptr; tie; tie = tie->next) {
        TweenNode& node = *tie->node;
        // A tween whose subject and target are the same thing has two ties in this list and is
        // found by the first kind only.
        const bool isItsSubject = node.subject == wanted;
        if (tie == &node.subjectTie ? isItsSubject : node.target == wanted && !isItsSubject) Find(node);
    }
    // In the order of play, so that on completion the later of two tweens on one value has the
    // last word.
    std::sort(found.begin() + static_cast<std::ptrdiff_t>(first), found.end());
    const std::size_t end = found.size();
    for (std::size_t i = first; i < end; ++i) {
        // A copy, because a callback may make the stack grow and move.
        const Found one = found[i];
        // The turn has changed if an earlier ending in this loop has already removed the tween.
        if (one.node->turn != one.turn) continue;
        if (ending == Ending::Drop && one.node->hasMotion && !one.node->subject.IsGone())
            one.node->GetMotion().TakeBack();
        if (ending == Ending::Complete)
            Complete(*one.node);
        else
            Remove(*one.node, ending == Ending::Kill);
    }
    found.erase(found.begin() + static_cast<std::ptrdiff_t>(first), found.end());
}

void StepTweens(double gameDelta, double realDelta) { TweenEngine::Shared().Step(gameDelta, realDelta); }
void ResetTweens() { TweenEngine::Shared().Reset(); }

void DropTweensOf(const Object& object) {
    const TweenEngine::Phase phase;  // what their callbacks hold goes after the walk
    const auto drop = [](const Watched& thing) { TweenEngine::Shared().EndAll(TweenEngine::Ending::Drop, &thing); };
    // Components are watched things with ties of their own, so dropping the object's tweens
    // doesn't reach theirs.
    drop(object);
    for (const auto& component : object.Components()) drop(*component);
    for (const Object* child : object.Children()) DropTweensOf(*child);
}

}  // namespace platform
