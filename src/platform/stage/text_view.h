#pragma once

#include <string>

#include "platform/stage/drawn.h"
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
    const std::string& Text() const { return text; }
    void SetStyle(const TextStyle& newStyle);
    const TextStyle& Style() const { return style; }
    Vector2 Size() const { return Layout().size; }

    Color GetColor() const override { return color; }
    void SetColor(Color newColor) override { color = newColor; }

    void Draw(Painter& painter, const Affine& place) override;

private:
    const TextLayout& Layout() const;

    std::string text;
    TextStyle style;
    Color color;
    mutable TextLayout layout;
    mutable bool isLaidOut = false;
};

}  // namespace stage
