#pragma once

#include "board_view/clip_player/marble_animator.h"
#include "board_view/pieces/bonus_icon_controller.h"
#include "board_view/pieces/squashed_marble.h"
#include "board_view/pieces/wakey_face.h"

namespace board_view {

// The ordinary coloured piece, moved by the states of a clip player. A selection or a bounce for which its
// template has no state is over at once.
class M3NativeMarbleView : public SquashedMarble {
public:
    virtual std::string_view MarbleName() const { return "unnamed"; }

    void PreshowConfig() override;
    void ChangeLayerToBonusMergeTarget() override;
    bool TryChangeLayerTo(std::string_view layer) override;
    void SetSortOrder(int order) override;

    void AnimateIdle(bool fromStart) override;
    void ChangeSelection(bool selected) override;
    void AnimateSelected() override;
    void AnimateFall() override;
    void AnimateSideBounce(bool left, bool end, bool big) override;
    void AnimateDestroy(double duration) override;
    void AnimateDarklight(Color color, double duration) override;
    void AnimateSpawn(double duration) override;
    void AnimateFade(double alpha, double duration, platform::Ease ease) override;
    void AnimateEmotion(double duration) override;
    void AnimateNoAction() override;

protected:
    bool PlayState(std::string_view name);  // false when the template has none of that name
    void PlayStateUntil(ViewState state, std::string_view name);

    views::Part<SpriteView> marble{*this, "Marble"};
    views::Part<WakeyFace> face{*this, "Face", views::Missing::IsAllowed};
    views::Part<MarbleAnimator> animator{*this, {}, views::Missing::IsAllowed};
};

// The marble of the game: it shows the bonus that a match with it leaves, and the room's object that it carries.
class M3GenericMarbleView : public M3NativeMarbleView {
public:
    Sounds SoundsOfIt() const override;
    void SetRoomObject(bool active, std::string_view sprite) override;
    void ChangeLayerToBonusMergeTarget() override;
    bool TryChangeLayerTo(std::string_view layer) override;
    void SetSortOrder(int order) override;
    void ShowBonusIcon(M3ElementKind bonus, bool isHorizontal) override;
    void AnimateFade(double alpha, double duration, platform::Ease ease) override;
    void AnimateDestroy(double duration) override;

private:
    views::Part<BonusIconController> BonusIcon{*this, "Bonus", views::Missing::IsAllowed};
    views::Part<SpriteView> roomObject{*this, "Room Object", views::Missing::IsAllowed};
};

// A marble whose colour is still to be chosen.
class M3MarbleRandomView : public M3BaseView {
public:
    void SetSortOrder(int order) override;
    void AnimateIdle(bool fromStart) override;

private:
    views::Part<SpriteView> body{*this, "Body"};
};

}  // namespace board_view
