/*
 * Carries out the end of a piece and reports it to goals, quests and the pieces that react to it.
 * DestroyByDamage hits the neighbours and the cell, fires a bonus, takes the piece off the board,
 * makes its cells wait and then has it counted by OnElementDestroy. Blockers on pieces and covers
 * on cells have their own counting methods. The board changes at once, while most of what is seen
 * waits in callbacks on the main flow at the time of the hit.
 */
#include "engine/rules/destruction.h"

#include <algorithm>
#include <array>
#include <utility>

#include "engine/board/board.h"
#include "engine/board/m3_data_helper.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/board/match_strategy.h"
#include "engine/board/view_reports.h"
#include "engine/model/piece_traits.h"
#include "engine/ports/board_config.h"
#include "engine/ports/camera_shaker_base.h"
#include "engine/ports/match_tutorials_base.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/ports/sound_manager_base.h"
#include "engine/rules/bonuses/final_blow.h"
#include "engine/rules/cell_damage.h"
#include "engine/rules/coins.h"
#include "engine/rules/damage.h"
#include "engine/rules/element_groups.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/pieces/bushes.h"
#include "engine/rules/pieces/ice_bombs.h"
#include "engine/rules/pieces/molds.h"
#include "engine/rules/pieces/rockets.h"
#include "engine/rules/pieces/room_objects.h"
#include "engine/rules/pieces/vines.h"
#include "engine/rules/player_hints.h"
#include "engine/rules/rule_rooms.h"
#include "engine/rules/selection.h"
#include "platform/asked_names.h"

