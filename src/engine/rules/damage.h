#pragma once

#include <vector>

#include "engine/rules/m3_damage.h"

namespace engine {

class M3EngineLine;

// Everything that hurts something on the board goes through one queue, ordered by time. A damage cycle takes the
// earliest entry again and again; applying one may queue further ones at their own times.
class Damage {
public:
    explicit Damage(M3EngineLine& owner) : engine(owner) {}

    void AddDamageTo(M3Damage entry, int count = 1);
    void AddRayDamage(double delay, M3Direction direction, Position at, bool createHoney, M3EffectRef effect = nullptr);
    void RunDamageCycle();  // prepares, takes every entry, releases topazes, forgets what belongs to one cycle
    void ResetDamage();
    void Reset();

    bool CanDamageAt(Position at) const;  // not under mist
    bool CanDamageElement(const M3Element* element) const;
    static bool CanElementTakeDamage(const M3Element& element, M3DamageType type);
    void PushElementByDamage(Position source, M3ElementKind bonusKind, M3Element& target, double delay,
                             double multiplier);
    static M3Direction GetDamageDirection(Position source, Position target);

    std::vector<M3Element*> curDamageElements;     // hit by an area or a neighbour in this cycle
    std::vector<M3Element*> decreaseLiveElements;  // lost a life since the shells were last judged
    std::vector<M3CellBlocker*> honeyCreatedThisTurn;
    bool damageFromCross = false;  // the cross booster is being resolved
    double _lastExplosionTiming = 0;

    static constexpr double evoBombAreaDamageDelay = 0.1;
    static constexpr double ufoCellFreeDelay = 1;
    static constexpr double DamageImpulseMult = 0.125;

private:
    void PrepareDamageCycle();
    void DamageElements();

    M3EngineLine& engine;
    std::vector<M3Damage> damagePool;
};

}  // namespace engine
