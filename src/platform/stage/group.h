#pragma once

#include "platform/stage/place.h"
#include "platform/stage/surrounding.h"
#include "platform/tween.h"

namespace stage {

// Lays its colour on everything below its object, so that a whole window can fade. It can also keep the pointer from
// all of that, which then goes to what lies behind.
class Group : public Surrounding, public platform::Tinted {
public:
    Color GetColor() const override { return color; }
    void SetColor(Color newColor) override { color = newColor; }
    void SetTakesTouch(bool takes) { takesTouch = takes; }
    bool TakesTouch() const { return takesTouch; }

private:
    Color color;
    bool takesTouch = true;
};

}  // namespace stage
