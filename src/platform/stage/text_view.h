#pragma once

#include <span>
#include <string>

#include "platform/stage/drawn.h"
#include "platform/stage/painter.h"
#include "platform/stage/place.h"
#include "platform/stage/text_layout.h"
#include "platform/tween.h"

namespace stage {

// Shows a text at its object's place.
class TextView : public Drawn, public platform::Tinted {
public:
    TextView() = default;
    explicit TextView(std::string newText, TextStyle newStyle = {}) : text(std::move(newText)), style(newStyle) {}

    void SetText(std::string newText);
    void SetKey(std::string newKey);  // shows the text of this key, in the language of the moment
    const std::string& Text() const;
    void SetStyle(const TextStyle& newStyle);
    const TextStyle& Style() const { return style; }
    void SetTyped(
        double part);  // only its first letters are seen, from 0 to 1; they stand where they stand in the whole
    Vector2 Size() const { return Layout().size; }
    Box Bounds() const { return Layout().bounds; }  // from its object's place
    std::string LinkAt(Vector2 world) const;        // the target of the link that lies there; empty for none

    Color GetColor() const override { return color; }
    void SetColor(Color newColor) override { color = newColor; }

    void Draw(Painter& painter, const Affine& place) override;

private:
    struct Letter {
        Texture* texture;
        Patch patch;  // in the object's own space
        bool isRim;
        std::optional<Color> color;
    };
    const TextLayout& Layout() const;
    std::span<const TextPiece> TypedPieces() const;
    bool Grows(double pixelsPerUnit);  // or shrinks, since the frame before
    void FindLetters(double pixelsPerUnit);
    void FindLetters(double pixelsPerUnit, int rim);
    void Underline(Painter& painter, const Affine& place, const TextLink& link) const;

    mutable std::string text;
    std::string key;  // none for a text that was given as it is
    mutable unsigned edition = 0;
    TextStyle style;
    Color color;
    double typed = 1;
    mutable TextLayout layout;
    mutable bool isLaidOut = false;

    std::vector<Letter> letters;      // as they were drawn last
    mutable double lettersScale = 0;  // in pixels a unit; 0 when they are to be found anew
    unsigned lettersEdition = 0;
    double shownScale = 0;  // when it was drawn last
    double shownAt = -1;    // in real time
};

}  // namespace stage
