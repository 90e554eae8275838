#pragma once

#include "engine/board/m3_damage.h"
#include "engine/board/room.h"

namespace engine {

struct RuleRooms;

// What follows when a piece or a blocker has lost its last life, whoever took it.
class Destruction : public Room {
public:
    explicit Destruction(RuleRooms& allRooms) : rooms(allRooms) {}

    // The last life of a piece was taken by a damage entry. The piece leaves the board, with all it causes; one of a
    // group waits for the others.
    void DestroyByDamage(M3Element& element, M3Damage& entry, double damageDelay, int livesBefore);
    // The bookkeeping for what counts as destroyed. Its goal flight starts at the cell, or where the merge ends.
    void OnElementDestroy(M3Element& element, M3DamageType reason, Position at, double delay,
                          const M3Damage* merge = nullptr);  // that takes it into a bonus
    void OnElementBlockerDestroy(M3Element& element, M3ElementBlocker& blocker, Position at, double delay);
    // A piece leaves the board without being hit. What held it goes with it and counts like what was broken.
    void TakeBlockerAlong(M3Element& element, double delay);
    void OnCellBlockerDestroy(M3CellBlocker& blocker, Position at, double delay);

    void DamageNearbyElementsAndWallsBy(M3Element& element, double delay);
    static bool IsElementDamagingCellBlocker(const M3Element& element);
    void ShowBrokenGround(M3Element& ground, double delay);  // by a heart or a rocket
    void AnimateShake(double delay, ShakeReason reason);
    void ShowAwesomeWord(double delay, Position at);  // unless one is shown or the tier is won
    void StartMatchLoop() override { elementsDestroyInTurn = 0; }
    void Reset(bool) override;

private:
    void FireBonus(M3Element& bonus, M3Damage& entry, int livesBefore);
    void LeaveBoard(M3Element& element, Position at);
    void FreeCells(const M3Element& element, const M3Damage& entry);

    RuleRooms& rooms;
    int elementsDestroyInTurn = 0;
};

}  // namespace engine
