/*
 * Queues key and text input and turns it into state and events for each frame. The Feed functions
 * only append to the queue; NextFrame plays it back in order, updating the sets that the queries
 * read and raising Struck and Typed. Presses and releases are cleared after a step, while a held
 * key stays until its release is played back or Reset is called.
 */
#include "platform/stage/keys.h"

#include <SDL.h>

#include <algorithm>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "platform/frame_loop.h"

namespace stage {
namespace {

using platform::FrameLoop;
using platform::FramePhase;

struct Change {
    enum Kind { Down, Up, Text } kind;
    std::string what;  // a key, or letters
};
std::vector<Change> waiting;
std::set<std::string, std::less<>> held;
std::set<std::string, std::less<>> pressed;
std::set<std::string, std::less<>> released;

const platform::Subscription onInput = FrameLoop::At(FramePhase::Input).Subscribe(Keys::NextFrame);
const platform::Subscription onStep = FrameLoop::At(FramePhase::StepDone).Subscribe(Keys::ForgetPresses);

}  // namespace

bool Keys::WentDown(std::string_view key) { return pressed.contains(key); }
bool Keys::IsDown(std::string_view key) { return held.contains(key) || released.contains(key); }
bool Keys::WentUp(std::string_view key) { return released.contains(key); }
bool Keys::IsKey(std::string_view name) {
    // SDL finds a key whatever the case of its name, but this comparison accepts only the spelling
    // that SDL itself gives back.
    return !name.empty() && name == SDL_GetKeyName(SDL_GetKeyFromName(std::string(name).c_str()));
}

platform::Event<const std::string&>& Keys::Struck() {
    static platform::Event<const std::string&> struck;
    return struck;
}

platform::Event<const std::string&>& Keys::Typed() {
    static platform::Event<const std::string&> typed;
    return typed;
}

void Keys::FeedDown(std::string_view key) { waiting.push_back({Change::Down, std::string(key)}); }
void Keys::FeedUp(std::string_view key) { waiting.push_back({Change::Up, std::string(key)}); }
void Keys::FeedText(std::string_view letters) { waiting.push_back({Change::Text, std::string(letters)}); }

void Keys::NextFrame() {
    ForgetPresses();
    // The queue is emptied before handlers run, so what they feed in waits for the next frame and
    // can't upset this loop.
    for (const Change& change : std::exchange(waiting, {})) {
        if (change.kind == Change::Down) {
            // A repeat finds the key already held, so it is no new press, yet Struck is raised for
            // it.
            if (held.insert(change.what).second) pressed.insert(change.what);
            Struck().Raise(change.what);
        } else if (change.kind == Change::Up) {
            if (held.erase(change.what)) released.insert(change.what);
        } else {
            Typed().Raise(change.what);
        }
    }
}

void Keys::ForgetPresses() {
    pressed.clear();
    released.clear();
}

void Keys::Reset() {
    ForgetPresses();
    waiting.clear();
    held.clear();
}

}  // namespace stage
