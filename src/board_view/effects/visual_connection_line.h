#pragma once

#include "platform/stage/sheet_animator.h"
#include "platform/stage/sprite_view.h"
#include "views/view.h"

namespace board_view {

// Glows between two pieces that were selected one after the other.
class VisualConnectionLine : public views::View {
public:
    void Play() {
        if (lineAnimator) lineAnimator->Play();
    }
    void Stop() {
        if (lineAnimator) lineAnimator->Stop();
    }
    void SetLineScale(platform::Vector2 scale) { lineSprite->SetOwnScale(scale); }

private:
    views::Part<stage::SpriteView> lineSprite{*this, "Line"};
    views::Part<stage::SheetAnimator> lineAnimator{*this, "Line", views::Missing::IsAllowed};
};

}  // namespace board_view
