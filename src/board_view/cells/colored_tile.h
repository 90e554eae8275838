/*
 * Draws one tile out of nine sprites, a body and eight joints, and shows the joints that the
 * neighbours call for. DoUpdate, SetSortOrder and SetColor all go through All(), whose order ties
 * each sprite to its condition and to its place in the stack.
 */
#pragma once

#include <array>

#include "board_view/cells/base_cell_view.h"

namespace board_view {

// A tile in a colour of its own, with the pictures that join it to its neighbours.
class ColoredTile : public views::View {
public:
    void DoUpdate(bool self, const NeighbourFlags& there) const {
        // Entry by entry this follows the order of All(). With a left neighbour alone, the body
        // and both left horizontal fillers show; if the bottom left one is there as well, its
        // joint replaces the lower filler.
        const bool shown[] = {self,
                              self && there.topLeft,
                              self && there.bottomLeft,
                              self && there.bottom && !there.bottomLeft,
                              self && there.left && !there.bottomLeft,
                              self && there.bottom,
                              self && there.right,
                              self && there.top,
                              self && there.left};
        for (std::size_t i = 0; i < All().size(); ++i) All()[i]->GetObject().SetActive(shown[i]);
    }
    // The parts take nine orders in a row, from order for the body to order + 8, so whatever is to
    // lie above the tile needs at least order + 9.
    void SetSortOrder(int order) const {
        for (SpriteView* part : All()) part->SetOrder(order++);
    }
    void SetColor(Color color) const {
        for (SpriteView* part : All()) part->SetColor(color);
    }

private:
    // Changing this order means changing the list in DoUpdate with it.
    std::array<SpriteView*, 9> All() const {
        return {&*Self,
                &*LeftTopInter,
                &*LeftBottomInter,
                &*LeftBottomFillerVertical,
                &*LeftBottomFillerHorizontal,
                &*RightBottomFillerVertical,
                &*RightBottomFillerHorizontal,
                &*LeftTopFillerVertical,
                &*LeftTopFillerHorizontal};
    }

    views::Part<SpriteView> Self{*this, "Self"};
    views::Part<SpriteView> LeftTopInter{*this, "Left Top"};
    views::Part<SpriteView> LeftBottomInter{*this, "Left Bottom"};
    views::Part<SpriteView> LeftBottomFillerVertical{*this, "Left Bottom Vertical"};
    views::Part<SpriteView> LeftBottomFillerHorizontal{*this, "Left Bottom Horizontal"};
    views::Part<SpriteView> RightBottomFillerVertical{*this, "Right Bottom Vertical"};
    views::Part<SpriteView> RightBottomFillerHorizontal{*this, "Right Bottom Horizontal"};
    views::Part<SpriteView> LeftTopFillerVertical{*this, "Left Top Vertical"};
    views::Part<SpriteView> LeftTopFillerHorizontal{*this, "Left Top Horizontal"};
};

}  // namespace board_view
