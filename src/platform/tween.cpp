#include "platform/tween.h"

#include <algorithm>
#include <stdexcept>

#include "platform/tween_engine.h"

namespace platform {
namespace {

TweenEngine& Engine() { return TweenEngine::Shared(); }

const TweenNode& Root(const TweenNode& node) { return node.parent ? Root(*node.parent) : node; }

void RefuseInSequence(const TweenNode& node) {
    if (node.parent) throw std::logic_error("the time of a tween can't be changed once it is in a sequence");
}

}  // namespace

Tween::Tween(TweenNode* made) : node(made), turn(made->turn) { ++node->handles; }

Tween::Tween(const Tween& other) : node(other.node), turn(other.turn) {
    if (IsAlive()) ++node->handles;
}

Tween::Tween(Tween&& other) noexcept : node(std::exchange(other.node, nullptr)), turn(other.turn) {}

Tween& Tween::operator=(Tween other) noexcept {
    std::swap(node, other.node);
    std::swap(turn, other.turn);
    return *this;
}

Tween::~Tween() {
    if (IsAlive() && --node->handles == 0) Engine().Release(*node);
}

bool Tween::IsAlive() const { return node && node->turn == turn; }

Tween Tween::Over(double seconds) const {
    if (!IsAlive()) return *this;
    RefuseInSequence(*node);
    if (node->timeline) throw std::logic_error("a sequence lasts as long as its items");
    node->duration = seconds > 0 ? seconds : 0;
    node->speed = 0;
    return *this;
}

Tween Tween::AtSpeed(double unitsPerSecond) const {
    if (!IsAlive()) return *this;
    RefuseInSequence(*node);
    node->speed = unitsPerSecond;
    return *this;
}

Tween Tween::With(Ease ease) const {
    if (!IsAlive()) return *this;
    node->ease = ease;
    node->hasCurve = false;
    return *this;
}

Tween Tween::With(std::function<double(double)> curve) const {
    if (!IsAlive()) return *this;
    node->hasCurve = curve != nullptr;
    node->curve = std::move(curve);
    return *this;
}

Tween Tween::StartAfter(double seconds) const {
    if (!IsAlive()) return *this;
    RefuseInSequence(*node);
    node->delay = seconds > 0 ? seconds : 0;
    if (!node->isRunning) node->now = -node->delay;
    return *this;
}

Tween Tween::Loop(int count, LoopKind kind) const {
    if (!IsAlive()) return *this;
    RefuseInSequence(*node);
    if (node->timeline && kind == LoopKind::ThereAndBack)
        throw std::logic_error("only single tweens go there and back");
    node->loops = count < 0 ? Endless : std::max(count, 1);
    node->goesBack = kind == LoopKind::ThereAndBack;
    return *this;
}

Tween Tween::InRealTime() const {
    if (IsAlive()) node->isInRealTime = true;
    return *this;
}

Tween Tween::SetTimeScale(double scale) const {
    if (!IsAlive()) return *this;
    RefuseInSequence(*node);
    node->scale = scale > 0 ? scale : 0;
    return *this;
}

Tween Tween::SetTarget(const Watched& thing) const {
    if (!IsAlive()) return *this;
    node->target = thing;
    node->hasTarget = true;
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
    if (IsAlive()) Engine().Set(node->onStep, std::move(callback));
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
    if (IsAlive() && !node->parent) node->isPaused = true;
}

void Tween::GoTo(double seconds) const {
    if (!IsAlive() || node->parent) return;
    node->now = node->timeline ? std::max(node->now, seconds) : seconds;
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
    const TweenNode& root = Root(*node);
    return root.isPlayed && !root.isPaused && !root.isDone;
}

double Tween::Duration() const {
    if (!IsAlive()) return 0;
    return node->timeline ? node->timeline->length : node->duration;
}

double Tween::Elapsed() const {
    if (!IsAlive()) return 0;
    return node->timeline ? node->timeline->now : std::clamp(node->now, 0.0, node->Total());
}

Sequence::Sequence() : Tween(&Engine().TakeSequence()) {}

double Sequence::Insert(double at, Tween item) {
    if (!IsAlive() || !item.IsAlive()) return at;
    return Engine().Insert(*node, at, item);
}

double Sequence::Insert(double at, std::function<void()> callback) {
    return Insert(at, TweenEngine::MakeCall(std::move(callback)));
}

double Sequence::Append(Tween item) { return Insert(Duration(), std::move(item)); }
double Sequence::Append(std::function<void()> callback) { return Insert(Duration(), std::move(callback)); }
double Sequence::AppendPause(double seconds) { return IsAlive() ? Engine().InsertPause(*node, seconds) : 0; }

Tween After(double seconds, std::function<void()> callback) {
    return TweenEngine::MakeCall(std::move(callback)).Over(seconds).Play();
}

Tween AfterInRealTime(double seconds, std::function<void()> callback) {
    return After(seconds, std::move(callback)).InRealTime();
}

void KillTweensOf(const Watched& thing) { Engine().EndAll(TweenEngine::Ending::Kill, &thing); }
void CompleteTweensOf(const Watched& thing) { Engine().EndAll(TweenEngine::Ending::Complete, &thing); }
void KillAllTweens() { Engine().EndAll(TweenEngine::Ending::Kill, nullptr); }
void CompleteAllTweens() { Engine().EndAll(TweenEngine::Ending::Complete, nullptr); }

}  // namespace platform
