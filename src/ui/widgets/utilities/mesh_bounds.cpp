/*
 * Collects the corners of the pictures in a tree of objects, brings them into the space of another
 * object and puts the smallest upright box around them.
 */
#include "ui/widgets/utilities/mesh_bounds.h"

#include <algorithm>
#include <vector>

#include "platform/stage/sprite_view.h"

namespace ui {
namespace {

using platform::Object;
using platform::Vector2;

void AddCorners(const Object& object, const Object& space, std::vector<Vector2>& corners) {
    const auto* picture = object.Find<stage::SpriteView>();
    if (picture && picture->GetSprite()) {
        // Two opposite corners wouldn't do: once the picture is turned, any of the four may lie
        // furthest out.
        const stage::Box& box = picture->GetSprite()->bounds;
        for (const Vector2 corner : {Vector2{box.left, box.bottom}, Vector2{box.right, box.bottom},
                                     Vector2{box.left, box.top}, Vector2{box.right, box.top}})
            corners.push_back(space.ToLocal(picture->PictureToWorld().Apply(corner)));
    }
    // An inactive child is left out with all that hangs below it. The object that the search
    // starts from is not asked whether it is active.
    for (const Object* child : object.Children())
        if (child->IsActiveSelf()) AddCorners(*child, space, corners);
}

}  // namespace

stage::Box CalcMeshBounds(const Object& object, const Object& parent, stage::Box defaultBounds) {
    std::vector<Vector2> corners;
    AddCorners(object, parent, corners);
    if (corners.empty()) return defaultBounds;
    const auto [left, right] = std::ranges::minmax(corners, {}, &Vector2::x);
    const auto [bottom, top] = std::ranges::minmax(corners, {}, &Vector2::y);
    // Each side may come from another corner: (1, 5) and (3, 2) give left 1, bottom 2, right 3,
    // top 5.
    return {left.x, bottom.y, right.x, top.y};
}

}  // namespace ui
