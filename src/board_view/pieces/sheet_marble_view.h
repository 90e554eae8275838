#pragma once

#include "board_view/pieces/bonus_icon_controller.h"
#include "board_view/pieces/squashed_marble.h"
#include "platform/stage/sheet_animator.h"

namespace board_view {

// The marble of the look of sheets. Each colour has a sheet of its own with the same clips.
class M3MarbleView : public SquashedMarble {
public:
    void PreshowConfig() override;
    void SetSortOrder(int order) override;
    void ShowBonusIcon(M3ElementKind bonus, bool isHorizontal) override;
    void AnimateIdle(bool fromStart) override;
    void ChangeSelection(bool selected) override;
    void AnimateSelected() override;
    void AnimateFall() override;
    void AnimateSideBounce(bool left, bool end, bool big) override;
    void AnimateDestroy(double duration) override;
    void AnimateDarklight(Color color, double duration) override;

private:
    void Play(std::string_view clip, int frame = 0);

    views::Part<SpriteView> body{*this, "Body"};
    views::Part<stage::SheetAnimator> bodyAnim{*this, "Body"};
    views::Part<BonusIconController> BonusIcon{*this, "Bonus", views::Missing::IsAllowed};
};

}  // namespace board_view