namespace engine {
namespace {

// Compared with elementsDestroyInTurn, which OnElementDestroy raises for each piece that it
// counts.
constexpr int ElementsForAPraiseWord = 25;

bool DamagesNearby(const M3Element& element) { return TraitsOf(element.kind).match == PieceTraits::Strikes; }

// These are counted hit by hit, or when their whole group is gone.
bool IsCountedElsewhere(const M3Element& element) {
    return element.kind == M3ElementKind::Cupcake || TraitsOf(element.kind).size == PieceTraits::Large;
}

}  // namespace

// An explosive bonus hits the cover of its own cell even when its kind does not strike neighbours.
bool Destruction::IsElementDamagingCellBlocker(const M3Element& element) {
    return DamagesNearby(element) || M3DataHelper::ElemKindIsExplosiveBonus(element.kind);
}

void Destruction::Reset(bool) { elementsDestroyInTurn = 0; }

// The steps depend on each other. FireBonus must run before FreeCells, which reads the duration
// that it adds to the entry, and the neighbours are hit while the piece still has its place.
// livesBefore only serves the animation of a bonus.
void Destruction::DestroyByDamage(M3Element& element, M3Damage& entry, double damageDelay, int livesBefore) {
    const double delay = entry.delay;
    rooms.hints.EndHintsOn(element);
    if (CanDamageNearby(entry.type) && DamagesNearby(element)) DamageNearbyElementsAndWallsBy(element, delay);
    if (entry.type == M3DamageType::UFO || IsElementDamagingCellBlocker(element))
        rooms.cellDamage.ProcessCellDamage(entry.cell, entry.createHoney, &element, entry.type, delay, damageDelay);
    if (M3DataHelper::ElemKindIsExplosiveBonus(element.kind)) FireBonus(element, entry, livesBefore);

    // A group decides by itself what leaves the board; a single piece is taken off here.
    if (M3DataHelper::IsElementGroup(element.kind))
        rooms.groups.DamageElementGroup(element, delay, damageDelay, entry.type);
    else
        LeaveBoard(element, entry.cell);
    if (element.kind == M3ElementKind::Bush) rooms.bushes.OnDestroyed(element, delay);
    FreeCells(element, entry);
    if (element.kind == M3ElementKind::IceBomb) rooms.iceBombs.Remove(element);
    if (element.kind == M3ElementKind::Marble && !entry.extraDamage.IsMerge)
        rooms.visualizer.ShowBonusIcon(element, M3ElementKind::None, 0, true);
    rooms.coins.GenerateCoinRewardForElementAtDelay(element, damageDelay);

    constexpr double AsleepBefore = 0.1;
    // The piece is barred from waking shortly before its end, but no earlier than
    // CalculationsDelay: a hit at 0.05 would otherwise ask for a time below zero. The callback
    // keeps a pointer, so the piece must outlive its removal from the board.
    rooms.mainFlow.InsertCallback(std::max(delay - AsleepBefore, TurnFacts::CalculationsDelay),
                                  [destroyed = &element] { destroyed->canWakeUp = false; });
    const bool hasTakenItsGroupAlong =  // and the group has been counted
        element.kind == M3ElementKind::MatchRound && !rooms.board.GetElementAt(element.GetPosition());
    // The entry is handed on only for a merge, where the counted object starts from fromCell and
    // not from the cell that was hit.
    if (!IsCountedElsewhere(element) && !hasTakenItsGroupAlong)
        OnElementDestroy(element, entry.type, entry.cell, damageDelay, entry.extraDamage.IsMerge ? &entry : nullptr);
}

void Destruction::FireBonus(M3Element& bonus, M3Damage& entry, int livesBefore) {
    // The place and the selection are read before the rule fires the bonus, so both describe the
    // moment before the blast.
    const auto seen = rooms.visualizer.TryGetVisualPosition(bonus);
    const std::vector<M3Element*> selected = rooms.selection.SelectedElements();
    const BonusActivationResult fired = rooms.Rule().DamageBonus(bonus, selected, entry.delay, entry.type);
    // The time is added even for a super bonus, so its cell waits for the whole activation.
    entry.extraDamage.AdditionalDuration += fired.activationDelay;
    // A super bonus gets neither the usual damage animation nor the shake from here.
    if (fired.isSuperBonus) return;
    // Without a visible place there is nothing to animate, but the shake still comes.
    if (seen)
        rooms.mainFlow.InsertCallback(entry.delay, [this, hit = &bonus, livesBefore, at = entry.cell, place = *seen,
                                                    impulse = Damage::CalcImpulse(entry.direction, entry.impulse)] {
            rooms.visualizer.AnimateDamageForElement(*hit, livesBefore, at, place, impulse);
        });
    AnimateShake(entry.delay, ToShakeReason(bonus.kind));
}

// A cell is cleared only while it still holds this very piece, so one that has already taken its
// place stays. A piece of several cells is taken from its own cell, wherever it was hit; FreeCells
// clears its fillers.
void Destruction::LeaveBoard(M3Element& element, Position at) {
    Board& board = rooms.board;
    const Position own = element.GetPosition();
    if (IsMulticellKind(element.kind) && board.GetElementAt(own) == &element)
        board.SetElementAt(own, nullptr);
    else if (board.GetElementAt(at) == &element)
        board.SetElementAt(at, nullptr);
}

// The cells that a piece has covered wait for its end before new pieces come.
void Destruction::FreeCells(const M3Element& element, const M3Damage& entry) {
    Board& board = rooms.board;
    // With 0.5 of added duration, a delay of 1.0 and a MatchCellDelay of 0.1 the cell waits until
    // 1.6. Groups and UFO hits set no wait here.
    if (!M3DataHelper::IsElementGroup(element.kind) && entry.type != M3DamageType::UFO)
        board.SetCellMinDelay(entry.cell, std::max(0.0, entry.extraDamage.AdditionalDuration + entry.delay +
                                                            rooms.Timings().MatchCellDelay));
    const auto* large = dynamic_cast<const M3MulticellElement*>(&element);
    if (!large) return;
    for (const Position offset : large->Fillers) {
        const Position at = element.GetPosition() + offset;
        // The filler is looked up through its cell, so its blocker has to be counted before the
        // cell is cleared.
        if (M3Element* filler = board.GetElementAt(at)) TakeBlockerAlong(*filler, entry.delay);
        board.SetElementAt(at, nullptr);
        // The filler cells wait for the hit alone, without the added duration or MatchCellDelay.
        board.SetCellMinDelay(at, std::max(0.0, entry.delay));
    }
}

// Each call counts one piece, so a caller must not report the same piece twice. With merge given,
// its fromCell must be filled, which DamageElements does for every entry that it takes.
void Destruction::OnElementDestroy(M3Element& element, M3DamageType reason, Position at, double delay,
                                   const M3Damage* merge) {
    // While a word is shown, the tier is won or the cross booster strikes, the count keeps
    // growing, so the word comes with the first piece counted after that.
    if (++elementsDestroyInTurn >= ElementsForAPraiseWord && !rooms.viewReports.IsAwesomeWordActive() &&
        !rooms.finalBlow.IsTierWon() && !rooms.damage.IsFromCross()) {
        // The count starts again even when no cell has been touched yet and no word can be placed.
        elementsDestroyInTurn = 0;
        if (const M3Cell* touched = rooms.board.LastTouchedCell()) ShowAwesomeWord(0, touched->GetPosition());
    }
    if (merge)
        rooms.goals.RunFlyingTaskObject(element, reason, *merge->fromCell,
                                        delay + rooms.Timings().ElementsMergeDuration);
    else
        rooms.goals.RunFlyingTaskObject(element, reason, at, delay);
    rooms.goals.IncreaseQuestCount(element);
    // Damage keeps the latest of these times, so the order in which bombs are counted does not
    // matter.
    if (M3DataHelper::KindIsEvoBomb(element.kind)) rooms.damage.NoteExplosion(delay);
    rooms.hints.OnElementDestroy(element);
    if (element.kind == M3ElementKind::Marble) rooms.rockets.FillRocketsToActivate(element, delay, reason);
    if (rooms.molds.HaveMolds())
        if (const M3MoldKind fed = ToMoldKind(element.kind, element.color); fed != M3MoldKind::None)
            rooms.molds.TrackMoldsOnDelay(fed, delay);
    if (element.kind == M3ElementKind::RollWallpaper) rooms.cellDamage.SpreadWallpaperSnow(at, delay);
    if (element.isHaveRoomObject) rooms.roomObjects.Collect();
}

// Counts the blocker and not the piece below it. Ice adds to two quests, Blocker and Ice; a vine
// or a chain adds to Blocker alone, and a chain sends nothing to the goals.
void Destruction::OnElementBlockerDestroy(M3Element& element, M3ElementBlocker& blocker, Position at, double delay) {
    const platform::Vector2 place = rooms.board.WorldPosition(at);
    // Only ice uses this later arrival; a vine arrives at the moment of the hit.
    const double arrival = delay + rooms.ui.M3ObjectFlyDuration;
    switch (blocker.elemBlockerKind) {
        case M3ElementBlockerKind::Ice:
            rooms.goals.RunFlyingTaskObject(M3TaskKind::Ice, place, delay, arrival, true);
            rooms.goals.IncreaseQuestCountByKind(QuestKind::Blocker, M3Color::None, 1);
            rooms.goals.IncreaseQuestCountByKind(QuestKind::Ice, M3Color::None, 1);
            if (rooms.molds.HaveMolds()) rooms.molds.TrackMoldsOnDelay(M3MoldKind::Ice, delay);
            return;
        case M3ElementBlockerKind::Vine:
            rooms.vines.OnDestroyed(element);
            rooms.goals.RunFlyingTaskObject(M3TaskKind::Vine, place, delay, delay, true);
            rooms.goals.IncreaseQuestCountByKind(QuestKind::Blocker, M3Color::None, 1);
            return;
        case M3ElementBlockerKind::Chain:
            rooms.goals.IncreaseQuestCountByKind(QuestKind::Blocker, M3Color::None, 1);
            return;
        case M3ElementBlockerKind::kNone:
        case M3ElementBlockerKind::Gold:
        case M3ElementBlockerKind::Turn:
            return;
    }
}

// Serves pieces that go while their blocker is still on, so that the blocker is not lost for goals
// and quests.
void Destruction::TakeBlockerAlong(M3Element& element, double delay) {
    if (element.blocker) OnElementBlockerDestroy(element, *element.blocker, element.GetPosition(), delay);
}

// Snow that is gone, honey that has come.
void Destruction::OnCellBlockerDestroy(M3CellBlocker& blocker, Position at, double delay) {
    // Quests are counted first, whether or not the level has a goal for this cover. The flying
    // object is shown only for a goal that exists and, with honey, for a cell that counts.
    M3FlyingUIObject object;
    object.isHidden = true;
    switch (blocker.cellBlockerKind) {
        case M3CellBlockerKind::Honey:
            object.kind = FlyingObjectKind::Honey;
            object.taskKind = M3TaskKind::Honey;
            rooms.goals.IncreaseQuestCountByKind(QuestKind::Honey, M3Color::None, 1);
            break;
        case M3CellBlockerKind::Snow:
            object.kind = FlyingObjectKind::Snow;
            object.taskKind = M3TaskKind::Snow;
            rooms.goals.IncreaseQuestCountByKind(QuestKind::Snow, M3Color::None, 1);
            break;
        case M3CellBlockerKind::None:
        case M3CellBlockerKind::Slime:  // counts with the topaz below it
            return;
    }
    const M3Task* task = rooms.goals.Find(object.taskKind);
    if (!task || (object.taskKind == M3TaskKind::Honey && !rooms.board.CountsForHoney(at))) return;
    object.pos = rooms.board.WorldPosition(at);
    // The goal advances before it is copied into the object, so the object carries the new count
    // and the test below sees a goal that this very cover has finished.
    rooms.goals.Advance(object.taskKind, rooms.board.GenerateM3Position(at), delay, delay, false);
    object.task = *task;
    if (task->IsFinished()) {
        object.allGoalsFinished = rooms.goals.CheckAllTaskFinished();
        // The last goal of all asks for the checkmark window; a goal finished earlier only marks
        // its own counter.
        object.needCheckmarkWindow = object.allGoalsFinished;
        if (!object.allGoalsFinished) rooms.ui.SetTaskCounterCompleted(object.taskKind);
    }
    const double lead = rooms.visualizer.timings.DamageTime;
    // The object appears DamageTime ahead of the hit where there is room: with a lead of 0.3, a
    // delay of 0.8 gives 0.5, while a delay of 0.1 stays 0.1. It is captured by value because the
    // local one ends with this call.
    rooms.mainFlow.InsertCallback(delay < lead ? delay : delay - lead,
                                  [this, object] { rooms.ui.ShowFlyingObject(object, nullptr); });
}

void Destruction::DamageNearbyElementsAndWallsBy(M3Element& element, double delay) {
    for (const Position side : {Position::Left, Position::Right, Position::Up, Position::Down}) {
        const Position at = element.GetPosition() + side;
        // A wall shields the whole side: neither the wait of the cell nor the piece behind it is
        // touched.
        if (rooms.board.GetWall(element.GetPosition(), side)) continue;
        // The neighbouring cell gets its wait even when no piece stands on it.
        rooms.board.SetCellMinDelay(at, delay, true);
        M3Element* target = rooms.board.GetElementAt(at);
        if (!target || !rooms.Rule().CanDamageNearby(element, *target)) continue;
        const bool isPseudo = !M3DataHelper::IsElementDamagableByNearby(*target);
        // A piece that neighbours cannot damage may still react. It then gets NearbyInfluence,
        // which CanElementTakeDamage refuses for pieces of the Hits sort.
        if (isPseudo && TraitsOf(target->kind).match != PieceTraits::Shakes) continue;
        // This test comes last because it marks the target; a piece turned down above must stay
        // free for other hits in the cycle.
        if (!rooms.damage.Target(*target)) continue;
        rooms.damage.AddDamageTo({.cell = at,
                                  .delay = delay,
                                  .type = isPseudo ? M3DamageType::NearbyInfluence : M3DamageType::NearbyDamage,
                                  .color = element.color});
    }
}

// The place is taken now and the view is looked up again when the callback runs. The destroy
// animation is made before the view is removed, and a ground without a visible place is left
// alone.
void Destruction::ShowBrokenGround(M3Element& ground, double delay) {
    const auto seen = rooms.visualizer.TryGetVisualPosition(ground);
    if (!seen) return;
    constexpr int SortOrder = 700;
    rooms.mainFlow.InsertCallback(delay, [this, broken = &ground, place = *seen] {
        if (!rooms.visualizer.TryGetVisualPosition(*broken)) return;  // something else was faster
        rooms.visualizer.CreateDestroyAnimationForElement(M3ElementKind::Ground, broken->color, 0, place, SortOrder);
        rooms.visualizer.TryRemoveM3ElementViewForElem(*broken);
    });
}

// Kinds without a shake give ShakeReason::None and put nothing into the main flow.
void Destruction::AnimateShake(double delay, ShakeReason reason) {
    if (reason == ShakeReason::None) return;
    rooms.mainFlow.InsertCallback(delay, [this, reason] { rooms.cameraShaker.Animate(reason); });
}

void Destruction::ShowAwesomeWord(double delay, Position at) {
    // Tested here as well as in OnElementDestroy, so a direct call cannot put a second word over
    // an active one or show one after the win.
    if (rooms.viewReports.IsAwesomeWordActive() || rooms.finalBlow.IsTierWon()) return;
    rooms.visualizer.CreateAwesomeWordEffect(delay, at, rooms.viewReports.LastAwesomeWord());
}

}  // namespace engine
