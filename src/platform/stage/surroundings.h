#pragma once

#include <vector>

#include "platform/stage/place.h"

namespace stage {

class Canvas;
class Mask;
class Surrounding;

// What holds for a thing because of where it hangs in the tree.
struct Surroundings {
    Affine place;  // from the thing's own space to the world, which for a canvas is the screen
    Color tint;
    Canvas* canvas = nullptr;
    Mask* mask = nullptr;     // the nearest one
    bool takesTouch = true;   // no group above says otherwise
    bool isBelowRoot = true;  // below the given root; also when none is given

    static Surroundings Of(const Object& object, const Object* root = nullptr);
    static std::vector<const Mask*> MasksOf(const Object& object);  // all that hold, the outermost first
    static double SpriteScale(const Object& object);                // units in a board unit: 1, or 100 on canvases
    static void Join(Surrounding& surrounding);
    static void Leave(Surrounding& surrounding);
};

}  // namespace stage
