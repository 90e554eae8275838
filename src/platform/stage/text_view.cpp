#include "platform/stage/text_view.h"

#include <algorithm>
#include <cmath>

#include "platform/stage/glyphs.h"
#include "platform/stage/painter.h"
#include "platform/stage/texts.h"

namespace stage {

void TextView::SetText(std::string newText) {
    key.clear();
    if (newText == text) return;
    text = std::move(newText);
    isLaidOut = false;
}

void TextView::SetKey(std::string newKey) {
    if (newKey.empty()) return SetText("");
    if (newKey == key) return;
    key = std::move(newKey);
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

Box TextView::Bounds() const {
    const Vector2 size = Size();
    const double left = -size.x * static_cast<int>(style.alignX) / 2, top = size.y * static_cast<int>(style.alignY) / 2;
    return {left, top - size.y, left + size.x, top};
}

const TextLayout& TextView::Layout() const {
    const std::string& shown = Text();
    if (!isLaidOut) layout = TextLayout::Of(shown, style);
    isLaidOut = true;
    return layout;
}

void TextView::Draw(Painter& painter, const Affine& place) {
    double pixelsPerUnit = std::sqrt(std::abs(place.Determinant()));
    if (pixelsPerUnit <= 0) return;
    auto drawLetters = [&](int rim, Color plain, bool usesMarks) {
        for (const TextPiece& piece : Layout().pieces) {
            if (!piece.letter) continue;
            int pixels = Glyphs::SizeFor(piece.size * pixelsPerUnit);
            const auto& glyph = Glyphs::Find(piece.weight, piece.letter, pixels, rim);
            if (!glyph.texture) continue;
            double scale = piece.size / pixels;
            Color ink = plain;
            if (usesMarks && piece.color) ink = {piece.color->r, piece.color->g, piece.color->b, plain.a};
            painter.Draw(*glyph.texture, glyph.patch, place.Apply(Affine::Of(piece.place, 0, {scale, scale})), ink,
                         Blend::Normal);
        }
    };
    if (style.edge > 0) {
        int rim = std::max(1, static_cast<int>(std::lround(style.edge * pixelsPerUnit)));
        drawLetters(rim, {style.edgeColor.r, style.edgeColor.g, style.edgeColor.b, style.edgeColor.a * color.a}, false);
    }
    drawLetters(0, color, true);
    for (const TextPiece& piece : Layout().pieces) {
        if (!piece.picture || !piece.picture->texture) continue;
        double scale = piece.size / piece.picture->Size().y;
        Vector2 middle = piece.place - piece.picture->bounds.Middle() * scale;
        painter.Draw(*piece.picture->texture, *piece.picture, place.Apply(Affine::Of(middle, 0, {scale, scale})),
                     {1, 1, 1, color.a}, Blend::Normal);
    }
}

}  // namespace stage
