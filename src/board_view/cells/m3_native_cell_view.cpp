#include "board_view/cells/m3_native_cell_view.h"

namespace board_view {

void M3NativeCellView::UpdateVisual(bool isPlayable, const NeighbourFlags& there, const EdgeFlags&) {
    const bool top = isPlayable && !there.top;
    const bool bottom = isPlayable && !there.bottom;
    Inner.Show(isPlayable);
    Top.Show(top);
    Bottom.Show(bottom);
    Left.Show(isPlayable && !there.left);
    Right.Show(isPlayable && !there.right);
    TopLeft.Show(top && !there.left);
    TopRight.Show(top && !there.right);
    BottomLeft.Show(bottom && !there.left);
    BottomRight.Show(bottom && !there.right);
    innerActive = isPlayable;
}

void M3NativeCellView::UpdateCellBody(std::optional<bool>, std::optional<bool>) { Inner.Show(innerActive); }

void M3NativeCellView::ConfigCellStatic(bool showSpawner, bool spawner, int spawnerLevel, bool portalEnter,
                                        bool portalExit, bool showCustomSpawnElement) {
    const bool isMarked = showSpawner && spawner;
    ShowCustomSpawner(isMarked && spawnerLevel > 0 && showCustomSpawnElement);
    SpawnerObject.Show(isMarked && !(spawnerLevel > 0 && showCustomSpawnElement));
    const std::string* levels[] = {&Spawner, &CustomSpawner1, &CustomSpawner2, &CustomSpawner3};
    if (SpawnerObject.part)
        SpawnerObject.part->SetSprite(
            showCustomSpawnElement && spawnerLevel > 0 ? CustomSpawnerEmpty : *levels[std::clamp(spawnerLevel, 0, 3)]);
    PortalEnter.Show(portalEnter);
    PortalExit.Show(portalExit);
}

void M3NativeCellView::SetSouvenirExitActive(bool active) {
    if (SouvenirExit) SouvenirExit->SetActive(active);
}

void M3NativeCellView::SetEvoBombEffectorActive(bool active, bool animate) {
    if (!EvoBombEffector.part) return;
    SpriteView& effector = *EvoBombEffector.part;
    if (!(active && isDeactivating) && effector.GetObject().IsActiveSelf() == active) return;
    effectorSequence.Kill();
    isDeactivating = false;
    if (!animate) return EvoBombEffector.Show(active);
    const double range = EffectorMaxAlpha - EffectorMinAlpha;
    const double alpha = effector.GetColor().a;
    effectorSequence = {};
    if (active) {
        EvoBombEffector.Show(true);
        Color clear = effector.GetColor();
        clear.a = 0;
        effector.SetColor(clear);
        const double fadeIn = std::max(0.0, EffectorLoopDuration * (EffectorMaxAlpha - alpha) / range);
        effectorSequence.Append(platform::Fade(effector, EffectorMaxAlpha).Over(fadeIn));
        effectorSequence.Append(platform::Fade(effector, EffectorMinAlpha)
                                    .Over(EffectorLoopDuration)
                                    .Loop(platform::Endless, platform::LoopKind::ThereAndBack));
    } else {
        isDeactivating = true;
        effectorSequence.Append(platform::Fade(effector, 0).Over(EffectorLoopDuration * alpha / range));
        effectorSequence.OnComplete([this] {
            EvoBombEffector.Show(false);
            isDeactivating = false;
        });
    }
    effectorSequence.Play();
}

void M3NativeCellView::Pulse(const views::Part<Object>& container, double height, platform::Sequence& slot) {
    if (!container) return;
    slot.Kill();
    slot = {};
    slot.Append(platform::ScaleTo(*container, Vector2{1, height}).Over(0.05));
    slot.Append(platform::ScaleTo(*container, 1).Over(0.2));
    slot.Play();
}

void M3NativeCellView::ShowTeleportOutAnimation() { Pulse(PortalOutScale, 2.5, teleportOutSequence); }

void M3NativeCellView::ShowTeleportInAnimation() { Pulse(PortalInScale, 1.8, teleportInSequence); }

void M3NativeCellView::StopAll() {
    effectorSequence.Kill();
    teleportInSequence.Kill();
    teleportOutSequence.Kill();
    isDeactivating = false;
}

void M3NativeCellView::OnDespawned() {
    StopAll();
    EvoBombEffector.Show(false);
    BaseCellView::OnDespawned();
}

void M3NativeCellView::Destroyed() { StopAll(); }

}  // namespace board_view
