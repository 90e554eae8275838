#include "ui/widgets/utilities/progress_bar.h"

#include <algorithm>

#include "platform/frame_loop.h"

namespace ui {

void ProgressBar::Enabled() {
    onLaidOut = platform::FrameLoop::At(platform::FramePhase::BeforeDraw).Subscribe([this] { Apply(); });
}

// A length of 0 would mean "as long as it likes", so an empty bar hides its fill.
void ProgressBar::Apply() {
    const double part = std::clamp(Amount, 0.0, 1.0);
    fill->GetObject().SetActive(part > 0);
    fill->size = {fullRect->Size().x * part, fullRect->Size().y};
    if (part > 0) fill->LayOut(fullRect->Inside());
}

}  // namespace ui
