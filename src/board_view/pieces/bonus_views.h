#pragma once

#include "board_view/pieces/shiny_view.h"
#include "platform/content_names.h"
#include "platform/ordered_map.h"

namespace board_view {

class M3NativeKiteBonusView : public ShinyView<M3BaseView> {};

// Its background tells the colour that it strikes, and so does the small animal on it.
class M3NativeLightningView : public ShinyView<M3BaseView> {
public:
    platform::OrderedMap<M3Color, platform::PictureName> ColoredSprites;  // from the template

    void SetTintColor(M3Color newColor, Color tint) override;

protected:
    void Enabled() override;

private:
    void PlayIdle();

    views::Part<SpriteView> coloredBG{*this, "Colour"};
    views::Part<SpriteView> animal{*this, "Animal", views::Missing::IsAllowed};
    M3Color color = M3Color::None;
};

// The look of sheets: one picture, which is gone when the bonus goes off.
class M3KiteBonusView : public M3BaseView {
public:
    void SetSortOrder(int order) override;
    void AnimateDestroy(double duration) override;
    void OnSpawned() override;

private:
    views::Part<SpriteView> body{*this, "Body"};
};

class M3LightningView : public M3KiteBonusView {};

}  // namespace board_view
