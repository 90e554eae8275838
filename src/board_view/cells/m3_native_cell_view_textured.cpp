/*
 * Draws a square from four quarters, picking the outline of each by the two squares beside it and
 * the one diagonal to it. A square that isn't playable shows inside corners where playable ones
 * meet around it. UpdateVisual stores whether the square is filled, but the body itself changes in
 * UpdateCellBody, which has to be called afterwards.
 */
#include "board_view/cells/m3_native_cell_view_textured.h"

namespace board_view {

void M3NativeCellViewTextured::Draw(const Quarter& quarter, const std::string& outline, bool isOuterCorner) const {
    quarter.renderer->SetSprite(outline);
    quarter.chessRenderer->SetSprite(isOuterCorner ? chessBGCorner : chessBG);
    quarter.fillRenderer->SetSprite(isOuterCorner ? fillRoundedSprite : fillSprite);
}

void M3NativeCellViewTextured::UpdateVisual(bool isPlayable, const NeighbourFlags& there, const EdgeFlags&) {
    innerActive = isPlayable;
    if (!isPlayable) {
        const std::string none;
        // A hole has an inside corner where both squares next to that quarter are there; the
        // diagonal one isn't asked.
        leftTop.renderer->SetSprite(there.left && there.top ? insideLeftUp : none);
        rightTop.renderer->SetSprite(there.right && there.top ? insideRightUp : none);
        rightBot.renderer->SetSprite(there.right && there.bottom ? insideRightDown : none);
        leftBot.renderer->SetSprite(there.left && there.bottom ? insideLeftDown : none);
        return;
    }
    // The first of the two outlines runs on up or down, the second to the side; some corners leave them to a neighbour.
    const auto draw = [this](const Quarter& quarter, bool beside, bool above, bool across, const std::string& corner,
                             const std::string& standing, const std::string& lying) {
        // For the lower quarters, "above" is the square below. With a diagonal neighbour none of
        // the three cases holds, so the quarter gets no outline and the plain fill.
        const bool isOuterCorner = !beside && !above && !across;
        const bool isStanding = above && !beside && !across;
        const bool isLying = beside && !above && !across;
        Draw(quarter, isOuterCorner ? corner : isLying ? lying : isStanding ? standing : std::string(), isOuterCorner);
    };
    // No lying outline here: the left neighbour draws that edge with its right top quarter, which
    // sees the same three squares.
    draw(leftTop, there.left, there.top, there.topLeft, outLeftUp, outVertLeftUp, {});
    draw(rightTop, there.right, there.top, there.topRight, outRightUp, outVertRightUp, outHorRightUp);
    draw(rightBot, there.right, there.bottom, there.bottomRight, outRightDown, {}, outHorRightDown);
    draw(leftBot, there.left, there.bottom, there.bottomLeft, outLeftDown, {}, {});
}

// Switches what fills the square, but not the outlines, as holes show inside corners with them.
void M3NativeCellViewTextured::UpdateCellBody(std::optional<bool>, std::optional<bool> emptyDynamicBlocker) {
    CellObject->SetActive(innerActive && !TopazView());
    // Without a value the blocker's view stays as it is; it is cleared on true alone.
    if (emptyDynamicBlocker.value_or(false)) SetDynamicBlockerView({}, 0);
}

}  // namespace board_view
