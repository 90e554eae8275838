#include "platform/stage/sprite_view.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <vector>

#include "platform/stage/painter.h"
#include "platform/stage/surroundings.h"

namespace stage {
namespace {

// Where a picture is cut along one axis, on the screen side and on the texture side.
struct Cut {
    double at;
    float texture;
};

// The corners keep their size, the middle is stretched. Too small for both corners, they shrink together.
std::array<Cut, 4> Cuts(double from, double to, double first, double last, double own, float start, float end) {
    double length = to - from, shrink = std::min(1.0, length / std::max(first + last, 1e-9));
    auto texture = [&](double part) { return start + (end - start) * static_cast<float>(part); };
    return {{{from, start},
             {from + first * shrink, texture(first / own)},
             {to - last * shrink, texture(1 - last / own)},
             {to, end}}};
}

std::vector<Patch> Patches(const Sprite& sprite, Vector2 size) {
    const Box &border = sprite.border, &drawn = sprite.drawn;
    bool hasBorder = border != Box{};
    if (size == Vector2{} || !hasBorder) return {{drawn, sprite.left, sprite.top, sprite.right, sprite.bottom}};

    Vector2 own = sprite.Size();
    double left = sprite.bounds.left / own.x * size.x, bottom = sprite.bounds.bottom / own.y * size.y;
    auto across = Cuts(left, left + size.x, border.left, border.right, own.x, sprite.left, sprite.right);
    auto down = Cuts(-(bottom + size.y), -bottom, border.top, border.bottom, own.y, sprite.top, sprite.bottom);
    std::vector<Patch> patches;
    for (std::size_t row = 0; row < 3; ++row)
        for (std::size_t column = 0; column < 3; ++column)
            patches.push_back({{across[column].at, -down[row + 1].at, across[column + 1].at, -down[row].at},
                               across[column].texture,
                               down[row].texture,
                               across[column + 1].texture,
                               down[row + 1].texture});
    return patches;
}

Patch Cropped(Patch patch, const Box& kept) {
    Box box{std::max(patch.box.left, kept.left), std::max(patch.box.bottom, kept.bottom),
            std::min(patch.box.right, kept.right), std::min(patch.box.top, kept.top)};
    if (box.Width() <= 0 || box.Height() <= 0) return {};
    auto u = [&](double x) {
        return patch.left + (patch.right - patch.left) * static_cast<float>((x - patch.box.left) / patch.box.Width());
    };
    auto v = [&](double y) {
        return patch.top + (patch.bottom - patch.top) * static_cast<float>((patch.box.top - y) / patch.box.Height());
    };
    return {box, u(box.left), v(box.top), u(box.right), v(box.bottom)};
}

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
    auto onEdge = [&](double turn) -> Vector2 {
        double x = std::sin(turn * 2 * std::numbers::pi), y = std::cos(turn * 2 * std::numbers::pi);
        double reach = 1 / std::max(std::abs(x), std::abs(y));
        return {x * reach * half.x, y * reach * half.y};
    };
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

// A sprite without a border is stretched as a whole.
Affine SpriteView::PictureInObject(double spriteScale) const {
    Vector2 scale = ownScale * spriteScale;
    if (sprite && ownSize != Vector2{} && sprite->border == Box{})
        scale = {ownScale.x * ownSize.x / sprite->Size().x, ownScale.y * ownSize.y / sprite->Size().y};
    return Affine::Of({}, 0, scale);
}

Vector2 SpriteView::Size() const {
    Vector2 size = ownSize != Vector2{} || !sprite ? ownSize : sprite->Size() * Surroundings::SpriteScale(GetObject());
    return {std::abs(size.x * ownScale.x), std::abs(size.y * ownScale.y)};
}

bool SpriteView::Covers(Vector2 world) const {
    if (!sprite) return false;
    double spriteScale = Surroundings::SpriteScale(GetObject());
    Vector2 point = GetObject().ToWorld().Apply(PictureInObject(spriteScale)).Inverse().Apply(world);
    if (ownSize == Vector2{} || sprite->border == Box{}) return sprite->Covers(point);
    Vector2 own = sprite->Size() * spriteScale;
    return sprite->bounds.Holds({point.x * own.x / ownSize.x, point.y * own.y / ownSize.y});
}

void SpriteView::Draw(Painter& painter, const Affine& place) {
    if (!sprite || !sprite->texture) return;
    double spriteScale = painter.SpriteScale();
    bool isPlain = ownScale == Vector2{1, 1} && ownSize == Vector2{} && spriteScale == 1;
    Affine whole = isPlain ? place : place.Apply(PictureInObject(spriteScale));
    if (fill >= 1 && (ownSize == Vector2{} || sprite->border == Box{})) {
        painter.Draw(*sprite->texture, *sprite, whole, color, blend);
        return;
    }
    if (fill <= 0) return;
    auto patches = Patches(*sprite, ownSize / spriteScale);
    if (fillDirection == Fill::Round && fill < 1) {
        for (const Patch& patch : patches) DrawRoundFill(painter, patch, whole, fill, color, blend, *sprite->texture);
        return;
    }
    Box kept = FilledPart(
        {patches.front().box.left, patches.back().box.bottom, patches.back().box.right, patches.front().box.top}, fill,
        fillDirection);
    for (const Patch& patch : patches) {
        Patch part = Cropped(patch, kept);
        if (part.box.Width() > 0) painter.Draw(*sprite->texture, part, whole, color, blend);
    }
}

}  // namespace stage
