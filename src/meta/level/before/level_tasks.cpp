/*
 * Works out a level's goals from the design of its board. LevelTasks gathers the designed and
 * automatic tasks, Search counts what lies on the board, and the counts then raise, replace or
 * create targets through Find and Ensure. Tasks with a target of zero are dropped at the very end,
 * so earlier steps may leave such entries behind.
 */
#include "meta/level/before/level_tasks.h"

#include <algorithm>
#include <map>
#include <set>

namespace meta {
namespace {

using namespace engine;
using Holders = std::vector<M3TaskHolder>;

constexpr int SnowOfAWallpaperRoll = 9;

struct Found {
    std::map<M3ElementKind, int> pieces, lives;
    std::set<const M3Topaz*> topazes;  // one may lie under several cells
    int ice = 0;
    int honeyedCells = 0;
    int cellsForHoney = 0;  // without honey yet, and off the belts
    bool hasColoredGround = false;
};

Found Search(const M3Tier& tier) {
    Found found;
    for (const M3Element* element : tier.elements) {
        if (!element) continue;
        ++found.pieces[element->kind];
        found.lives[element->kind] += element->lives;
        // One element adds at most one to ice, even an IceCube that also carries an Ice blocker.
        const bool isIced = element->blocker && element->blocker->elemBlockerKind == M3ElementBlockerKind::Ice;
        if (isIced || element->kind == M3ElementKind::IceCube) ++found.ice;
        if (element->kind == M3ElementKind::Ground && element->destroyColor != M3Color::None)
            found.hasColoredGround = true;
    }
    for (const M3Cell* cell : tier.cells) {
        if (!cell) continue;
        if (cell->topaz) found.topazes.insert(cell->topaz.get());
        // Honey counts on a belt too; only cells without it are checked against the conveyors.
        if (cell->blocker && cell->blocker->cellBlockerKind == M3CellBlockerKind::Honey)
            ++found.honeyedCells;
        else if (!tier.conveyors.At(cell->GetPosition()))
            ++found.cellsForHoney;
    }
    return found;
}

M3TaskHolder* Find(Holders& tasks, M3TaskKind kind) {
    const auto task = std::ranges::find(tasks, kind, &M3TaskHolder::kind);
    return task == tasks.end() ? nullptr : &*task;
}

// The reference holds only until a task is added again, since emplace_back may move the vector's
// contents.
M3TaskHolder& Ensure(Holders& tasks, M3TaskKind kind) {
    if (M3TaskHolder* task = Find(tasks, kind)) return *task;
    return tasks.emplace_back(M3TaskHolder{.kind = kind});
}

}  // namespace

Holders LevelTasks(const M3Tier& tier) {
    Holders tasks;
    for (const M3TaskHolder& designed : {tier.task1, tier.task2, tier.task3})
        if (designed.IsValid()) tasks.push_back(designed);
    tasks.insert(tasks.end(), tier.autoTasks.begin(), tier.autoTasks.end());

    Found found = Search(tier);
    // Adds to a target that is already there: a Topaz task of 2 and three separate topazes on the
    // board make 5.
    const auto add = [&tasks](M3TaskKind kind, int count) {
        if (count > 0) Ensure(tasks, kind).target += count;
    };
    add(M3TaskKind::Snow, found.pieces[M3ElementKind::RollWallpaper] * SnowOfAWallpaperRoll);
    add(M3TaskKind::MatchAroundWhole, found.lives[M3ElementKind::MatchAroundWhole]);
    add(M3TaskKind::BonusMatchAround, found.lives[M3ElementKind::BonusMatchAround]);
    add(M3TaskKind::Topaz, static_cast<int>(found.topazes.size()));
    add(M3TaskKind::Souvenir, found.lives[M3ElementKind::KeysBunch]);
    // Ice found on the board replaces the target instead of adding to it, and creates no task of
    // its own.
    if (M3TaskHolder* ice = Find(tasks, M3TaskKind::Ice); ice && found.ice > 0) ice->target = found.ice;
    // One pot or honeyed cell is enough for a Honey task. Its target is overwritten: 40 cells for
    // honey and 3 BoxWithBolts give 37.
    if (found.pieces[M3ElementKind::HoneyPot] + found.honeyedCells > 0)
        Ensure(tasks, M3TaskKind::Honey).target = found.cellsForHoney - found.pieces[M3ElementKind::BoxWithBolts];
    if (M3TaskHolder* ground = Find(tasks, M3TaskKind::Ground)) ground->isColored = found.hasColoredGround;
    std::erase_if(tasks, [](const M3TaskHolder& task) { return task.target == 0; });
    return tasks;
}

}  // namespace meta
