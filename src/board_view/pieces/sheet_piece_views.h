/*
 * Declares board pieces drawn from sheets as sets of overrides on a shared base view. Box, granite
 * and fireworks build on HoppingView and take their bounces and jolts from it, while the other
 * pieces derive from M3BaseView directly. Each view reaches its sprites and animators through
 * parts bound by name to objects below it. Questions about the shadow are answered inline with
 * constants, and a class that doesn't override them keeps the answer of its base.
 */
#pragma once

#include "board_view/pieces/hopping_view.h"
#include "platform/stage/sheet_animator.h"

namespace board_view {

// Pieces of the look of sheets that don't join their neighbours.

class M3BoxView : public HoppingView<M3BaseView> {
public:
    void ChangeSortLayerToBoosterDamaged() override;
    void SetSortOrder(int order) override;
    void UpdateLives(int lives) override;
    bool HaveShadow() const override { return true; }
    std::string ShadowSpriteName() const override { return "box-shadow"_picture; }
    Vector2 ShadowPosition() const override { return AllAround; }

private:
    views::Part<SpriteView> body{*this, "Body"};
    // Bound to the same name as body, so sprite and animator are looked up on one object. Whoever
    // renames that object must change both.
    views::Part<stage::SheetAnimator> bodyAnim{*this, "Body"};
};

class M3GraniteView : public HoppingView<M3BaseView> {
public:
    void ChangeSortLayerToBoosterDamaged() override;
    void SetSortOrder(int order) override;
    void UpdateLives(int lives) override;
    bool HaveShadow() const override { return true; }
    std::string ShadowSpriteName() const override { return "granite_shadow"_picture; }
    Vector2 ShadowPosition() const override { return AllAround; }
    // Goes straight to M3BaseView, past any version that HoppingView has, so granite takes damage
    // without the hopping base's own handling.
    void AnimateDamageTo(int lives) override { M3BaseView::AnimateDamageTo(lives); }
    void AnimatePseudoDamage() override { Play(bounceSequence, Bounce); }

protected:
    Hop OwnBounce() const override { return StoneHop; }

private:
    views::Part<SpriteView> body{*this, "Body"};
};

// A box with a rocket for each life.
class M3FireworksView : public HoppingView<M3BaseView> {
public:
    void ChangeSortLayerToBoosterDamaged() override;
    void SetSortOrder(int order) override;
    void UpdateLives(int lives) override;
    bool HaveShadow() const override { return true; }
    std::string ShadowSpriteName() const override { return "box-shadow"_picture; }
    Vector2 ShadowPosition() const override { return AllAround; }

protected:
    Hop OwnJolt() const override { return JoltWithoutGrowth; }

private:
    // Gathers the body and the rockets so that a change to the whole piece can be one loop, with
    // the body first. These are plain pointers to parts of this view, so the array must not
    // outlive it.
    std::array<SpriteView*, 4> Sprites() const { return {&*body, &*rocket1, &*rocket2, &*rocket3}; }

    views::Part<SpriteView> body{*this, "Body"};
    views::Part<SpriteView> rocket1{*this, "Rocket 1"};
    views::Part<SpriteView> rocket2{*this, "Rocket 2"};
    views::Part<SpriteView> rocket3{*this, "Rocket 3"};
};

class M3NoPlaceView : public M3BaseView {
public:
    void SetSortOrder(int order) override;
    void AnimateIdle(bool fromStart) override;

private:
    views::Part<SpriteView> body{*this, "Body"};
};

class M3SouvenirView : public M3BaseView {
public:
    void PreshowConfig() override;
    void SetSortOrder(int order) override;
    bool HaveShadow() const override { return true; }
    std::string ShadowSpriteName() const override { return "marble_shadow"_picture; }
    bool HaveFallBounce() const override { return true; }
    void AnimateIdle(bool fromStart) override;
    void AnimateFall() override;
    void AnimateDarklight(Color color, double duration) override;

private:
    void PlayIdleAnim();

    views::Part<SpriteView> body{*this, "Body"};
    views::Part<stage::SheetAnimator> bodyAnim{*this, "Body"};
};

class M3LadybugView : public M3BaseView {
public:
    void SetSortOrder(int order) override;
    void UpdateLives(int lives) override;
    void AnimateIdle(bool fromStart) override;
    void AnimateDestroy(double duration) override;

protected:
    void AnimationCompleted(ViewState state) override;

private:
    views::Part<SpriteView> body{*this, "Body"};
    views::Part<stage::SheetAnimator> bodyAnim{*this, "Body"};
    // This value holds when the view is constructed. A view that is shown again keeps the last
    // name written here until something sets it back.
    std::string curName = "ladybug_1";
};

}  // namespace board_view
