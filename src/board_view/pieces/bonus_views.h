#pragma once

#include "board_view/pieces/layered_view.h"
#include "platform/ordered_map.h"

namespace board_view {

class M3NativeSpringView : public LayeredView<M3BaseSpringView> {
public:
    void SetHor(bool isHor, bool animate) override;

private:
    views::Part<Object> RotateContainer{*this, "Turned"};
};

class M3NativeKiteBonusView : public LayeredView<M3BaseView> {
public:
    bool HaveFallBounce() const override { return true; }
};

// Its background tells the colour that it takes.
class M3NativeLightningView : public LayeredView<M3BaseView> {
public:
    platform::OrderedMap<M3Color, std::string> ColoredSprites;  // of the template

    bool HaveFallBounce() const override { return true; }
    void SetTintColor(M3Color color, Color tint) override;

private:
    views::Part<SpriteView> coloredBG{*this, "Colour"};
};

class M3SimpleBombView : public LayeredView<M3BaseEvoBombView> {
public:
    bool HaveFallBounce() const override { return true; }
};

// A bomb that shows its power.
class M3NativeEvoBombView : public LayeredView<M3BaseEvoBombView> {
public:
    std::string SpriteLevel1;  // of the template, for the powers 2, 3 and 4
    std::string SpriteLevel2;
    std::string SpriteLevel3;

    bool HaveFallBounce() const override { return true; }
    void SetLvl(int lvl) override;

private:
    views::Part<SpriteView> body{*this, "Body"};
};

}  // namespace board_view
