#pragma once

#include "board_view/pieces/layered_view.h"
#include "platform/content_names.h"
#include "platform/ordered_map.h"

namespace board_view {

// Pieces that join their neighbours. All but the bed of grass show it.

// A hedge, in quarters that are each drawn around a corner of the square. The fruits of all hedges breathe together.
class M3NativeBushView : public LayeredView<M3TileableBaseView> {
public:
    std::vector<platform::PictureName> fruitsSprites;  // from the template
    std::vector<platform::PictureName> flareSprites;

    Sounds SoundsOfIt() const override { return {.touch = "Marbles tap"_sound, .damage = "bush_destroy"_sound}; }
    void PreshowConfig() override;
    void SetSortOrder(int order) override;
    void UpdateLives(int lives) override;
    void UpdateVisual(int lives, const NeighbourFlags& joined) override;
    void AnimateNoAction() override {}

protected:
    void Update() override;

private:
    views::Part<Object> body{*this, "Body"};
    views::Part<SpriteView> topLeftRend{*this, "Top Left"};
    views::Part<SpriteView> topRightRend{*this, "Top Right"};
    views::Part<SpriteView> bottomLeftRend{*this, "Bottom Left"};
    views::Part<SpriteView> bottomRightRend{*this, "Bottom Right"};
    views::Part<SpriteView> fruit{*this, "Fruit"};
    views::Part<SpriteView> flare{*this, "Flare"};
};

// A baking tray that is open to its neighbours, with a cup in it that waits for its cake.
class M3NativeCupcakeView : public LayeredView<M3TileableBaseView> {
public:
    platform::PictureName emptySprite;  // from the template
    platform::PictureName fillSprite;

    void UpdateLives(int lives) override;
    void UpdateVisual(int lives, const NeighbourFlags& joined) override;
    void AnimateNoAction() override;

private:
    views::Part<SpriteView> BodyHolder{*this, "Body"};
    views::Part<SpriteView> FlowerHolder{*this, "Flower"};
    views::Part<SpriteView> ShadowLT{*this, "Shadow LT"};
    views::Part<SpriteView> ShadowRT{*this, "Shadow RT"};
    views::Part<SpriteView> ShadowRB{*this, "Shadow RB"};
    views::Part<SpriteView> ShadowLB{*this, "Shadow LB"};
};

// A bed of grass with up to three flowers, by its lives, or one in the colour that a match beside it must have.
class M3Grass : public LayeredView<M3TileableBaseView> {
public:
    platform::PictureName Stage1;  // from the template
    platform::PictureName Stage2;
    platform::PictureName Stage3;
    platform::OrderedMap<M3Color, std::string> colors;

    Sounds SoundsOfIt() const override;
    void PreshowConfig() override;
    void UpdateLives(int lives) override;
    void UpdateDestroyTargetColor(M3Color color) override;
    void AnimateDestroy(double duration) override;

private:
    views::Part<SpriteView> Tile{*this, "Tile"};
    views::Part<SpriteView> Inner{*this, "Inner"};
    views::Part<SpriteView> Fetter{*this, "Fetter"};
    M3Color destroyColor = M3Color::None;
};

}  // namespace board_view
