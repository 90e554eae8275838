#pragma once

#include <functional>

#include "platform/stage/sprite_view.h"
#include "platform/vector2.h"
#include "views/view.h"

namespace meta {

// How the mascot comes to a level: his suitcase pops up in the middle of the screen and jumps to its place.
class M3FlyingPomexy : public views::View {
public:
    void ShowAnimation(platform::Vector2 endPosition, std::function<void()> onfinish);

private:
    views::Part<stage::SpriteView> fadeImg{*this, "Shade"};
    views::Part<stage::SpriteView> bg{*this, "Flash"};
    views::Part<stage::SpriteView> icon{*this, "Glow"};
    views::Part<> presentRect{*this, "Present"};
    views::Part<> imagesHolder{*this, "Pictures"};
};

}  // namespace meta
