#pragma once

#include <functional>

#include "platform/stage/sprite_view.h"
#include "platform/tween.h"
#include "platform/vector2.h"
#include "views/view.h"

namespace meta {

using platform::Vector2;

// Lies over an object of the room while its look changes: the new one appears piece by piece, the old one crumbles.
class RoomChangeItem : public views::View {
public:
    struct Place {
        Vector2 position;
        double depth = 0;  // of the object, which also says its order
    };
    using Callback = std::function<void()>;

    void ShowVariant(const stage::Sprite* look, Place place, const Callback& onFinish, double time);
    void ShowReverseVariant(const stage::Sprite* look, Place place, const Callback& onFinish, double time);
    static void ShowReverseVariant(stage::SpriteView& renderer, double time);  // of the object itself

private:
    void Play(bool appears, const stage::Sprite* look, Place place, const Callback& onFinish, double time);

    views::Part<stage::SpriteView> spriteRenderer{*this};
    platform::Tween changing;
};

}  // namespace meta
