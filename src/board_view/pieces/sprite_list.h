#pragma once

#include <utility>
#include <vector>

#include "platform/object.h"
#include "platform/stage/sprite_view.h"

namespace board_view {

// The sprites of a view in the order in which its layout has them: each is drawn over the one before.
class SpriteList {
public:
    void Collect(platform::Object& root);
    void SetOrder(int order) const {
        for (stage::SpriteView* sprite : sprites) sprite->SetOrder(order++);
    }
    auto begin() const { return sprites.begin(); }
    auto end() const { return sprites.end(); }

private:
    std::vector<stage::SpriteView*> sprites;
};

// The colours that all parts of a pooled view had when it was made. A fade that was cut short leaves other ones.
class MadeColors {
public:
    void Restore(platform::Object& view);  // at each hand-out; the first one notes them

private:
    void Note(const platform::Object& object);

    std::vector<std::pair<platform::Tinted*, stage::Color>> colors;
};

}  // namespace board_view
