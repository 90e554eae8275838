#pragma once

#include "board_view/destroy/m3_destroy_view.h"
#include "board_view/effects/particle_list.h"
#include "board_view/pieces/sprite_list.h"
#include "platform/content_names.h"
#include "platform/stage/clip_player.h"

namespace board_view {

// Nothing but clouds of particles; over when the last of them is.
class M3ParticleDestroyView : public M3DestroyView {
public:
    void SetSortOrder(int order) override { pSystems.SetOrder(order); }
    void Play() override;
    void OnDespawned() override;

protected:
    void Made() override;

private:
    ParticleList pSystems;
    std::vector<platform::Subscription> ends;
};

// Its clip says itself when it is over.
class M3AnimatorDestroyView : public M3DestroyView {
public:
    std::string AnimatorTriggerName = "destroy";  // the clip player's state

    void Play() override;
    void OnDespawned() override;

private:
    views::Part<stage::ClipPlayer> animator{*this};
    views::Operation finished{*this, "AnimatorFinished", [this] { AnimCompleted(); }};
};

// The cap of a pot flies off.
class M3HoneyPotCapDestroyView : public M3DestroyView {
public:
    void SetSortOrder(int order) override { cap->SetOrder(order); }
    void Play() override;
    void OnSpawned() override;
    void OnDespawned() override;

private:
    views::Part<stage::SpriteView> cap{*this, "Cap"};
    platform::Tween flight;
};

// A pool that runs dry, in the middle of a splash.
class M3BonusMatchRoundDestroyView : public M3DestroyView {
public:
    platform::TemplateName poolDestroyView;  // from the template: the splash

    void SetSortOrder(int order) override { puddleRend->SetOrder(order); }
    void Play() override;
    void OnDespawned() override;

private:
    views::Part<stage::SpriteView> puddleRend{*this, "Puddle"};
    platform::Spawned<M3DestroyView> splash;
    platform::Tween drying;
};

}  // namespace board_view
