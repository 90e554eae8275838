#pragma once

#include "engine/model/vocabulary.h"
#include "platform/event.h"
#include "platform/pool.h"
#include "platform/stage/sprite_view.h"
#include "platform/tween.h"
#include "views/view.h"

namespace board_view {

// A piece or a cover that breaks up. It runs by itself; the visualizer puts it back into the pool when it says that it
// is over.
class M3DestroyView : public views::View, public platform::PoolListener {
public:
    static inline platform::Event<M3DestroyView&> On_DestroyAnimationFinished;

    void SetImpulseMove(platform::Vector2 offset, double duration) { impulse = offset, impulseDuration = duration; }
    virtual void SetSortOrder(int) {}
    virtual void SetupElement(engine::M3ElementKind, engine::M3Color) {}
    virtual void SetLives(int) {}  // its look may depend on them
    virtual void SetTintColor(engine::M3Color, stage::Color /*tint*/) {}
    virtual void Play();

    void OnDespawned() override;

protected:
    void Destroyed() override { OnDespawned(); }  // no tween may outlive it
    void AnimCompleted();                         // one of the animations that animationsCount counts
    void CheckAnimationsFinished();
    void DestroyFinished() { On_DestroyAnimationFinished.Raise(*this); }

    int animationsCount = 3;

private:
    views::Operation fromParticles{*this, "DestroyFromParticles", [this] { DestroyFinished(); }};
    platform::Vector2 impulse;
    double impulseDuration = 0;
    platform::Tween impulseTween;
};

}  // namespace board_view
