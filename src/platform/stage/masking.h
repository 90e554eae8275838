#pragma once

#include <vector>

#include "platform/stage/painter.h"

namespace stage {

class Mask;

// Draws things through all masks above them. An upright box clips, unless it is a cut-out; what any other mask holds is
// drawn aside and cut before it is laid on the picture. A mask stays open while things come that it holds.
class Masking {
public:
    Masking(Painter& picture, const Affine& itsView) : painters{&picture}, view(itsView) {}
    Masking(const Masking&) = delete;
    Masking& operator=(const Masking&) = delete;
    ~Masking() { Close(0); }

    Painter* Through(const Mask* nearest);  // none when nothing can be seen through it

private:
    enum class Way { Clips, CutsAside, CutsWithTheOneBefore };
    struct Open {
        const Mask* mask;
        Area clipBefore;
        Way way;
    };
    void Begin(const Mask& mask);
    void Close(std::size_t left);
    void Cut(const Mask& mask);

    std::vector<Painter*> painters;
    Affine view;
    const Mask* current = nullptr;
    std::vector<Open> open;  // the outermost first
    bool isBlank = false;    // nothing is in the picture aside yet; known only while masks begin
};

}  // namespace stage
