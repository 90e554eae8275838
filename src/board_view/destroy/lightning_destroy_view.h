#pragma once

#include "board_view/destroy/generic_destroy_view.h"
#include "platform/content_names.h"
#include "platform/ordered_map.h"

namespace board_view {

// The ball of a lightning bursts, in front of a picture in its colour.
class M3LightningDestroyView : public M3GenericDestroyView {
public:
    platform::OrderedMap<engine::M3Color, platform::PictureName> ColoredSprites;  // from the template

    void SetTintColor(engine::M3Color color, stage::Color) override {
        if (const std::string* sprite = ColoredSprites.Find(color)) coloredBG->SetSprite(*sprite);
    }

private:
    views::Part<stage::SpriteView> coloredBG{*this, "Colour"};
};

}  // namespace board_view
