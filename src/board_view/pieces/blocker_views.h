#pragma once

#include "board_view/pieces/tiled_views.h"
#include "platform/ordered_map.h"

namespace board_view {

// Stands in the way and takes more than one hit: it jolts when it is hurt, and bounces when it lands or is tapped.
class M3BlockerPieceView : public M3BaseView {
public:
    platform::OrderedMap<int, std::string> Sprites;  // of the template, by lives

    void SetSortOrder(int order) override;
    void ChangeSortLayerToBoosterDamaged() override;
    void UpdateLives(int lives) override;
    void AnimateInteractiveAction() override;
    void AnimateDamageTo(int lives) override;
    void AnimateFall() override;
    void AnimateFallBounce(Vector2 scale, double duration) override;
    void AnimateDarklight(Color color, double duration) override;
    void OnDespawned() override;

protected:
    void Destroyed() override;

    struct Hop {
        double least = 0.15;
        double most = 0.2;
        double tilt = 2;       // degrees at the top
        bool isDouble = true;  // it comes up a second time, lower
    };
    virtual Hop FallHop() const { return {}; }
    virtual bool PulsesWhenHurt() const { return true; }
    void PlayHop(const Hop& hop, platform::Sequence& slot, double pulse = 0);
    const std::string& SpriteFor(int lives) const;

    views::Part<SpriteView> body{*this, "Body"};
    platform::Sequence damageSequence;
    platform::Sequence bounceSequence;
};

class M3NativeBoxView : public M3BlockerPieceView {};

class M3NativeGraniteView : public M3BlockerPieceView {
public:
    void UpdateLives(int lives) override { body->SetSprite(SpriteFor(lives)); }
    void AnimateDamageTo(int lives) override { M3BaseView::AnimateDamageTo(lives); }
    void AnimatePseudoDamage() override { PlayHop({}, bounceSequence); }

protected:
    Hop FallHop() const override { return {.least = 0.1, .most = 0.2, .tilt = 0, .isDouble = false}; }
};

class M3NativeFireworks : public M3BlockerPieceView {
public:
    void UpdateLives(int lives) override { body->SetSprite(SpriteFor(lives)); }

protected:
    bool PulsesWhenHurt() const override { return false; }
};

// Held by bolts: it only shakes.
class M3NativeBoxWithBolts : public M3BaseView {
public:
    void SetSortOrder(int order) override;
    void AnimatePseudoDamage() override;

private:
    views::Part<SpriteView> boxRenderer{*this, "Body"};
    platform::Tween shake;
};

// Lies over a piece, which it shows frozen between its back and its front.
class M3NativeIce : public M3BaseIceView {
public:
    platform::OrderedMap<int, std::string> FrontSprites;  // of the template, by lives
    platform::OrderedMap<int, std::string> BackSprites;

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
    platform::Sequence damageSequence;
};

}  // namespace board_view
