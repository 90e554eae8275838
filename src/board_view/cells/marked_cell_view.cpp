/*
 * Animates the marks of a square: a bomb's effector that fades in, glows back and forth and fades
 * out, and portals that stretch for a moment. Each has a sequence of its own, killed before a new
 * one takes its place. StopAll ends them on despawning and destruction, and OnSpawned puts back
 * the resting look, as views are used again.
 */
#include "board_view/cells/marked_cell_view.h"

#include <algorithm>

namespace board_view {

void MarkedCellView::SetEvoBombEffectorActive(bool active, bool animate) {
    SpriteView& effector = *EvoBombEffector;
    Object& shown = effector.GetObject();
    // While it fades out the object is still active, so a call to activate it then mustn't count
    // as done already.
    if (!(active && isDeactivating) && shown.IsActiveSelf() == active) return;
    effectorSequence.Kill();
    isDeactivating = false;
    if (!animate) return shown.SetActive(active);
    const double range = EffectorMaxAlpha - EffectorMinAlpha;
    const double alpha = effector.GetColor().a;
    effectorSequence = {};
    if (active) {
        shown.SetActive(true);
        Color clear = effector.GetColor();
        clear.a = 0;
        effector.SetColor(clear);
        // An alpha above the maximum would give a negative time, hence the lower bound of 0.
        const double fadeIn = std::max(0.0, EffectorLoopDuration * (EffectorMaxAlpha - alpha) / range);
        effectorSequence.Append(platform::Fade(effector, EffectorMaxAlpha).Over(fadeIn));
        effectorSequence.Append(platform::Fade(effector, EffectorMinAlpha)
                                    .Over(EffectorLoopDuration)
                                    .Loop(platform::Endless, platform::LoopKind::ThereAndBack));
    } else {
        isDeactivating = true;
        // Keeps the pace of the glow: from 0.7, with a range of 0.4 in 0.25 seconds, it takes
        // 0.4375 seconds.
        effectorSequence.Append(platform::Fade(effector, 0).Over(EffectorLoopDuration * alpha / range));
        effectorSequence.OnComplete([this, &shown] {
            // Hidden at the end of the fade, not before it, or the fade couldn't be seen.
            shown.SetActive(false);
            isDeactivating = false;
        });
    }
    effectorSequence.Play();
}

void MarkedCellView::Pulse(const views::Part<Object>& container, double height, platform::Sequence& slot) {
    if (!container) return;
    // A pulse still running would scale the same container against the new one.
    slot.Kill();
    slot = {};
    slot.Append(platform::ScaleTo(*container, Vector2{1, height}).Over(0.05));
    slot.Append(platform::ScaleTo(*container, 1).Over(0.2));
    slot.Play();
}

void MarkedCellView::ShowTeleportOutAnimation() { Pulse(PortalOutScaleContainer, 2.5, teleportOutSequence); }

void MarkedCellView::ShowTeleportInAnimation() { Pulse(PortalInScaleContainer, 1.8, teleportInSequence); }

void MarkedCellView::StopAll() {
    for (platform::Sequence* running : {&effectorSequence, &teleportInSequence, &teleportOutSequence}) running->Kill();
    isDeactivating = false;
}

void MarkedCellView::OnSpawned() {
    SetEvoBombEffectorActive(false, false);
    // A pulse killed halfway leaves its container stretched, so the scale is put back here.
    for (const views::Part<Object>* stretched : {&PortalOutScaleContainer, &PortalInScaleContainer})
        if (*stretched) (*stretched)->SetScale(1);
}

void MarkedCellView::OnDespawned() {
    StopAll();
    BaseCellView::OnDespawned();
}

}  // namespace board_view
