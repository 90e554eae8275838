/*
 * Two layers take turns: "Next Light" brightens while "Light" fades, then hands its picture over,
 * and the end of the sequence starts the next round.
 */
#include "meta/room/items/room_visual_effect_light.h"

namespace meta {

void RoomVisualEffect_Light::Started() {
    if (sprites.empty()) return;
    renderer->SetSprite(sprites.front());
    ChangeSprite();
}

void RoomVisualEffect_Light::ChangeSprite() {
    constexpr double Brightest = 0.5;
    Kill();
    // Wraps from the last picture to the first. The list must not be empty, which Started makes
    // sure of before the first round.
    index = (index + 1) % sprites.size();
    fadeRenderer->SetSprite(sprites[index]);
    fadeRenderer->SetColor({1, 1, 1, 0});
    changing = {};
    changing.Insert(0, platform::Fade(*renderer, 0).Over(changeTime));
    const double full = changing.Insert(0, platform::Fade(*fadeRenderer, Brightest).Over(changeTime));
    changing.Insert(full, platform::Fade(*fadeRenderer, 0).Over(endTime));
    // Swapped while "Light" is at 0, so the change isn't seen.
    changing.Insert(full, [this] { renderer->SetSprite(sprites[index]); });
    changing.Insert(full, platform::Fade(*renderer, Brightest).Over(endTime));
    changing.OnComplete([this] { ChangeSprite(); });
    changing.SetTarget(*this).Play();
}

}  // namespace meta
