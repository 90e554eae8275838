/*
 * Lets the circle grow, brighten and fill side by side over the same time, and asks the UI manager
 * to remove it when all three are done.
 */
#include "meta/room/items/edit_mode_progress_circle.h"

#include "meta/windows/ui_manager.h"

namespace meta {

void EditModeProgressCircle::Show(double time) {
    // Tweens of an earlier run would go on writing the same scale, colour and fill.
    KillSequence();
    GetObject().SetScale(0);
    fillImage->SetColor({1, 1, 1, 0.9F});
    const auto fill = [this](double part) { fillImage->SetFill(part, stage::SpriteView::Fill::Round); };
    fill(0);
    filling = {};
    filling.Insert(0, platform::ScaleTo(GetObject(), 1).Over(time));
    filling.Insert(0, platform::Fade(*fillImage, 1).Over(time));
    filling.Insert(0, platform::Change(0, 1, fill).Over(time).SetTarget(*this));
    filling.OnComplete([] { UIManager::Instance().RemoveEditProgressCircle(); });
    filling.Play();
}

}  // namespace meta
