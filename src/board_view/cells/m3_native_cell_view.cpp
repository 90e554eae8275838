/*
 * Shows a square as an inner tile with border pieces that appear where a neighbour is missing, and
 * sets the marks of spawners, portals and exits on it. Made keeps the scale that the template
 * gave, and Setup derives from it both the scale for the board's square size and the stretch of
 * the borders. UpdateVisual then switches sides and corners before it places them, as the placing
 * reads which corners are active.
 */
#include "board_view/cells/m3_native_cell_view.h"

#include <algorithm>

#include "engine/ports/board_config.h"

namespace board_view {

void SpriteCellView::ConfigCellStatic(bool showSpawner, bool spawner, int spawnerLevel, bool portalEnter,
                                      bool portalExit, bool showCustomSpawnElement) {
    const bool isMarked = showSpawner && spawner;
    // Level 0 keeps the plain mark even where custom elements are wanted; the two kinds of mark
    // exclude each other.
    const bool showsPiece = spawnerLevel > 0 && showCustomSpawnElement;
    ShowCustomSpawner(isMarked && showsPiece);
    SpawnerObject->GetObject().SetActive(isMarked && !showsPiece);
    const std::string* marks[] = {&Spawner, &CustomSpawner1, &CustomSpawner2, &CustomSpawner3};
    // The clamp keeps the index inside the four pictures: level 5 gives CustomSpawner3, and -1
    // gives Spawner.
    SpawnerObject->SetSprite(*marks[std::clamp(spawnerLevel, 0, 3)]);
    ShowPortals(portalEnter, portalExit);
}

void SpriteCellView::SetSouvenirExitActive(bool active) {
    if (!SouvenirExit) return;
    SouvenirExit->SetActive(active);
    if (active && SouvenirExitAnimator) SouvenirExitAnimator->Replay("idle");
}

void M3NativeCellView::Made() {
    SpriteCellView::Made();
    // Kept before Setup changes the scale, so that a repeated Setup starts from the template's
    // value and doesn't multiply its own result.
    defaultCellScale = CellObject->Scale();
}

void M3NativeCellView::Setup(const engine::M3Cell&) {
    const Vector2 cell = engine::MatchDependencies::Instance().BoardConfig.CellSize;
    CellObject->SetScale(
        {cell.x / InnerTileSize.x * defaultCellScale.x, cell.y / InnerTileSize.y * defaultCellScale.y});
    // Undoes the template's scale for borders: 0.8 gives a borderScale of 1.25 and, with an inner
    // tile of 1, a borderShift of -0.25.
    borderScale = {1 / defaultCellScale.x, 1 / defaultCellScale.y};
    borderShift = {(1 - borderScale.x) / InnerTileSize.x, (1 - borderScale.y) / InnerTileSize.y};
}

void M3NativeCellView::UpdateVisual(bool isPlayable, const NeighbourFlags& there, const EdgeFlags&) {
    const bool top = isPlayable && !there.top;
    const bool bottom = isPlayable && !there.bottom;
    Top->SetActive(top);
    Bottom->SetActive(bottom);
    Left->SetActive(isPlayable && !there.left);
    Right->SetActive(isPlayable && !there.right);
    TopLeft->SetActive(top && !there.left);
    TopRight->SetActive(top && !there.right);
    BottomLeft->SetActive(bottom && !there.left);
    BottomRight->SetActive(bottom && !there.right);
    // Has to follow the corners above, as it asks whether the lower ones are active.
    StretchSides(there);
    // Stored first, as UpdateCellBody reads it, also when it is called later on its own.
    innerActive = isPlayable;
    UpdateCellBody(std::nullopt, std::nullopt);
    if (Rim) Rim->SetActive(isPlayable && !(there.top && there.bottom && there.left && there.right));
}

void M3NativeCellView::StretchSides(const NeighbourFlags& there) const {
    const auto place = [](Object& side, Vector2 at, Vector2 scale) {
        side.SetPosition(at);
        side.SetScale(scale);
    };
    const auto standing = [&](Object& side, double x, const Object& corner) {
        // A side that ends in a lower corner keeps its own height; without that corner it is
        // stretched and shifted.
        const bool isCorner = corner.IsActiveSelf();
        place(side, {x, isCorner ? 0 : borderShift.y}, {1, isCorner ? 1 : borderScale.y});
    };
    standing(*Left, -1, *BottomLeft);
    standing(*Right, 1, *BottomRight);

    double width = 1;
    double shift = 0;
    if (there.left && there.right) {
        width = borderScale.x;
    } else if (there.left || there.right) {
        // With one neighbour, half the stretch is enough: a borderScale of 1.25 gives a width of
        // 1.125, moved towards that neighbour by half of borderShift.
        width = 1 + (borderScale.x - 1) / 2;
        shift = (there.left ? borderShift.x : -borderShift.x) / 2;
    }
    place(*Top, {shift, 1}, {width, 1});
    place(*Bottom, {shift, -1}, {width, 1});
    // One scale serves both axes, so the larger is taken and neither falls short.
    Inner->SetScale(std::max(borderScale.x, borderScale.y));
}

// Covers and plates don't hide the tile: they lie on it.
void M3NativeCellView::UpdateCellBody(std::optional<bool>, std::optional<bool>) { Inner->SetActive(innerActive); }

}  // namespace board_view
