/*
 * Shows a text in stages, each kept until its input changes: the words, their layout, then the
 * glyphs with their boxes. The setters lay out nothing themselves; the work waits until the text
 * is drawn or measured. Draw goes through FindLetters, which brings all stages up to date, and
 * then paints letters, underlines and pictures in that order.
 */
#include "platform/stage/text_view.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

#include "platform/clock.h"
#include "platform/stage/canvas.h"
#include "platform/stage/glyphs.h"
#include "platform/stage/painter.h"
#include "platform/stage/texts.h"

namespace stage {
namespace {

constexpr double MostGrown = 1.15;  // letters are stretched up to this, so that a text that swells needs no new ones
// Seconds of real time. A text that was last drawn longer ago has just appeared, and counts as standing still.
constexpr double Moment = 0.09;
constexpr double Unseen = 1e-6;  // in parts of the scale; rotating alone makes such a difference

// Letters in motion come in sizes that double, so that a growing text needs few of them. One is the size that most
// texts end in.
double ScaleInMotion(double pixelsPerUnit) {
    const double whole = Canvas::PixelsPerUnit();
    // The result is whole times a power of two, and letters are stretched by more than 0.575 and
    // at most 1.15. If whole is 100, a scale of 110 takes letters for 100, and 120 takes those for
    // 200.
    return whole * std::exp2(std::ceil(std::log2(pixelsPerUnit / (whole * MostGrown))));
}

}  // namespace

void TextView::SetText(std::string newText) {
    // Cleared even when the words are the same, or the next change of language would replace them.
    key.clear();
    if (newText == text) return;
    text = std::move(newText);
    isLaidOut = false;
}

void TextView::SetKey(std::string newKey) {
    if (newKey.empty()) return SetText("");
    if (newKey == key) return;
    key = std::move(newKey);
    // A number other than the present one makes Text look the key up when it is next called; at 0
    // the subtraction wraps and still differs.
    edition = Texts::Edition() - 1;
}

const std::string& TextView::Text() const {
    if (!key.empty() && edition != Texts::Edition()) {
        text = Texts::Of(key);
        edition = Texts::Edition();
        isLaidOut = false;
    }
    return text;
}

void TextView::SetStyle(const TextStyle& newStyle) {
    if (newStyle == style) return;
    style = newStyle;
    isLaidOut = false;
}

void TextView::SetTyped(double part) {
    typed = std::clamp(part, 0.0, 1.0);
    // The letters kept are those of the old part. No scale that is drawn is 0, so they are found
    // again, while the layout stays.
    lettersScale = 0;
}

std::span<const TextPiece> TextView::TypedPieces() const {
    const std::vector<TextPiece>& pieces = Layout().pieces;
    return {pieces.data(), static_cast<std::size_t>(typed * static_cast<double>(pieces.size()))};
}

const TextLayout& TextView::Layout() const {
    const std::string& shown = Text();
    if (!isLaidOut) layout = TextLayout::Of(shown, style), lettersScale = 0;
    isLaidOut = true;
    return layout;
}

std::string TextView::LinkAt(Vector2 world) const {
    Vector2 point = GetObject().ToLocal(world);
    for (const TextLink& link : Layout().links)
        if (link.box.Holds(point)) return link.target;
    return {};
}

void TextView::FindLetters(double pixelsPerUnit, int rim) {
    for (const TextPiece& piece : TypedPieces()) {
        if (!piece.letter) continue;
        int pixels = Glyphs::SizeFor(piece.size * pixelsPerUnit);
        Glyphs::Glyph glyph = Glyphs::Find(piece.letter, {piece.ink.weight, piece.ink.isSlanted, pixels, rim});
        if (!glyph.texture) continue;
        // From pixels of the glyph to units of the object: a size of 0.5 in 50 pixels gives 0.01,
        // so 30 pixels become 0.3 units.
        double scale = piece.size / pixels;
        Box& box = glyph.patch.box;
        box = {piece.place.x + box.left * scale, piece.place.y + box.bottom * scale, piece.place.x + box.right * scale,
               piece.place.y + box.top * scale};
        letters.push_back({glyph.texture, glyph.patch, rim > 0, piece.ink.color});
    }
}

bool TextView::Grows(double pixelsPerUnit) {
    const double now = platform::Clock::RealNow();
    // Both values are replaced at each call, so this is to be called once for each drawing. A
    // second call at the same moment finds before equal to now and answers no.
    const double before = std::exchange(shownAt, now);
    const double change = std::abs(pixelsPerUnit - std::exchange(shownScale, pixelsPerUnit));
    return before < now && now < before + Moment && change > Unseen * pixelsPerUnit;
}

// New letters for every frame of a movement would soon fill the pages.
void TextView::FindLetters(double pixelsPerUnit) {
    // Must come before the comparison below, as a new layout sets lettersScale to 0.
    Layout();
    if (Grows(pixelsPerUnit)) pixelsPerUnit = ScaleInMotion(pixelsPerUnit);
    if (lettersScale == pixelsPerUnit && lettersEdition == Glyphs::Edition()) return;
    letters.clear();
    // Rims are stored first, so that they are painted beneath all letters. A thin one keeps one
    // pixel: 0.02 at 20 pixels a unit would round to 0.
    if (style.edge > 0)
        FindLetters(pixelsPerUnit, std::max(1, static_cast<int>(std::lround(style.edge * pixelsPerUnit))));
    FindLetters(pixelsPerUnit, 0);
    lettersScale = pixelsPerUnit;
    lettersEdition = Glyphs::Edition();
}

void TextView::Underline(Painter& painter, const Affine& place, const TextLink& link) const {
    Color ink = link.color.value_or(color);
    ink.a = color.a;
    double height = link.box.Height(), bottom = link.box.bottom + 0.1 * height, top = bottom + 0.05 * height;
    auto corner = [&](double x, double y) { return painter.CornerAt(place.Apply(Vector2{x, y}), ink, Blend::Normal); };
    Corner a = corner(link.box.left, top), b = corner(link.box.right, top), c = corner(link.box.right, bottom),
           d = corner(link.box.left, bottom);
    painter.DrawTriangles(nullptr, std::array{a, b, c, a, c, d}, Blend::Normal);
}

void TextView::Draw(Painter& painter, const Affine& place) {
    // The determinant tells how areas grow, so its root is a mean scale: 200 by 50 gives 100. It
    // is negative for a mirrored place and 0 for a flattened one.
    double pixelsPerUnit = std::sqrt(std::abs(place.Determinant()));
    if (pixelsPerUnit <= 0) return;
    FindLetters(pixelsPerUnit);
    auto faded = [&](Color ink) { return Color{ink.r, ink.g, ink.b, ink.a * color.a}; };
    for (const Letter& letter : letters) {
        Color ink = letter.isRim ? faded(style.edgeColor) : letter.color ? faded(*letter.color) : color;
        painter.Draw(*letter.texture, letter.patch, place, ink, Blend::Normal);
    }
    if (typed == 1)
        for (const TextLink& link : layout.links) Underline(painter, place, link);
    for (const TextPiece& piece : TypedPieces()) {
        if (!piece.picture || !piece.picture->texture) continue;
        double scale = piece.size / piece.picture->Size().y;
        // The middle of a picture's bounds may lie off its origin, so it is scaled and taken off
        // to bring it to the piece's place.
        Vector2 middle = piece.place - piece.picture->bounds.Middle() * scale;
        painter.Draw(*piece.picture->texture, *piece.picture, place.Apply(Affine::Of(middle, 0, {scale, scale})),
                     {1, 1, 1, color.a}, Blend::Normal);
    }
}

}  // namespace stage
