#pragma once

#include <limits>
#include <list>
#include <string>
#include <string_view>
#include <vector>

#include "platform/event.h"
#include "platform/stage/animator.h"
#include "platform/stage/clip.h"
#include "platform/stage/marker_receiver.h"
#include "platform/tween.h"

namespace stage {

class SpriteView;

// One clip on its way through a mixer. Its time doesn't begin anew when the clip loops.
struct ClipRun {
    const Clip* clip = nullptr;
    double time = 0;
    double speed = 1;
    double weight = 0;
    double duration = std::numeric_limits<double>::infinity();  // it is done from there on
    bool isPaused = true;
    bool isDone = false;

    void SetTime(double newTime) { time = newTime, isDone = duration <= newTime; }
};

// Poses its object, and those below it, by clips that are mixed by weight: numbers as the weighted mean of the runs
// that have them, sprites and active flags from the heaviest. What no run has keeps its last value. When the mixer is
// switched off, everything that it moved goes back to where it was before the first pose.
class ClipMixer : public Animator {
public:
    ClipMixer() : Animator(Turn::Clips) {}

    ClipRun& Add(const Clip& clip);  // paused and without weight; the reference holds until Remove
    void Remove(ClipRun& run);
    std::vector<const Clip*> Clips() const;

    void PlayGraph() { isRunning = true; }
    void StopGraph();
    bool IsGraphPlaying() const { return isRunning; }
    void Pose();                                 // as the runs stand now
    void PoseAt(const Clip& clip, double time);  // by this clip alone

    virtual void CheckLayout() const {}  // tells the log what is wrong in it

    platform::Event<double> Preparing;  // with the step's length, before the times of the runs go on
    platform::Event<> GraphStopped;

    void Step(double seconds) override;

protected:
    void Disabled() override;

private:
    // A property that some clip moves, found once.
    struct Target {
        std::string path;
        ClipProperty property;
        platform::Ref<Object> object;
        platform::Tinted* tinted = nullptr;
        SpriteView* view = nullptr;
        double restValue = 0;
        const Sprite* restSprite = nullptr;

        double weight = 0;  // of the present pose
        double sum = 0;
        double heaviest = 0;
        const ClipTrack* heaviestTrack = nullptr;
        double heaviestTime = 0;

        double Read() const;
        void Write(double value);
    };
    struct Input {
        ClipRun run;
        std::vector<std::size_t> targets;  // by track
    };

    std::size_t FindTarget(const ClipTrack& track);
    void Collect(Input& input, double time, double weight);
    void Apply();
    void Advance(ClipRun& run, double seconds);
    void Call(const std::string& operation);

    std::list<Input> inputs;
    std::vector<Target> targets;
    bool isRunning = false;
};

}  // namespace stage
