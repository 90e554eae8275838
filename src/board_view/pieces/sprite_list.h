#pragma once

#include <string_view>
#include <vector>

#include "platform/object.h"
#include "platform/stage/sprite_view.h"

namespace board_view {

// The sprites of a view in the order in which its layout has them: each is drawn over the one before.
class SpriteList {
public:
    void Collect(platform::Object& root) {
        if (auto* sprite = root.Find<stage::SpriteView>()) sprites.push_back(sprite);
        for (platform::Object* child : root.Children()) Collect(*child);
    }
    void SetOrder(int order) const {
        for (stage::SpriteView* sprite : sprites) sprite->SetOrder(order++);
    }
    auto begin() const { return sprites.begin(); }
    auto end() const { return sprites.end(); }

private:
    std::vector<stage::SpriteView*> sprites;
};

}  // namespace board_view
