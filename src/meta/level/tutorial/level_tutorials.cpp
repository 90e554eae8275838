/*
 * Joins the tutorial parts for a level and adds reminders about boosters. Three checks watch the
 * turn count, the moves left and the state of the goals; two of them call remind and the third
 * asks the UI to highlight a button. Each keeps a mark of what it has done, so repeated calls do
 * not nag. ResetEngine clears the turn marks every time, and the highlight mark only on a full
 * reset.
 */
#include "meta/level/tutorial/level_tutorials.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/ports/match_manager_base.h"
#include "engine/ports/match_ui_base.h"
#include "engine/rules/boosters/boosters.h"
#include "engine/rules/goal_progress.h"
#include "engine/turn/m3_engine_line.h"
#include "game/profile/boosters.h"
#include "game/records/reward_traits.h"
#include "meta/level/before/pre_booster_window.h"
#include "meta/level/tutorial/booster_highlight.h"

namespace meta {
namespace {

using engine::M3BoosterKind;

engine::M3EngineLine& Engine() { return *engine::M3EngineLine::SharedEngine; }

// A goal that is overfilled counts as zero and does not make up for others: 3 missing in one and 2
// too many in another still give 3.
int MissingGoals() {
    int missing = 0;
    for (const auto& [kind, task] : Engine().goals.GetTasks())
        missing += std::max(0, task.targetProgress - task.curProgress);
    return missing;
}

}  // namespace

void LevelTutorials::ResetEngine(bool fullReset) {
    TutorialEngine::ResetEngine(fullReset);
    ForgetScenarios();
    // No turn count equals -1, so the next check is not taken for a repeat.
    lastTurnsMaked = lastCheckBoostersTurn = -1;
    if (!fullReset) return;
    ForgetFingers();
    boosterHighlightHintShowed = false;
}

bool LevelTutorials::IsPreBoosterTutorial(engine::PreBoosterType type) const {
    return PreBoosterWindow::isTutorial && PreBoosterWindow::tutorialType == type;
}

void LevelTutorials::CheckBoostersTutorials() {
    const M3BoosterKind kind = GetTutorialBoosterKind();
    const int made = Engine().turn.turnsMaked;
    // The exchange stands last, so a turn is marked as checked only when a booster is taught and
    // no tutorial is active. If one ends within turn 5, that turn can still bring the reminder.
    if (kind == M3BoosterKind::None || IsTutorialActive() || std::exchange(lastTurnsMaked, made) == made) return;
    if ((made == 5 || made == 15) && Engine().boosters.TutorialBoosterUsedCount() <= 1)
        remind(kind, "match_boosters_free_unused");
}

void LevelTutorials::CheckBoostersFiveMoves() {
    constexpr int FirstLevel = 24, FewMoves = 5, MuchToDo = 5;
    const int left = Engine().turn.turnLimit;
    if (Engine().level.levelIndex < FirstLevel || left != FewMoves || MissingGoals() <= MuchToDo) return;
    const std::vector<M3BoosterKind> boosters = game::BoostersByPlace();
    const auto owned = std::ranges::find_if(
        boosters, [](M3BoosterKind kind) { return game::UserData::GetBoosterCountByKind(kind) > 0; });
    // Only five moves left gets this far, so the mark holds either -1 or 5 and the reminder comes
    // once between resets. Without an owned booster the mark is not touched.
    if (owned != boosters.end() && std::exchange(lastCheckBoostersTurn, left) != left)
        remind(*owned, "match_available_booster");
}

void LevelTutorials::CheckBoostersHighlightRoles() {
    if (boosterHighlightHintShowed) return;
    const std::optional<M3BoosterKind> booster = BoosterThatWouldWin();
    // Becomes true only when the button was really highlighted. If the booster is unavailable or
    // the UI declines, the next call tries again.
    boosterHighlightHintShowed =
        booster && Engine().manager.IsBoosterAvailable(*booster) && Engine().ui.TryHighlightBoosterButton(*booster);
}

}  // namespace meta
