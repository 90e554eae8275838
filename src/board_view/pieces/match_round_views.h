#pragma once

#include <array>

#include "board_view/clip_player/hand_off_animation_event.h"
#include "board_view/pieces/layered_view.h"
#include "platform/content_names.h"
#include "platform/stage/clip_player.h"

namespace board_view {

// Plates, which matches beside them collect, and ducks, which matches leave alone.

// One of several that leave the board together; a spent one waits for the others.
class M3NativeMatchRound : public LayeredView<M3BaseView> {
public:
    Sounds SoundsOfIt() const override { return {.touch = "Marbles tap"_sound, .damage = "Flower removed"_sound}; }
    void UpdateLives(int lives) override;
    void AnimateDarklight(Color light, double duration) override;

private:
    Color own{};
};

// Has a plate for each life. A lost one may fly to the goals.
class M3NativeMatchRoundWhole : public LayeredView<M3BaseMatchRoundView> {
public:
    Sounds SoundsOfIt() const override { return {.touch = "Marbles tap"_sound, .damage = "Flower removed"_sound}; }
    void PreshowConfig() override;
    void UpdateLives(int lives) override;
    void AnimateDamageTo(int lives) override;
    Vector2 GetActualOffset() const override;
    double GetAnimationLength() const override;

protected:
    void Made() override;

private:
    Object* PlateOf(int lives) const;

    views::Part<Object> objects{*this, "Plates"};
    views::Part<Object> hiddenObject{*this, "Turning"};
    views::Part<stage::ClipPlayer> hiddenAnimator{*this, "Turning"};
    views::Part<HandOffAnimationEvent> animEvents{*this, "Turning"};
    int livesShown = 0;
    platform::Subscription onTurned;
};

// A pool with a duck for each life.
class M3BonusMatchRoundView : public LayeredView<M3BaseView> {
public:
    platform::TemplateName destroyView;  // from the template: the splash of a duck that leaves

    Sounds SoundsOfIt() const override { return {}; }  // the engine plays the ducks' sounds
    void PreshowConfig() override;
    void UpdateLives(int lives) override;

protected:
    void Made() override;
    void Enabled() override;
    void Disabled() override;

private:
    static constexpr std::size_t DuckCount = 4;

    void AnimateDucks();
    void Splash(Object& duck);
    void PlayRipple(SpriteView& ripple, double from, double to, double fading, double growing);

    views::Part<Object> ducks{*this, "Ducks"};
    views::Part<Object> ducksWaters{*this, "Rings"};
    views::Part<Object> poolContainer{*this, "Pool"};
    views::Part<SpriteView> poolRend{*this, "Pool"};
    views::Part<SpriteView> ellipse1{*this, "Ripple 1"};
    views::Part<SpriteView> ellipse2{*this, "Ripple 2"};
    std::array<Vector2, DuckCount> ducksPositions;
    int livesShown = 0;  // 0 at first, so that a new pool shows no loss
    platform::Sequence duckSeq;
};

// Stands on the other squares of a larger piece, so that each has a view.
class M3BonusMatchRoundFillerView : public M3BaseView {};

}  // namespace board_view
