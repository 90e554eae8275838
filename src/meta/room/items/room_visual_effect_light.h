#pragma once

#include <string>
#include <vector>

#include "platform/content_names.h"
#include "platform/stage/sprite_view.h"
#include "platform/tween.h"
#include "views/view.h"

namespace meta {

// Light that changes slowly over the room, from one picture to the next.
class RoomVisualEffect_Light : public views::View {
public:
    // From the template.
    std::vector<platform::PictureName> sprites;
    double changeTime = 5;
    double endTime = 0.5;

    void ChangeSprite();
    void Kill() { changing.Kill(); }

protected:
    void Started() override;

private:
    views::Part<stage::SpriteView> renderer{*this, "Light"};
    views::Part<stage::SpriteView> fadeRenderer{*this, "Next Light"};
    std::size_t index = 0;
    platform::Sequence changing;
};

}  // namespace meta
