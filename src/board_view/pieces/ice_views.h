#pragma once

#include "board_view/config/picture_of.h"
#include "board_view/pieces/hopping_view.h"
#include "board_view/pieces/tiled_views.h"
#include "platform/stage/sheet_animator.h"

namespace board_view {

// How all ice lands: a bounce that runs already isn't cut short.
template <typename Contract>
class IcyView : public HoppingView<Contract> {
public:
    void AnimateFallBounce(Vector2, double) override { this->AnimateInteractiveAction(); }
};

// Lies over a piece, which it hides and shows frozen behind its front.
class M3NativeIce : public IcyView<M3BaseIceView> {
public:
    PicturesByLives FrontSprites;  // from the template
    PicturesByLives BackSprites;   // of ice with nothing in it

    bool HidesElemViewOnBlockerStage() const override { return true; }
    void SetElement(const engine::M3Element& element) override;
    void TurnTo(bool isHorizontal) override;
    void SetTintColor(M3Color color, Color tint) override;
    void PreshowConfig() override;
    void SetSortOrder(int order) override;
    void UpdateLives(int lives) override;
    void AnimateDamageTo(int lives) override;
    void AnimateDarklight(Color color, double duration) override;
    void OnDespawned() override;

private:
    views::Part<SpriteView> back{*this, "Back"};
    views::Part<SpriteView> frozen{*this, "Element"};
    views::Part<SpriteView> front{*this, "Front"};
};

// What a block of ice and ice over a piece share: a back, and a front with clips of its own. Contract is the base that
// the board asks for.
template <typename Contract>
class SheetIceView : public IcyView<Contract> {
public:
    bool HaveShadow() const override { return true; }
    std::string ShadowSpriteName() const override { return "box-shadow"_picture; }
    Vector2 ShadowPosition() const override { return M3BaseView::AllAround; }
    void SetSortOrder(int order) override;
    void UpdateLives(int lives) override;
    void AnimateDamageTo(int lives) override;
    void OnSpawned() override;

private:
    views::Part<SpriteView> back{*this, "Back"};
    views::Part<SpriteView> front{*this, "Front"};
    views::Part<stage::SheetAnimator> frontAnimator{*this, "Front"};
};

// A block of ice with nothing in it.
class M3IceCubeView : public SheetIceView<M3BaseView> {
public:
    Sounds SoundsOfIt() const override { return {.touch = "Marbles tap"_sound, .damage = "ice_destroy"_sound}; }
};

class M3IceView : public SheetIceView<M3BaseIceView> {
public:
    bool HidesElemViewOnBlockerStage() const override { return true; }
    void SetElement(const engine::M3Element& element) override;
    void TurnTo(bool isHorizontal) override;
    void PreshowConfig() override;
    void SetSortOrder(int order) override;
    void AnimateDarklight(Color color, double duration) override;

private:
    void SetElemAnimName(std::string_view name) { elem->SetSprite(name); }

    views::Part<SpriteView> elem{*this, "Element"};
};

}  // namespace board_view
