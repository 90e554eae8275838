#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/stage/place.h"
#include "platform/stage/sprite.h"

namespace stage {

enum class AlignX { Left, Middle, Right };
enum class AlignY { Top, Middle, Bottom };
enum class FontWeight { Light, Regular, Bold };

// How a text looks. Sizes are in the units of the space it stands in.
struct TextStyle {
    double size = 0.5;     // of a line's letters
    double wrapWidth = 0;  // lines break at words that go beyond; 0 breaks only at line ends
    double fitHeight = 0;  // letters shrink until the text is no higher; 0 lets it grow
    double lineSpacing = 1;
    FontWeight weight = FontWeight::Bold;
    AlignX alignX = AlignX::Middle;  // which point of the text lies at the object's place
    AlignY alignY = AlignY::Middle;
    double edge = 0;  // width of a rim around the letters
    Color edgeColor{0, 0, 0, 1};
    bool operator==(const TextStyle&) const = default;
};

// A letter or an inline picture, with its place from the text's own.
struct TextPiece {
    char32_t letter = 0;
    const Sprite* picture = nullptr;
    FontWeight weight = FontWeight::Bold;
    std::optional<Color> color;
    Vector2 place;    // of a letter: on the line, at its left; of a picture: its middle
    double size = 0;  // of the letters, or the height of the picture
};

// A text broken into lines and measured; needs no screen. Marks in the text: <b>bold</b>, <color=#FF8800>...</color>
// and <sprite=name> for a picture as high as the letters. Other marks are shown as they stand.
struct TextLayout {
    std::vector<TextPiece> pieces;
    Vector2 size;
    int lines = 0;

    static TextLayout Of(std::string_view text, const TextStyle& style);
};

}  // namespace stage
