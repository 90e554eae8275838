#pragma once

#include "board_view/cells/marked_cell_view.h"
#include "board_view/clip_player/element_animator.h"
#include "platform/content_names.h"

namespace board_view {

// The marks of spawners, portals and exits on squares of sprites.
class SpriteCellView : public MarkedCellView {
public:
    // From the template: the pictures of a spawner's mark, by spawnerLevel.
    platform::PictureName Spawner;
    platform::PictureName CustomSpawner1;
    platform::PictureName CustomSpawner2;
    platform::PictureName CustomSpawner3;

    void ConfigCellStatic(bool showSpawner, bool spawner, int spawnerLevel, bool portalEnter, bool portalExit,
                          bool showCustomSpawnElement) override;
    void SetSouvenirExitActive(bool active) override;

protected:
    Vector2 CustomSpawnerScale() const override { return {0.5, 0.5}; }

private:
    views::Part<SpriteView> SpawnerObject{*this, "Spawner"};
    views::Part<Object> SouvenirExit{*this, "Exit", views::Missing::IsAllowed};
    views::Part<ElementAnimator> SouvenirExitAnimator{*this, "Exit", views::Missing::IsAllowed};
};

// A square of one inner tile, four sides and four corners. Sides and corners lie on the squares around it. Towards
// a neighbour there is no side. Where the layout draws tiles smaller than squares, sides are stretched until those of
// neighbours meet.
class M3NativeCellView : public SpriteCellView {
public:
    Vector2 InnerTileSize{1, 1};  // from the template, in board units

    void Setup(const engine::M3Cell& cell) override;
    void UpdateVisual(bool isPlayable, const NeighbourFlags& neighbours, const EdgeFlags& edges) override;
    void UpdateCellBody(std::optional<bool> emptyBlocker, std::optional<bool> emptyDynamicBlocker) override;

protected:
    void Made() override;

private:
    void StretchSides(const NeighbourFlags& neighbours) const;

    views::Part<Object> CellObject{*this, "Tiles"};
    views::Part<Object> Rim{*this, "Rim", views::Missing::IsAllowed};
    views::Part<Object> Inner{*this, "Inner"};
    views::Part<Object> Top{*this, "Top"};
    views::Part<Object> Bottom{*this, "Bottom"};
    views::Part<Object> Left{*this, "Left"};
    views::Part<Object> Right{*this, "Right"};
    views::Part<Object> TopLeft{*this, "Top Left"};
    views::Part<Object> TopRight{*this, "Top Right"};
    views::Part<Object> BottomLeft{*this, "Bottom Left"};
    views::Part<Object> BottomRight{*this, "Bottom Right"};

    Vector2 defaultCellScale{1, 1};
    Vector2 borderScale{1, 1};
    Vector2 borderShift{};
    bool innerActive = false;
};

}  // namespace board_view
