#pragma once

#include "platform/stage/painter.h"

namespace stage {

// Keeps only a part of what is drawn inside a box, as if it crumbled away from 0 to 1. It is laid on the picture when
// this ends.
class Dissolving {
public:
    Dissolving(Painter& picture, const Affine& itsPlace, const Box& itsBox, double itsPart);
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
    double part;
};

}  // namespace stage
