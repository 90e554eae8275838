#include "platform/stage/keys.h"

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
    std::string key;
    bool isDown;
};
std::vector<Change> waiting;
std::set<std::string, std::less<>> held;
std::set<std::string, std::less<>> pressed;
std::set<std::string, std::less<>> released;

const platform::Subscription onInput = FrameLoop::At(FramePhase::Input).Subscribe(Keys::NextFrame);
const platform::Subscription onStep = FrameLoop::At(FramePhase::StepDone).Subscribe(Keys::ForgetPresses);

}  // namespace

bool Keys::WentDown(std::string_view key) { return pressed.contains(key); }
bool Keys::IsDown(std::string_view key) { return held.contains(key); }
bool Keys::WentUp(std::string_view key) { return released.contains(key); }

void Keys::FeedDown(std::string_view key) { waiting.push_back({std::string(key), true}); }
void Keys::FeedUp(std::string_view key) { waiting.push_back({std::string(key), false}); }

void Keys::NextFrame() {
    ForgetPresses();
    for (const Change& change : std::exchange(waiting, {})) {
        if (change.isDown && held.insert(change.key).second) pressed.insert(change.key);
        if (!change.isDown && held.erase(change.key)) released.insert(change.key);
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
