#pragma once

#include <gtest/gtest.h>

#include <functional>
#include <map>
#include <string>
#include <utility>
#include <vector>

#include "platform/frame_loop.h"
#include "platform/log.h"
#include "platform/object.h"

namespace platform {

inline std::string diary;  // what has happened in the present play

inline void Note(const std::string& what) { diary += (diary.empty() || diary.ends_with("| ") ? "" : ", ") + what; }

// Notes every hook when it is called for the first time, and then does what it is told for it.
class Actor : public Component {
public:
    using Deeds = std::map<std::string, std::function<void()>>;
    explicit Actor(std::string itsName, Deeds itsDeeds = {}) : name(std::move(itsName)), deeds(std::move(itsDeeds)) {}

protected:
    void Created() override { Hear("created"); }
    void Started() override { Hear("started"); }
    void Enabled() override { Hear("enabled"); }
    void Disabled() override { Hear("disabled"); }
    void Update() override { Hear("update"); }
    void LateUpdate() override { Hear("late"); }
    void Destroyed() override { Hear("destroyed"); }

    void Hear(const std::string& hook) {
        if (std::exchange(heard[hook], true)) return;
        Note(name + " " + hook);
        if (deeds.contains(hook)) deeds[hook]();
    }

private:
    std::string name;
    Deeds deeds;
    std::map<std::string, bool> heard;
};

inline Actor& MakeActor(const std::string& name, Actor::Deeds deeds = {}) {
    return Object::Make(name).Add<Actor>(name, std::move(deeds));
}

// A short play and the diary that it must leave, whatever the length of its frames. "|" stands before the first frame.
struct Play {
    std::string name;
    std::function<void()> begin;
    std::string diary;
};

inline void Perform(const std::vector<Play>& plays) {
    const Subscription errors = Log::Written().Subscribe([](const LogLine& line) {
        if (line.level == LogLevel::Error) Note("error \"" + line.text + "\"");
    });
    for (const Play& play : plays) {
        for (const double frame : {1.0 / 60, 0.1, 1.6}) {
            FrameLoop::Reset();
            diary = "";
            play.begin();
            diary += " | ";
            for (double time = 0; time < 4.79; time += frame) FrameLoop::RunFrame(frame);
            EXPECT_EQ(diary, play.diary) << play.name << ", in frames of " << frame << " s";
        }
    }
    FrameLoop::Reset();
}

}  // namespace platform
