#pragma once

#include "board_view/pieces/sprite_list.h"
#include "platform/pool.h"
#include "platform/tween.h"
#include "views/view.h"

namespace board_view {

// The drop that a honey pot throws, or the blob that follows it.
class M3HoneyPotKiteEffect : public views::View {
public:
    void Reset() const {
        for (stage::SpriteView* sprite : sprites) sprite->SetColor({});
    }
    void SetSortOrder(int order) const { sprites.SetOrder(order); }
    void FadeOut(double seconds) const {
        for (stage::SpriteView* sprite : sprites) platform::Fade(*sprite, 0).Over(seconds).Play();
    }

protected:
    void Made() override { sprites.Collect(GetObject()); }

private:
    SpriteList sprites;
};

// A key that flies out of its bunch.
class M3KeysBunchKiteEffect : public views::View {
public:
    void SetAlpha(float alpha) const {
        stage::Color color = sprite->GetColor();
        color.a = alpha;
        sprite->SetColor(color);
    }

private:
    views::Part<stage::SpriteView> sprite{*this, "Key"};
};

}  // namespace board_view
