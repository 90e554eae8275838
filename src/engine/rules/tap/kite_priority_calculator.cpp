/*
 * Adds up what a hit on a piece would bring: a base worth, then bonuses for ice, goals, molds,
 * spawner or portal cells and rockets. Calculate is the entry and first turns away pieces that a
 * kite cannot hit, which score 0. The mold part runs the goal and portal parts again for the molds
 * that the piece feeds. Nothing is stored between calls, so a score holds for the state of the
 * board and goals at that moment.
 */
#include "engine/rules/tap/kite_priority_calculator.h"

#include <array>
#include <stdexcept>
#include <utility>

#include <fmt/core.h>

#include "engine/board/board.h"
#include "engine/model/goal_traits.h"
#include "engine/model/piece_traits.h"
#include "engine/rules/damage.h"
#include "engine/rules/element_groups.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/pieces/hearts.h"
#include "engine/rules/pieces/molds.h"
#include "engine/rules/pieces/rockets.h"
#include "engine/rules/rule_rooms.h"

namespace engine {

// A Shell with one life that sits in ice and serves one goal far from its end gets at least 60 +
// 20 + 100 = 180.
int KitePriorityCalculator::Calculate(const M3Element& element, bool hasHoney) const {
    // A piece under a blocker passes without the damage check, but it needs a life left all the
    // same.
    const bool canBeHit =
        element.lives > 0 && (element.blocker || Damage::CanElementTakeDamage(element, M3DamageType::Kite));
    // BoxWithBolts goes on even when the check above fails, for example with no lives left.
    if (element.kind != M3ElementKind::BoxWithBolts && !canBeHit) return 0;
    return GetBasePriority(element) + (IsInIce(element) ? 20 : 0) + GetTaskPriority(element, hasHoney) +
           GetMoldPriority(element, hasHoney) + GetPortalPriority(element) + GetRocketPriority(element);
}

int KitePriorityCalculator::GetBasePriority(const M3Element& element) {
    if (element.kind == M3ElementKind::Shell) return element.lives == 2 ? 20 : 60;
    return TraitsOf(element.kind).kitePriority;
}

// Goals add up: a piece that serves two unfinished ones, one of them a single hit from its end,
// gets 100 + 120 = 220.
int KitePriorityCalculator::GetTaskPriority(const M3Element& element, bool hasHoney) const {
    int priority = 0;
    for (const auto& [kind, task] : rooms.goals.GetTasks()) {
        if (task.IsFinished() || !rooms.goals.IsElementForTask(element, hasHoney, kind, &task)) continue;
        priority += IsTaskCloseToComplete(element, kind, task, hasHoney) ? 120 : 100;
    }
    return priority;
}

bool KitePriorityCalculator::IsTaskCloseToComplete(const M3Element& element, M3TaskKind kind, const M3Task& task,
                                                   bool hasHoney) const {
    // With a target of 10, a progress of 8 stops here, while 9 goes on to ask whether one hit on
    // this piece would bring the last point.
    if (task.curProgress < task.targetProgress - 1) return false;
    const M3Cell* cell = rooms.board.GetCellAt(element.GetPosition());
    switch (kind) {
        case M3TaskKind::MarbleOne:
        case M3TaskKind::MarbleTwo:
        case M3TaskKind::MarbleThree:
        case M3TaskKind::EvoBomb2:
        case M3TaskKind::EvoBomb3:
        case M3TaskKind::EvoBomb4:
        case M3TaskKind::Kite:
        case M3TaskKind::Spring:
        case M3TaskKind::Lightning:
            return !element.blocker;
        case M3TaskKind::Snow:
            // The blocker of the cell counts here, not that of the piece, and it must be on its
            // last life.
            return !element.blocker && cell && cell->blocker && cell->blocker->lives == 1;
        case M3TaskKind::Souvenir:
            return !element.blocker && cell && cell->hasExit;
        case M3TaskKind::Honey:
            return hasHoney;
        case M3TaskKind::Hearts:
            return rooms.hearts.IsCloseToMeeting();
        case M3TaskKind::Cupcake:
            return rooms.groups.CountRemainingCupcakeElements() == 1;
        case M3TaskKind::Trash:
            return !element.blocker && element.lives == 1;
        case M3TaskKind::Mold:
            return rooms.molds.IsMoldsCloseToComplete();
        case M3TaskKind::Bush:
            return true;
        case M3TaskKind::Ice:
            return (element.kind == M3ElementKind::IceCube && element.lives == 1) ||
                   (element.blocker && element.blocker->lives == 1);
        case M3TaskKind::Topaz:
        case M3TaskKind::Vine:
        case M3TaskKind::Rocket:
            return false;  // one hit is never known to be enough
        default:
            // Apart from those above, no piece counts for a goal that has no flight.
            if (const GoalTraits* goal = FindTraits(kind); !goal || !goal->flight)
                throw std::logic_error(fmt::format("Not implemented for task {}", NameOf(kind)));
            return element.lives == 1;
    }
}

// Each mold of a matching group adds its own goal and portal worth, but not its base worth. Two
// molds that each serve one goal far from its end make 50 + 100 + 100 = 250.
int KitePriorityCalculator::GetMoldPriority(const M3Element& element, bool hasHoney) const {
    if (!rooms.goals.IsElementForTask(element, hasHoney, M3TaskKind::Mold, nullptr)) return 0;
    int priority = 50;
    const M3MoldKind fed = ToMoldKind(element.kind, element.color);
    for (const auto& [counter, group] : rooms.molds.Groups()) {
        // The first mold speaks for its whole group, so empty groups must be passed over before
        // front() is called.
        if (group.elements.empty() || group.elements.front()->targetKind != fed) continue;
        for (const M3MoldElem* mold : group.elements)
            priority += GetTaskPriority(*mold, hasHoney) + GetPortalPriority(*mold);
    }
    return priority;
}

// A piece that can still fall gets nothing; the 20 goes to one that stays put on a cell with a
// spawner or a portal exit.
int KitePriorityCalculator::GetPortalPriority(const M3Element& element) const {
    if (rooms.board.IsElementCanFallDown(element)) return 0;
    const M3Cell* cell = rooms.board.GetCellAt(element.GetPosition());
    return cell && (cell->hasSpawner || cell->portalExit) ? 20 : 0;
}

// The 100 is given once, however many rockets share the marble's colour.
int KitePriorityCalculator::GetRocketPriority(const M3Element& element) const {
    return element.kind == M3ElementKind::Marble && rooms.rockets.HasRocketOf(element.color) ? 100 : 0;
}

}  // namespace engine
