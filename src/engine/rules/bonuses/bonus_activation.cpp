/*
 * Turns a bonus that goes off into damage, pushes, effects and sounds on the timeline.
 * ActivateBonus picks the handler by kind: kites and lightnings go on to rules of their own, while
 * bombs and springs are worked out here. A bomb gathers the pieces to push and the cells to hit,
 * strikes the cells with delays that grow from its centre, then pushes the pieces that were not
 * struck. A spring sends two rays in opposite directions.
 */
#include "engine/rules/bonuses/bonus_activation.h"

#include <algorithm>
#include <cmath>

#include "engine/board/board.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/model/special_elements.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/ports/sound_manager_base.h"
#include "engine/rules/bonuses/kites.h"
#include "engine/rules/bonuses/lightnings.h"
#include "engine/rules/damage.h"
#include "engine/rules/rule_rooms.h"
#include "engine/rules/selection.h"
#include "platform/asked_names.h"

namespace engine {
namespace {

constexpr double EvoBomb4PushPart = 0.8;

struct BombShape {
    int radius;
    int pushRadius;
    bool isRound;  // without corners, and pushing in a diamond
};

// The push ring lies one step beyond the hit radius, and a combo widens both by one. EvoBomb2
// covers 3 by 3 cells, or 5 by 5 in a combo; EvoBomb3 covers 5 by 5 without the four corners, so
// 21 cells.
BombShape ShapeOf(M3ElementKind bomb, bool isCombo) {
    const int wider = isCombo ? 1 : 0;
    switch (bomb) {
        case M3ElementKind::EvoBomb2:
            return {1 + wider, 2 + wider, false};
        case M3ElementKind::EvoBomb3:
            return {2 + wider, 3 + wider, true};
        default:
            return {2 + wider, 3 + wider, false};
    }
}

}  // namespace

// Only the spring heeds createHoney here; bombs and lightnings work it out from the cell they
// stand on. Kinds without a case do nothing.
void BonusActivation::ActivateBonus(M3Element& bonus, double delay, const ExtraDamageData& extra, bool createHoney) {
    switch (bonus.kind) {
        case M3ElementKind::EvoBomb2:
        case M3ElementKind::EvoBomb3:
        case M3ElementKind::EvoBomb4:
            return ActivateEvoBombBonus(bonus, delay, false, false);
        case M3ElementKind::Spring:
            return ActivateSpringBonus(bonus, delay, createHoney);
        case M3ElementKind::Kite:
            return rooms.kites.ActivateKiteBonus(bonus, delay, extra);
        case M3ElementKind::Lightning:
            return rooms.lightnings.ActivateLightning(bonus, delay, CanBonusCreateHoney(bonus.GetPosition(), delay),
                                                      extra, false, false);
        default:
            return;
    }
}

bool BonusActivation::CanBonusCreateHoney(Position at, double delay) const {
    return rooms.board.IsHoneyLevel() && rooms.board.GetCellBlockerAt(at, delay);
}

// The bomb's own cell, at offset 0, 0, is among the candidates, so the caller has to leave it out
// of the damage.
std::vector<M3Cell*> BonusActivation::GetCellTargetsForEvoBomb(const M3Element& bomb, bool isCombo) const {
    const BombShape shape = ShapeOf(bomb.kind, isCombo);
    std::vector<M3Cell*> cells;
    for (int row = -shape.radius; row <= shape.radius; ++row) {
        for (int column = -shape.radius; column <= shape.radius; ++column) {
            if (shape.isRound && std::abs(row) == shape.radius && std::abs(column) == shape.radius) continue;
            const Position at = bomb.GetPosition() + Position{row, column};
            if (M3Cell* cell = rooms.board.GetCellAt(at); cell && rooms.damage.CanDamageAt(at)) cells.push_back(cell);
        }
    }
    return cells;
}

std::vector<M3Element*> BonusActivation::GetPushTargetsForEvoBomb(const M3Element& bomb, bool isCombo) const {
    const BombShape shape = ShapeOf(bomb.kind, isCombo);
    const int ring = shape.pushRadius;
    std::vector<M3Element*> targets;
    for (int row = -ring; row <= ring; ++row) {
        for (int column = -ring; column <= ring; ++column) {
            // A diamond of ring 3 takes offsets such as 3, 0 and 2, 1. The second also lies inside
            // the round blast of radius 2, so ActivateEvoBombBonus has to strike hit pieces off
            // this list.
            const bool isOnRing = shape.isRound ? std::abs(row) + std::abs(column) == ring
                                                : std::abs(column) == ring || row == ring;  // top row: only corners
            if (!isOnRing) continue;
            const Position at = bomb.GetPosition() + Position{row, column};
            if (M3Element* element = rooms.board.GetElementAt(at); element && rooms.damage.CanDamageAt(at))
                targets.push_back(element);
        }
    }
    return targets;
}

void BonusActivation::ActivateEvoBombBonus(M3Element& bomb, double delay, bool isCombo, bool needCreateHoney) {
    Board& board = rooms.board;
    const Position center = bomb.GetPosition();
    // Honey needs a honey level even when the caller asks for it, unlike in ActivateSpringBonus,
    // where the request alone is enough.
    const bool createHoney = board.IsHoneyLevel() && (needCreateHoney || board.GetCellBlockerAt(center));
    std::vector<M3Element*> pushed = GetPushTargetsForEvoBomb(bomb, isCombo);
    for (M3Cell* cell : GetCellTargetsForEvoBomb(bomb, isCombo)) {
        const Position at = cell->GetPosition();
        const Position way = at - center;
        // The straight-line distance spreads the blast as a circle: a neighbour at 0, 1 waits one
        // evoBombAreaDamageDelay, a diagonal one about 1.41 of them.
        const double time = std::hypot(way.Row, way.Column) * Damage::evoBombAreaDamageDelay + delay;
        rooms.visualizer.CellGlowEffect(bomb.kind, board.GenerateM3Position(at), time);
        if (rooms.selection.ForgetEvoEffector(*cell)) rooms.visualizer.SetEvoBombEffectorActive(*cell, time);

        M3Element* element = board.GetElementAt(at);
        const bool isHitOnItsOwn =
            board.IsHoneyLevel() || (cell->blocker && cell->blocker->cellBlockerKind == M3CellBlockerKind::Snow);
        // An empty cell is hit only on a honey level or under snow, though it has glowed already
        // either way.
        if (!element && !isHitOnItsOwn) continue;
        if (element && element != &bomb) {
            // A piece for which Target gives nothing is skipped before the erase, so it is still
            // pushed if it stands on the ring.
            if (!rooms.damage.Target(*element)) continue;
            std::erase(pushed, element);
        }
        if (element != &bomb) {
            // The larger offset counts, so the impulse weakens in square rings: with 9 columns, a
            // piece 2, 1 away gets 9 - 2 = 7.
            const int impulse = board.MaxColumns() - std::max(std::abs(way.Row), std::abs(way.Column));
            rooms.damage.AddDamageTo(
                {.cell = at,
                 .delay = time,
                 .type = M3DamageType::EvoBomb,
                 .createHoney = createHoney,
                 .direction = element ? Damage::GetDamageDirection(center, at) : M3Direction::Center,
                 .impulse = element ? impulse : 0,
                 .scoreCell = center,
                 .fromCell = center});
        }
        // The bomb's own cell gets this too, with time equal to delay, though no damage was added
        // for it.
        board.SetCellMinDelay(at, time);
    }
    const double pushPart = bomb.kind == M3ElementKind::EvoBomb4 ? EvoBomb4PushPart : 1;
    for (M3Element* element : pushed) rooms.damage.PushElementByDamage(center, bomb.kind, *element, delay, pushPart);
    rooms.mainFlow.InsertCallback(delay, [this] { rooms.soundManager.PlaySound("Bonus bomb boom"_sound); });
}

void BonusActivation::ActivateSpringBonus(M3Element& spring, double delay, bool needCreateHoney) {
    const Position at = spring.GetPosition();
    const bool createHoney = needCreateHoney || CanBonusCreateHoney(at, delay);
    // A spring that is not an M3SpringElement counts as vertical.
    const auto* oriented = dynamic_cast<const M3SpringElement*>(&spring);
    const bool isHorizontal = oriented && oriented->isHor;
    rooms.mainFlow.InsertCallback(delay, [this] { rooms.soundManager.PlaySound("Bonus line boom"_sound); });
    for (const M3Direction direction :
         {isHorizontal ? M3Direction::Left : M3Direction::Up, isHorizontal ? M3Direction::Right : M3Direction::Down})
        rooms.damage.AddRayDamage(delay, direction, at, createHoney,
                                  rooms.visualizer.CreateLineEffect(delay, spring, direction));
}

}  // namespace engine
