#include "platform/stage/animator.h"

#include <algorithm>
#include <array>
#include <vector>

#include "platform/clock.h"
#include "platform/frame_loop.h"
#include "platform/guarded.h"

namespace stage {
namespace {

std::array<std::vector<Animator*>, 2> animators;

std::vector<Animator*>& Those(Animator::Turn turn) { return animators[static_cast<std::size_t>(turn)]; }

// The events of one animator may switch off or destroy any other, which then leaves an empty place until the walk is
// over.
void StepAll() {
    for (auto& those : animators) {
        for (std::size_t i = 0, end = those.size(); i < end; ++i)
            if (those[i]) platform::Guarded([&] { those[i]->Step(platform::Clock::Delta()); });
        std::erase(those, nullptr);
    }
}

const platform::Subscription onStep = platform::FrameLoop::At(platform::FramePhase::Animators).Subscribe(StepAll);

}  // namespace

Animator::~Animator() { std::replace(Those(turn).begin(), Those(turn).end(), this, static_cast<Animator*>(nullptr)); }
void Animator::Enabled() { Those(turn).push_back(this); }
void Animator::Disabled() {
    std::replace(Those(turn).begin(), Those(turn).end(), this, static_cast<Animator*>(nullptr));
}

}  // namespace stage
