#pragma once

#include <functional>

#include "meta/room/items/room_item_params.h"
#include "platform/tween.h"

namespace meta {

// Lies over an object of the room while its look changes: the new one appears piece by piece, the old one may crumble.
class RoomChangeItem : public views::View {
public:
    using Callback = std::function<void()>;

    void ShowVariant(const RoomItemParams& item, const stage::Sprite* look, Vector2 place, const Callback& onFinish,
                     double time);
    void ShowReverseVariant(const RoomItemParams& item, const stage::Sprite* look, Vector2 place,
                            const Callback& onFinish, double time);
    static void ShowReverseVariant(stage::SpriteView& renderer, double time);  // the object's own look crumbles

private:
    void Play(bool appears, const RoomItemParams& item, const stage::Sprite* look, Vector2 place,
              const Callback& onFinish, double time);

    views::Part<stage::SpriteView> spriteRenderer{*this};
    platform::Tween changing;
};

}  // namespace meta
