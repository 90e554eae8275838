#pragma once

#include "board_view/cells/marked_cell_view.h"

namespace board_view {

// A square of sheet pictures that are found by name: the border around the board, and in holes the sides of the
// squares around them.
class M3CellView : public MarkedCellView {
public:
    void Setup(const engine::M3Cell& cell) override;
    void UpdateVisual(bool isPlayable, const NeighbourFlags& neighbours, const EdgeFlags& edges) override;
    void UpdateCellBody(std::optional<bool> emptyBlocker, std::optional<bool> emptyDynamicBlocker) override;
    void ConfigCellStatic(bool showSpawner, bool spawner, int spawnerLevel, bool portalEnter, bool portalExit,
                          bool showCustomSpawnElement) override;
    void SetSouvenirExitActive(bool active) override;
    void OnDespawned() override;

protected:
    void Destroyed() override;

private:
    // One of the two layers of the exit's mark: it sinks and fades while the other one comes.
    struct ExitLayer {
        explicit ExitLayer(views::View& view, std::string_view shade, std::string_view light)
            : multiplied(view, shade), added(view, light) {}
        platform::Sequence Sink() const;

        views::Part<SpriteView> multiplied;
        views::Part<SpriteView> added;
        platform::Sequence running;
    };
    void ShowBorders(const NeighbourFlags& there, const EdgeFlags& edges);
    void ShowDecoration();
    void FillHole(const NeighbourFlags& there, const EdgeFlags& edges);
    void StopExit();

    views::Part<Object> borderGO{*this, "Border"};
    views::Part<Object> cellBodyGO{*this, "Body"};
    views::Part<SpriteView> cellFull{*this, "Full"};
    views::Part<SpriteView> cellTopLeft{*this, "Top Left"};
    views::Part<SpriteView> cellTopRight{*this, "Top Right"};
    views::Part<SpriteView> cellBotLeft{*this, "Bottom Left"};
    views::Part<SpriteView> cellBotRight{*this, "Bottom Right"};
    views::Part<SpriteView> borderTop{*this, "Border Top"};
    views::Part<SpriteView> borderBottom{*this, "Border Bottom"};
    views::Part<SpriteView> borderLeft{*this, "Border Left"};
    views::Part<SpriteView> borderRight{*this, "Border Right"};
    views::Part<SpriteView> decale{*this, "Decoration"};
    views::Part<SpriteView> spawnerSprite{*this, "Spawner"};
    ExitLayer firstExit{*this, "Exit 1", "Exit Light 1"};
    ExitLayer secondExit{*this, "Exit 2", "Exit Light 2"};
    bool decalsEnabled = true;
};

}  // namespace board_view
