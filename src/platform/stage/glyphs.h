#pragma once

#include "platform/stage/painter.h"
#include "platform/stage/text_layout.h"

namespace stage {

// The letters of the game's font: their measures, which need no screen, and their pictures, drawn once for each size
// that the screen asks for.
class Glyphs {
public:
    // In parts of the letter size.
    static double Advance(FontWeight weight, char32_t letter);
    static double Kerning(FontWeight weight, char32_t left, char32_t right);
    static double Ascent();
    static double LineHeight();

    struct Glyph {
        Texture* texture = nullptr;  // none for a blank
        Patch patch;                 // in pixels of its size, from the pen's place on the line
    };
    // With a rim: the letter grown by so many pixels all around.
    static const Glyph& Find(FontWeight weight, char32_t letter, int pixels, int rim = 0);
    static int SizeFor(double pixels);  // the nearest that letters are drawn in

    static void Tidy();  // between frames: forgets all when there are too many
};

}  // namespace stage
