#pragma once

#include "platform/stage/painter.h"
#include "platform/stage/text_layout.h"

namespace stage {

// The letters of the game's font: their measures, which need no screen, and their pictures, drawn once for each size
// that the screen asks for.
class Glyphs {
public:
    static bool Has(char32_t letter);

    // In parts of the letter size.
    static double Advance(FontWeight weight, char32_t letter);
    static double Kerning(FontWeight weight, char32_t left, char32_t right);
    static double Ascent();
    static double LineHeight();

    struct Glyph {
        Texture* texture = nullptr;  // none for a blank
        Patch patch;                 // in pixels at the size of its Look, from the pen's place on the line
    };
    struct Look {
        FontWeight weight = FontWeight::Bold;
        bool isSlanted = false;
        int pixels = 0;
        int rim = 0;  // by which the letter is grown all around
        auto operator<=>(const Look&) const = default;
    };
    static Glyph Find(char32_t letter, const Look& look);
    static int SizeFor(double pixels);  // the nearest that letters are drawn in

    static void Tidy();         // between frames: forgets all when there are too many
    static unsigned Edition();  // another one when what was found before is gone
};

}  // namespace stage
