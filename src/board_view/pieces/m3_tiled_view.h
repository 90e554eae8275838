#pragma once

#include "board_view/cells/base_cell_view.h"
#include "platform/stage/sprite_view.h"
#include "views/view.h"

namespace board_view {

class M3TiledView;

// Names the pictures of a tile. An empty name shows nothing.
class IM3TiledViewDelegate {
public:
    virtual ~IM3TiledViewDelegate() = default;
    virtual std::string TileName(const M3TiledView& view, std::string_view letter) const = 0;
    virtual bool HaveDiagonalConnectors(const M3TiledView&) const { return false; }
};

// A body and two upper corners that follow from the neighbours to the sides and above. The letters of the body are B
// joined above, C joined to the left, D1 both, D2 with the corner between them, and A joined to neither. The left
// corner has E or G where the neighbour across it is joined through the left or the upper one, I where it only touches;
// the right corner has F and H.
class M3TiledView : public views::View {
public:
    IM3TiledViewDelegate* tileDelegate = nullptr;

    void UpdateDynamicVisual(bool self, const NeighbourFlags& joined, int sortOrder);
    void SetColor(stage::Color color);

private:
    void Show(stage::SpriteView& corner, const char* letter, int sortOrder);

    views::Part<stage::SpriteView> bodySprite{*this, "Tile"};
    views::Part<stage::SpriteView> topLeftSprite{*this, "Top Left", views::Missing::IsAllowed};
    views::Part<stage::SpriteView> topRightSprite{*this, "Top Right", views::Missing::IsAllowed};
};

}  // namespace board_view
