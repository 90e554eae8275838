#include "platform/stage/text_layout.h"

#include <algorithm>
#include <cmath>

#include "platform/stage/glyphs.h"
#include "platform/stage/hex_color.h"

namespace stage {
namespace {

constexpr double PictureHeight = 1.1;  // in parts of the letter size
constexpr char32_t Unreadable = 0xFFFD;

char32_t NextLetter(std::string_view& rest) {
    auto byte = [&](std::size_t i) { return static_cast<unsigned char>(rest[i]); };
    unsigned first = byte(0);
    std::size_t length = first < 0x80 ? 1 : first >= 0xF0 ? 4 : first >= 0xE0 ? 3 : first >= 0xC0 ? 2 : 0;
    char32_t letter = length <= 1 ? first : first & (0x7Fu >> length);
    bool isSound = length > 0 && rest.size() >= length;
    for (std::size_t i = 1; isSound && i < length; ++i) {
        isSound = (byte(i) & 0xC0) == 0x80;
        letter = letter << 6 | (byte(i) & 0x3Fu);
    }
    rest.remove_prefix(isSound ? length : 1);
    return isSound ? letter : Unreadable;
}

bool TakeMark(std::string_view& rest, std::string_view mark) {
    bool isThere = rest.size() >= mark.size() && std::equal(mark.begin(), mark.end(), rest.begin(), [](char a, char b) {
                       return a == (b >= 'A' && b <= 'Z' ? b + 32 : b);
                   });
    if (isThere) rest.remove_prefix(mark.size());
    return isThere;
}

// The value of a mark such as <color=#FF8800>; none when the mark does not stand here.
std::optional<std::string_view> TakeValue(std::string_view& rest, std::string_view start) {
    std::string_view after = rest;
    if (!TakeMark(after, start)) return std::nullopt;
    std::size_t end = after.find('>');
    if (end == std::string_view::npos) return std::nullopt;
    rest = after.substr(end + 1);
    return after.substr(0, end);
}

std::vector<TextPiece> Read(std::string_view rest, FontWeight plain) {
    std::vector<TextPiece> pieces;
    FontWeight weight = plain;
    std::optional<Color> color;
    while (!rest.empty()) {
        if (rest.front() == '<') {
            if (TakeMark(rest, "<b>")) {
                weight = FontWeight::Bold;
                continue;
            }
            if (TakeMark(rest, "</b>")) {
                weight = plain;
                continue;
            }
            if (TakeMark(rest, "</color>")) {
                color.reset();
                continue;
            }
            if (auto value = TakeValue(rest, "<color=")) {
                color = ColorFromHex(*value);
                continue;
            }
            if (auto name = TakeValue(rest, "<sprite=")) {
                if (const Sprite* picture = Sprites::Find(*name)) pieces.push_back({0, picture, weight, {}, {}, 0});
                continue;
            }
        }
        char32_t letter = NextLetter(rest);
        if (letter != '\r') pieces.push_back({letter, nullptr, weight, color, {}, 0});
    }
    return pieces;
}

double WidthOf(const TextPiece& piece, const TextPiece* before) {  // in parts of the letter size
    if (piece.picture) return PictureHeight * piece.picture->Size().x / piece.picture->Size().y;
    double kerning = before && before->letter ? Glyphs::Kerning(piece.weight, before->letter, piece.letter) : 0;
    return kerning + Glyphs::Advance(piece.weight, piece.letter);
}

struct Line {
    std::size_t first;
    std::size_t end;
    double width;
};

// Breaks at spaces, and inside a word only when it is wider than a whole line.
std::vector<Line> Break(const std::vector<TextPiece>& pieces, double widest) {
    std::vector<Line> lines;
    std::size_t first = 0, afterSpace = 0;
    double width = 0, widthAtSpace = 0, widthAfterSpace = 0;
    auto end = [&](std::size_t last, double lineWidth, std::size_t next) {
        lines.push_back({first, last, lineWidth});
        first = afterSpace = next;
    };
    for (std::size_t i = 0; i < pieces.size(); ++i) {
        char32_t letter = pieces[i].letter;
        if (letter == '\n') {
            end(i, width, i + 1);
            width = 0;
            continue;
        }
        double own = WidthOf(pieces[i], i > first ? &pieces[i - 1] : nullptr);
        if (letter == ' ') {
            widthAtSpace = width;
            widthAfterSpace = width + own;
            afterSpace = i + 1;
        } else if (width + own > widest && i > first) {
            if (afterSpace > first) {
                end(afterSpace - 1, widthAtSpace, afterSpace);
                width -= widthAfterSpace;
            } else {
                end(i, width, i);
                width = 0;
            }
        }
        width += own;
    }
    lines.push_back({first, pieces.size(), width});
    return lines;
}

double Share(AlignX align) { return align == AlignX::Left ? 0 : align == AlignX::Middle ? 0.5 : 1; }
double Share(AlignY align) { return align == AlignY::Top ? 0 : align == AlignY::Middle ? 0.5 : 1; }

TextLayout Lay(std::vector<TextPiece> pieces, const TextStyle& style, double size) {
    auto lines = Break(pieces, style.wrapWidth > 0 ? style.wrapWidth / size + 1e-9 : 1e30);
    double step = Glyphs::LineHeight() * style.lineSpacing * size;
    TextLayout layout;
    for (const Line& line : lines) layout.size.x = std::max(layout.size.x, line.width * size);
    layout.size.y = step * static_cast<double>(lines.size() - 1) + Glyphs::LineHeight() * size;
    layout.lines = static_cast<int>(lines.size());

    double baseline = layout.size.y * Share(style.alignY) - Glyphs::Ascent() * size;
    for (const Line& line : lines) {
        double pen = -line.width * size * Share(style.alignX);
        for (std::size_t i = line.first; i < line.end; ++i) {
            TextPiece& piece = pieces[i];
            double width = WidthOf(piece, i > line.first ? &pieces[i - 1] : nullptr) * size;
            double own = piece.picture ? width : Glyphs::Advance(piece.weight, piece.letter) * size;
            piece.size = piece.picture ? PictureHeight * size : size;
            piece.place =
                piece.picture ? Vector2{pen + width / 2, baseline + 0.36 * size} : Vector2{pen + width - own, baseline};
            pen += width;
            if (piece.letter != ' ') layout.pieces.push_back(piece);
        }
        baseline -= step;
    }
    return layout;
}

}  // namespace

TextLayout TextLayout::Of(std::string_view text, const TextStyle& style) {
    auto pieces = Read(text, style.weight);
    TextLayout layout = Lay(pieces, style, style.size);
    for (double size = style.size; style.fitHeight > 0 && layout.size.y > style.fitHeight && size > style.size / 8;) {
        size *= 0.95;
        layout = Lay(pieces, style, size);
    }
    return layout;
}

}  // namespace stage
