/*
 * Plays named clips: a state wraps a run of the mixer, which holds time, speed and weight. Play,
 * CrossFade and Blend change runs and set goals for fades, and Step carries them on: it starts
 * what is queued, moves weights, ends what is over and then lets the mixer advance. A queued
 * request gets a copy of its state, linked by original and removed when it ends, while a state
 * without an original is stopped and kept. Whether something plays is told by isPaused, not by its
 * weight.
 */
#include "board_view/clip_player/element_animator.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <stdexcept>

#include "platform/log.h"
#include "platform/random.h"

namespace board_view {
namespace {

constexpr double Endlessly = std::numeric_limits<double>::infinity();

bool IsNear(double one, double other) { return std::abs(one - other) < 1e-6; }

// A clip of 2 seconds at speed 0.5 lasts 4; at speed 0 it has no end, and the division is avoided.
double LengthOf(const stage::ClipRun& run) { return run.speed == 0 ? Endlessly : run.clip->length / run.speed; }

bool IsOver(const stage::ClipRun& run) {
    if (run.clip->wrap != stage::ClipWrap::Once) return false;
    // A run played backwards ends below 0, not at its duration. Clips that don't play once are
    // never over.
    return run.isDone || (run.speed >= 0 ? run.time >= run.duration : run.time < 0);
}

}  // namespace

// Equal bounds need no random number, so the shared generator isn't moved on.
double Range::Draw() const { return Min == Max ? Min : platform::Random::ForLooks().Real(Min, Max); }

// --- a handle of a state

ElementAnimator::State::State(ElementAnimator& its, Entry& state) : animator(&its), entry(state) {}

ElementAnimator::Entry& ElementAnimator::State::Get() const {
    // The accessors below reach the state through here, so a handle whose state is gone throws
    // instead of reading freed memory.
    if (!entry) throw std::logic_error("This StateHandle is not valid");
    return *entry;
}

double ElementAnimator::State::LengthOfClip() const {
    const double length = Get().run->clip->length;
    // A clip without length counts as 1, so that the result can be divided by.
    return length > 0 ? length : 1;
}

bool ElementAnimator::State::Enabled() const { return !Get().run->isPaused; }
double ElementAnimator::State::Time() const { return Get().run->time; }
double ElementAnimator::State::Speed() const { return Get().run->speed; }
double ElementAnimator::State::Weight() const { return Get().run->weight; }
const std::string& ElementAnimator::State::Name() const { return Get().name; }
double ElementAnimator::State::Length() const { return LengthOf(*Get().run); }
const stage::Clip& ElementAnimator::State::Clip() const { return *Get().run->clip; }

void ElementAnimator::State::SetEnabled(bool enabled) const {
    // Pausing leaves the graph running; the next Step stops it if nothing else plays.
    Get().run->isPaused = !enabled;
    if (enabled) animator->PlayGraph();
}

void ElementAnimator::State::SetTime(double time) const {
    Get().run->SetTime(time);
    animator->PlayGraph();
}

void ElementAnimator::State::SetSpeed(double speed) const {
    Get().run->speed = speed;
    animator->PlayGraph();
}

void ElementAnimator::State::SetWeight(double weight) const {
    if (weight < 0) throw std::invalid_argument("Weights cannot be negative");
    Entry& state = Get();
    // Ends a running fade, which would otherwise move the weight away from this value in the next
    // Step.
    state.fadeSpeed = 0;
    state.run->weight = weight;
    animator->PlayGraph();
}

// --- the states

void ElementAnimator::Created() {
    if (clips.empty()) return;
    // States keep the order of the set, and its first clip is what Play without a name starts. An
    // unknown set leaves the animator without states.
    if (const stage::ClipSet* set = stage::ClipSet::Find(clips))
        for (const stage::Clip& clip : set->Clips()) AddState(clip, clip.name);
}

void ElementAnimator::Enabled() {
    ClipMixer::Enabled();
    DrawSettings();
    // Runs even if nothing is started below; Step stops it again when it finds nothing playing.
    PlayGraph();
    if (!playAutomatically || states.empty()) return;
    Stop();
    Play();
}

void ElementAnimator::Disabled() {
    // Also drops queued copies, so nothing that waited starts after the next enabling.
    Stop();
    ClipMixer::Disabled();
}

void ElementAnimator::CheckLayout() const {
    constexpr double FastestSpeed = 10;
    const auto isWithin = [](const Range& range, double most) {
        // Bounds have to be in order and within 0 and the given most: a start of 0.2 to 0.8
        // passes, 0.8 to 0.2 doesn't. Failures are logged and change nothing.
        return 0 <= range.Min && range.Min <= range.Max && range.Max <= most;
    };
    const std::string way = GetObject().Way();
    for (const std::string& name : neededStates)
        if (!HasState(name)) platform::LogError("{}: {} has no clip {}", way, clips, name);
    for (const auto& [name, drawn] : settings) {
        if (!HasState(name)) platform::LogError("{}: it has settings for {}, which {} lacks", way, name, clips);
        if (!isWithin(drawn.StartTimeFactor, 1)) platform::LogError("{}: {} can't start there", way, name);
        if (!isWithin(drawn.Speed, FastestSpeed)) platform::LogError("{}: {} can't play at that speed", way, name);
    }
}

void ElementAnimator::DrawSettings() {
    for (const auto& [name, drawn] : settings) {
        Entry* state = Find(name);
        // Settings for a clip that isn't there are passed over here; CheckLayout reports them.
        if (!state) continue;
        state->run->SetTime(LengthOf(*state->run) * drawn.StartTimeFactor.Draw());
        state->run->speed = drawn.Speed.Draw();
    }
}

ElementAnimator::Entry* ElementAnimator::Find(std::string_view name) const {
    const auto found = std::ranges::find_if(states, [&](const auto& state) { return state->name == name; });
    return found == states.end() ? nullptr : found->get();
}

ElementAnimator::Entry* ElementAnimator::FindOr(std::string_view name, std::string_view deed) const {
    Entry* state = Find(name);
    // The deed completes the message; callers turn the null into false.
    if (!state) platform::LogError("Cannot {} state with name {} because there is no state with that name", deed, name);
    return state;
}

std::optional<ElementAnimator::State> ElementAnimator::GetState(std::string_view name) const {
    Entry* state = Find(name);
    return state ? std::optional(State(const_cast<ElementAnimator&>(*this), *state)) : std::nullopt;
}

std::vector<ElementAnimator::State> ElementAnimator::GetStates() const {
    std::vector<State> handles;
    for (const auto& state : states) handles.push_back(State(const_cast<ElementAnimator&>(*this), *state));
    return handles;
}

double ElementAnimator::GetLength(std::string_view name) const {
    const Entry* state = Find(name);
    return state ? LengthOf(*state->run) : 0;
}

ElementAnimator::Entry* ElementAnimator::MakeState(const stage::Clip& clip, std::string name) {
    // Names are the keys of states, so a second state of the same name is refused with null.
    if (HasState(name)) {
        platform::LogError("Cannot add state with name {}, because a state with that name already exists", name);
        return nullptr;
    }
    auto state = std::make_unique<Entry>();
    state->name = std::move(name);
    state->run = &Add(clip);
    // IsOver compares the time with this duration.
    if (clip.wrap != stage::ClipWrap::Loop) state->run->duration = clip.length;
    // Entries are held by pointer, so their addresses stay good for the queue and for original
    // when the list grows.
    return states.emplace_back(std::move(state)).get();
}

bool ElementAnimator::AddState(const stage::Clip& clip, std::string name) {
    return MakeState(clip, std::move(name)) != nullptr;
}

bool ElementAnimator::RemoveState(std::string_view name) {
    Entry* state = Find(name);
    if (!state) {
        platform::LogError("Cannot remove state with name {}, because a state with that name doesn't exist", name);
        return false;
    }
    // Copies go first, as their original would point to a freed state.
    ForgetCopies(*state);
    Forget(*state);
    return true;
}

bool ElementAnimator::RemoveClip(const stage::Clip& clip) {
    bool isAnyRemoved = false;
    // Walks a list of handles, so removing states doesn't disturb the loop. Removing a state takes
    // its copies along, which is why each handle is checked before its clip is read. The name is
    // copied, as it belongs to the state being removed.
    for (const State& state : GetStates())
        if (state.IsValid() && &state.Clip() == &clip) isAnyRemoved = RemoveState(std::string(state.Name()));
    return isAnyRemoved;
}

void ElementAnimator::Forget(const Entry& state) {
    // The queue holds bare pointers and has to let go before the state is freed. The run is
    // removed while the state still leads to it.
    std::erase_if(stateQueue, [&](const Queued& queued) { return queued.state == &state; });
    Remove(*state.run);
    std::erase_if(states, [&](const auto& held) { return held.get() == &state; });
}

// --- playing and stopping

// From the last to the first, as a copy that ends leaves its place to those behind it.
template <typename Deed>
void ElementAnimator::ForEachBackwards(Deed deed) {
    for (std::size_t i = states.size(); i-- > 0;)
        if (i < states.size()) deed(*states[i]);
}

void ElementAnimator::Start(Entry& state) {
    // Time and weight stay, so a state paused halfway goes on from there.
    state.run->isPaused = false;
    PlayGraph();
}

// A stopped state keeps its speed and begins anew.
void ElementAnimator::StopState(Entry& state) {
    // Fade also visits paused states, so a fade left here would go on changing the weight of a
    // stopped one.
    state.fadeSpeed = 0;
    state.targetWeight = 0;
    state.run->weight = 0;
    state.run->isPaused = true;
    state.run->SetTime(0);
}

void ElementAnimator::ForgetCopies(const Entry& original) {
    ForEachBackwards([&](const Entry& other) {
        if (other.original == &original) Forget(other);
    });
}

void ElementAnimator::PlayAlone(Entry& state) {
    ForEachBackwards([&](Entry& other) {
        // A paused copy is waiting in the queue for its turn and has to outlive the start of
        // another state.
        const bool isWaiting = other.original && other.run->isPaused;
        if (&other != &state && !isWaiting) End(other);
    });
    // A finished run begins anew; one that isn't done goes on from its present time.
    if (state.run->isDone) state.run->SetTime(0);
    state.fadeSpeed = 0;
    state.run->weight = 1;
    Start(state);
}

void ElementAnimator::Play() {
    if (!states.empty()) Play(states.front()->name);
}

bool ElementAnimator::Play(std::string_view name) {
    if (name.empty()) {
        platform::LogWarning("Name is empty. Return");
        return false;
    }
    Entry* state = Find(name);
    if (!state) {
        platform::LogWarning("Cannot play state with name {} because there is no state with that name. GameObject {}",
                             name, GetObject().Name());
        return false;
    }
    while (!stateQueue.empty()) Forget(*stateQueue.back().state);
    // A direct Play has just emptied the queue above, whereas crossfades leave it waiting.
    PlayAlone(*state);
    return true;
}

bool ElementAnimator::Rewind(std::string_view name) {
    Entry* state = FindOr(name, "Rewind");
    if (state) state->run->SetTime(0);
    return state != nullptr;
}

void ElementAnimator::Rewind() {
    for (const auto& state : states) state->run->SetTime(0);
}

void ElementAnimator::Stop() {
    // Copies are removed, along with their places in the queue; the other states are paused at
    // time 0 with weight 0.
    ForEachBackwards([this](Entry& state) { End(state); });
    StopGraph();
}

bool ElementAnimator::Stop(std::string_view name) {
    Entry* state = FindOr(name, "stop");
    if (!state) return false;
    ForgetCopies(*state);
    StopState(*state);
    // Other states may still be playing and need the graph.
    if (!IsPlaying()) StopGraph();
    return true;
}

// --- fading and queueing

void ElementAnimator::FadeTo(Entry& state, double weight, double seconds) {
    // Without time for a fade the weight jumps to its goal, and an earlier fade is dropped.
    if (seconds <= 0) {
        state.fadeSpeed = 0;
        state.run->weight = weight;
        return;
    }
    // The distance left sets the speed: from 0.25 to 1 in 0.5 seconds gives 1.5 a second. Asking
    // for the same fade again halfway would find half the distance and slow it down, so the faster
    // one is kept.
    const double speed = std::abs(state.run->weight - weight) / seconds;
    if (state.fadeSpeed > speed && IsNear(state.targetWeight, weight)) return;  // it is faster already
    state.targetWeight = weight;
    state.fadeSpeed = speed;
}

void ElementAnimator::CrossFadeTo(Entry& state, double seconds) {
    if (seconds <= 0) return PlayAlone(state);
    // Started before the loop, which skips paused states and would otherwise give this one no
    // fade.
    Start(state);
    for (const auto& other : states)
        if (!other->run->isPaused) FadeTo(*other, other.get() == &state ? 1 : 0, seconds);
}

bool ElementAnimator::CrossFade(std::string_view name, double fadeLength) {
    Entry* state = FindOr(name, "crossfade to");
    if (state) CrossFadeTo(*state, fadeLength);
    return state != nullptr;
}

bool ElementAnimator::Blend(std::string_view name, double targetWeight, double fadeLength) {
    Entry* state = FindOr(name, "blend");
    if (!state) return false;
    // Unlike a crossfade, this leaves the weights of the other states as they are.
    Start(*state);
    FadeTo(*state, targetWeight, fadeLength);
    return true;
}

bool ElementAnimator::PlayQueued(std::string_view name, QueueMode mode) {
    return Queue(name, "queue Play to", 0, mode);
}

bool ElementAnimator::CrossFadeQueued(std::string_view name, double fadeLength, QueueMode mode) {
    return Queue(name, "queue crossfade to", fadeLength, mode);
}

bool ElementAnimator::Queue(std::string_view name, std::string_view deed, double fadeTime, QueueMode mode) {
    const Entry* original = FindOr(name, deed);
    // "idle" gives "idleQueued Clone". As names are unique, a state has one such copy at a time:
    // queueing it again while that copy exists logs an error and returns false.
    Entry* copy = original ? MakeState(*original->run->clip, original->name + "Queued Clone") : nullptr;
    if (!copy) return false;
    // Lets IsStatePlaying count the copy as its original, and End remove it instead of keeping it.
    copy->original = original;
    if (mode == QueueMode::PlayNow)
        CrossFadeTo(*copy, fadeTime);
    else
        stateQueue.push_back({copy, fadeTime});
    return true;
}

// --- asking and posing

bool ElementAnimator::IsPlaying() const {
    return std::ranges::any_of(states, [](const auto& state) { return !state->run->isPaused; });
}

bool ElementAnimator::IsStatePlaying(std::string_view name) const {
    const Entry* state = Find(name);
    return state && std::ranges::any_of(states, [&](const auto& other) {
               return (other.get() == state || other->original == state) && !other->run->isPaused;
           });
}

bool ElementAnimator::IsStateFinished(std::string_view name) const {
    const std::optional<State> state = GetState(name);
    // A name without a state counts as finished, so that waiting for it doesn't hang.
    return !state || state->NormalizedTime() >= 1;
}

platform::Routine ElementAnimator::WaitForStateFinished(std::string name) {
    while (!IsStateFinished(name)) co_await platform::NextStep();
}

void ElementAnimator::Sample(std::string_view name, double normalizedTime) {
    // The time is a share of the clip: 0.5 of a clip of 2 seconds poses it at 1. Unknown names are
    // ignored.
    if (const Entry* state = Find(name)) PoseAt(*state->run->clip, state->run->clip->length * normalizedTime);
}

double ElementAnimator::TimeLeft() const {
    // Stays -1 when nothing plays, which is below a fade time of 0, so the queue can start at
    // once.
    double left = -1;
    for (const auto& state : states) {
        const stage::ClipRun& run = *state->run;
        if (run.isPaused) continue;
        // One looping or held state is enough to keep the queue waiting.
        if (run.clip->wrap == stage::ClipWrap::Loop || run.speed == 0) return Endlessly;
        // The longest remainder counts: time 0.5 of 2 seconds at speed 1.5 leaves 1 second, and
        // time 0.6 at speed -2 leaves 0.3.
        left = std::max(left, run.speed > 0 ? (run.clip->length - run.time) / run.speed : run.time / -run.speed);
    }
    return left;
}

// --- each step

void ElementAnimator::StartQueued() {
    for (std::size_t i = 0; i < stateQueue.size();) {
        const Queued next = stateQueue[i];
        // Starts as soon as the remainder fits into the fade, so that a fade of 0.3 seconds
        // overlaps the last 0.3 of what plays.
        if (TimeLeft() > next.fadeTime) {
            ++i;
            continue;
        }
        // Taken out before it starts, so that it can't be started twice; next is a copy and
        // outlives the erasing.
        stateQueue.erase(stateQueue.begin() + static_cast<std::ptrdiff_t>(i));
        CrossFadeTo(*next.state, next.fadeTime);
        // The started copy now counts in TimeLeft, so the rest is measured anew: two queued behind
        // one clip play one after the other.
        i = 0;
    }
}

void ElementAnimator::End(Entry& state) {
    // After this a reference to a copy is dead, so callers mustn't use the state once it has
    // ended.
    if (state.original)
        Forget(state);
    else
        StopState(state);
}

void ElementAnimator::Fade(double seconds) {
    ForEachBackwards([&](Entry& state) {
        if (state.fadeSpeed == 0) return;
        double& weight = state.run->weight;
        const double way = state.targetWeight - weight, step = state.fadeSpeed * seconds;
        // From 0.2 towards 1 at 1.5 a second, a step of 0.1 seconds gives 0.35. The last step
        // lands on the goal and doesn't pass it.
        weight = std::abs(way) <= step ? state.targetWeight : weight + std::copysign(step, way);
        if (!IsNear(weight, state.targetWeight)) return;
        weight = state.targetWeight;
        state.fadeSpeed = 0;
        // Comes last, as weight refers into a run that End may remove. A state faded to 0 stops
        // playing, also after Blend.
        if (weight == 0) End(state);
    });
}

// A state that plays once ends in the step after its last pose, so that views can still ask about it. The pose stays.
void ElementAnimator::StopThoseThatAreOver() {
    ForEachBackwards([&](Entry& state) {
        if (!state.run->isPaused && IsOver(*state.run)) End(state);
    });
}

void ElementAnimator::Step(double seconds) {
    // The queue goes first, so that it can still fade from a clip at its end before that is
    // stopped below.
    StartQueued();
    Fade(seconds);
    StopThoseThatAreOver();
    if (!IsPlaying()) StopGraph();
    // Time moves on last, with the states and weights settled above.
    ClipMixer::Step(seconds);
}

}  // namespace board_view
