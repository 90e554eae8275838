/*
 * Declares the view that stands beside the board as a guest of the level. The level calls
 * OnLevelStarted, Come and Catch, while the private methods keep the bars, the particles and three
 * tweens in step with the scores.
 */
#pragma once

#include <functional>

#include "meta/ports/level_guest.h"
#include "meta/windows/rewards/snooze.h"
#include "platform/stage/particles.h"
#include "platform/stage/sprite_view.h"
#include "platform/tween.h"
#include "views/view.h"

namespace meta {

using platform::Object;

// The mascot's suitcase beside the board. Bonuses throw presents into it until it is full.
class PomexyChest : public views::View, public LevelGuest {
public:
    void OnLevelStarted() override;
    void Come() override;
    bool IsComing() const override { return isComing; }
    // Returns false when the thrown kind brings no scores, and then onCaught isn't called.
    bool Catch(engine::M3ElementKind thrown, platform::Vector2 from, Object& flights,
               const std::function<void()>& onCaught) override;

protected:
    void Destroyed() override;

private:
    void SetPomexyProgress();
    void AnimatePomexyProgress();  // a present has arrived
    void PomexyBounce();
    void PomexyLoopBaunce();
    static void OnPomexyClicked();

    views::Part<> pomexyBtn{*this, "Suitcase"};
    views::Part<stage::SpriteView> pomexySlider{*this, "Fill"};
    // Lies transparent except while a new present fills the suitcase.
    views::Part<stage::SpriteView> pomexyAddSlider{*this, "Light Fill"};
    views::Part<stage::Particles> pomexyParticles{*this, "Sparkles"};
    views::Part<Snooze> snooze{*this, "Snooze"};
    views::Operation click{*this, "OnPomexyClicked", [] { OnPomexyClicked(); }};

    platform::Tween _pomexyProgressSeq, _pomexyBounceSeq, _pomexyAlwaysBounceSeq;
    // Set by OnLevelStarted and cleared by Come, which does nothing without it.
    bool needToShowPomexy = false;
    // True from the start of the flight until the suitcase lands.
    bool isComing = false;
};

void AddMascot();

}  // namespace meta
