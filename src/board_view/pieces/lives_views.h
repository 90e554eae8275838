#pragma once

#include "board_view/config/picture_of.h"
#include "board_view/pieces/hopping_view.h"
#include "board_view/pieces/layered_view.h"
#include "platform/stage/particles.h"

namespace board_view {

// Pieces that show their lives in their picture.
class M3LivesView : public LayeredView<M3BaseView> {
public:
    PicturesByLives Sprites;  // from the template, like the sounds, which are those of wood where it names none
    platform::SoundName touch = "sfx_box_select"_sound;
    platform::SoundName damage = "sfx_box_activ"_sound;

    Sounds SoundsOfIt() const final { return {.touch = touch.c_str(), .damage = damage.c_str()}; }
    void UpdateLives(int lives) override;

protected:
    views::Part<SpriteView> body{*this, "Body"};
};

class M3TrashView : public M3LivesView {
public:
    void UpdateLives(int lives) override;
};

class M3KeysBunchView : public M3LivesView {};
class M3RollWallpaperView : public M3LivesView {};
class M3Shell1View : public M3LivesView {};  // a shell that opens

class M3HoneyPotView : public HoppingView<M3LivesView> {
public:
    bool HaveShadow() const override { return true; }
    std::string ShadowSpriteName() const override { return "marble_shadow"_picture; }
    void ChangeSortLayerToBoosterDamaged() override {}  // it stays in its layer when a booster hits it
};

// Loses a piece with each hit, in a cloud of stars.
class M3CakeView : public M3LivesView {
public:
    std::vector<std::string> effectColors;  // from the template: of the stars, by the lives that are left

    void PreshowConfig() override;
    void UpdateLives(int lives) override;

private:
    views::Part<stage::Particles> starsEffect{*this, "Stars"};
    int livesShown = 0;  // 0 at first, so that a new cake shows no loss
};

}  // namespace board_view
