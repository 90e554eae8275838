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

// The colours with which all of a pooled view was made. Who faded or dimmed them may not have come to the end.
class MadeColors {
public:
    void Restore(platform::Object& view);  // whenever it is handed out; the first time they are still there

private:
    void Note(const platform::Object& object);

    std::vector<std::pair<platform::Tinted*, stage::Color>> colors;
};

}  // namespace board_view
