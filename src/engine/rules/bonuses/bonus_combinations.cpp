/*
 * Works out what several bonuses do together and sends pieces to the mascot. The line effects make
 * extra springs on the board and hand each one to rooms.bonuses, while a super bonus turns the
 * size of a bomb into a number of kites. MergeBonuses counts the merge, feeds the mascot and puts
 * the merge animation on the main flow. Nothing waits here: each effect takes a delay and passes
 * it on.
 */
#include "engine/rules/bonuses/bonus_combinations.h"

#include <algorithm>

#include "engine/board/board.h"
#include "engine/board/m3_data_helper.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/ports/board_config.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/ports/player_progress.h"
#include "engine/rules/bonuses/bonus_activation.h"
#include "engine/rules/bonuses/kites.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/rule_rooms.h"

namespace engine {
namespace {

constexpr double SuperbonusKiteDelay = 0.6;
constexpr double PomexyAfterMerge = 0.5;
constexpr int PlayersOwnLevel = -1;

}  // namespace

// The partner spring lies across the first in the same cell. A piece that is not an
// M3SpringElement counts as not horizontal, so its partner is horizontal.
void BonusCombinations::ActivateLineXLine(M3Element& spring, double delay) {
    const auto* oriented = dynamic_cast<const M3SpringElement*>(&spring);
    rooms.bonuses.ActivateBonus(spring, delay);
    rooms.bonuses.ActivateBonus(
        rooms.board.MakePiece(M3ElementKind::Spring, spring.GetPosition(), !(oriented && oriented->isHor)), delay);
}

void BonusCombinations::ActivateBombXLine(M3Element& bonus, double delay) {
    const Position center = bonus.GetPosition();
    // Asked once before the first spring goes off, so all six share one answer whatever the
    // earlier ones do to the cell.
    const bool createHoney = rooms.bonuses.CanBonusCreateHoney(center, delay);
    // With the center at row 4, column 4, horizontal springs go off in rows 3, 4 and 5, then
    // vertical ones in columns 3, 4 and 5.
    for (int i = -1; i <= 1; ++i)
        rooms.bonuses.ActivateBonus(rooms.board.MakePiece(M3ElementKind::Spring, center + Position{i, 0}, true), delay,
                                    {}, createHoney);
    for (int i = -1; i <= 1; ++i)
        rooms.bonuses.ActivateBonus(rooms.board.MakePiece(M3ElementKind::Spring, center + Position{0, i}, false), delay,
                                    {}, createHoney);
    for (int row = -1; row <= 1; ++row)
        for (int column = -1; column <= 1; ++column)
            rooms.board.SetCellMinDelay(center + Position{row, column}, delay + rooms.Timings().MatchCellDelay);
}

int BonusCombinations::GetKiteCount(const M3Element& evoBomb) {
    switch (evoBomb.kind) {
        case M3ElementKind::EvoBomb2:
            return 1;
        case M3ElementKind::EvoBomb3:
            return 2;
        case M3ElementKind::EvoBomb4:
            return 3;
        default:
            return 0;
    }
}

void BonusCombinations::ActivateSuperBonus(M3Element& evoBomb, double delay) {
    const int kites = GetKiteCount(evoBomb);
    if (kites == 0) return;
    const Position at = evoBomb.GetPosition();
    const bool createHoney = rooms.board.IsHoneyLevel() && rooms.board.GetCellBlockerAt(at);
    rooms.kites.ActivateKiteBonusesFrom(at, kites, SuperbonusKiteDelay + delay, createHoney);
}

void BonusCombinations::MergeBonuses(M3Element& positionTarget, M3Element& visualTarget,
                                     std::vector<M3Element*> bonuses, double delay, double duration) {
    ++superBonusCreatedCount;
    // The target moves to the front and the others keep their order, so back() is another bonus
    // unless the target is alone. The vector is a copy, so the caller's order stays.
    std::ranges::stable_partition(bonuses, [&](const M3Element* bonus) { return bonus == &positionTarget; });
    if (!bonuses.empty()) FeedMascot(*bonuses.back(), PlayersOwnLevel, delay + PomexyAfterMerge);
    rooms.mainFlow.Insert(delay,
                          rooms.visualizer.CreateBonusMergeSequence(positionTarget, visualTarget, bonuses, duration));
}

// The offer grows at once, while the flying object starts only after the delay. RunPomexyObject
// checks none of these conditions itself.
void BonusCombinations::FeedMascot(M3Element& element, int levelIndex, double delay) {
    if (!M3DataHelper::ElemKindIsExplosiveBonus(element.kind) || !rooms.progress.IsPomexyAvaliable(levelIndex) ||
        rooms.progress.IsPomexyCompleted())
        return;
    rooms.progress.IncreasePomexyOffer(element.kind);
    RunPomexyObject(element, delay);
}

void BonusCombinations::RunPomexyObject(M3Element& element, double delay) {
    const platform::Vector2 from = rooms.board.GenerateM3Position(element.GetPosition()) +
                                   platform::Vector2{0, rooms.visualizer.GetDestroyOffset(element.kind)};
    rooms.goals.RunFlyingTaskObject(false, FlyingObjectKind::Pomexy, ToTaskKind(element.kind),
                                    rooms.board.ToWorld(from), nullptr, delay, 0);
}

void BonusCombinations::ShowEffect(const std::string& effect, M3Element& element, double delay, M3Color color) {
    if (effect.empty()) return;
    // The position is copied now, so the effect appears where the piece stood at the call, even if
    // it has moved since.
    rooms.mainFlow.InsertCallback(
        delay, [this, effect, at = element.GetPosition(), color] { rooms.visualizer.SpawnEffect(effect, at, color); });
}

}  // namespace engine
