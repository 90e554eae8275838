#pragma once

#include <string_view>
#include <vector>

#include "platform/stage/dissolving.h"
#include "platform/tween.h"

namespace stage {

// Shows a sprite at its object's place.
class SpriteView : public Drawn, public platform::Tinted {
public:
    SpriteView() = default;
    explicit SpriteView(std::string_view spriteName) { SetSprite(spriteName); }

    void SetSprite(std::string_view name);  // an empty name shows nothing
    void SetSprite(const Sprite* newSprite) { sprite = newSprite; }
    const Sprite* GetSprite() const { return sprite; }

    Color GetColor() const override { return color; }
    void SetColor(Color newColor) override { color = newColor; }
    void SetBlend(Blend newBlend) { blend = newBlend; }

    void SetOwnScale(Vector2 scale) { ownScale = scale; }  // of the picture alone, not of what hangs below

    // Draws the sprite in another size, own scale not counted. Its corners keep theirs when it has a border. An empty
    // size is the sprite's own again.
    void SetSize(Vector2 size) { ownSize = size; }
    Vector2 Size() const;  // in the object's own units, own scale included

    enum class Fill { Right, Left, Up, Down, Round };  // where it grows to; round is clockwise from the top
    void SetFill(double part, Fill direction = Fill::Right);
    double GetFill() const { return fill; }

    void SetGrey(bool grey) { isGrey = grey; }
    // Crumbles away from 0 to 1, or comes from 0 to 1 in just the places that another one of this size has left.
    void SetDissolved(double part) { dissolving = {part, false}; }
    void SetAppeared(double part) { dissolving = {part, true}; }
    void SetLight(double place) { light = place; }  // a band that goes over the picture from 0 to 1

    bool Covers(Vector2 world) const;  // whether a point is inside its picture, however much of that is shown
    Affine PictureToWorld() const;     // from the sprite's own space; only while it shows one

    void Draw(Painter& painter, const Affine& place) override;

private:
    Vector2 Stretch(double spriteScale) const;  // of the whole picture
    void DrawPatches(Painter& painter, Texture& texture, const std::vector<Patch>& patches, const Affine& whole) const;

    const Sprite* sprite = nullptr;
    Color color;
    Blend blend = Blend::Normal;
    Vector2 ownScale{1, 1};
    Vector2 ownSize;
    double fill = 1;
    Fill fillDirection = Fill::Right;
    bool isGrey = false;
    Dissolving::Way dissolving;
    double light = 0;
};

}  // namespace stage
