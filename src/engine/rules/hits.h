#pragma once

#include <utility>
#include <vector>

#include "engine/board/m3_damage.h"

namespace engine {

struct RuleRooms;

// What a hit does to the piece that it reaches: it takes lives, from the piece's blocker first, earns points, is seen,
// and sets free what some pieces give at every hit.
class Hits {
public:
    explicit Hits(RuleRooms& allRooms) : rooms(allRooms) {}

    void Strike(M3Element& element, M3Damage& entry, double damageDelay);
    void StrikeByCombo(M3Element& element, const M3Damage& entry, double damageDelay);
    std::vector<M3Element*> TakeHurtElements() { return std::exchange(decreaseLiveElements, {}); }  // since last asked
    void Reset() { decreaseLiveElements.clear(); }

    // A piece that moves isn't free before it has arrived, whatever hits it meanwhile.
    static void HoldUntil(M3Element& element, double time, double untilSelectable = 0);

    static constexpr double Spacing = 0.001;  // between the hits of one entry that takes several lives
    static constexpr double ufoCellFreeDelay = 1;

private:
    void ShowCause(M3Element& element, const M3Damage& entry);
    void ShowKite(M3Element& element, const M3Damage& entry);
    void ShowHammer(M3Element& element, const M3Damage& entry, bool isThrow);
    void StrikeBlocker(M3Element& element, const M3Damage& entry, double damageDelay);
    void StrikePiece(M3Element& element, M3Damage& entry, double damageDelay);
    void Refuse(M3Element& element, const M3Damage& entry);
    void Show(M3Element& element, M3Damage& entry);
    void Score(M3Element& element, const M3Damage& entry, double damageDelay);
    void LightJar(M3Element& jar, const M3Damage& entry);
    void CauseEffects(M3Element& element, const M3Damage& entry, double damageDelay);

    RuleRooms& rooms;
    std::vector<M3Element*> decreaseLiveElements;  // lost a life since somebody last asked
};

}  // namespace engine
