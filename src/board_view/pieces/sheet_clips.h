#pragma once

#include <string_view>

#include "platform/stage/sheet_animator.h"

namespace board_view {

// The frame from which a change starts when the opposite one is under way: as many frames before its end as the
// opposite one has played. Otherwise 0.
int MirroredFrame(const stage::SheetAnimator& animator, std::string_view opposite);

// Plays a clip from a frame by chance, so that equal pieces don't move in step.
bool PlayFromAnywhere(stage::SheetAnimator& animator, std::string_view clip);

// "-left" or "-right" and, at the end of a slide, how hard it bounces.
std::string SkewEnding(bool left, bool end, bool big);

}  // namespace board_view
