#pragma once

#include "platform/stage/sprite_view.h"
#include "views/view.h"

namespace board_view {

// Keeps one sprite in the layer of another, wherever that one is moved.
class SortingLayerSetter : public views::View {
protected:
    void LateUpdate() override { target->SetLayer(source->Layer()); }

private:
    views::Part<stage::SpriteView> source{*this, "Source"};
    views::Part<stage::SpriteView> target{*this, "Target"};
};

}  // namespace board_view
