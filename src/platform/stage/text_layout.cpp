/*
 * Turns marked text into placed letters, pictures and link boxes. Reader splits it into pieces
 * with their ink, Break or BreakEvenly groups these into lines, and Lay gives each a place around
 * the origin. Of runs these steps and may call Lay again with smaller letters. Widths are in parts
 * of the letter size until Lay multiplies them, so the same pieces serve for any size.
 */
#include "platform/stage/text_layout.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "platform/stage/glyphs.h"
#include "platform/stage/hex_color.h"

namespace stage {
namespace {

constexpr double PictureHeight = 1.1;     // in parts of the letter size
constexpr double SmallestLetters = 0.25;  // of the wanted size; a word that needs smaller ones breaks
constexpr char32_t Unreadable = 0xFFFD;
constexpr char NoMark = 1;  // behind a <, which then is only a letter

// Takes one UTF-8 letter off a text that must not be empty. The bytes E2 82 AC start with 2, then
// give 2 * 64 + 2 = 130 and 130 * 64 + 44 = 0x20AC. A broken sequence costs only its first byte,
// so that a sound letter behind it is still read.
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

// Only the text is lowered, so the mark must be given in small letters.
bool TakeMark(std::string_view& rest, std::string_view mark) {
    bool isThere = rest.size() >= mark.size() && std::equal(mark.begin(), mark.end(), rest.begin(), [](char a, char b) {
                       return a == (b >= 'A' && b <= 'Z' ? b + 32 : b);
                   });
    if (isThere) rest.remove_prefix(mark.size());
    return isThere;
}

// The value of a mark such as <color=#FF8800>; none when the mark does not stand here.
std::optional<std::string_view> TakeValue(std::string_view& rest, std::string_view start) {
    // A copy, so that rest stays untouched when the closing bracket is missing and the opening one
    // is read as a letter.
    std::string_view after = rest;
    if (!TakeMark(after, start)) return std::nullopt;
    std::size_t end = after.find('>');
    if (end == std::string_view::npos) return std::nullopt;
    rest = after.substr(end + 1);
    return after.substr(0, end);
}

// Reads a text into pieces, and the targets of its links.
class Reader {
public:
    Reader(std::string_view text, FontWeight itsPlain) : rest(text), plain(itsPlain), ink{.weight = plain} {
        while (!rest.empty())
            if (rest.front() != '<' || !ReadMark()) ReadLetter();
    }

    std::vector<TextPiece> pieces;
    std::vector<std::string> targets;

private:
    // Marks do not nest: a closing one goes back to the plain weight or to no colour, however many
    // were opened.
    bool ReadMark() {
        if (TakeMark(rest, "<b>"))
            ink.weight = FontWeight::Bold;
        else if (TakeMark(rest, "</b>"))
            ink.weight = plain;
        else if (TakeMark(rest, "<i>"))
            ink.isSlanted = true;
        else if (TakeMark(rest, "</i>"))
            ink.isSlanted = false;
        else if (TakeMark(rest, "</color>"))
            ink.color.reset();
        else if (TakeMark(rest, "</link>"))
            ink.link = -1;
        else if (auto color = TakeValue(rest, "<color="))
            ink.color = ColorFromHex(*color);
        else if (auto target = TakeValue(rest, "<link="))
            ink.link = static_cast<int>(targets.size()), targets.emplace_back(*target);
        else if (auto name = TakeValue(rest, "<sprite="))
            ReadPicture(*name);
        else
            return false;
        return true;
    }

    // An unknown name adds no piece, yet its mark is used up. Letter 0 stands for a picture.
    void ReadPicture(std::string_view name) {
        if (const Sprite* picture = Sprites::Find(name)) pieces.push_back({0, picture, ink, {}, 0});
    }

    void ReadLetter() {
        char32_t letter = NextLetter(rest);
        if (letter == '\t') letter = ' ';
        // Other control characters vanish, among them NoMark, which by then has kept ReadMark from
        // a match.
        if (letter >= ' ' || letter == '\n') pieces.push_back({letter, nullptr, ink, {}, 0});
    }

    std::string_view rest;
    // Must stay above ink, which is initialised from it.
    FontWeight plain;
    TextInk ink;
};

double WidthOf(const TextPiece& piece, const TextPiece* before) {  // in parts of the letter size
    if (piece.picture) return PictureHeight * piece.picture->Size().x / piece.picture->Size().y;
    double kerning = before && before->letter ? Glyphs::Kerning(piece.ink.weight, before->letter, piece.letter) : 0;
    return kerning + Glyphs::Advance(piece.ink.weight, piece.letter);
}

// The width of the longest part that should not break.
double LongestWord(const std::vector<TextPiece>& pieces) {
    double longest = 0, width = 0;
    for (std::size_t i = 0; i < pieces.size(); ++i) {
        bool isGap = pieces[i].letter == ' ' || pieces[i].letter == '\n';
        width = isGap ? 0 : width + WidthOf(pieces[i], width > 0 ? &pieces[i - 1] : nullptr);
        longest = std::max(longest, width);
    }
    return longest;
}

struct Line {
    std::size_t first;
    std::size_t end;
    double width;
};

// Breaks at spaces, and inside a word only when it is wider than a whole line.
std::vector<Line> Break(const std::vector<TextPiece>& pieces, double widest) {
    // Say letters and spaces are 1 wide and widest is 4. In "aa bb" the last b would make 5, so
    // the line ends at the space with a width of 2, and 4 - 3 = 1 remains for the b carried over.
    // Even an empty text gives one line, on which Lay relies.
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
                own = WidthOf(pieces[i], nullptr);
            }
        }
        width += own;
    }
    lines.push_back({first, pieces.size(), width});
    return lines;
}

