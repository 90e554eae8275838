/*
 * Declares one entry point that picks targets, shows the rays and queues the damage, with private
 * helpers for each step; nothing is kept between calls but the reference to the rooms.
 */
#pragma once

#include <vector>

#include "engine/board/m3_damage.h"

namespace engine {

struct RuleRooms;

// Lightnings strike every marble of a colour, or turn them into bonuses that go off together.
class Lightnings {
public:
    explicit Lightnings(RuleRooms& allRooms) : rooms(allRooms) {}

    // With isChangeToBonuses, extra.Kind is the kind that unblocked targets become. With
    // damageFromRocket the end of the strike starts no match loop.
    void ActivateLightning(M3Element& lightning, double delay, bool createHoney, const ExtraDamageData& extra,
                           bool isChangeToBonuses, bool damageFromRocket);

private:
    double RandomSpread();
    double ShowRay(M3Element& lightning, M3Element& target, double delay, bool isHorizontal, M3ElementKind extra);
    void StrikeSnow(M3Element& lightning, double delay, bool createHoney);
    void TurnIntoBonus(M3Element& marble, M3ElementKind kind, bool isHorizontal);
    void FireAt(Position at, Position source, bool createHoney, ExtraDamageData extra);
    std::vector<M3Element*> GetAllDamagableElements() const;
    std::vector<M3Element*> GetTargetElementsForLightning(const ExtraDamageData& extra);
    std::vector<M3Color> ExcludeAbsentColors(const std::vector<M3Color>& colors) const;
    std::vector<M3Color> GetMostFrequentColors() const;
    std::vector<M3Element*> GetAllMarblesOfColor(M3Color color) const;

    // Queued callbacks reach the rooms through this object, so both must outlive them.
    RuleRooms& rooms;
};

}  // namespace engine
