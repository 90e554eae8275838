#pragma once

#include <functional>

#include "meta/level/hud/snooze.h"
#include "platform/stage/particles.h"
#include "platform/stage/sprite_view.h"
#include "platform/tween.h"
#include "views/view.h"

namespace meta {

using platform::Object;

// The mascot's suitcase beside the board. Bonuses throw presents into it until it is full.
class PomexyChest : public views::View {
public:
    void CheckPomexyObject();  // whether it belongs to this level, or even comes with it
    void ShowFlyingPomexy();   // it comes, when it does
    bool IsComing() const { return isComing; }

    void AnimatePomexyProgress();  // a present has arrived
    void PomexyBounce();
    Object& Button() const { return *pomexyBtn; }

protected:
    void Destroyed() override;

private:
    void SetPomexyProgress();
    void PomexyLoopBaunce();
    static void OnPomexyClicked();

    views::Part<> pomexyBtn{*this, "Suitcase"};
    views::Part<stage::SpriteView> pomexySlider{*this, "Fill"};
    views::Part<stage::SpriteView> pomexyAddSlider{*this, "Light Fill"};
    views::Part<stage::Particles> pomexyParticles{*this, "Sparkles"};
    views::Part<Snooze> snooze{*this, "Snooze"};
    views::Operation click{*this, "OnPomexyClicked", [] { OnPomexyClicked(); }};

    platform::Tween _pomexyProgressSeq, _pomexyBounceSeq, _pomexyAlwaysBounceSeq;
    bool needToShowPomexy = false;
    bool isComing = false;
};

}  // namespace meta
