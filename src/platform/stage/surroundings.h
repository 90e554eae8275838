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
    bool isBelowRoot = true;  // below the object that was asked for

    static Surroundings Of(const Object& object, const Object* root = nullptr);
    static std::vector<const Mask*> MasksOf(const Object& object);  // all that hold, the outermost first
    static double SpriteScale(const Object& object);                // of sprites in the units that they are shown in
    static void Join(Surrounding& surrounding);
    static void Leave(Surrounding& surrounding);
};

}  // namespace stage
