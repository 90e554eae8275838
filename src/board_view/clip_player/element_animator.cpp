#include "board_view/clip_player/element_animator.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <memory>

#include "platform/log.h"
#include "platform/random.h"

namespace board_view {
namespace {

constexpr double Endlessly = std::numeric_limits<double>::infinity();

}  // namespace

double Range::Draw() const { return Min == Max ? Min : platform::Random::ForLooks().Real(Min, Max); }

void ElementAnimator::Created() {
    if (clips.empty()) return;
    if (const stage::ClipSet* set = stage::ClipSet::Find(clips))
        for (const stage::Clip& clip : set->Clips()) AddState(clip, clip.name);
}

void ElementAnimator::Enabled() {
    ClipMixer::Enabled();
    Draw();
    if (!playAutomatically || states.empty()) return;
    Stop();
    PlayAlone(*states.front());
}

void ElementAnimator::Disabled() {
    Stop();
    ClipMixer::Disabled();
}

void ElementAnimator::Draw() {
    for (const auto& [name, drawn] : settings) {
        State* state = Find(name);
        if (!state) continue;
        state->run->SetTime(state->run->clip->length * drawn.StartTimeFactor.Draw());
        state->run->speed = drawn.Speed.Draw();
    }
}

ElementAnimator::State* ElementAnimator::Find(std::string_view name) const {
    const auto found = std::ranges::find_if(states, [&](const auto& state) { return state->name == name; });
    return found == states.end() ? nullptr : found->get();
}

ElementAnimator::State* ElementAnimator::FindOr(std::string_view name, std::string_view complaint) const {
    State* state = Find(name);
    if (!state)
        platform::LogWarning("Cannot {} state with name {} because there is no state with that name. GameObject {}",
                             complaint, name, GetObject().Name());
    return state;
}

ElementAnimator::State& ElementAnimator::MakeState(const stage::Clip& clip, std::string name) {
    auto state = std::make_unique<State>(State{.name = std::move(name), .run = &Add(clip)});
    if (clip.wrap != stage::ClipWrap::Loop) state->run->duration = clip.length;
    return *states.emplace_back(std::move(state));
}

bool ElementAnimator::AddState(const stage::Clip& clip, std::string name) {
    if (HasState(name)) {
        platform::LogError("Cannot add state with name {}, because a state with that name already exists", name);
        return false;
    }
    MakeState(clip, std::move(name));
    return true;
}

bool ElementAnimator::RemoveState(std::string_view name) {
    State* state = FindOr(name, "remove");
    if (!state) return false;
    StopState(*state);
    Forget(*state);
    return true;
}

void ElementAnimator::Forget(const State& state) {
    std::erase_if(stateQueue, [&](const Queued& queued) { return queued.state == &state; });
    Remove(*state.run);
    std::erase_if(states, [&](const auto& held) { return held.get() == &state; });
}

void ElementAnimator::FadeTo(State& state, double weight, double seconds) {
    const double way = std::abs(state.run->weight - weight);
    const double speed = seconds > 0 ? way / seconds : Endlessly;
    if (state.fadeSpeed > speed && std::abs(state.targetWeight - weight) < 1e-6) return;  // it is faster already
    state.targetWeight = weight;
    state.fadeSpeed = speed;
}

// A stopped state keeps its speed and begins anew. Its queued copies go with it.
void ElementAnimator::StopState(State& state) {
    state.fadeSpeed = 0;
    state.targetWeight = 0;
    state.run->weight = 0;
    state.run->isPaused = true;
    state.run->SetTime(0);
    std::vector<const State*> copies;
    for (const auto& other : states)
        if (other->original == &state) copies.push_back(other.get());
    for (const State* copy : copies) Forget(*copy);
}

void ElementAnimator::PlayAlone(State& state) {
    std::vector<State*> others;
    for (const auto& other : states)
        if (other.get() != &state && other->original != &state && other.get() != state.original)
            others.push_back(other.get());
    for (State* other : others)
        if (std::ranges::any_of(states, [&](const auto& held) { return held.get() == other; })) StopState(*other);
    if (state.run->isDone) state.run->SetTime(0);
    state.fadeSpeed = 0;
    state.run->weight = 1;
    state.run->isPaused = false;
    PlayGraph();
}

bool ElementAnimator::Play(std::string_view name) {
    State* state = FindOr(name, "play");
    if (state) PlayAlone(*state);
    return state != nullptr;
}

bool ElementAnimator::Rewind(std::string_view name) {
    State* state = FindOr(name, "rewind");
    if (state) state->run->SetTime(0);
    return state != nullptr;
}

void ElementAnimator::Rewind() {
    for (const auto& state : states) state->run->SetTime(0);
}

void ElementAnimator::Stop() {
    while (!stateQueue.empty()) Forget(*stateQueue.back().state);
    for (std::size_t i = 0; i < states.size(); ++i) StopState(*states[i]);
    StopGraph();
}

bool ElementAnimator::Stop(std::string_view name) {
    State* state = FindOr(name, "stop");
    if (!state) return false;
    StopState(*state);
    if (!IsPlaying()) StopGraph();
    return true;
}

void ElementAnimator::CrossFadeTo(State& state, double seconds) {
    if (seconds <= 0) return PlayAlone(state);
    state.run->isPaused = false;
    for (const auto& other : states)
        if (!other->run->isPaused) FadeTo(*other, other.get() == &state ? 1 : 0, seconds);
    PlayGraph();
}

bool ElementAnimator::CrossFade(std::string_view name, double fadeLength) {
    State* state = FindOr(name, "crossfade to");
    if (state) CrossFadeTo(*state, fadeLength);
    return state != nullptr;
}

bool ElementAnimator::Blend(std::string_view name, double targetWeight, double fadeLength) {
    State* state = FindOr(name, "blend");
    if (!state) return false;
    state->run->isPaused = false;
    FadeTo(*state, targetWeight, fadeLength);
    PlayGraph();
    return true;
}

bool ElementAnimator::CrossFadeQueued(std::string_view name, double fadeLength, QueueMode mode) {
    State* original = FindOr(name, "queue");
    const std::string copyName = std::string(name) + "Queued Clone";
    if (!original || HasState(copyName)) return false;
    State& copy = MakeState(*original->run->clip, copyName);
    copy.original = original;
    if (mode == QueueMode::PlayNow)
        CrossFadeTo(copy, fadeLength);
    else
        stateQueue.push_back({&copy, fadeLength});
    return true;
}

bool ElementAnimator::IsPlaying() const {
    return std::ranges::any_of(states, [](const auto& state) { return !state->run->isPaused; });
}

bool ElementAnimator::IsStatePlaying(std::string_view name) const {
    const State* state = Find(name);
    return state && std::ranges::any_of(states, [&](const auto& other) {
               return (other.get() == state || other->original == state) && !other->run->isPaused;
           });
}

bool ElementAnimator::IsStateFinished(std::string_view name) const {
    const State* state = Find(name);
    return !state || state->run->clip->length <= 0 || state->run->time >= state->run->clip->length;
}

platform::Routine ElementAnimator::WaitForStateFinished(std::string name) {
    while (!IsStateFinished(name)) co_await platform::NextStep();
}

double ElementAnimator::GetLength(std::string_view name) const {
    const State* state = Find(name);
    if (!state) return 0;
    return state->run->speed == 0 ? Endlessly : state->run->clip->length / state->run->speed;
}

double ElementAnimator::GetTime(std::string_view name) const {
    const State* state = Find(name);
    return state ? state->run->time : 0;
}

void ElementAnimator::SetTime(std::string_view name, double time) {
    if (State* state = Find(name)) state->run->SetTime(time);
}

void ElementAnimator::SetSpeed(std::string_view name, double speed) {
    if (State* state = Find(name)) state->run->speed = speed;
}

void ElementAnimator::Sample(std::string_view name, double normalizedTime) {
    if (const State* state = Find(name)) PoseAt(*state->run->clip, state->run->clip->length * normalizedTime);
}

double ElementAnimator::TimeLeft() const {
    double left = -1;
    for (const auto& state : states) {
        const stage::ClipRun& run = *state->run;
        if (run.isPaused) continue;
        if (run.clip->wrap == stage::ClipWrap::Loop || run.speed == 0) return Endlessly;
        left = std::max(left, run.speed > 0 ? (run.clip->length - run.time) / run.speed : run.time / -run.speed);
    }
    return left;
}

void ElementAnimator::StartQueued() {
    for (std::size_t i = 0; i < stateQueue.size();) {
        const Queued next = stateQueue[i];
        if (TimeLeft() > next.fadeTime) {
            ++i;
            continue;
        }
        stateQueue.erase(stateQueue.begin() + static_cast<std::ptrdiff_t>(i));
        CrossFadeTo(*next.state, next.fadeTime);
        i = 0;
    }
}

// What plays once stays in its last pose for the step in which it is over, and can still be asked about then.
void ElementAnimator::Step(double seconds) {
    StartQueued();
    std::vector<State*> over;
    for (const auto& state : states) {
        if (state->fadeSpeed > 0) {
            double& weight = state->run->weight;
            const double step = state->fadeSpeed * seconds;
            weight = std::abs(state->targetWeight - weight) <= step
                         ? state->targetWeight
                         : weight + std::copysign(step, state->targetWeight - weight);
            if (weight == state->targetWeight) {
                state->fadeSpeed = 0;
                if (weight == 0) over.push_back(state.get());
            }
        }
        if (state->original && state->run->isDone) over.push_back(state.get());
    }
    for (State* state : over) {
        if (state->original)
            Forget(*state);
        else
            StopState(*state);
    }
    ClipMixer::Step(seconds);
}

void DestroyAnimator::PlayDestroy() {
    if (HasState(animationName))
        Play(animationName);
    else
        playingWithoutAnimation = true;
}

bool DestroyAnimator::IsDestroyPlaying() const {
    return HasState(animationName) ? IsStatePlaying(animationName) : playingWithoutAnimation;
}

bool DestroyAnimator::IsDestroyFinished() const {
    return HasState(animationName) ? IsStateFinished(animationName) : playingWithoutAnimation;
}

void DestroyAnimator::StopPlayingDestroy() {
    if (HasState(animationName))
        Stop(animationName);
    else
        playingWithoutAnimation = false;
}

}  // namespace board_view
