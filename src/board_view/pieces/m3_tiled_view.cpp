/*
 * Picks the letters for a tile's body and upper corners from its joined neighbours and asks the
 * delegate for the sprite that belongs to each letter. A null letter switches a sprite off, which
 * is how unused corners and absent tiles disappear. The delegate must be set before the first
 * update.
 */
#include "board_view/pieces/m3_tiled_view.h"

namespace board_view {

void M3TiledView::Show(stage::SpriteView& sprite, const char* letter, int sortOrder) {
    sprite.GetObject().SetActive(letter != nullptr);
    if (!letter) return;
    sprite.SetSprite(tileDelegate->TileName(*this, letter));
    sprite.SetOrder(sortOrder);
}

void M3TiledView::UpdateDynamicVisual(bool self, const NeighbourFlags& joined, int sortOrder) {
    const bool touches = tileDelegate->HaveDiagonalConnectors(*this);
    const char* body = joined.left && joined.top ? (joined.topLeft ? "D2" : "D1")
                       : joined.left             ? "C"
                       : joined.top              ? "B"
                                                 : "A";
    const char* left = nullptr;
    const char* right = nullptr;
    // With left and top both joined, D1 or D2 already settles this corner. Joined to the left and
    // top left only, the tile gets body C and corner E.
    if (joined.topLeft && !(joined.left && joined.top))
        left = joined.left ? "E" : joined.top ? "G" : touches ? "I" : nullptr;
    if (joined.topRight && !joined.right) right = joined.top ? "F" : touches ? "H" : nullptr;
    Show(*bodySprite, self ? body : nullptr, sortOrder);
    if (topLeftSprite) Show(*topLeftSprite, self ? left : nullptr, sortOrder);
    if (topRightSprite) Show(*topRightSprite, self ? right : nullptr, sortOrder);
}

void M3TiledView::SetColor(stage::Color color) {
    bodySprite->SetColor(color);
    if (topLeftSprite) topLeftSprite->SetColor(color);
    if (topRightSprite) topRightSprite->SetColor(color);
}

}  // namespace board_view
