/*
 * Declares the view of a marble built from eight sprites, four of which carry the changing colour.
 * The overrides answer the board's questions and requests, while the private helpers gather the
 * parts into arrays, so that the colour layers, or the whole marble, can be handled in one loop.
 * The colour is a function of time, and a single tween member belongs to the recolouring.
 */
#pragma once

#include <array>

#include "board_view/pieces/m3_base_view.h"
#include "platform/stage/sheet_animator.h"

namespace board_view {

// A marble that changes its colour all the time. Four layers go round one palette, each ahead of the one below, so that
// the colours ripple over it.
class M3ChameleonView : public M3BaseView {
public:
    Sounds SoundsOfIt() const override { return {.touch = "Marbles tap"_sound, .damage = "Marbles destroyed"_sound}; }
    void PreshowConfig() override;
    void SetSortOrder(int order) override;
    bool HaveShadow() const override { return true; }
    std::string ShadowSpriteName() const override { return "marble_shadow"_picture; }
    bool HaveEmotions() const override { return true; }
    std::string RandomEmotionName() const override { return "emotion_z"; }
    bool HaveSelectionScale() const override { return true; }
    bool HaveFallBounce() const override { return true; }
    bool HaveSlideRotation() const override { return true; }

    void AnimateIdle(bool fromStart) override;
    void ChangeSelection(bool selected) override;
    void AnimateSelected() override;
    void AnimateFall() override;
    void AnimateSideBounce(bool left, bool end, bool big) override;
    void AnimateDestroy(double duration) override;
    void AnimateDarklight(Color color, double duration) override;
    void OnDespawned() override;

    // Static and public, so the colour of a given moment can be had without a marble at hand.
    static Color ColorizedAtTime(double time);

protected:
    void Destroyed() override;

private:
    // Must equal the number of colorLayer parts below, as it sizes the array of ColoredSprites.
    // AllSprites counts these four and the four other parts, so a new layer changes both sizes.
    static constexpr std::size_t ColorLayerCount = 4;

    void PlayAllLayersAnimation(const std::string& animationName);
    void RunColorTween(double startTime);
    std::array<SpriteView*, ColorLayerCount> ColoredSprites() const;
    std::array<SpriteView*, 8> AllSprites() const;  // back to front

    views::Part<SpriteView> osnova{*this, "Osnova"};
    views::Part<SpriteView> colorLayer1{*this, "Color 1"};
    views::Part<SpriteView> colorLayer2{*this, "Color 2"};
    views::Part<SpriteView> colorLayer3{*this, "Color 3"};
    views::Part<SpriteView> colorLayer4{*this, "Color 4"};
    views::Part<SpriteView> detali{*this, "Detali"};
    views::Part<SpriteView> darklight{*this, "Darklight"};
    views::Part<SpriteView> svet{*this, "Svet"};
    platform::Tween colorizeSeq;
};

}  // namespace board_view
