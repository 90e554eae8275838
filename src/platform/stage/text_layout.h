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
    double wrapWidth = 0;  // lines break at words that go beyond, and letters shrink until the longest word fits; 0
                           // breaks only at \n
    double fitHeight = 0;  // letters shrink until the text is no higher; 0 lets it grow
    double lineSpacing = 1;
    FontWeight weight = FontWeight::Bold;
    AlignX alignX = AlignX::Middle;  // which point of the text lies at the object's place
    AlignY alignY = AlignY::Middle;
    double edge = 0;  // width of a rim around the letters
    Color edgeColor{0, 0, 0, 1};
    bool operator==(const TextStyle&) const = default;
};

// What the marks of a text say of a letter.
struct TextInk {
    FontWeight weight = FontWeight::Bold;
    bool isSlanted = false;
    std::optional<Color> color = std::nullopt;
    int link = -1;  // its number in the text, from 0; -1 for none
};

// A letter or an inline picture, with its place from the text's own.
struct TextPiece {
    char32_t letter = 0;
    const Sprite* picture = nullptr;
    TextInk ink;
    Vector2 place;    // of a letter: on the line, at its left; of a picture: its middle
    double size = 0;  // of the letters, or the height of the picture
};

// A part of a line that leads somewhere.
struct TextLink {
    std::string target;
    std::optional<Color> color = std::nullopt;
    Box box;
};

// A text broken into lines and measured; needs no screen. Marks in the text: <b>bold</b>, <i>slanted</i>,
// <color=#FF8800>...</color>, <link=target>...</link>, and <sprite=name> for a picture a little higher than the
// letters. Other marks are shown as they stand.
struct TextLayout {
    std::vector<TextPiece> pieces;
    std::vector<TextLink> links;
    Vector2 size;
    Box bounds;  // around the whole
    int lines = 0;

    static TextLayout Of(std::string_view text, const TextStyle& style);
};

// For what players have typed: its marks are shown as they stand, not followed.
std::string AsTyped(std::string_view words);

}  // namespace stage
