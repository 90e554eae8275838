#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/stage/clip_mixer.h"

namespace stage {

// Plays named states, one clip each, and fades from one to the next.
class ClipPlayer : public ClipMixer {
public:
    ClipPlayer() = default;
    explicit ClipPlayer(std::string_view setName);  // with all clips of the set as states

    void AddState(std::string name, const Clip& clip);

    // Starts at a part of the clip's length, and fades over from what plays now. A missing state is a warning.
    bool Play(std::string_view state, double normalisedTime = 0, double fadeSeconds = 0);
    void StopPlayback();                                              // the pose stays
    void PlayWhenOn(std::string state) { first = std::move(state); }  // from the start, each time it is switched on

    bool HasState(std::string_view state) const { return Find(state) != nullptr; }
    bool IsPlaying(std::string_view state) const;
    const std::string& CurrentState() const { return current; }  // the one played last

    platform::Event<const std::string&> Finished;  // the current state at its end, if its clip does not loop

    void Step(double seconds) override;

protected:
    void Enabled() override;
    void Disabled() override;

private:
    struct State {
        std::string name;
        ClipRun* run;
    };
    ClipRun* Find(std::string_view state) const;
    void Fade(double seconds);
    void EndThoseThatAreOver();
    void GoOn(const ClipRun& ended);

    std::vector<State> states;
    std::string current;
    std::string first;
    double fadeLeft = 0;
};

}  // namespace stage
