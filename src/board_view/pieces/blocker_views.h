#pragma once

#include "board_view/pieces/lives_views.h"
#include "platform/content_names.h"
#include "platform/stage/clip_player.h"

namespace board_view {

class M3NativeBoxView : public HoppingView<M3LivesView> {
public:
    void UpdateLives(int lives) override;
};

// Too heavy to tilt when it lands. A hit that takes no life makes it bounce.
class M3NativeGraniteView : public HoppingView<M3LivesView> {
public:
    void AnimateDamageTo(int lives) override { M3BaseView::AnimateDamageTo(lives); }
    void AnimatePseudoDamage() override { Play(bounceSequence, Bounce); }

protected:
    Hop OwnBounce() const override { return StoneHop; }
};

class M3NativeFireworks : public HoppingView<M3LivesView> {
protected:
    Hop OwnJolt() const override { return JoltWithoutGrowth; }
};

// Held by bolts: it only shakes.
class M3NativeBoxWithBolts : public LayeredView<M3BaseView> {
public:
    void AnimatePseudoDamage() override;

private:
    views::Part<stage::ClipPlayer> animator{*this};
};

// Iron over a piece; it opens link by link.
class M3Chain : public M3BaseView {
public:
    PicturesByLives Sprites;  // from the template

    void SetSortOrder(int order) override;
    void UpdateLives(int lives) override;
    void AnimateDamageTo(int lives) override;
    void AnimateDarklight(Color color, double duration) override;
    void AnimateNoAction() override {}

private:
    views::Part<SpriteView> body{*this, "Body"};
};

class M3Vine : public M3TileableBaseView {
public:
    void SetSortOrder(int order) override;
    void UpdateLives(int lives) override;
    void AnimateNoAction() override {}

private:
    views::Part<SpriteView> body{*this, "Body"};
};

}  // namespace board_view
