#pragma once

#include "board_view/cells/base_cell_view.h"
#include "platform/tween.h"

namespace board_view {

// The marks that squares have in every look: what an armed bomb reaches, and portals that stretch as something passes.
class MarkedCellView : public BaseCellView {
public:
    // From the template.
    double EffectorLoopDuration = 0.25;
    double EffectorMaxAlpha = 0.7;
    double EffectorMinAlpha = 0.3;

    void SetEvoBombEffectorActive(bool active, bool animate) override;
    void ShowTeleportOutAnimation() override;
    void ShowTeleportInAnimation() override;
    void OnSpawned() override;
    void OnDespawned() override;

protected:
    void Destroyed() override { StopAll(); }

private:
    void StopAll();
    static void Pulse(const views::Part<Object>& container, double height, platform::Sequence& slot);

    views::Part<SpriteView> EvoBombEffector{*this, "Effector"};
    views::Part<Object> PortalOutScaleContainer{*this, "Portal Out", views::Missing::IsAllowed};
    views::Part<Object> PortalInScaleContainer{*this, "Portal In", views::Missing::IsAllowed};

    platform::Sequence effectorSequence;
    platform::Sequence teleportInSequence;
    platform::Sequence teleportOutSequence;
    bool isDeactivating = false;
};

}  // namespace board_view
