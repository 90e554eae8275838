#pragma once

#include <algorithm>
#include <vector>

#include "engine/board/m3_damage.h"
#include "engine/board/room.h"
#include "engine/rules/hits.h"
#include "platform/vector2.h"

namespace engine {

struct RuleRooms;

// Hits wait in one queue, ordered by time. A damage cycle takes the earliest again and again; applying one may queue
// further ones at their own times.
class Damage : public Room {
public:
    explicit Damage(RuleRooms& allRooms) : rooms(allRooms) {}

    void AddDamageTo(M3Damage entry, int count = 1);
    void AddRayDamage(double delay, M3Direction direction, Position at, bool createHoney, M3EffectRef effect = nullptr);
    void RunDamageCycle();  // prepares, takes every entry, releases topazes, forgets what belongs to one cycle
    void ResetDamage();
    void StartMatchLoop() override;  // hits that wait come no earlier than now
    void Reset(bool) override;

    bool CanDamageAt(Position at) const;  // not under mist
    bool CanDamageElement(const M3Element* element) const;
    static bool CanElementTakeDamage(const M3Element& element, M3DamageType type);
    void PushElementByDamage(Position source, M3ElementKind bonusKind, M3Element& target, double delay,
                             double multiplier);
    static M3Direction GetDamageDirection(Position source, Position target);
    static platform::Vector2 CalcImpulse(M3Direction direction, int impulse);

    // Blasts, lightnings and neighbours hit a piece once in a cycle: false when one of them has.
    bool Target(M3Element& element);
    std::vector<M3Element*> TakeHurtElements() { return hits.TakeHurtElements(); }  // since last asked

    // While one lives, everything that is hit is hit by the cross booster.
    class FromCross {
    public:
        explicit FromCross(Damage& resolved) : damage(resolved) { damage.damageFromCross = true; }
        FromCross(const FromCross&) = delete;
        ~FromCross() { damage.damageFromCross = false; }

    private:
        Damage& damage;
    };
    bool IsFromCross() const { return damageFromCross; }

    void NoteExplosion(double delay) { _lastExplosionTiming = std::max(_lastExplosionTiming, delay); }
    void ForgetExplosions() { _lastExplosionTiming = 0; }
    double LastExplosionTiming() const { return _lastExplosionTiming; }

    static constexpr double evoBombAreaDamageDelay = 0.1;
    static constexpr double DamageImpulseMult = 0.125;

private:
    void DamageElements();
    void Apply(M3Damage& entry);
    void LandKey(M3Damage& entry);
    void LandHoney(const M3Damage& entry);
    static bool IsChosenLater(const M3Damage& entry);
    bool ChooseKiteTarget(M3Damage& entry);
    M3Element* GetElementToDamage(Position at, M3DamageType type) const;

    void ApplyToEmptyCell(M3Damage& entry, double damageDelay);
    void ActivateCarriedBonusDamage(const M3Damage& entry);
    void MoveDamage(M3Damage damage);
    void StopMovingDamage(const M3Damage& damage);

    RuleRooms& rooms;
    Hits hits{rooms};
    std::vector<M3Element*> curDamageElements;  // hit by a blast, a lightning or a neighbour in this cycle
    bool damageFromCross = false;
    double _lastExplosionTiming = 0;
    std::vector<M3Damage> damagePool;
    std::vector<M3Element*> clueBlockersHit;  // in this cycle
};

}  // namespace engine
