#pragma once

#include "board_view/view_sounds.h"
#include "engine/model/directions.h"
#include "engine/model/vocabulary.h"
#include "platform/asked_names.h"
#include "platform/event.h"
#include "platform/pool.h"
#include "platform/stage/sprite_view.h"
#include "views/view.h"

namespace board_view {

// A short visual on the board. The visualizer takes it from the pool, places and shows it, and puts it back when it
// says that it is over.
class M3Effect : public views::View, public platform::PoolListener {
public:
    static inline platform::Event<M3Effect&> On_M3EffectAnimationFinished;

    virtual double Duration() const { return duration; }
    virtual void SetDuration(double seconds) { duration = seconds; }
    virtual void SetDirection(engine::M3Direction) {}
    virtual void SetActive(bool) {}  // its visible part
    virtual void Show() {}
    virtual void SetSortOrder(int) {}
    virtual void SetTintColor(engine::M3Color, stage::Color /*tint*/) {}
    virtual void ResetEffect() { resetted = true; }

    void AnimationFinished() {
        if (!resetted) On_M3EffectAnimationFinished.Raise(*this);
    }

    void OnSpawned() override { resetted = false; }
    void OnDespawned() override { ResetEffect(); }

protected:
    void Made() override { ResetEffect(); }
    void Destroyed() override { ResetEffect(); }

    views::Operation brush{*this, "PlayBrushSound", [] { PlayViewSound("Booster dust brush used"_sound); }};

    double StartDelay = 0;
    double EndDelay = 0;

private:
    double duration = 0;
    bool resetted = true;  // until the pool hands it out, nobody is told of its end
};

}  // namespace board_view
