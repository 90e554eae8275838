#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/ordered_map.h"
#include "platform/routine.h"
#include "platform/stage/clip_mixer.h"

namespace board_view {

struct Range {
    double Min = 1;
    double Max = 1;

    double Draw() const;
};

// So that many copies of one piece don't idle in step.
struct EditorStateSettings {
    Range StartTimeFactor{0, 0};  // of the state's length
    Range Speed;
};

enum class QueueMode { CompleteOthers, PlayNow };

// Plays the clips of a set as states by their names, alone, mixed or one after the other. Views ask whether a state
// plays and whether it is over.
class ElementAnimator : public stage::ClipMixer {
public:
    // Of the template.
    std::string clips;              // the set
    bool playAutomatically = true;  // its first state, whenever it is switched on
    platform::OrderedMap<std::string, EditorStateSettings> settings;

    bool AddState(const stage::Clip& clip, std::string name);
    bool RemoveState(std::string_view name);
    bool HasState(std::string_view name) const { return Find(name) != nullptr; }
    int GetClipCount() const { return static_cast<int>(states.size()); }

    bool Play(std::string_view name);
    bool Replay(std::string_view name) { return Rewind(name) && Play(name); }
    bool Rewind(std::string_view name);
    void Rewind();
    void Stop();
    bool Stop(std::string_view name);
    bool CrossFade(std::string_view name, double fadeLength);
    bool Blend(std::string_view name, double targetWeight, double fadeLength);
    bool PlayQueued(std::string_view name, QueueMode mode) { return CrossFadeQueued(name, 0, mode); }
    bool CrossFadeQueued(std::string_view name, double fadeLength, QueueMode mode);

    bool IsPlaying() const;
    bool IsStatePlaying(std::string_view name) const;   // or a queued copy of it
    bool IsStateFinished(std::string_view name) const;  // a full length has passed, also when it loops
    platform::Routine WaitForStateFinished(std::string name);
    double GetLength(std::string_view name) const;  // at its speed; 0 without such a state
    double GetTime(std::string_view name) const;
    void SetTime(std::string_view name, double time);
    void SetSpeed(std::string_view name, double speed);
    void Sample(std::string_view name, double normalizedTime);  // poses, and plays nothing

    void Step(double seconds) override;

protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    struct State {
        std::string name;
        stage::ClipRun* run = nullptr;
        double targetWeight = 0;
        double fadeSpeed = 0;             // 0: it doesn't fade
        const State* original = nullptr;  // of a queued copy
    };
    struct Queued {
        State* state;
        double fadeTime;
    };
    State* Find(std::string_view name) const;
    State* FindOr(std::string_view name, std::string_view complaint) const;
    State& MakeState(const stage::Clip& clip, std::string name);
    static void FadeTo(State& state, double weight, double seconds);
    void PlayAlone(State& state);
    void CrossFadeTo(State& state, double seconds);
    void StopState(State& state);
    void Forget(const State& state);
    double TimeLeft() const;  // of what plays; -1 when nothing does
    void StartQueued();
    void Draw();

    std::vector<std::unique_ptr<State>> states;
    std::vector<Queued> stateQueue;
};

// With one state, "destroy". Without a clip for it, it is over at once.
class DestroyAnimator : public ElementAnimator {
public:
    void PlayDestroy();
    bool IsDestroyPlaying() const;
    bool IsDestroyFinished() const;
    void StopPlayingDestroy();

private:
    static constexpr std::string_view animationName = "destroy";
    bool playingWithoutAnimation = false;
};

}  // namespace board_view
