#pragma once

#include <string>

#include "board_view/cells/m3_base_cover_view.h"

namespace board_view {

// A cover in quarters. Each is chosen by the neighbours at its corner, so that a surface of any shape has a round edge.
// The pictures are found by name: "tile_snow-01_corner_left-top".
class M3CellBlockerView : public M3BaseCoverView {
public:
    void SetSortOrder(int order) override;
    void UpdateVisualMain(int lives, const NeighbourFlags& neighbours) override;

protected:
    virtual int MaxLife() const { return 1; }
    virtual std::string BaseName() const { return "unnamed"; }
    virtual std::string VariantBorder(int /*lives*/) const { return {}; }  // follows the name of a straight edge
    std::string PrefixForLife(int lives) const;

private:
    struct Corner;
    std::string PartName(const Corner& corner, int lives, const NeighbourFlags& there) const;

    views::Part<SpriteView> fullBody{*this, "Full"};
    views::Part<SpriteView> topLeftBody{*this, "Top Left"};
    views::Part<SpriteView> topRightBody{*this, "Top Right"};
    views::Part<SpriteView> botLeftBody{*this, "Bottom Left"};
    views::Part<SpriteView> botRightBody{*this, "Bottom Right"};
    views::Part<SpriteView> topLeftInner{*this, "Inner Top Left"};
    views::Part<SpriteView> topRightInner{*this, "Inner Top Right"};
    views::Part<SpriteView> botLeftInner{*this, "Inner Bottom Left"};
    views::Part<SpriteView> botRightInner{*this, "Inner Bottom Right"};
};

// Where it lies thick, a drift on top joins those of its neighbours.
class M3SnowView : public M3CellBlockerView {
public:
    void SetSortOrder(int order) override;
    void UpdateVusualForOtherLives(int lives, bool self, const NeighbourFlags& neighbours) override;

protected:
    int MaxLife() const override { return 2; }
    std::string BaseName() const override { return "snow"; }

private:
    views::Part<SpriteView> secondLife{*this, "Second Life"};
    views::Part<SpriteView> diagonalInner{*this, "Diagonal"};
};

class M3SlimeView : public M3CellBlockerView {
public:
    void SetSortOrder(int order) override;
    void UpdateVusualForOtherLives(int lives, bool self, const NeighbourFlags& neighbours) override;

protected:
    int MaxLife() const override { return 2; }
    std::string BaseName() const override { return "slime"; }
    std::string VariantBorder(int lives) const override { return lives == 1 ? "-a" : lives == 2 ? "-b" : "-"; }

private:
    views::Part<SpriteView> secondLife{*this, "Second Life"};
};

}  // namespace board_view
