#pragma once

#include "platform/stage/picture.h"

namespace stage {

// Hands out a picture in strips from top to bottom, so that a large one need not be in memory as a whole.
class PictureReader {
public:
    PictureReader(int itsWidth, int itsHeight) : width(itsWidth), height(itsHeight) {}
    PictureReader(const PictureReader&) = delete;
    PictureReader& operator=(const PictureReader&) = delete;
    virtual ~PictureReader() = default;

    int Width() const { return width; }
    int Height() const { return height; }

    // All strips but the last have the same height, a multiple of four. Empty when the rest can't be read. Holds until
    // the next call.
    virtual const Picture& Next() = 0;

private:
    int width;
    int height;
};

}  // namespace stage
