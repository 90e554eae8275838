#pragma once

#include <span>
#include <string_view>

#include "engine/model/special_elements.h"
#include "engine/ports/m3_effect.h"
#include "engine/ports/visuals/visuals.h"
#include "platform/vector2.h"

namespace engine {

// Hits, destruction and effects by name.
class DestructionVisuals : public virtual Visuals {
public:
    // At once: the engine calls most of these from its timeline.
    virtual void AnimateDamageForElement(M3Element&, int /*livesBefore, 0 or 1: the last*/, Position,
                                         platform::Vector2 /*position*/, platform::Vector2 /*impulse*/) {}
    virtual void AnimateDamageForElementBlocker(M3Element&, M3ElementBlockerKind, int /*livesBefore*/, Position,
                                                platform::Vector2 /*position*/) {}
    virtual void AnimateDamageForCellBlocker(M3Cell&, M3CellBlockerKind, int /*lives*/, platform::Vector2) {}
    virtual void AnimateDamageForCellDynamicBlocker(Position, M3CellDynamicBlockerKind) {}
    virtual void AnimateGraniteDamage(M3Element&) {}
    virtual void AnimateImmortalBushDamage(M3Element&) {}
    virtual void CreateDestroyAnimationForElement(M3ElementKind, M3Color, int /*lives*/, platform::Vector2,
                                                  int /*sortOrder*/) {}
    virtual void CreateDestroyAnimationForBush(platform::Vector2, int /*sortOrder*/, bool /*isHorizontal*/) {}
    virtual M3EffectRef CreateEffectNamed(std::string_view, platform::Vector2) { return nullptr; }
    virtual void SpawnEffect(std::string_view, Position, M3Color) {}

    // At a time on the timeline.
    virtual void AnimateHoneyDamage(M3Cell&, double /*delay*/) {}
    virtual double AnimateNearDestroyPush(M3Element&, M3ElementKind /*bonus*/, double /*delay*/, M3Direction) {
        return 0;  // how long the piece moves away
    }
    virtual void HideEatenElement(double /*delay*/, M3Element&) {}
    virtual double ShowMistAppearEffect(double /*delay*/, platform::Vector2) { return 0; }  // how long it lasts
    virtual double ShowVineAppearEffect(double /*delay*/, platform::Vector2) { return 0; }
    virtual void ShowMatchAroundEffect(double /*delay*/, M3Element&) {}
    virtual void CellGlowEffect(M3ElementKind, platform::Vector2, double /*delay*/) {}
    virtual double GetShovelDelay(M3DamageType) const { return 0; }
    virtual double ShovelEffect(double delay, M3Element&, M3DamageType) {
        return delay;  // when the shovel begins to swing
    }

    // Whole groups, on the timeline.
    virtual double AnimateDestroyMatchAround(std::span<M3Element* const>, double delay) { return delay; }
    virtual double AnimateDestroyAnimationForCupcakeGroup(M3CupcakeGroup&, double delay) { return delay; }
    virtual void CreateDestroyAnimationForMoldGroup(M3MoldGroup&, double /*delay*/) {}
};

}  // namespace engine
