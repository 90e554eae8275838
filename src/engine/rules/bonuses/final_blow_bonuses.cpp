/*
 * Fires the bonuses on a won board and turns the moves left into new ones. StartPass damages the
 * bonuses that are there and draws a power for each move, which either flies off as a firefly or
 * waits in FinalBlowTargetsData. Place then turns marbles into the waiting bonuses, and AreLeft
 * tells whether another pass has work. Powers that find no marble stay in the list for the next
 * pass, so StartPass has to come before Place.
 */
#include "engine/rules/bonuses/final_blow_bonuses.h"

#include <algorithm>
#include <array>
#include <utility>

#include "engine/board/board.h"
#include "engine/board/m3_data_helper.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/board/match_strategy.h"
#include "engine/ports/board_camera.h"
#include "engine/ports/board_config.h"
#include "engine/ports/match_tutorials_base.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/rules/bonuses/fireflies.h"
#include "engine/rules/damage.h"
#include "engine/rules/pieces/springs.h"
#include "engine/rules/rule_rooms.h"
#include "engine/rules/scores.h"

namespace engine {
namespace {

constexpr int BonusesWithoutLimit = 5;  // at most, in a level without a limit
constexpr int ScoreOfABonus = 500;
constexpr double FireflySpacing = 0.1;
constexpr double FireflySpacingShrink = 0.9;
constexpr std::array Powers{9, 7, 5};

}  // namespace

void FinalBlowBonuses::StartPass() {
    const double delay = rooms.mainFlow.Duration();
    ActivateAllBonuses(delay);
    // The strategy is read as a set of bits, so FinalBlow can be on together with others. With it
    // on, the powers go to fireflies and the list stays as it was.
    const auto shown = static_cast<int>(rooms.BoardConfig().FirefliesStrategy);
    if (shown & static_cast<int>(FirefliesStrategyType::FinalBlow)) return CreateFirefliesFinalBlow(delay);
    for (const int power : DrawPowers()) FinalBlowTargetsData.push_back(power);
}

void FinalBlowBonuses::ActivateAllBonuses(double delay) {
    for (const M3Element* element : rooms.board.Elements()) {
        if (!element || !M3DataHelper::ElemKindIsExplosiveBonus(element->kind)) continue;
        const bool isLightning = element->kind == M3ElementKind::Lightning;
        rooms.damage.AddDamageTo({.cell = element->GetPosition(),
                                  .delay = delay,
                                  .type = isLightning ? M3DamageType::Activation : M3DamageType::Default},
                                 element->lives + (element->blocker ? element->blocker->lives : 0));
    }
}

int FinalBlowBonuses::CalculateLimitWinActions() {
    const M3BoardConfig& config = rooms.BoardConfig();
    if (config.FinalBlowStrategy == FinalBlowStrategyType::UseConstant)
        return std::exchange(_infinityWinActionsAdded, true) ? 0 : config.FinalBlowBonusCount;
    switch (rooms.turn.levelLimit) {
        case M3LimitKind::Time:
            return rooms.turn.timeIntLimit;
        case M3LimitKind::Turn:
            return rooms.turn.turnLimit;
        default:
            return std::exchange(_infinityWinActionsAdded, true)
                       ? 0
                       : std::min(BonusesWithoutLimit,
                                  static_cast<int>(rooms.fireflies.GatherFirefliesTargets().size()));
    }
}

// The power of a bonus for each move left; this uses the moves up. Of one or two bonuses the first is the strongest.
std::vector<int> FinalBlowBonuses::DrawPowers() {
    // Returns before SpendLimit, so a tutorial level keeps its moves.
    if (rooms.tutorials.IsTutorialLevel()) return {};
    // The moves counter still shows the bonuses that found no marble in the pass before.
    const int count = CalculateLimitWinActions() - rooms.fireflies.WaitingCount();
    // The count is taken first because this call uses up the limit it is read from. A limit of 5
    // with 2 fireflies waiting gives 3 powers, and a count of 0 or less gives none.
    rooms.conductor.SpendLimit();

    platform::Random& random = rooms.random;
    std::vector<int> powers;
    for (int i = 0; i < count; ++i) powers.push_back(Powers[static_cast<std::size_t>(random.Below(3))]);
    if (count == 1 || count == 2) powers[0] = 9;
    // The second of two bonuses is never another 9.
    if (count == 2) powers[1] = random.Coin() ? 7 : 5;
    return powers;
}

void FinalBlowBonuses::CreateFirefliesFinalBlow(double delay) {
    const platform::Vector2 counter = rooms.camera.ScreenToWorld(rooms.ui.GetTurnsLabelPosition());
    double spacing = FireflySpacing;
    for (const int power : DrawPowers()) {
        // Each gap is nine tenths of the one before: the fireflies leave at 0.1, 0.19 and 0.271
        // after the start, and however many there are, the last leaves less than 1 after it.
        delay += spacing;
        spacing *= FireflySpacingShrink;
        rooms.fireflies.SpawnFirefly(counter, {.kind = FireflyKind::EvoBomb, .delay = delay, .power = power}, true);
    }
}

void FinalBlowBonuses::Place(double delay) {
    SimpleSpawnFinalBlowBonuses(delay);
    rooms.fireflies.SpawnCollectedEvoBombs(delay, true);
}

void FinalBlowBonuses::SimpleSpawnFinalBlowBonuses(double delay) {
    if (FinalBlowTargetsData.empty()) return;
    std::vector<M3Element*> marbles = rooms.fireflies.GatherFirefliesTargets();
    rooms.random.Shuffle(marbles);
    // With 5 powers and 3 free marbles, 3 are placed now. The erase below removes just those, and
    // the other 2 make AreLeft ask for another pass.
    const std::size_t count = std::min(marbles.size(), FinalBlowTargetsData.size());
    for (std::size_t i = 0; i < count; ++i) {
        // The delay grows before its use, so even the first bonus comes one step after the start.
        delay += rooms.Timings().FinalBlowInBetweenDelay;
        ReplaceByBonus(*marbles[i], FinalBlowTargetsData[i], delay);
    }
    FinalBlowTargetsData.erase(FinalBlowTargetsData.begin(),
                               FinalBlowTargetsData.begin() + static_cast<std::ptrdiff_t>(count));
}

void FinalBlowBonuses::ReplaceByBonus(M3Element& marble, int power, double delay) {
    const M3ElementKind kind = rooms.Rule().GenerateBonus(power);
    const Position at = marble.GetPosition();
    M3Element* bonus = &rooms.board.MakePiece(kind);
    rooms.springs.Ignore(*bonus);
    rooms.board.SetElementPosition(*bonus, at);
    // The board changes at once, but the views swap only at the delay. The marble is held by
    // pointer, so it must still exist when the callback runs.
    rooms.mainFlow.InsertCallback(delay, [this, replaced = &marble, bonus, at] {
        rooms.visualizer.TryRemoveM3ElementViewForElem(*replaced);
        rooms.visualizer.ShowElementView(*bonus);
        rooms.scores.ShowScoreAt(ScoreOfABonus, at, at, 0);
    });
    // The view is created now, so that the callback has one to show. The score is also booked now,
    // though its number appears with the swap.
    rooms.visualizer.CreateElementView(*bonus);
    rooms.visualizer.ShowBonusSpawnEffect(*bonus, delay);
    rooms.visualizer.AnimateBonusSpawn(*bonus, delay);
    rooms.scores.ScoreEarnedThisLoop(ScoreOfABonus, delay);
}

bool FinalBlowBonuses::AreLeft() const {
    const bool isAnyOnTheBoard = std::ranges::any_of(rooms.board.Elements(), [](const M3Element* element) {
        return element && M3DataHelper::ElemKindIsExplosiveBonus(element->kind);
    });
    if (isAnyOnTheBoard) return true;
    // Bonuses that found no marble get another pass, as long as the board can still make room for them.
    const bool hasFreeMarbles = !rooms.fireflies.GatherFirefliesTargets().empty();
    const bool isAnyWaiting = rooms.fireflies.WaitingCount() > 0 || !FinalBlowTargetsData.empty();
    if (isAnyWaiting && hasFreeMarbles) return true;
    // A limit that DrawPowers has not yet spent still owes bonuses. Without a limit, the single
    // grant must be unused and a marble free to take a bonus.
    switch (rooms.turn.levelLimit) {
        case M3LimitKind::Time:
            return rooms.turn.timeIntLimit > 0;
        case M3LimitKind::Turn:
            return rooms.turn.turnLimit > 0;
        case M3LimitKind::None:
            return !_infinityWinActionsAdded && hasFreeMarbles;
        default:
            return false;
    }
}

void FinalBlowBonuses::Reset() {
    // Drops the powers that never found a marble, so they don't carry over into the next tier.
    FinalBlowTargetsData.clear();
    _infinityWinActionsAdded = false;
}

}  // namespace engine
