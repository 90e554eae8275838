#pragma once

#include <functional>
#include <map>

#include "engine/model/special_elements.h"
#include "engine/ports/awesome_word.h"
#include "engine/ports/firefly.h"
#include "engine/ports/m3_effect.h"
#include "engine/ports/visuals/visuals.h"
#include "platform/tween.h"
#include "platform/vector2.h"

namespace engine {

// From arrival on the next firefly may fly; at spark this one lands.
struct FireflyFlight {
    double arrival = 0;
    double spark = 0;
};

// Bonuses that appear, join and go off, and much else that flies and shines.
class BonusVisuals : public virtual Visuals {
public:
    virtual void ShowBonusSpawnEffect(M3Element&, double /*delay*/) {}
    virtual void AnimateBonusSpawn(M3Element&, double /*delay*/) {}
    virtual void LetBonusTremble(M3Element&, double /*duration*/) {}  // then it goes off by itself
    virtual void AnimatePreboosterSpawn(M3Element&, double /*delay*/, bool /*playNow*/ = false) {}
    virtual void ShowPreboosterSpawnEffect(M3Element&) {}
    virtual void PlayShowBonusAnim(M3Element&, std::function<void()> onFinish) { Now(onFinish); }
    virtual void AnimateBombCollapse(double /*delay*/, M3Element&) {}
    virtual platform::Tween CreateElementMerge(M3Element&, Position /*target*/, double /*duration*/) { return {}; }
    virtual platform::Tween CreateBonusMergeSequence(M3Element& /*positionTarget*/, M3Element& /*visualTarget*/,
                                                     const ElementList&, double /*duration*/) {
        return {};
    }
    virtual void CreateAwesomeWordEffect(double /*delay*/, Position, AwesomeWordType /*last*/) {}

    // Springs, the cross and lightnings.
    virtual bool TryAnimateSpringView(M3SpringElement&, double /*turnDelay*/) { return false; }
    virtual void SetSpringViewDirection(double /*delay*/, M3SpringElement&) {}
    virtual M3EffectRef CreateLineEffect(double /*delay*/, M3Element& /*spring*/, M3Direction) { return nullptr; }
    virtual void ShowBoosterCrossEffect(M3Cell&, double /*delay*/, bool /*showCellEffect*/) {}
    // Answers how much later the strike comes because the ray is shown.
    virtual double ShowLightningEffect(M3Element& /*from*/, M3Element& /*to*/, double /*delay*/, bool /*isHorizontal*/,
                                       M3ElementKind /*extra*/) {
        return 0;
    }

    // Kites, rockets and the vacuum.
    virtual double GetKiteFlyDuration(bool isHoney) const { return isHoney ? 1 : 1.2; }
    virtual void ShowKiteEffect(double /*delay*/, Position /*target*/, platform::Vector2 /*from*/, double /*yOffset*/,
                                M3ElementKind /*carried*/) {}
    virtual void AnimateKiteDamage(double /*delay*/, M3Element&, Position /*hit*/, double /*markerDelay*/) {}
    virtual void ClearKiteEffects() {}
    virtual void ShowHoneyPotKiteEffect(double /*delay*/, Position /*target*/, platform::Vector2 /*from*/) {}
    virtual double ShowKeysBunchKeySpawnEffect(double /*delay*/, Position /*target*/, platform::Vector2 /*from*/,
                                               M3Element* /*keysBunch*/) {
        return 0.5;  // how long the key flies
    }
    // onLeft gets the first place outside the screen, at the latest when the flight ends.
    virtual void ActivateRocket(M3Element& /*rocket*/, M3Direction, std::function<void(platform::Vector2)> onLeft,
                                const std::map<double, bool>& /*bushHits*/) {
        if (onLeft) onLeft({});
    }
    virtual void MoveIntoVacuum(M3Element&, double /*delay*/, double /*duration*/) {}  // beside the timeline

    // Fireflies, each known again by its number.
    virtual double CreateFirefly(const Firefly& firefly, platform::Vector2 /*from*/) {
        return firefly.delay;  // when it has appeared
    }
    virtual FireflyFlight MoveFirefly(const Firefly&, Position /*target*/, double /*minDelay*/) { return {}; }
    virtual void ResetFireflies() {}
};

}  // namespace engine
