/*
 * Gives each clip a named run in the mixer and steers these runs by weight and pause. Play starts
 * one state and either cuts the others off or leaves them to Fade. Each Step fades first, so that
 * the pose has the new weights, then lets ClipMixer move and pose, and then ends the runs that are
 * over, which may start the next clip.
 */
#include "platform/stage/clip_player.h"

#include <algorithm>

#include "platform/log.h"

namespace stage {

ClipPlayer::ClipPlayer(std::string_view setName) {
    if (const ClipSet* set = ClipSet::Find(setName))
        for (const Clip& clip : set->Clips()) AddState(clip.name, clip);
}

void ClipPlayer::AddState(std::string name, const Clip& clip) {
    ClipRun& run = Add(clip);
    // Once and Hold both get an end here; a loop keeps its endless duration and is never done.
    if (clip.wrap != ClipWrap::Loop) run.duration = clip.length;
    states.push_back({std::move(name), &run});
}

ClipRun* ClipPlayer::Find(std::string_view state) const {
    auto found = std::find_if(states.begin(), states.end(), [&](const State& known) { return known.name == state; });
    return found == states.end() ? nullptr : found->run;
}

bool ClipPlayer::Play(std::string_view state, double normalisedTime, double fadeSeconds) {
    ClipRun* run = Find(state);
    if (!run) {
        platform::LogWarning("{} has no state {}", GetObject().Name(), state);
        return false;
    }
    bool isAnythingShown = false;
    for (State& other : states) {
        if (other.run == run) continue;
        if (fadeSeconds <= 0) other.run->weight = 0, other.run->isPaused = true;
        isAnythingShown |= other.run->weight > 0;
    }
    run->SetTime(normalisedTime * run->clip->length);
    run->isPaused = false;
    // With no weight on any other state there is nothing to fade from, so this one shows fully at
    // once.
    run->weight = isAnythingShown ? 0 : 1;
    fadeLeft = isAnythingShown ? fadeSeconds : 0;
    current = state;
    PlayGraph();
    return true;
}

void ClipPlayer::StopPlayback() {
    for (State& state : states) state.run->weight = 0, state.run->isPaused = true;
    StopGraph();
}

bool ClipPlayer::IsPlaying(std::string_view state) const {
    const ClipRun* run = Find(state);
    return run && !run->isPaused;
}

void ClipPlayer::Step(double seconds) {
    if (!IsGraphPlaying()) return;
    if (fadeLeft > 0) Fade(seconds);
    ClipMixer::Step(seconds);
    EndThoseThatAreOver();
}

// The weights of the other states shrink together while that of the current one grows towards 1.
void ClipPlayer::Fade(double seconds) {
    // With 0.4 s left, a step of 0.1 keeps 0.75 of the others' weights and lifts the new one from
    // 0 to 0.25.
    double kept = std::max(0.0, 1 - seconds / fadeLeft);
    fadeLeft = std::max(0.0, fadeLeft - seconds);
    ClipRun* shown = Find(current);
    for (State& state : states) {
        if (state.run == shown) continue;
        state.run->weight *= kept;
        if (state.run->weight == 0) state.run->isPaused = true;
    }
    shown->weight = 1 - (1 - shown->weight) * kept;
}

void ClipPlayer::EndThoseThatAreOver() {
    for (std::size_t i = 0; i < states.size(); ++i) {
        ClipRun& run = *states[i].run;
        if (run.isPaused || !run.isDone) continue;
        // Paused before the event, so that it is raised once and a listener that plays the state
        // again is noticed below.
        run.isPaused = true;
        if (states[i].name != current) continue;
        Finished.Raise(states[i].name);
        if (run.isPaused && states[i].name == current) GoOn(run);
    }
    bool isAnyPlaying =
        std::any_of(states.begin(), states.end(), [](const State& state) { return !state.run->isPaused; });
    if (!isAnyPlaying) StopGraph();
}

// The next clip begins at the time when this one was over, not with the next step.
void ClipPlayer::GoOn(const ClipRun& ended) {
    // Taken before Play, which sets the time to 0 and may do so on this very run when a clip names
    // itself.
    double late = ended.time - ended.duration;
    if (!ended.clip->next.empty() && Play(ended.clip->next)) Find(current)->time = late;
}

void ClipPlayer::Enabled() {
    ClipMixer::Enabled();
    if (!first.empty()) Play(first);
}

void ClipPlayer::Disabled() {
    StopPlayback();
    ClipMixer::Disabled();
}

}  // namespace stage
