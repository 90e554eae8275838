#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/content_names.h"
#include "platform/ordered_map.h"
#include "platform/ref.h"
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
    struct Entry;

public:
    // From the template.
    platform::ClipsName clips;      // the set; its first state is the one that plays by itself
    bool playAutomatically = true;  // whenever it is switched on
    platform::OrderedMap<std::string, EditorStateSettings> settings;
    std::vector<std::string> neededStates;  // filled by the view that it belongs to, for the check of the content

    // One of its states. When that is removed, everything but IsValid() throws.
    class State {
    public:
        bool IsValid() const { return bool(entry); }
        bool Enabled() const;
        void SetEnabled(bool enabled) const;
        double Time() const;  // it runs on while the clip loops
        void SetTime(double time) const;
        double NormalizedTime() const { return Time() / LengthOfClip(); }
        void SetNormalizedTime(double part) const { SetTime(part * LengthOfClip()); }
        double Speed() const;
        void SetSpeed(double speed) const;
        double Weight() const;
        void SetWeight(double weight) const;
        const std::string& Name() const;
        double Length() const;  // at its speed
        const stage::Clip& Clip() const;

    private:
        friend class ElementAnimator;
        State(ElementAnimator& its, Entry& state);
        Entry& Get() const;
        double LengthOfClip() const;

        ElementAnimator* animator;
        platform::Ref<Entry> entry;
    };
    std::optional<State> GetState(std::string_view name) const;
    std::vector<State> GetStates() const;
    bool HasState(std::string_view name) const { return Find(name) != nullptr; }
    std::size_t GetClipCount() const { return states.size(); }
    double GetLength(std::string_view name) const;  // 0 without such a state

    // What can't be done answers false and changes nothing.
    bool AddState(const stage::Clip& clip, std::string name);
    bool RemoveState(std::string_view name);
    bool RemoveClip(const stage::Clip& clip);  // with every state that plays it

    void Play();                       // its first state
    bool Play(std::string_view name);  // alone; goes on where it plays already
    bool Replay(std::string_view name) { return Rewind(name) && Play(name); }
    bool PlayQueued(std::string_view name, QueueMode mode);
    bool CrossFade(std::string_view name, double fadeLength);
    bool CrossFadeQueued(std::string_view name, double fadeLength, QueueMode mode);
    bool Blend(std::string_view name, double targetWeight, double fadeLength);
    bool Rewind(std::string_view name);
    void Rewind();
    bool Stop(std::string_view name);
    void Stop();
    void Sample(std::string_view name, double normalizedTime);  // poses, and plays nothing

    bool IsPlaying() const;
    bool IsStatePlaying(std::string_view name) const;   // or a queued copy of it
    bool IsStateFinished(std::string_view name) const;  // a full length has passed, also when it loops
    platform::Routine WaitForStateFinished(std::string name);

    void Step(double seconds) override;
    void CheckLayout() const override;

protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    struct Entry : platform::Watched {
        std::string name;
        stage::ClipRun* run = nullptr;
        double targetWeight = 0;
        double fadeSpeed = 0;             // 0: it doesn't fade
        const Entry* original = nullptr;  // of a queued copy
    };
    struct Queued {
        Entry* state;
        double fadeTime;
    };
    Entry* Find(std::string_view name) const;
    Entry* FindOr(std::string_view name, std::string_view deed) const;
    Entry* MakeState(const stage::Clip& clip, std::string name);  // none when the name is taken
    bool Queue(std::string_view name, std::string_view deed, double fadeTime, QueueMode mode);
    void Start(Entry& state);
    void PlayAlone(Entry& state);
    void CrossFadeTo(Entry& state, double seconds);
    static void FadeTo(Entry& state, double weight, double seconds);
    static void StopState(Entry& state);
    void Forget(const Entry& state);
    void ForgetCopies(const Entry& original);
    void End(Entry& state);  // stops it, or forgets a copy
    template <typename Deed>
    void ForEachBackwards(Deed deed);
    void StartQueued();
    void Fade(double seconds);
    void StopThoseThatAreOver();
    double TimeLeft() const;  // of what plays; -1 when nothing does
    void DrawSettings();

    std::vector<std::unique_ptr<Entry>> states;
    std::vector<Queued> stateQueue;
};

// With one state, "destroy". Without a clip for it, it is over at once.
class DestroyAnimator : public ElementAnimator {
public:
    void PlayDestroy() {
        if (HasState(animationName))
            Play(animationName);
        else
            playingWithoutAnimation = true;
    }
    bool IsDestroyPlaying() const {
        return HasState(animationName) ? IsStatePlaying(animationName) : playingWithoutAnimation;
    }
    bool IsDestroyFinished() const {
        return HasState(animationName) ? IsStateFinished(animationName) : playingWithoutAnimation;
    }
    void StopPlayingDestroy() {
        if (HasState(animationName))
            Stop(animationName);
        else
            playingWithoutAnimation = false;
    }

private:
    static constexpr std::string_view animationName = "destroy";
    bool playingWithoutAnimation = false;
};

}  // namespace board_view
