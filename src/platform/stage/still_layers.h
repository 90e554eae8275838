#pragma once

#include <functional>
#include <string_view>

#include "platform/stage/place.h"

namespace stage {

class Painter;

// Neighbouring sorting layers of plain pictures that rest in most frames, as a board's border and floor do. Once two
// frames in a row show them alike they are drawn into one picture, which stands in for them until something changes.
class StillLayers {
public:
    static void Set(std::string_view backmost, std::string_view foremost);
    static void SetNone();
    struct Ranks {
        int first = 0;
        int behindLast = 0;
    };
    static Ranks Find();

    using Things = std::function<void(Painter& painter, const Affine& view)>;
    static void Draw(Painter& painter, const Affine& view, const Things& drawThings);
    static void Tidy();  // between frames: forgets the picture when the last frame showed none of them
};

}  // namespace stage
