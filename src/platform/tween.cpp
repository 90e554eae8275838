/*
 * Handles through which tweens are set up and steered; the nodes behind them belong to the
 * TweenEngine, which does the running. A handle holds a node and the turn it was made for, and
 * once the node's turn differs, calls on the handle do nothing or answer as for a tween that is
 * over. Setters change the shared node, not the handle, and give back another handle so that calls
 * can be chained. Most go through Change, which refuses new timing for an item of a sequence.
 */
#include "platform/tween.h"

#include <algorithm>
#include <stdexcept>

#include "platform/tweening/tween_engine.h"

namespace platform {
namespace {

TweenEngine& Engine() { return TweenEngine::Shared(); }

// Climbs to the outermost sequence, or stays at a tween that is in none.
const TweenNode& Root(const TweenNode& node) { return node.parent ? Root(*node.parent) : node; }

}  // namespace

Tween::Tween(TweenNode* made) : node(made), turn(made->turn) { ++node->handles; }

Tween::Tween(const Tween& other) : node(other.node), turn(other.turn) {
    // A handle of a tween that is gone must not count: the node may serve another one by now.
    if (IsAlive()) ++node->handles;
}

// The count stays the same, as the other handle lets go of the node.
Tween::Tween(Tween&& other) noexcept : node(std::exchange(other.node, nullptr)), turn(other.turn) {}

// The parameter is already a copy. After the swap it holds the old node and releases it on the way
// out, which also works when a handle is assigned to itself.
Tween& Tween::operator=(Tween other) noexcept {
    std::swap(node, other.node);
    std::swap(turn, other.turn);
    return *this;
}

Tween::~Tween() {
    // The turn is checked before counting down, or an old handle could take one from a later
    // tween's count.
    if (IsAlive() && --node->handles == 0) Engine().Release(*node);
}

TweenNode* Tween::Change(Part part) const {
    if (!IsAlive()) return nullptr;
    if (part == Part::Time && node->parent)
        throw std::logic_error("the time of a tween can't be changed once it is in a sequence");
    node->steadyUntil = -Never;
    return node;
}

// Reads the node even after its tween has ended, so the engine has to keep nodes in memory and
// change their turn.
bool Tween::IsAlive() const { return node && node->turn == turn; }

Tween Tween::Over(double seconds) const {
    if (TweenNode* changed = Change(Part::Time)) {
        if (changed->isSequence) throw std::logic_error("a sequence lasts as long as its items");
        // Written this way round, the test also turns NaN into 0.
        changed->duration = seconds > 0 ? seconds : 0;
        // A speed set earlier gives way to the duration.
        changed->speed = 0;
        changed->SetPasses(changed->passes);
    }
    return *this;
}

Tween Tween::AtSpeed(double unitsPerSecond) const {
    if (TweenNode* changed = Change(Part::Time)) changed->speed = unitsPerSecond;
    return *this;
}

Tween Tween::With(Ease ease) const {
    if (TweenNode* changed = Change(Part::Look)) {
        changed->ease = ease;
        changed->hasCurve = false;
    }
    return *this;
}

Tween Tween::With(std::function<double(double)> curve) const {
    if (TweenNode* changed = Change(Part::Look)) {
        // Asked before the move, which leaves the function in an unspecified state. An empty curve
        // brings the ease back.
        changed->hasCurve = curve != nullptr;
        changed->curve = std::move(curve);
    }
    return *this;
}

Tween Tween::StartAfter(double seconds) const {
    if (TweenNode* changed = Change(Part::Time)) {
        changed->delay = seconds > 0 ? seconds : 0;
        // The delay is time before 0: StartAfter(0.5) puts the playhead at -0.5. Once the tween
        // runs, the playhead is left where it is.
        if (!changed->isRunning) changed->now = -changed->delay;
    }
    return *this;
}

Tween Tween::Loop(int count, LoopKind kind) const {
    if (TweenNode* changed = Change(Part::Time)) {
        if (changed->isSequence && kind == LoopKind::ThereAndBack)
            throw std::logic_error("only single tweens go there and back");
        // Loop(-3) is endless, and Loop(0) still makes one pass.
        changed->loops = count < 0 ? Endless : std::max(count, 1);
        changed->goesBack = kind == LoopKind::ThereAndBack;
    }
    return *this;
}

Tween Tween::InRealTime() const {
    if (TweenNode* changed = Change(Part::Look)) changed->isInRealTime = true;
    return *this;
}

Tween Tween::SetTimeScale(double scale) const {
    if (TweenNode* changed = Change(Part::Time)) changed->scale = scale > 0 ? scale : 0;
    return *this;
}

Tween Tween::SetTarget(const Watched& thing) const {
    if (TweenNode* changed = Change(Part::Look)) {
        Engine().TieTarget(*changed, &thing);
        changed->hasTarget = true;
    }
    return *this;
}

Tween Tween::KeepWhenDone() const {
    if (IsAlive()) node->isKept = true;
    return *this;
}

Tween Tween::OnStart(std::function<void()> callback) const {
    if (IsAlive()) Engine().Set(node->onStart, std::move(callback));
    return *this;
}

Tween Tween::OnStep(std::function<void()> callback) const {
    if (TweenNode* changed = Change(Part::Look)) {
        // As with the curve, this has to be asked before the callback is moved away.
        changed->isWatched = callback != nullptr;
        Engine().Set(changed->onStep, std::move(callback));
    }
    return *this;
}

Tween Tween::OnComplete(std::function<void()> callback) const {
    if (IsAlive()) Engine().Set(node->onComplete, std::move(callback));
    return *this;
}

Tween Tween::OnKill(std::function<void()> callback) const {
    if (IsAlive()) Engine().Set(node->onKill, std::move(callback));
    return *this;
}

Tween Tween::Play() const {
    if (IsAlive()) Engine().Play(*node);
    return *this;
}

void Tween::Pause() const {
    // An item can't be paused by itself; the call leaves it unpaused.
    if (TweenNode* changed = Change(Part::Look)) changed->isPaused = !changed->parent;
}

void Tween::GoTo(double seconds) const {
    if (!IsAlive() || node->parent) return;
    // A sequence doesn't go back: at 2 seconds, GoTo(1) leaves it at 2, while a single tween goes
    // to 1. For a single tween this also skips what is left of its delay.
    node->now = node->isSequence ? std::max(node->now, seconds) : std::max(seconds, 0.0);
}

void Tween::Kill() const {
    if (IsAlive()) Engine().Remove(*node, true);
}

void Tween::Complete() const {
    if (IsAlive()) Engine().Complete(*node);
}

void Tween::Finish() const {
    if (IsAlive()) Engine().Finish(*node);
}

bool Tween::IsPlaying() const {
    if (!IsAlive() || node->isDone) return false;
    // Whether it was played or paused is asked of the outermost sequence. An item whose turn is
    // still to come therefore counts as playing while that sequence plays.
    const TweenNode& root = Root(*node);
    return root.isPlayed && !root.isPaused && !root.isDone;
}

bool Tween::IsOver() const { return !IsAlive() || node->isDone; }

double Tween::Duration() const {
    if (!IsAlive()) return 0;
    return node->timeline ? node->timeline->length : node->duration;
}

double Tween::Elapsed() const {
    if (!IsAlive()) return 0;
    return node->timeline ? node->timeline->now : std::max(node->now, 0.0);
}

std::shared_ptr<std::exception_ptr> Tween::Failure() const {
    // A fresh, empty holder spares the caller a check for null. For a living tween all callers
    // share one, which they can still read when the node is gone.
    if (!IsAlive()) return std::make_shared<std::exception_ptr>();
    if (!node->failure) node->failure = std::make_shared<std::exception_ptr>();
    return node->failure;
}

Sequence::Sequence() : Tween(&Engine().TakeSequence()) {}

double Sequence::Insert(double at, Tween item) {
    // With nothing to insert, the answer is the time that was asked for, so that a chain of times
    // can go on from there.
    if (!IsAlive() || !item.IsAlive()) return at;
    return Engine().Insert(*node, at, item);
}

double Sequence::Insert(double at, std::function<void()> callback) {
    return Insert(at, TweenEngine::MakeCall(std::move(callback)));
}

// The present length is where the item goes: after one of 0.5 seconds in an empty sequence, the
// next starts at 0.5.
double Sequence::Append(Tween item) { return Insert(Duration(), std::move(item)); }
double Sequence::Append(std::function<void()> callback) { return Insert(Duration(), std::move(callback)); }
double Sequence::AppendPause(double seconds) { return IsAlive() ? Engine().InsertPause(*node, seconds) : 0; }

Tween After(double seconds, std::function<void()> callback) {
    return TweenEngine::MakeCall(std::move(callback)).Over(seconds).Play();
}

Tween AfterInRealTime(double seconds, std::function<void()> callback) {
    // May follow Play, as that runs nothing inside the call.
    return After(seconds, std::move(callback)).InRealTime();
}

void KillTweensOf(const Watched& thing) { Engine().EndAll(TweenEngine::Ending::Kill, &thing); }
void CompleteTweensOf(const Watched& thing) { Engine().EndAll(TweenEngine::Ending::Complete, &thing); }
// No thing means all of them.
void KillAllTweens() { Engine().EndAll(TweenEngine::Ending::Kill, nullptr); }
void CompleteAllTweens() { Engine().EndAll(TweenEngine::Ending::Complete, nullptr); }

}  // namespace platform
