/*
 * Shows one chat picture above a fading backdrop and returns the viewer to the pool once the
 * picture has shrunk away. Show must run first, as it sets canHide, which the first Hide uses up.
 */
#include "meta/story/bubbles/dialog_media_viewer.h"

#include <algorithm>
#include <utility>

#include "meta/windows/ui_manager.h"
#include "ui/popups/second_tap.h"
#include "views/rect.h"

namespace meta {

constexpr double Time = 0.25;

void DialogMediaViewer::Show(const stage::Sprite* media) {
    Object& picture = mediaImg->GetObject();
    mediaImg->SetSprite(media);
    views::LayOut();
    // An area of 1000 by 500 leaves 920 by 460; a picture of 400 by 400 takes the smaller factor,
    // 1.15, and becomes 460 by 460.
    const Vector2 most = GetObject().Find<views::Rect>()->Size() * 0.92;
    if (media)
        picture.Find<views::Rect>()->size =
            media->Size() * std::min(most.x / media->Size().x, most.y / media->Size().y);
    canHide = true;
    ui::ShieldFromSecondTap(GetObject());
    screenBlocker->SetColor({0, 0, 0, 0});
    picture.SetScale(0);
    platform::Fade(*screenBlocker, 1).Over(Time).Play();
    platform::ScaleTo(picture, 1).Over(Time).Play();
}

void DialogMediaViewer::Hide() {
    // A second call while the picture shrinks would despawn the object twice.
    if (!std::exchange(canHide, false)) return;
    ui::ShieldFromSecondTap(*GetObject().Parent(), Time * 2);  // it would open the picture again
    platform::Fade(*screenBlocker, 0).Over(Time).Play();
    platform::ScaleTo(mediaImg->GetObject(), 0)
        .Over(Time)
        .OnComplete([this] { UIManager::UIPool().Despawn(GetObject()); })
        .Play();
}

}  // namespace meta
