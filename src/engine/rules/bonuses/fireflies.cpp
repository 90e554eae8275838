/*
 * Keeps the bonuses that a match or a queued spawn has released until they land on the board. Each
 * release appends to one waiting list, and two flags with a delay tell the current match loop to
 * empty that list before the refill. Emptying goes from the front and finds a cell from the entry
 * itself, the last selected element or a random marble. The new piece enters the board at once,
 * while its view, sound and shown score wait in the main flow. StartMatchLoop clears the flags but
 * not the list, so what found no place can wait for a later pass.
 */
#include "engine/rules/bonuses/fireflies.h"

#include <algorithm>

#include "engine/board/board.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/board/match_strategy.h"
#include "engine/ports/board_config.h"
#include "engine/ports/match_tutorials_base.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/ports/sound_manager_base.h"
#include "engine/rules/bonuses/final_blow.h"
#include "engine/rules/damage.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/pieces/springs.h"
#include "engine/rules/player_hints.h"
#include "engine/rules/rule_rooms.h"
#include "engine/rules/scores.h"
#include "engine/rules/selection.h"
#include "platform/asked_names.h"
#include "platform/log.h"

namespace engine {
namespace {

constexpr int LeastRandomPower = 5;
constexpr int GreatestRandomPower = 15;
constexpr int ScoreOfAWinBonus = 500;
constexpr double SpawnEffectLead = 0.15;

// The enum is used as a set of bits, and one shared bit is enough: strategy 6 has flag 2 (6 & 2 =
// 2) but not flag 1 (6 & 1 = 0).
bool HasFlag(FirefliesStrategyType strategy, FirefliesStrategyType flag) {
    return (static_cast<int>(strategy) & static_cast<int>(flag)) != 0;
}

}  // namespace

bool Fireflies::AreShown(FirefliesStrategyType when) const {
    return HasFlag(rooms.BoardConfig().FirefliesStrategy, when);
}

// Answers false and changes nothing for an element that isn't the last selected one, or for a
// match below the rule's minimum. The number of selected elements becomes the power, from which
// Land later gets the kind of bonus.
bool Fireflies::TrySpawnBonusHelper(double matchDelay, M3Element& element, std::optional<bool> isHorizontal,
                                    bool isColored, bool doDamage) {
    const Selection& selection = rooms.selection;
    const int matched = static_cast<int>(selection.SelectedElements().size());
    if (selection.LastSelectedElement() != &element || matched < rooms.Rule().GetMinMatchedCountForBonusSpawn())
        return false;

    // The view may be drawn away from its cell, so its position comes first and the cell's is the
    // fallback.
    const platform::Vector2 seen =
        rooms.visualizer.TryGetVisualPosition(element).value_or(rooms.board.WorldPosition(element.GetPosition()));
    SpawnFirefly(seen + platform::Vector2{0, rooms.visualizer.timings.fireflyYPosAdd},
                 {.kind = FireflyKind::EvoBomb,
                  .delay = matchDelay,
                  .power = matched,
                  .isHor = isHorizontal,
                  .color = isColored ? element.color : M3Color::None},
                 AreShown(FirefliesStrategyType::MatchSpawn));
    rooms.hints.OnBigMatch(matchDelay);
    // The second argument covers the piece and its blocker together: 1 life under a blocker of 2
    // gives 3.
    if (doDamage)
        rooms.damage.AddDamageTo(
            {.cell = element.GetPosition(), .delay = fireflyAppearDelay + matchDelay, .type = M3DamageType::Activation},
            element.lives + (element.blocker ? element.blocker->lives : 0));
    SpawnInThisLoop(fireflyAppearDelay + matchDelay);
    return true;
}

// This bonus brings its own cell, so it lands there whatever is selected, even if the cell is
// empty by then.
void Fireflies::QueueBonusSpawn(Position at, int power, std::optional<bool> isHorizontal) {
    SpawnFirefly(rooms.board.WorldPosition(at) + platform::Vector2{0, rooms.visualizer.timings.fireflyYPosAdd},
                 {.kind = FireflyKind::EvoBomb, .power = power, .target = at, .isHor = isHorizontal},
                 AreShown(FirefliesStrategyType::MatchSpawn));
    SpawnInThisLoop(fireflyAppearDelay);
}

void Fireflies::SpawnInThisLoop(double delay) {
    spawnHelpEvoBombFromMatch3 = true;
    spawnEvoBombBeforeFieldFill = true;
    beforeFieldFillEvoBombSpawnDelay = delay;
}

void Fireflies::SpawnFirefly(platform::Vector2 from, Firefly firefly, bool show) {
    // Numbers start at 1 and run on over Reset, which leaves the counter alone.
    firefly.number = ++made;
    firefly.delay += fireflyAppearDelay;
    // A shown firefly takes the delay that its view answers; a hidden one keeps its own plus the
    // appearance time, so 0.2 becomes 0.65.
    if (show) firefly.delay = rooms.visualizer.CreateFirefly(firefly, from);
    if (firefly.power == -1) firefly.power = rooms.random.Whole(LeastRandomPower, GreatestRandomPower + 1);
    fireflies.push_back(firefly);
}

std::vector<M3Element*> Fireflies::GatherFirefliesTargets() const {
    std::vector<M3Element*> targets;
    for (M3Element* element : rooms.board.Elements())
        if (element && element->kind == M3ElementKind::Marble && !element->blocker) targets.push_back(element);
    return targets;
}

// Follows the same choice of cell as the landing: a firefly's own target first, else the last
// selected element. Once the loop's flag is cleared the answer is false, even if fireflies still
// wait.
bool Fireflies::IsDueAt(Position at) const {
    if (!spawnEvoBombBeforeFieldFill) return false;
    const M3Element* lastSelected = rooms.selection.LastSelectedElement();
    return std::ranges::any_of(fireflies, [&](const Firefly& firefly) {
        if (firefly.target != Position::Invalid) return firefly.target == at;
        return lastSelected && lastSelected->GetPosition() == at;
    });
}

void Fireflies::SpawnBeforeRefill() {
    if (spawnEvoBombBeforeFieldFill) SpawnCollectedEvoBombs(beforeFieldFillEvoBombSpawnDelay, false);
}

void Fireflies::SpawnCollectedEvoBombs(double delay, bool useRandomTargets) {
    const M3Element* lastSelected = rooms.selection.LastSelectedElement();
    std::vector<M3Element*> pool;
    // The pool is filled only where a random marble may be needed. In the other cases it stays
    // empty, which makes the loop below stop at a firefly that has nowhere to go.
    if (!lastSelected && useRandomTargets) pool = GatherFirefliesTargets();
    const int total = static_cast<int>(fireflies.size());
    // Counts down to 0, so that after a win three fireflies set the turn limit to 2, 1 and 0 as
    // they leave.
    for (int left = total - 1; !fireflies.empty(); --left) {
        const Firefly firefly = fireflies.front();
        const bool hasOwnTarget = firefly.target != Position::Invalid;
        // This firefly and those behind it stay in the list for another pass.
        if (!hasOwnTarget && !lastSelected && pool.empty()) break;
        fireflies.erase(fireflies.begin());

        Position target = firefly.target;
        const M3Element* standing = lastSelected;
        if (hasOwnTarget) {
            standing = rooms.board.GetElementAt(target);
        } else {
            if (!lastSelected) {
                const auto drawn = pool.begin() + rooms.random.Below(static_cast<int>(pool.size()));
                standing = *drawn;
                // A drawn marble leaves the pool, so no two fireflies of one pass draw the same
                // one.
                pool.erase(drawn);
            }
            target = standing->GetPosition();
        }
        // The flight waits for the piece it will replace: a delay of 0.4 and a flowDelay of 0.7
        // give 0.7.
        delay = std::max(delay, standing ? standing->flowDelay : 0);
        if (rooms.finalBlow.IsTierWon() && rooms.finalBlow.IsLevelCompleteShowed())
            rooms.mainFlow.InsertCallback(delay, [this, left] { rooms.conductor.SetTurnLimit(left); });
        delay = Land(firefly, target, delay);
    }
    for (Firefly& waiting : fireflies) waiting.delay = 0;
}

// Puts the firefly's bonus in the place of what stands there. Answers when the next firefly may fly.
double Fireflies::Land(const Firefly& firefly, Position at, double delay) {
    const auto flight = rooms.visualizer.MoveFirefly(firefly, at, delay);
    // The swap waits for the merge of the matched elements too: a spark at 0.3 and a merge of 0.5
    // give 0.5.
    const double time = std::max(flight.spark, rooms.Timings().ElementsMergeDuration);
    if (M3Element* replaced = rooms.board.GetElementAt(at))
        rooms.mainFlow.InsertCallback(time, [this, replaced] {
            if (rooms.visualizer.TryRemoveM3ElementViewForElem(*replaced)) return;
            platform::LogInfo("Failed to remove elem at [{0},{1}] kind = {2}, color = {3}", replaced->row,
                              replaced->col, NameOf(replaced->kind), NameOf(replaced->color));
        });

    const M3ElementKind kind = rooms.Rule().GenerateBonus(firefly.power);
    M3Element* bonus = &rooms.board.MakePiece(kind, at, firefly.isHor);
    rooms.springs.Ignore(*bonus);
    bonus->color = firefly.color;
    // The bonus is in the model from now on, so both delays keep it from flowing or being picked
    // before it is seen.
    bonus->flowDelay = time;
    bonus->selectionAvailableDelay = time;
    rooms.board.SetElementPosition(*bonus, at);

    if (!rooms.goals.CheckAllTaskFinished() &&
        rooms.tutorials.CurHelpDialogType() == UIHelpDialogType::CollectFiveMarbles)
        rooms.tutorials.HideHelpDialog();
    rooms.hints.OnBonusPlaced();
    rooms.visualizer.CreateElementView(*bonus);
    rooms.mainFlow.InsertCallback(time, [this, bonus] { OnBonusCreated(*bonus); });
    if (rooms.finalBlow.IsTierWon()) rooms.scores.ScoreEarnedThisLoop(ScoreOfAWinBonus, time);
    // An arrival at 0.1 would put the start at -0.05, hence the lower bound of 0.
    rooms.visualizer.ShowBonusSpawnEffect(*bonus, std::max(0.0, flight.arrival - SpawnEffectLead));
    // The small addition puts the animation after OnBonusCreated, which shows the view at this
    // same time.
    rooms.visualizer.AnimateBonusSpawn(*bonus, time + 0.001);
    return flight.arrival;
}

void Fireflies::OnBonusCreated(M3Element& bonus) {
    if (!rooms.goals.CheckAllTaskFinished()) rooms.hints.OnBonusCreated(bonus, spawnHelpEvoBombFromMatch3);
    rooms.soundManager.PlaySound("Bonus created"_sound);
    rooms.visualizer.ShowElementView(bonus);
    rooms.visualizer.ResetEvobombPreappear();
    if (!rooms.finalBlow.IsTierWon()) return;
    rooms.scores.ShowScoreAt(ScoreOfAWinBonus, bonus.GetPosition(), bonus.GetPosition(), 0);
    // It trembles for what is left of the main flow: 2.0 long with 1.5 elapsed gives 0.5.
    rooms.visualizer.LetBonusTremble(bonus, rooms.mainFlow.Duration() - rooms.mainFlow.Elapsed());
}

void Fireflies::StartMatchLoop() {
    spawnHelpEvoBombFromMatch3 = false;
    spawnEvoBombBeforeFieldFill = false;
    beforeFieldFillEvoBombSpawnDelay = 0;
}

void Fireflies::Reset(bool) {
    fireflies.clear();
    StartMatchLoop();
}

}  // namespace engine
