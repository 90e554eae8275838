/*
 * Declares the room that tracks cupcakes and match-around groups until their last piece is dead.
 * TakeTier fills the two lists, DamageElementGroup removes a group as it dies, and Reset empties
 * them.
 */
#pragma once

#include <vector>

#include "engine/board/m3_damage.h"
#include "engine/board/room.h"
#include "engine/model/special_elements.h"

namespace engine {

struct RuleRooms;

// Pieces that belong together: cupcakes and match-around groups, which die as a whole, and the cells that a piece of
// several cells covers.
class ElementGroups : public Room {
public:
    explicit ElementGroups(RuleRooms& allRooms) : rooms(allRooms) {}

    void TakeTier() override;
    void DamageElementGroup(M3Element& element, double delay, double damageDelay, M3DamageType type);
    M3MulticellElement* FindRootOfMulticellElement(const M3Element& filler) const;

    int CountRemainingCupcakeElements() const;
    int CountRemainingMatchAroundLives() const;
    void Reset(bool) override;

    // Cupcakes not yet destroyed as a whole, a partly dead one included.
    int CupcakeCount() const { return static_cast<int>(cupcakes.size()); }

private:
    std::vector<M3CupcakeElem*> GetFullCupcakeFrom(M3CupcakeElem& element) const;
    std::vector<MatchAroundElement*> GetMatchAroundGroup(MatchAroundElement& element) const;
    void DamageMatchAround(M3Element& element, double delay, double damageDelay, M3DamageType type);
    void DamageCupcake(M3Element& element, double delay, double damageDelay);
    void LeaveBoard(const M3Element& piece, double delay);

    RuleRooms& rooms;
    // Pointers to pieces that stand on the board, not owned here. A group leaves its list in the
    // same call that clears its cells.
    std::vector<M3CupcakeGroup> cupcakes;
    std::vector<std::vector<MatchAroundElement*>> matchAroundGroups;
};

}  // namespace engine
