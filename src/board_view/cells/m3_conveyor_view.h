/*
 * Holds what a belt square needs to draw itself: pictures filled from outside, names of its
 * animations, and the direction and corner flag that its methods pass on to each other between
 * calls.
 */
#pragma once

#include <string>

#include "board_view/cells/m3_base_conveyor_view.h"
#include "board_view/clip_player/element_animator.h"
#include "platform/content_names.h"

namespace board_view {

// A square of a belt: straight, or a corner where the belt turns.
class M3ConveyorView : public M3BaseConveyorView {
public:
    // Public, because the table of JSON members takes pointers to these from outside the class.
    platform::PictureName Full;  // from the template, like the other pictures
    platform::PictureName hor;
    platform::PictureName vert;
    platform::PictureName topLeft;
    platform::PictureName topRight;
    platform::PictureName botLeft;
    platform::PictureName botRight;
    std::string ForwardAnimName = "forward";
    std::string CornerAnimName = "corner";

    void SetDirection(engine::M3Direction direction) override;
    void UpdateVisual(const NeighbourFlags& neighbours) override;
    void AnimateIdle(bool fromStart) override;
    void OnSpawned() override;

private:
    views::Part<SpriteView> Body{*this, "Body"};
    // Belts without an arrow are allowed, so this is tested before use.
    views::Part<Object> directionArrow{*this, "Arrow", views::Missing::IsAllowed};
    views::Part<ElementAnimator> Animator{*this, {}, views::Missing::IsAllowed};
    engine::M3Direction currentDirection = engine::M3Direction::None;
    // Written by UpdateVisual and read by AnimateIdle.
    bool isCorner = false;
};

}  // namespace board_view
