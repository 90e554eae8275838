/*
 * Chooses pictures by name for covers that run together across squares. UpdateVisualMain draws the
 * lowest layer from four quarters, or from one full picture where no edge is open, and on a bare
 * square it draws the inner corners instead. UpdateVusualForOtherLives adds the upper layer of
 * snow and slime on sprites of their own. The names are put together from PrefixForLife, a part
 * for the edge and a suffix for the corner, so each combination that can arise needs a picture of
 * that name.
 */
#include "board_view/cells/m3_cell_blocker_view.h"

namespace board_view {

// A quarter of the square, with the neighbours that meet it there.
struct M3CellBlockerView::Corner {
    const char* suffix;
    // Pointers to members let one loop serve all four corners: the flags are read from the
    // neighbours given, the sprites from the view.
    bool NeighbourFlags::*beside;
    bool NeighbourFlags::*above;  // or below
    bool NeighbourFlags::*across;
    views::Part<SpriteView> M3CellBlockerView::*body;
    views::Part<SpriteView> M3CellBlockerView::*inner;

    static const Corner All[4];
};

const M3CellBlockerView::Corner M3CellBlockerView::Corner::All[4]{
    {"_left-top", &NeighbourFlags::left, &NeighbourFlags::top, &NeighbourFlags::topLeft,
     &M3CellBlockerView::topLeftBody, &M3CellBlockerView::topLeftInner},
    {"_right-top", &NeighbourFlags::right, &NeighbourFlags::top, &NeighbourFlags::topRight,
     &M3CellBlockerView::topRightBody, &M3CellBlockerView::topRightInner},
    {"_left-bot", &NeighbourFlags::left, &NeighbourFlags::bottom, &NeighbourFlags::bottomLeft,
     &M3CellBlockerView::botLeftBody, &M3CellBlockerView::botLeftInner},
    {"_right-bot", &NeighbourFlags::right, &NeighbourFlags::bottom, &NeighbourFlags::bottomRight,
     &M3CellBlockerView::botRightBody, &M3CellBlockerView::botRightInner},
};

// A cover with one life has no number in its name. Snow has two, so life 1 gives "tile_snow-01".
std::string M3CellBlockerView::PrefixForLife(int lives) const {
    const std::string prefix = "tile_" + BaseName();
    return MaxLife() < 2 ? prefix : prefix + "-0" + std::to_string(lives);
}

// Nothing where the surface goes on around the corner.
std::string M3CellBlockerView::PartName(const Corner& corner, int lives, const NeighbourFlags& there) const {
    // A diagonal neighbour alone is enough to join, as the two bare squares between draw inner
    // corners there. With a left neighbour only, the top left quarter of slime with 2 lives
    // becomes "tile_slime-01_hor-border-b_left-top".
    if (there.*corner.across) return {};
    if (there.*corner.above) return there.*corner.beside ? "" : "_ver-border" + VariantBorder(lives);
    return there.*corner.beside ? "_hor-border" + VariantBorder(lives) : "_corner";
}

void M3CellBlockerView::UpdateVisualMain(int lives, const NeighbourFlags& there) {
    const bool isCovered = lives > 0;
    // The base layer uses the pictures of life 1 whatever the count; lives only changes the ending
    // of a straight edge.
    const std::string stem = PrefixForLife(1);
    bool isInside = isCovered;
    for (const Corner& corner : Corner::All) {
        const std::string part = isCovered ? PartName(corner, lives, there) : "";
        SpriteView& body = *(this->*corner.body);
        if (isCovered) body.SetSprite(stem + part + corner.suffix);
        // One quarter with an open edge is enough to rule out the full picture.
        if (!part.empty()) isInside = false;

        SpriteView& inner = *(this->*corner.inner);
        // A bare square fills the corner between two covered neighbours, so that the surface bends
        // around it in a curve.
        const bool isCorner = !isCovered && there.*corner.beside && there.*corner.above;
        inner.GetObject().SetActive(isCorner);
        if (isCorner) inner.SetSprite(stem + "_inner" + corner.suffix);
    }
    fullBody->GetObject().SetActive(isInside);
    // This needs a second pass, because isInside is settled only after all four corners have been
    // looked at.
    for (const Corner& corner : Corner::All) (this->*corner.body)->GetObject().SetActive(isCovered && !isInside);
}

void M3CellBlockerView::SetSortOrder(int order) {
    M3BaseCoverView::SetSortOrder(order);
    fullBody->SetOrder(order);
    for (const Corner& corner : Corner::All)
        for (const auto part : {corner.body, corner.inner}) (this->*part)->SetOrder(order);
}

// The cover takes order, the drift the next one and its diagonal joint the one after, so a snow
// view fills three orders.
void M3SnowView::SetSortOrder(int order) {
    M3CellBlockerView::SetSortOrder(order);
    secondLife->SetOrder(order + 1);
    diagonalInner->SetOrder(order + 2);
}

// A drift joins those to its left and above; the other two join it.
void M3SnowView::UpdateVusualForOtherLives(int lives, bool self, const NeighbourFlags& there) {
    const std::string stem = PrefixForLife(lives);
    secondLife->GetObject().SetActive(self);
    if (self) {
        const char* joint = there.left && there.top ? there.topLeft ? "_diagonal-connection" : "_ver-hor-connection"
                            : there.top             ? "_ver-connection"
                            : there.left            ? "_hor-connection"
                                                    : "";
        secondLife->SetSprite(stem + joint);
    }
    // The corner is left out where both sides beside it are joined, since the drift's own picture
    // covers that case. With both upper diagonals and no sides, the name ends in
    // "_inner-left-right".
    const bool innerLeft = there.topLeft && !(there.left && there.top);
    const bool innerRight = there.topRight && !(there.top && there.right);
    const bool isJoined = self && (innerLeft || innerRight);
    diagonalInner->GetObject().SetActive(isJoined);
    if (isJoined) diagonalInner->SetSprite(stem + "_inner" + (innerLeft ? "-left" : "") + (innerRight ? "-right" : ""));
}

void M3SlimeView::SetSortOrder(int order) {
    M3CellBlockerView::SetSortOrder(order);
    secondLife->SetOrder(order + 1);
}

// The picture is named after the open sides.
void M3SlimeView::UpdateVusualForOtherLives(int lives, bool self, const NeighbourFlags& there) {
    secondLife->GetObject().SetActive(self);
    if (!self) return;
    std::string sprite = PrefixForLife(lives);
    // The first open side is set off by an underscore and later ones by a hyphen: open at the
    // bottom and top gives "tile_slime-02_bot-top", and with no open side the bare prefix remains.
    char before = '_';
    for (const auto& [side, isJoined] :
         {std::pair("bot", there.bottom), {"left", there.left}, {"top", there.top}, {"right", there.right}})
        if (!isJoined) sprite += std::exchange(before, '-') + std::string(side);
    secondLife->SetSprite(sprite);
}

}  // namespace board_view
