/*
 * Draws one sprite for an object: stretched, partly filled, grey, dissolving or with a band of
 * light. When nothing cuts or lights the picture and no corners keep their size, one call to the
 * painter is enough; otherwise Draw splits it into patches, which DrawPatches crops or turns into
 * fans of triangles. Covers and PictureToWorld rest on the same Stretch as Draw, so that touches
 * land where the picture is seen.
 */
#include "platform/stage/sprite_view.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <vector>

#include "platform/stage/light.h"
#include "platform/stage/patches.h"
#include "platform/stage/surroundings.h"

namespace stage {
namespace {

// With a box from 0 to 10 and a fill of 0.3, Right keeps 0 to 3 and Left keeps 7 to 10. Round
// leaves the box whole.
Box FilledPart(Box whole, double fill, SpriteView::Fill direction) {
    switch (direction) {
        case SpriteView::Fill::Right:
            whole.right = whole.left + whole.Width() * fill;
            break;
        case SpriteView::Fill::Left:
            whole.left = whole.right - whole.Width() * fill;
            break;
        case SpriteView::Fill::Up:
            whole.top = whole.bottom + whole.Height() * fill;
            break;
        case SpriteView::Fill::Down:
            whole.bottom = whole.top - whole.Height() * fill;
            break;
        case SpriteView::Fill::Round:
            break;
    }
    return whole;
}

// A fan of triangles around the middle, clockwise from the top, as far as the fill goes.
void DrawRoundFill(Painter& painter, const Patch& patch, const Affine& place, double fill, Color color, Blend blend,
                   Texture& texture) {
    Vector2 middle = patch.box.Middle();
    Vector2 half{patch.box.Width() / 2, patch.box.Height() / 2};
    auto corner = [&](Vector2 offset) {
        float u = patch.left + (patch.right - patch.left) * static_cast<float>((offset.x / half.x + 1) / 2);
        float v = patch.top + (patch.bottom - patch.top) * static_cast<float>((1 - offset.y / half.y) / 2);
        return painter.CornerAt(place.Apply(middle + offset), color, blend, u, v);
    };
    // Dividing by the larger coordinate pushes the circle out to a square: a turn of 0.125 has x =
    // y = 0.71 and so lands in the upper right corner.
    auto onEdge = [&](double turn) -> Vector2 {
        double x = std::sin(turn * 2 * std::numbers::pi), y = std::cos(turn * 2 * std::numbers::pi);
        double reach = 1 / std::max(std::abs(x), std::abs(y));
        return {x * reach * half.x, y * reach * half.y};
    };
    // The corners that the fill has passed need points of their own, or a triangle would cut them
    // off. A fill of 0.5 gives 0, 0.125, 0.375 and 0.5, thus three triangles.
    std::vector<double> turns{0};
    for (double turn : {0.125, 0.375, 0.625, 0.875})
        if (turn < fill) turns.push_back(turn);
    turns.push_back(fill);
    std::vector<Corner> fan;
    for (std::size_t i = 1; i < turns.size(); ++i)
        fan.insert(fan.end(), {corner({0, 0}), corner(onEdge(turns[i - 1])), corner(onEdge(turns[i]))});
    painter.DrawTriangles(&texture, fan, blend);
}

}  // namespace

void SpriteView::SetSprite(std::string_view name) { sprite = name.empty() ? nullptr : Sprites::Find(name); }

void SpriteView::SetFill(double part, Fill direction) {
    fill = std::clamp(part, 0.0, 1.0);
    fillDirection = direction;
}

// An own size replaces the sprite scale: a sprite 2 wide with an own size of 6 is stretched by 3.
// That branch reads the sprite, so there must be one.
Vector2 SpriteView::Stretch(double spriteScale) const {
    if (ownSize == Vector2{}) return ownScale * spriteScale;
    return {ownScale.x * ownSize.x / sprite->Size().x, ownScale.y * ownSize.y / sprite->Size().y};
}

Vector2 SpriteView::Size() const {
    Vector2 size = ownSize != Vector2{} || !sprite ? ownSize : sprite->Size() * Surroundings::SpriteScale(GetObject());
    return {std::abs(size.x * ownScale.x), std::abs(size.y * ownScale.y)};
}

Affine SpriteView::PictureToWorld() const {
    return GetObject().ToWorld().Apply(Affine::Of({}, 0, Stretch(Surroundings::SpriteScale(GetObject()))));
}

bool SpriteView::Covers(Vector2 world) const {
    if (!sprite) return false;
    Vector2 point = PictureToWorld().Inverse().Apply(world);
    // The outline only fits a picture stretched as a whole, not one with kept corners.
    return ownSize == Vector2{} || sprite->border == Box{} ? sprite->Covers(point) : sprite->bounds.Holds(point);
}

void SpriteView::Draw(Painter& painter, const Affine& place) {
    if (!sprite || !sprite->texture || fill <= 0 || dissolving.IsGone()) return;
    double spriteScale = painter.SpriteScale();
    bool keepsCorners = ownSize != Vector2{} && sprite->border != Box{};
    // Patches with kept corners are already laid out in the own size, so only the scales are left
    // to apply: 300 at a sprite scale of 100 makes patches 3 wide, then 300 again.
    Affine whole = place.Apply(Affine::Of({}, 0, keepsCorners ? ownScale * spriteScale : Stretch(spriteScale)));
    const Sprite& picture = isGrey ? sprite->Grey() : *sprite;
    if (!keepsCorners && fill >= 1 && dissolving.IsWhole() && (light <= 0 || light >= 1))
        return painter.Draw(*picture.texture, picture, whole, color, blend);

    auto patches = PatchesOf(picture, ownSize / spriteScale);
    if (dissolving.IsWhole()) {
        DrawPatches(painter, *picture.texture, patches, whole);
    } else {
        Dissolving aside(painter, whole, keepsCorners ? Around(patches) : picture.bounds, dissolving);
        if (aside.IsSeen()) DrawPatches(aside.Inside(), *picture.texture, patches, whole);
    }
    DrawLight(painter, *picture.texture, patches, whole, light, color.a);
}

void SpriteView::DrawPatches(Painter& painter, Texture& texture, const std::vector<Patch>& patches,
                             const Affine& whole) const {
    if (fillDirection == Fill::Round && fill < 1) {
        for (const Patch& patch : patches) DrawRoundFill(painter, patch, whole, fill, color, blend, texture);
        return;
    }
    // Measured over all patches together, so that the fill runs through them as one picture.
    // Patches 1, 4 and 1 wide at a fill of 0.5 keep 3: the first and half of the second.
    Box kept = FilledPart(Around(patches), fill, fillDirection);
    for (const Patch& patch : patches) {
        Patch part = Cropped(patch, kept);
        if (part.box.Width() > 0) painter.Draw(texture, part, whole, color, blend);
    }
}

}  // namespace stage
