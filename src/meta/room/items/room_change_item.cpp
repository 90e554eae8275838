#include "meta/room/items/room_change_item.h"

#include <cmath>

#include "meta/windows/ui_manager.h"

namespace meta {

void RoomChangeItem::ShowVariant(const stage::Sprite* look, Place place, const Callback& onFinish, double time) {
    spriteRenderer->SetOrder(-static_cast<int>(std::trunc(place.depth)) - 1);
    Play(true, look, place, onFinish, time);
}

void RoomChangeItem::ShowReverseVariant(const stage::Sprite* look, Place place, const Callback& onFinish, double time) {
    Play(false, look, place, onFinish, time);
}

void RoomChangeItem::Play(bool appears, const stage::Sprite* look, Place place, const Callback& onFinish, double time) {
    changing.Kill();
    GetObject().SetPosition(place.position);
    GetObject().SetDepth(place.depth - 1);
    spriteRenderer->SetSprite(look);
    const auto show = [this, appears](double part) {
        appears ? spriteRenderer->SetAppeared(part) : spriteRenderer->SetDissolved(part);
    };
    show(0);
    changing = platform::Change(0, 1, show).Over(time).SetTarget(*this).OnComplete([this, onFinish] {
        const auto goOn = onFinish;
        UIManager::UIPool().Despawn(GetObject());
        if (goOn) goOn();
    });
    changing.Play();
}

void RoomChangeItem::ShowReverseVariant(stage::SpriteView& renderer, double time) {
    platform::Change(0, 1, [&renderer](double part) { renderer.SetDissolved(part); })
        .Over(time)
        .SetTarget(renderer)
        .OnComplete([&renderer] { renderer.SetDissolved(0); })
        .Play();
}

}  // namespace meta
