#pragma once

#include "platform/stage/place.h"
#include "platform/stage/surroundings.h"

namespace stage {

class Drawn;

// Where a thing lies in the pile of all that is drawn; the greater one lies on top.
struct DrawingPlace {
    Canvas* canvas = nullptr;
    int layer = 0;
    int order = 0;
    double depth = 0;
    unsigned turn = 0;  // its age, or its place in the tree of a canvas

    DrawingPlace() = default;
    DrawingPlace(Canvas* itsCanvas, const Object& object, const Drawn* drawn);
    bool operator<(const DrawingPlace& other) const;

    static void LookAtTrees();  // numbers what is below canvases anew when objects came, went or moved in the tree
};

}  // namespace stage
