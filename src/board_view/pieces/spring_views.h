/*
 * Declares two looks for springs behind the same base contract. One turns a single container and
 * gets its glint from ShinyView. The other builds its motion from small value types: Caps moves a
 * pair of sprites as one, and Pose describes a step of the turn. Its two sequences are members, so
 * that a change of direction, despawning or destruction can stop them.
 */
#pragma once

#include "board_view/pieces/shiny_view.h"
#include "platform/stage/sheet_animator.h"

namespace board_view {

class M3NativeSpringView : public ShinyView<M3BaseSpringView> {
public:
    void OnSpawned() override;
    void SetHor(bool isHor, bool animate) override;

private:
    views::Part<Object> RotateContainer{*this, "Turned"};
};

// The look of sheets: a coil between two caps, of which it has a pair for each way to lie.
class M3SpringView : public M3BaseSpringView {
public:
    void PreshowConfig() override;
    void ChangeSortLayerToBoosterDamaged() override;
    void SetSortOrder(int order) override;
    bool HaveShadow() const override { return true; }
    std::string ShadowSpriteName() const override { return "marble_shadow"_picture; }
    bool HaveSelectionScale() const override { return true; }

    void AnimateIdle(bool fromStart) override;
    // The form without arguments begins at the rest scales, whereas AnimateIdle passes on the
    // choice of its caller.
    void AnimateIdleScale() override { AnimateIdleScale(true); }
    // Starts the stretch at a random point and doesn't set the rest scales first.
    void AnimateIdleAfterDeselection() override { AnimateIdle(false); }
    void ChangeSelection(bool selected) override;
    void AnimateSelectionScale() override;
    void AnimateNormalScale() override;
    void AnimateDestroy(double duration) override;
    void AnimateDarklight(Color color, double duration) override;
    void OnSpawned() override;
    void OnDespawned() override;
    void SetHor(bool isHor, bool animate) override;

protected:
    void Destroyed() override;

private:
    // Borrowed pointers, cheap to copy into callbacks but valid no longer than the view's sprites.
    struct Caps {
        SpriteView* first;
        SpriteView* second;

        void Show(bool shown) const;
        void SetScale(Vector2 scale) const;
        void Insert(platform::Sequence& into, double at, Vector2 scale, double duration, platform::Ease ease) const;
    };
    struct Pose {  // on the way from one rest to the other
        // Seconds from the start of the turn, not from the end of the previous pose.
        double at;
        double duration;
        double angle;
        Vector2 caps;
        Vector2 body;
        // Applies unless a pose names its own; the last step of Turn does, to settle more softly.
        platform::Ease ease = platform::Ease::OutQuad;
    };
    Caps CapsOf(bool hor) const;
    std::vector<SpriteView*> Sprites() const;
    void Rest();
    void Turn();
    void AnimateIdleScale(bool fromStart);
    void RunBodyAnim();
    void StopMotion();

    views::Part<Object> rotateContainer{*this, "Turned"};
    views::Part<SpriteView> body{*this, "Body"};
    views::Part<stage::SheetAnimator> bodyAnim{*this, "Body"};
    views::Part<SpriteView> leftArrow{*this, "Left"};
    views::Part<SpriteView> rightArrow{*this, "Right"};
    views::Part<SpriteView> topArrow{*this, "Top"};
    views::Part<SpriteView> botArrow{*this, "Bottom"};
    platform::Sequence rotSequnce;
    // Loops without end once started, so it runs until killed or replaced.
    platform::Sequence idleScaleSequence;
    // False means standing. The caps on view match it after Rest, but during a turn they lag
    // behind until the change half way.
    bool isHorizontal = false;
};

}  // namespace board_view
