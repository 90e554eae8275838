#pragma once

#include "board_view/cells/m3_native_cell_view.h"
#include "platform/content_names.h"

namespace board_view {

// A square of four quarters, each with the outline that its corner of the board has, or with none.
class M3NativeCellViewTextured : public SpriteCellView {
public:
    // From the template: outer corners, outlines that run on, inner corners, and what lies below them.
    platform::PictureName outLeftUp, outRightUp, outRightDown, outLeftDown;
    platform::PictureName outVertLeftUp, outVertRightUp, outHorRightUp, outHorRightDown;
    platform::PictureName insideLeftUp, insideRightUp, insideRightDown, insideLeftDown;
    platform::PictureName chessBG, chessBGCorner;
    platform::PictureName fillSprite, fillRoundedSprite;

    void UpdateVisual(bool isPlayable, const NeighbourFlags& neighbours, const EdgeFlags& edges) override;
    void UpdateCellBody(std::optional<bool> emptyBlocker, std::optional<bool> emptyDynamicBlocker) override;
    void SetSouvenirExitActive(bool) override { SpriteCellView::SetSouvenirExitActive(false); }

private:
    struct Quarter {
        explicit Quarter(views::View& view, std::string_view outline, std::string_view chess, std::string_view fill)
            : renderer(view, outline), chessRenderer(view, chess), fillRenderer(view, fill) {}
        views::Part<SpriteView> renderer;
        views::Part<SpriteView> chessRenderer;
        views::Part<SpriteView> fillRenderer;
    };
    void Draw(const Quarter& quarter, const std::string& outline, bool isOuterCorner) const;

    views::Part<Object> CellObject{*this, "Tiles"};
    Quarter leftTop{*this, "Left Top", "Left Top Chess", "Left Top Fill"};
    Quarter rightTop{*this, "Right Top", "Right Top Chess", "Right Top Fill"};
    Quarter leftBot{*this, "Left Bottom", "Left Bottom Chess", "Left Bottom Fill"};
    Quarter rightBot{*this, "Right Bottom", "Right Bottom Chess", "Right Bottom Fill"};
    bool innerActive = false;
};

}  // namespace board_view
