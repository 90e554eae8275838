#pragma once

#include "board_view/pieces/m3_base_view.h"
#include "board_view/pieces/tiled_views.h"
#include "platform/stage/sheet_animator.h"

namespace board_view {

// Tiles of the look of sheets. The names of their pictures are put together from what a tile is and how it is joined.

// Grown with leaves that can rustle.
class M3BushView : public M3TileableBaseView {
public:
    void SetSortOrder(int order) override;
    void UpdateLives(int lives) override;
    void UpdateVisual(int lives, const NeighbourFlags& joined) override;
    void AnimateInteractiveAction() override;
    void OnSpawned() override;
    void OnDespawned() override;

protected:
    void Made() override;
    void ShowShadow(bool isShown, bool isLong);

    views::Part<SpriteView> body{*this, "Body"};

private:
    void StopRustling();

    views::Part<SpriteView> shadow{*this, "Shadow"};
    views::Part<SpriteView> leaves{*this, "Leaves"};
    views::Part<stage::SheetAnimator> interactiveAnim{*this, "Leaves"};
    platform::Subscription onRustled;
};

// Never goes away; a hit only shakes its leaves.
class M3ImmoBushView : public M3BushView {
public:
    void SetSortOrder(int order) override;
    void UpdateVisual(int lives, const NeighbourFlags& joined) override;
    void AnimatePseudoDamage() override { AnimateInteractiveAction(); }

private:
    views::Part<SpriteView> quadPlash{*this, "Middle"};  // where four of them meet
};

// Soil, and what lies on it from the second life on.
class M3GroundView : public M3TileableBaseView {
public:
    Sounds SoundsOfIt() const override { return {.touch = "Marbles tap"_sound, .damage = "ground_destroy"_sound}; }
    void PreshowConfig() override;
    void SetSortOrder(int order) override;
    void UpdateLives(int lives) override;
    void UpdateVisual(int lives, const NeighbourFlags& joined) override;
    void AnimateDestroy(double duration) override;

protected:
    virtual void ShowLives(int lives);

    views::Part<SpriteView> bodyOther{*this, "Other"};

private:
    views::Part<SpriteView> body1{*this, "Body"};
    views::Part<SpriteView> shadow{*this, "Shadow"};
};

class M3GoldGroundView : public M3GroundView {
protected:
    void ShowLives(int lives) override;

private:
    views::Part<stage::SheetAnimator> goldAnim{*this, "Other"};
};

class M3CupcakeView : public M3TileableBaseView {
public:
    void SetSortOrder(int order) override;
    void UpdateLives(int lives) override;
    void UpdateVisual(int lives, const NeighbourFlags& joined) override;

private:
    views::Part<SpriteView> body{*this, "Body"};
    views::Part<SpriteView> cake{*this, "Cake"};
    views::Part<SpriteView> shadow{*this, "Shadow"};
};

}  // namespace board_view
