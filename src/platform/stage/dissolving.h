#pragma once

#include "platform/stage/painter.h"

namespace stage {

// Keeps only a part of what is drawn inside a box, as if it crumbled away. That part is laid on the picture when this
// object goes.
class Dissolving {
public:
    struct Way {
        double part = 0;
        bool appears = false;  // in the places that another picture has left
        bool IsWhole() const { return appears ? part >= 1 : part <= 0; }
        bool IsGone() const { return appears ? part <= 0 : part >= 1; }
    };
    Dissolving(Painter& itsPicture, const Affine& itsPlace, const Box& itsBox, Way itsWay);
    Dissolving(const Dissolving&) = delete;
    Dissolving& operator=(const Dissolving&) = delete;
    ~Dissolving();

    bool IsSeen() const { return inside != nullptr; }
    Painter& Inside() { return *inside; }

private:
    Painter& picture;
    Painter* inside = nullptr;
    Affine place;
    Box box;
    Way way;
};

}  // namespace stage
