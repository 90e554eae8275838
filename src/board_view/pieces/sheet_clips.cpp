/*
 * Helpers that choose start frames and clip name endings for sheet animations.
 */
#include "board_view/pieces/sheet_clips.h"

#include "platform/random.h"

namespace board_view {

int MirroredFrame(const stage::SheetAnimator& animator, std::string_view opposite) {
    if (!animator.IsPlaying(opposite)) return 0;
    // With 10 frames and the opposite clip at frame 3, the change starts at frame 7.
    return static_cast<int>(animator.CurrentClip()->frames.size()) - animator.CurrentFrame();
}

bool PlayFromAnywhere(stage::SheetAnimator& animator, std::string_view clip) {
    // Played first so that CurrentClip is this clip when its frames are counted.
    if (!animator.Play(clip)) return false;
    const auto frames = static_cast<int>(animator.CurrentClip()->frames.size());
    return animator.PlayFrom(clip, platform::Random::ForLooks().Below(frames));
}

std::string SkewEnding(bool left, bool end, bool big) {
    std::string ending = left ? "-left" : "-right";
    if (end) ending += big ? "-bounce-1" : "-bounce-0";
    return ending;
}

}  // namespace board_view
