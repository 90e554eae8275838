#pragma once

#include <vector>

#include "engine/board/m3_damage.h"

namespace engine {

struct RuleRooms;

// How damage reaches what lies on a cell under the pieces: snow and slime lose lives, honey spreads.
class CellDamage {
public:
    explicit CellDamage(RuleRooms& allRooms) : rooms(allRooms) {}

    void ProcessCellDamage(Position at, bool createHoney, M3Element* element, M3DamageType type, double delay,
                           double damageDelay);
    void ForgetSpread() { honeyCreatedThisTurn.clear(); }     // a damage cycle is over
    void SpreadWallpaperSnow(Position center, double delay);  // around a destroyed roll
    M3Cell* GetTopazCell(const M3Cell& cell) const;           // the top-left cell of the topaz under a cell

    static constexpr int SnowOfAWallpaperRoll = 9;  // cells

private:
    void UpdateTilesAfterDamage(M3Cell& cell, double delay, double damageDelay);
    void UpdateHoneysAfterDamage(M3Cell& cell, M3Element& element, double delay);
    M3Cell* GetCellForHoney(const M3Element& element) const;
    std::vector<M3Cell*> CellsAround(Position center) const;  // three by three, holes included
    std::vector<M3Cell*> GetNearbodyCells(Position center) const;
    void Redraw(M3Cell& cell);
    void RedrawAt(M3Cell& cell, double time);

    RuleRooms& rooms;
    std::vector<M3CellBlocker*> honeyCreatedThisTurn;
};

}  // namespace engine
