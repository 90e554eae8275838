#pragma once

#include <span>

#include "board_view/pieces/tiled_views.h"
#include "platform/content_names.h"
#include "platform/ordered_map.h"

namespace board_view {

// One half of a heart, or a piece of the way that joins the halves.
class M3HalfHearthView : public M3BaseHeartView {
public:
    platform::OrderedMap<std::string, platform::PictureName>
        Sprites;  // from the template: "heart_left", "heart_line" and so on
    platform::PictureName leftLamp;
    platform::PictureName rightLamp;

    void PreshowConfig() override;
    void SetSortOrder(int order) override;
    void AnimateIdle(bool fromStart) override;
    void AnimateInteractiveAction() override;
    void AnimateDarklight(Color color, double duration) override;
    void OnDespawned() override;

    void SetViewAsHeart(bool isHead) override;
    void SetViewAlignment(engine::M3WallLikeAlignment alignment) override;
    void AnimateHeartWayFade(double duration, bool isAppearing) override;
    void AnimateHeartHighlight(double in, double out) override;
    void AnimateSwap(engine::M3Direction direction) override;
    void AnimateDamage(engine::M3Direction direction) override;
    void AnimateConnectDynamic(engine::M3Direction direction, bool isHead) override;
    void AnimateConnectStatic(bool isHead) override;

    // A moment in the squeezing and stretching of the body. What takes no time is left as it is.
    struct Pose {
        double at;
        Vector2 place;
        double moving;
        Vector2 size;
        double scaling;
        platform::Ease ease = platform::Ease::InOutSine;  // of the move
    };

protected:
    void Destroyed() override;

private:
    void Show(const std::string& clip);
    void Play(std::span<const Pose> poses, Vector2 turned = {1, 1}, double speed = 1);
    void ResetBounceSequence();

    views::Part<Object> body{*this, "Body"};
    views::Part<SpriteView> picture{*this, "Picture"};
    views::Part<SpriteView> highlightBody{*this, "Highlight", views::Missing::IsAllowed};
    views::Part<SpriteView> lampRenderer{*this, "Lamp", views::Missing::IsAllowed};
    platform::Sequence bounceSequence;
};

}  // namespace board_view
