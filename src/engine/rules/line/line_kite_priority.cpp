/*
 * Scores one piece as a kite's target. ForElement starts from BaseScore, adds what a blocker on
 * the piece is worth and, if asked, what its cell and a souvenir above it add. A bush is scored
 * through the piece it has eaten, by a nested call. Scoring a honey pot flips a flag, so results
 * depend on how often and in which order pieces are scored.
 */
#include "engine/rules/line/line_kite_priority.h"

#include <algorithm>
#include <utility>

#include "engine/board/board.h"
#include "engine/board/m3_data_helper.h"
#include "engine/model/piece_traits.h"
#include "engine/rules/destruction.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/pieces/bushes.h"
#include "engine/rules/player_hints.h"
#include "engine/rules/rule_rooms.h"

namespace engine {
namespace {

// Returned as it is, before anything is added, so callers can tell a piece that is no target from
// a cheap one.
constexpr int Never = -1;

bool IsBlocked(const M3Element& element) { return element.blocker && element.blocker->lives > 0; }

}  // namespace

int LineKitePriority::ForElement(const M3Element& element, bool createHoney, bool checkFieldSituation) {
    // While the fireworks lesson is on, fireworks score as a plain box, also in the later tests of
    // kind.
    const bool isLikeABox = element.kind == M3ElementKind::Fireworks && rooms.hints.Teaches(Lesson::Fireworks);
    const M3ElementKind kind = isLikeABox ? M3ElementKind::Box : element.kind;
    int score = BaseScore(element, kind);
    if (score == Never) return Never;

    const bool isBlocked = IsBlocked(element);
    if (isBlocked) {
        // Thin ice scores by its lives: 1 gives 20, 3 gives 40, and 4 or more add nothing.
        if (element.blocker->elemBlockerKind == M3ElementBlockerKind::Ice && element.blocker->lives <= 3)
            score += 10 + 10 * element.blocker->lives;
        if (M3DataHelper::ElemKindIsExplosiveBonus(kind)) score += 50;
    }
    if (!checkFieldSituation) return score;

    score += ScoreOfSouvenirAbove(element);
    const M3WayEntity* way = rooms.board.Ways().At(element.GetPosition());
    if (kind == M3ElementKind::Granite && way && way->wayKind == M3WayEntityKind::HeartWay) score += 40;
    const bool isObstacle = isBlocked || M3DataHelper::KindIsSelfBlocker(kind);
    // A blocker on the cell settles the score here, so the honey pot and honey rules below don't
    // apply to such a cell.
    if (rooms.board.GetCellBlockerAt(element.GetPosition())) {
        if (rooms.board.IsHoneyLevel()) return isObstacle ? score + 10 : score;
        return score + (isObstacle ? 100 : 70);
    }
    if (kind == M3ElementKind::HoneyPot) return honeyPotSuperPriority ? score : score + 10;
    if (createHoney && rooms.board.IsHoneyLevel())
        return score + (Destruction::IsElementDamagingCellBlocker(element) ? 80 : 60);
    return score;
}

int LineKitePriority::BaseScore(const M3Element& element, M3ElementKind kind) {
    switch (kind) {
        case M3ElementKind::Marble:
            for (const M3Color color : rooms.goals.GetTaskColors())
                if (color == element.color) return 50;
            return 5;
        case M3ElementKind::Souvenir:
            return IsBlocked(element) ? 100 : Never;
        case M3ElementKind::ImmortalBush:
        case M3ElementKind::Mold:
            return Never;
        case M3ElementKind::Cupcake: {
            const M3Task* goal = rooms.goals.Find(M3TaskKind::Cupcake);
            // A spent cupcake is ruled out even while its goal is open.
            if (element.lives <= 0) return Never;
            return goal && !goal->IsFinished() ? 70 : 20;
        }
        case M3ElementKind::Bush: {
            const M3Element* eaten = rooms.bushes.EatenBy(element);
            if (!eaten) return 40;
            const int bonus = M3DataHelper::ElemKindIsExplosiveBonus(eaten->kind) ? 50 : 0;
            // The nested call leaves out the field, and a Never counts as 0 here. A bush with an
            // unblocked marble of a wanted colour gives 40 + 50 = 90.
            return 40 + std::max(ForElement(*eaten, false, false), 0) + bonus;
        }
        case M3ElementKind::HoneyPot:
            // The flag is flipped as it is read. With no other additions, the first pot gets 200
            // and then 10 more in ForElement, and the second stays at 5.
            return std::exchange(honeyPotSuperPriority, !honeyPotSuperPriority) ? 200 : 5;
        default:
            return TraitsOf(kind).lineKitePriority;
    }
}

// A souvenir that waits for its way down makes what lies under it worth more.
int LineKitePriority::ScoreOfSouvenirAbove(const M3Element& element) const {
    Position at = element.GetPosition();
    const int squares = rooms.board.MaxRows() * rooms.board.MaxColumns();  // portals may lead round in a ring
    for (int step = 0; step < squares; ++step) {
        const M3Cell* cell = rooms.board.GetCellAt(at);
        if (!cell) return 0;
        at = cell->portalExit ? Position{cell->portalExit->tRow, cell->portalExit->tCol} : at + Position::Up;
        const M3Element* above = rooms.board.GetElementAt(at);
        // A souvenir one step up gives 70, one further along gives 50; the walk ends with 0 where
        // there is no cell.
        if (above && above->kind == M3ElementKind::Souvenir) return step == 0 ? 70 : 50;
    }
    return 0;
}

}  // namespace engine
