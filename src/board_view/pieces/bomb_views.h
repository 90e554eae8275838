#pragma once

#include "board_view/pieces/shiny_view.h"
#include "platform/content_names.h"
#include "platform/stage/sheet_animator.h"

namespace board_view {

class M3SimpleBombView : public ShinyView<M3BaseEvoBombView> {};

// What bombs that show their power share: a slow breath, and a selection that takes its time.
template <typename Shown>
class BreathingBomb : public Shown {
public:
    bool HaveSelectionScale() const override { return true; }
    void AnimateIdle(bool fromStart) override;
    void AnimateIdleAfterDeselection() override { AnimateIdle(false); }
    void ChangeSelection(bool selected) override;
    void AnimateFall() override;
    void OnDespawned() override;

protected:
    void ResetIdleScale() { idleTween.Kill(); }
    void StartIdleScale(bool fromStart);

    views::Part<SpriteView> body{*this, "Body"};

private:
    platform::Sequence idleTween;
};

class M3NativeEvoBombView : public BreathingBomb<ShinyView<M3BaseEvoBombView>> {
public:
    platform::PictureName SpriteLevel1;  // from the template, for the powers 2, 3 and 4
    platform::PictureName SpriteLevel2;
    platform::PictureName SpriteLevel3;

    void SetLvl(int lvl) override;
};

// The bomb of the look of sheets. Its wick burns while it is selected.
class M3EvoBombView : public BreathingBomb<M3BaseEvoBombView> {
public:
    static inline bool IsShineAvailable = true;  // each hint sets it: off for a chain of bombs

    std::vector<std::string> glowColors;  // from the template, for the powers 2, 3 and 4

    void PreshowConfig() override;
    void ChangeSortLayerToBoosterDamaged() override;
    void SetSortOrder(int order) override;
    bool HaveShadow() const override { return true; }
    std::string ShadowSpriteName() const override { return "marble_shadow"_picture; }
    bool HaveIdleAction() const override { return true; }
    bool HaveFallBounce() const override { return true; }
    void AnimateIdle(bool fromStart) override;
    void AnimateIdleAction() override;
    void ForceIdleAction() override;
    void ChangeSelection(bool selected) override;
    void AnimateSelected() override;
    void AnimateFall() override;
    void AnimateDarklight(Color color, double duration) override;
    void OnSpawned() override;
    void SetLvl(int lvl) override;
    void AnimateCollapse() override;

private:
    std::string AnimName() const;
    void ShowWick(bool burns);
    void HideShine();

    views::Part<stage::SheetAnimator> bodyAnim{*this, "Body"};
    views::Part<SpriteView> wick{*this, "Wick"};
    views::Part<stage::SheetAnimator> wickAnim{*this, "Wick"};
    views::Part<SpriteView> glow{*this, "Glow"};
    views::Part<SpriteView> shine{*this, "Shine"};
    views::Part<stage::SheetAnimator> shineAnim{*this, "Shine"};
    int level = 1;
    bool shineIsForced = false;
    bool _isCollapsing = false;
};

}  // namespace board_view
