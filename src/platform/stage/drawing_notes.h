#pragma once

#include <vector>

#include "platform/stage/batches.h"

namespace stage {

// While they are kept, painters write down here what they are to draw, and draw nothing.
struct DrawingNotes {
    struct Piece {
        SDL_Texture* texture;
        Blend blend;
        bool operator==(const Piece&) const = default;
    };
    std::vector<Corner> corners;  // of all pieces
    std::vector<Piece> pieces;

    void Clear() { corners.clear(), pieces.clear(); }
    bool operator==(const DrawingNotes&) const = default;

    static DrawingNotes* Kept();
    static void Keep(DrawingNotes* notes);  // none: painters draw again
};

}  // namespace stage