// Lines as narrow as they can be without becoming more, so that a single word is seldom left for the last one.
std::vector<Line> BreakEvenly(const std::vector<TextPiece>& pieces, double widest) {
    constexpr double Exactly = 0.1;  // letters
    std::vector<Line> lines = Break(pieces, widest);
    if (lines.size() < 2) return lines;
    // Halves the range between the longest word and the full width: from 4 and 10 it tries 7, then
    // 5.5 if that made no more lines, else 8.5.
    double tooNarrow = LongestWord(pieces);
    while (widest - tooNarrow > Exactly) {
        const double tried = (widest + tooNarrow) / 2;
        std::vector<Line> narrower = Break(pieces, tried);
        if (narrower.size() > lines.size()) {
            tooNarrow = tried;
        } else {
            widest = tried;
            lines = std::move(narrower);
        }
    }
    return lines;
}

double Share(AlignX align) { return align == AlignX::Left ? 0 : align == AlignX::Middle ? 0.5 : 1; }
double Share(AlignY align) { return align == AlignY::Top ? 0 : align == AlignY::Middle ? 0.5 : 1; }

TextLayout Lay(std::vector<TextPiece> pieces, const std::vector<std::string>& targets, const TextStyle& style,
               double size) {
    // The tiny extra keeps rounding from breaking a word that was just fitted to the line.
    const double widest = style.wrapWidth > 0 ? style.wrapWidth / size + 1e-9 : 1e30;
    const bool isEven = style.wrapWidth > 0 && style.alignX == AlignX::Middle;
    const std::vector<Line> lines = isEven ? BreakEvenly(pieces, widest) : Break(pieces, widest);
    double height = Glyphs::LineHeight() * size, step = height * style.lineSpacing;
    TextLayout layout;
    for (const Line& line : lines) layout.size.x = std::max(layout.size.x, line.width * size);
    layout.size.y = step * static_cast<double>(lines.size() - 1) + height;
    layout.lines = static_cast<int>(lines.size());

    double left = -layout.size.x * Share(style.alignX), top = layout.size.y * Share(style.alignY);
    layout.bounds = {left, top - layout.size.y, left + layout.size.x, top};
    double baseline = top - Glyphs::Ascent() * size;
    for (const Line& line : lines) {
        double bottom = baseline + (Glyphs::Ascent() - Glyphs::LineHeight()) * size;
        // Starts anew on each line, so that a link across two lines gets a box on both.
        int link = -1;  // in which the pen is
        double pen = -line.width * size * Share(style.alignX);
        for (std::size_t i = line.first; i < line.end; ++i) {
            TextPiece& piece = pieces[i];
            double width = WidthOf(piece, i > line.first ? &pieces[i - 1] : nullptr) * size;
            // Leaves out the kerning, which then shifts the letter from the pen.
            double own = piece.picture ? width : Glyphs::Advance(piece.ink.weight, piece.letter) * size;
            piece.size = piece.picture ? PictureHeight * size : size;
            piece.place =
                piece.picture ? Vector2{pen + width / 2, baseline + 0.36 * size} : Vector2{pen + width - own, baseline};
            if (piece.ink.link >= 0) {
                if (piece.ink.link != link)
                    layout.links.push_back({targets[static_cast<std::size_t>(piece.ink.link)],
                                            piece.ink.color,
                                            {pen, bottom, pen, bottom + height}});
                layout.links.back().box.right = pen + width;
            }
            link = piece.ink.link;
            pen += width;
            // Spaces are left out only here, after they have moved the pen and widened the link's
            // box.
            if (piece.letter != ' ') layout.pieces.push_back(piece);
        }
        baseline -= step;
    }
    return layout;
}

}  // namespace

TextLayout TextLayout::Of(std::string_view text, const TextStyle& style) {
    // Written this way to turn away NaN as well.
    if (!(style.size > 0)) return {};
    Reader read(text, style.weight);
    double size = style.size;
    // One long word shrinks all letters: 20 letter sizes at a wrap width of 10 give a size of 0.5.
    // If that is less than a quarter of the wanted size, the size stays and Break splits the word.
    if (style.wrapWidth > 0)
        if (double fitting = style.wrapWidth / std::max(LongestWord(read.pieces), 1e-9);
            fitting < size && fitting >= size * SmallestLetters)
            size = fitting;
    TextLayout layout = Lay(read.pieces, read.targets, style, size);
    // Each round lays the untouched pieces again, as Lay works on a copy. It gives up near an
    // eighth of the wanted size, after at most 41 rounds, even if the text is still too high.
    while (style.fitHeight > 0 && layout.size.y > style.fitHeight && size > style.size / 8) {
        size *= 0.95;
        layout = Lay(read.pieces, read.targets, style, size);
    }
    return layout;
}

// The NoMark behind each < lets no mark begin there, so Reader takes it as a letter and then drops
// the NoMark.
std::string AsTyped(std::string_view words) {
    std::string text;
    for (char letter : words) {
        text += letter;
        if (letter == '<') text += NoMark;
    }
    return text;
}

}  // namespace stage
