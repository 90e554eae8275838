#pragma once

#include <vector>

#include "board_view/effects/m3_effect.h"
#include "platform/stage/clip_player.h"
#include "platform/stage/group.h"
#include "platform/tween.h"

namespace board_view {

// An effect whose clips say themselves when they are over: their last marker calls OnAnimatorEffectComplete.
class M3AnimatorEffect : public M3Effect {
public:
    // From the template.
    std::string AnimatorTriggerName = "show";
    std::vector<std::string> reverseRootScaled;  // parts of the root that keep their size whatever its scale

    void Show() override { rootGO->SetActive(true); }
    void OnSpawned() override;
    void OnDespawned() override;
    void AnimatorFinished();  // one of the clips that animationsCount counts

protected:
    void Made() override;
    void CheckAnimationsFinished();

    views::Part<platform::Object> rootGO{*this, "Root"};
    views::Part<stage::ClipPlayer> animator{*this, "Root", views::Missing::IsAllowed};
    int animationsCount = 1;

private:
    views::Operation completed{*this, "OnAnimatorEffectComplete", [this] { AnimatorFinished(); }};
};

// A hand that shows a way over the board.
class M3FingerEffect : public M3AnimatorEffect {
public:
    void Setup(std::vector<platform::Vector2> way, double seconds);
    void Show() override;
    void ResetEffect() override;

private:
    views::Part<stage::Group> group{*this, "Root"};
    std::vector<platform::Vector2> positions;
    double duration = 0;
    platform::Tween running;
};

// A marble's picture, which a clip moves.
class M3UIEffect : public M3AnimatorEffect {
public:
    void SetMarble(std::string_view sprite) { marbleImage->SetSprite(sprite); }
    void Show() override;

private:
    views::Part<stage::SpriteView> marbleImage{*this, "Marble"};
};

}  // namespace board_view
