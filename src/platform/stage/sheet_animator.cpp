/*
 * Turns elapsed time into a frame of the current clip and puts its sprite on the object's
 * SpriteView. PlayFrom sets the clip and the time, Step adds to the time, and Show works out the
 * frame from it anew.
 */
#include "platform/stage/sheet_animator.h"

#include <algorithm>
#include <cmath>

#include "platform/log.h"
#include "platform/stage/sprite_view.h"

namespace stage {
namespace {

constexpr double Slack = 1e-9;  // sums of steps fall a little short of a frame's time

}  // namespace

bool SheetAnimator::Play() { return sheet && !sheet->Clips().empty() && PlayFrom(sheet->Clips().front().name, 0); }

bool SheetAnimator::PlayFrom(std::string_view clipName, int frame) {
    const SheetClip* wanted = sheet ? sheet->Clip(clipName) : nullptr;
    if (!wanted) {
        platform::LogWarning("{} has no clip {}", GetObject().Name(), clipName);
        return false;
    }
    clip = wanted;
    time = std::max(frame, 0) / clip->framesPerSecond;
    isPlaying = true;
    Show();
    return true;
}

void SheetAnimator::Stop() { isPlaying = false; }

int SheetAnimator::CurrentFrame() const {
    if (!clip) return 0;
    // Ten steps of 0.1 add up to just under 1, which at 10 frames a second would still give frame
    // 9 without Slack.
    int frame = static_cast<int>(std::floor(time * clip->framesPerSecond + Slack));
    int count = static_cast<int>(clip->frames.size());
    return clip->loops ? frame % count : std::min(frame, count - 1);
}

void SheetAnimator::Step(double seconds) {
    if (!isPlaying) return;
    time += seconds;
    Show();
    if (clip->loops || time + Slack < clip->Length()) return;
    // Cleared before the event, so that a clip started by a handler keeps playing.
    isPlaying = false;
    Completed.Raise(*this, *clip);
}

void SheetAnimator::Show() {
    if (auto* view = GetObject().Find<SpriteView>())
        view->SetSprite(clip->frames[static_cast<std::size_t>(CurrentFrame())]);
}

}  // namespace stage
