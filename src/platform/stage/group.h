#pragma once

#include "platform/stage/place.h"
#include "platform/stage/surrounding.h"
#include "platform/tween.h"

namespace stage {

// Lays its colour on everything below its object, so that a whole window can fade.
class Group : public Surrounding, public platform::Tinted {
public:
    Color GetColor() const override { return color; }
    void SetColor(Color newColor) override { color = newColor; }

private:
    Color color;
};

}  // namespace stage
