#pragma once

#include "board_view/clip_player/element_animator.h"
#include "board_view/pieces/bonus_icon_controller.h"
#include "board_view/pieces/m3_base_view.h"

namespace board_view {

// The ordinary coloured piece, moved by the states of a clip player. A state that its template lacks is over at once.
class M3NativeMarbleView : public M3BaseView {
public:
    void PreshowConfig() override;
    void ChangeLayerToBonusMergeTarget() override;
    bool TryChangeLayerTo(std::string_view layer) override;
    void SetSortOrder(int order) override;
    bool HaveShadow() const override { return true; }
    std::string ShadowSpriteName() const override { return "marble_shadow"; }
    Vector2 ShadowPosition() const override { return {0, -0.08}; }
    bool HaveEmotions() const override { return true; }
    std::string RandomEmotionName() const override { return "emotion_z"; }
    bool HaveSelectionScale() const override { return true; }
    bool HaveFallBounce() const override { return true; }
    bool HaveSlideRotation() const override { return true; }

    void AnimateIdle(bool fromStart) override;
    void ChangeSelection(bool selected) override;
    void AnimateSelected() override;
    void AnimateSelectionScale() override;
    void AnimateNormalScale() override;
    void AnimateFall() override;
    void AnimateSideBounce(bool left, bool end, bool big) override;
    void AnimateDestroy(double duration) override;
    void AnimateDarklight(Color color, double duration) override;
    void AnimateSpawn(double duration) override;
    void AnimateFade(double alpha, double duration, platform::Ease ease) override;

protected:
    bool PlayState(std::string_view name);  // false when the template has none of that name
    double TimeLeftOf(std::string_view name) const;

    views::Part<SpriteView> marble{*this, "Marble"};
    views::Part<ElementAnimator> animator{*this, {}, views::Missing::IsAllowed};
};

// The marble of the game: it shows the bonus that a match with it leaves, and what of the room it carries.
class M3GenericMarbleView : public M3NativeMarbleView {
public:
    void SetRoomObject(bool active, std::string_view sprite) override;
    bool TryChangeLayerTo(std::string_view layer) override;
    void SetSortOrder(int order) override;
    void ShowBonusIcon(M3ElementKind bonus, bool isHorizontal) override;
    void PlaySFX(engine::ViewSound sound) override;

private:
    views::Part<BonusIconController> BonusIcon{*this, "Bonus", views::Missing::IsAllowed};
    views::Part<SpriteView> roomObject{*this, "Room Object", views::Missing::IsAllowed};
};

}  // namespace board_view
