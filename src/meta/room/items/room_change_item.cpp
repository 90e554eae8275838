/*
 * Lets a look appear or dissolve on a pooled sprite that lies just before the object, then gives
 * that sprite back and reports the end. Both directions share one method and differ only in what
 * the progress from 0 to 1 drives. The overload that takes a renderer dissolves that sprite
 * itself, without a pooled one.
 */
#include "meta/room/items/room_change_item.h"

#include "meta/windows/ui_manager.h"

namespace meta {

void RoomChangeItem::ShowVariant(const RoomItemParams& item, const stage::Sprite* look, Vector2 place,
                                 const Callback& onFinish, double time) {
    Play(true, item, look, place, onFinish, time);
}

void RoomChangeItem::ShowReverseVariant(const RoomItemParams& item, const stage::Sprite* look, Vector2 place,
                                        const Callback& onFinish, double time) {
    Play(false, item, look, place, onFinish, time);
}

void RoomChangeItem::Play(bool appears, const RoomItemParams& item, const stage::Sprite* look, Vector2 place,
                          const Callback& onFinish, double time) {
    constexpr double JustBefore = 0.5;  // in front of the object, and behind what lies before that
    changing.Kill();
    GetObject().SetPosition(place);
    GetObject().SetDepth(item.GetObject().Depth() + JustBefore);
    spriteRenderer->SetOrder(item.itemSpriteRenderer->Order());
    spriteRenderer->SetSprite(look);
    const auto show = [this, appears](double part) {
        appears ? spriteRenderer->SetAppeared(part) : spriteRenderer->SetDissolved(part);
    };
    // Sets the first stage at once, so that the whole sprite isn't seen before the tween's first
    // step.
    show(0);
    changing = platform::Change(0, 1, show).Over(time).SetTarget(*this).OnComplete([this, onFinish] {
        // Copied first, in case the despawn ends the tween and with it the closure that holds the
        // callback.
        const auto goOn = onFinish;
        UIManager::UIPool().Despawn(GetObject());
        if (goOn) goOn();
    });
    changing.Play();
}

// The renderer is held by reference and must outlive the tween. At the end its dissolving is set
// back to 0, so that it can show a sprite again.
void RoomChangeItem::ShowReverseVariant(stage::SpriteView& renderer, double time) {
    platform::Change(0, 1, [&renderer](double part) { renderer.SetDissolved(part); })
        .Over(time)
        .SetTarget(renderer)
        .OnComplete([&renderer] { renderer.SetDissolved(0); })
        .Play();
}

}  // namespace meta
