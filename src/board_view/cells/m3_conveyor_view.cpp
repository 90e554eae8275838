/*
 * Turns a belt's direction and neighbours into a picture, an arrow angle and an idle animation.
 * SetDirection has to come before UpdateVisual, which uses the direction for straight squares, and
 * UpdateVisual before AnimateIdle, which uses the corner it found. OnSpawned undoes scale, angle
 * and picture for a view that is used again.
 */
#include "board_view/cells/m3_conveyor_view.h"

#include <stdexcept>

#include "board_view/view_sounds.h"
#include "platform/asked_names.h"

namespace board_view {

using engine::M3Direction;

void M3ConveyorView::SetDirection(M3Direction direction) {
    const auto angle = [&] {
        switch (direction) {
            case M3Direction::Up:
                return -90;
            case M3Direction::Right:
                return 180;
            case M3Direction::Down:
                return 90;
            case M3Direction::Left:
                return 0;
            default:
                throw std::invalid_argument("a belt goes along a row or a column");
        }
    }();
    // Stored after the switch, so a direction that throws leaves the old one in place.
    currentDirection = direction;
    if (directionArrow) directionArrow->SetAngle(angle);
}

void M3ConveyorView::UpdateVisual(const NeighbourFlags& there) {
    // A turn needs exactly one neighbour in each axis: top and right give topRight. An end piece
    // with a single neighbour stays straight.
    const bool isTurn = there.left != there.right && there.top != there.bottom;
    const bool isVertical = currentDirection == M3Direction::Up || currentDirection == M3Direction::Down;
    isCorner = isTurn;
    if (!isTurn)
        Body->SetSprite(isVertical ? vert : hor);
    else if (there.top)
        Body->SetSprite(there.right ? topRight : topLeft);
    else
        Body->SetSprite(there.right ? botRight : botLeft);
}

void M3ConveyorView::AnimateIdle(bool fromStart) {
    M3BaseConveyorView::AnimateIdle(fromStart);
    PlayViewSound("sfx_conveyor_activ"_sound);
    if (!Animator) return;
    // A corner without a corner animation falls back to the forward one.
    if (isCorner && Animator->HasState(CornerAnimName))
        Animator->Replay(CornerAnimName);
    else if (Animator->HasState(ForwardAnimName))
        Animator->Replay(ForwardAnimName);
}

void M3ConveyorView::OnSpawned() {
    M3BaseConveyorView::OnSpawned();
    GetObject().SetScale(1);
    GetObject().SetAngle(0);
    ScaleContainer().SetScale(1);
    Body->SetSprite(Full);
}

}  // namespace board_view
