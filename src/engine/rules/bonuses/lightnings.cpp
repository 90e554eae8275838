/*
 * Sends rays from a lightning to a chosen set of pieces and then damages them or turns them into
 * bonuses that go off. ActivateLightning picks the targets and queues the work for each one in the
 * main flow, at a time with a random spread. For a change to bonuses, TurnIntoBonus replaces the
 * marble just before its strike and FireAt hits its cell at the strike. A separate sequence ends
 * the whole: it releases the souvenirs and, unless damageFromRocket is set, starts the match loop.
 */
#include "engine/rules/bonuses/lightnings.h"

#include <algorithm>

#include "engine/board/board.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/board/view_reports.h"
#include "engine/model/contains.h"
#include "engine/ports/board_config.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/ports/sound_manager_base.h"
#include "engine/rules/bonuses/bonus_creation.h"
#include "engine/rules/bonuses/final_blow.h"
#include "engine/rules/cell_damage.h"
#include "engine/rules/damage.h"
#include "engine/rules/destruction.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/pieces/room_objects.h"
#include "engine/rules/pieces/souvenirs.h"
#include "engine/rules/rule_rooms.h"
#include "platform/asked_names.h"

namespace engine {
namespace {

// Around a strike at 1.0 the marble becomes a bonus at 0.9, its cell is fired at at 1.0, and plain
// damage and the hiding of the icon come at 1.01.
constexpr double BonusBeforeStrike = 0.1;
constexpr double DamageAfterStrike = 0.01;

}  // namespace

void Lightnings::ActivateLightning(M3Element& lightning, double delay, bool createHoney, const ExtraDamageData& extra,
                                   bool isChangeToBonuses, bool damageFromRocket) {
    const bool isDouble = extra.Kind == M3ElementKind::Lightning;
    const std::vector<M3Element*> targets = isDouble ? GetAllDamagableElements() : GetTargetElementsForLightning(extra);
    // With no targets, a double lightning still has snow to strike, and one with a colour goes on
    // so that its sequence can start the match loop. Leaving before Hold matters: only the end of
    // the sequence releases the souvenirs.
    if (targets.empty() && !isDouble && extra.Color == M3Color::None) return;
    if (isChangeToBonuses) rooms.souvenirs.Hold();

    // The callbacks carry this copy, so they don't need the lightning itself once it is gone.
    const Position source = lightning.GetPosition();
    if (isDouble) StrikeSnow(lightning, delay, createHoney);

    platform::Sequence strike = rooms.mainFlow.NewSequenceBeside();
    strike.Insert(0, [this, delay] { rooms.soundManager.PlaySound("Bonus lighting used"_sound, {.delay = delay}); });
    for (M3Element* target : targets) {
        const double spread = RandomSpread();
        // The coin is tossed only for a spring. The ray and the bonus get the same answer, so they
        // agree in direction.
        const bool isHorizontal = extra.Kind == M3ElementKind::Spring && rooms.random.Coin();
        const double time = delay + ShowRay(lightning, *target, delay, isHorizontal, extra.Kind) + spread;
        rooms.mainFlow.InsertCallback(time + DamageAfterStrike, [this, target] {  // unless TurnIntoBonus took the icon
            if (const LightingLineRef icon = rooms.viewReports.TakeLightingBonus(*target)) icon->HideBonus();
        });
        // A target refused here has had its ray and its icon callback, but gets neither damage nor
        // a bonus.
        if (!rooms.damage.Target(*target)) continue;
        if (isChangeToBonuses) {
            // A blocked target keeps its piece, yet its cell is fired at like the others.
            if (!target->blocker)
                rooms.mainFlow.InsertCallback(
                    time - BonusBeforeStrike,
                    [this, target, kind = extra.Kind, isHorizontal] { TurnIntoBonus(*target, kind, isHorizontal); });
            // The position is read when the callback runs, so the hit goes where the target is by
            // then.
            rooms.mainFlow.InsertCallback(time, [this, target, source, createHoney, extra] {
                FireAt(target->GetPosition(), source, createHoney, extra);
            });
            continue;
        }
        rooms.damage.AddDamageTo({.cell = target->GetPosition(),
                                  .delay = time + DamageAfterStrike,
                                  .type = M3DamageType::Lightning,
                                  .createHoney = createHoney,
                                  .direction = Damage::GetDamageDirection(source, target->GetPosition()),
                                  .impulse = 1,
                                  .fromCell = source,
                                  .extraDamage = extra});
        rooms.destruction.ShowAwesomeWord(time + DamageAfterStrike, source);
    }
    // The flow's duration is taken after the callbacks above were inserted, so the pause keeps the
    // end of the sequence, and with it the match loop, behind them.
    if (isChangeToBonuses) strike.AppendPause(rooms.mainFlow.Duration());
    strike.OnComplete([this, source, isChangeToBonuses, damageFromRocket] {
        rooms.souvenirs.Release();
        if (!damageFromRocket) rooms.conductor.DefaultMatchLoop();
        if (isChangeToBonuses) rooms.destruction.ShowAwesomeWord(0, source);
    });
    strike.Play();
}

// With an effect of 0.6 the strikes spread over 0 to 0.3, so they don't all fall together.
double Lightnings::RandomSpread() { return rooms.random.Range(0.0, rooms.Timings().LightningEffectDuration / 2); }

// Answers how long the ray takes to strike.
double Lightnings::ShowRay(M3Element& lightning, M3Element& target, double delay, bool isHorizontal,
                           M3ElementKind extra) {
    const double duration = rooms.Timings().LightningEffectDuration;
    // When the last blow is skipped no ray is drawn, but the base duration still counts, so the
    // order of the callbacks stays the same.
    if (rooms.finalBlow.IsLastBlowSkipped()) return duration;
    return duration + rooms.visualizer.ShowLightningEffect(lightning, target, delay, isHorizontal, extra);
}

// Goes over cells and not pieces, so snow on an empty cell is struck too. Snow over a multicell
// piece is left out, except over MatchRound.
void Lightnings::StrikeSnow(M3Element& lightning, double delay, bool createHoney) {
    for (const Position at : rooms.board.EnumerateCoordinates()) {
        const M3CellBlocker* cover = rooms.board.GetCellBlockerAt(at);
        if (!cover || cover->cellBlockerKind != M3CellBlockerKind::Snow) continue;
        const M3Element* element = rooms.board.GetElementAt(at);
        if (element && IsMulticellKind(element->kind) && element->kind != M3ElementKind::MatchRound) continue;
        // A ray needs a piece to aim at and the cell may have none. This one serves as the end of
        // the ray and isn't set into the cell with SetElementPosition.
        M3Element& aim = rooms.board.MakePiece(M3ElementKind::HoneyKite, at);
        const double time = delay + ShowRay(lightning, aim, delay, false, M3ElementKind::Lightning) + RandomSpread();
        rooms.cellDamage.ProcessCellDamage(at, createHoney, nullptr, M3DamageType::Default, time, time);
    }
}

void Lightnings::TurnIntoBonus(M3Element& marble, M3ElementKind kind, bool isHorizontal) {
    // Taken before anything else, so the callback just after the strike finds no icon and leaves
    // the hiding to this method.
    const LightingLineRef line = rooms.viewReports.TakeLightingBonus(marble);
    if (rooms.board.GetElementAt(marble.GetPosition()) != &marble) {  // something else was faster
        if (line) line->HideBonus();
        return;
    }
    M3Element& bonus = rooms.bonusCreation.CreateBonus(marble, kind, false, isHorizontal);
    // The marble is still read here and below although the bonus has replaced it, so it must
    // outlive CreateBonus.
    rooms.goals.RunFlyingTaskObject(marble, M3DamageType::EvoBomb, marble.GetPosition(), rooms.mainFlow.Elapsed());
    if (marble.isHaveRoomObject) rooms.roomObjects.Collect();
    // The goal and the room object have been dealt with by now; without an icon only the animation
    // is left out.
    if (!line) return;
    line->ChangeSortingLayer("Element");
    rooms.visualizer.PlayShowBonusAnim(bonus, [line] { line->HideBonus(); });
}

// The hit on the cell waits for the match loop that the end of the lightning starts.
void Lightnings::FireAt(Position at, Position source, bool createHoney, ExtraDamageData extra) {
    rooms.conductor.PutOffConveyors();
    // Changes the copy in the parameter only. The kind has already been used to make the bonus, so
    // the hit carries just the rest of the extra data.
    extra.Kind = M3ElementKind::None;
    rooms.damage.AddDamageTo({.cell = at,
                              .type = M3DamageType::EvoBomb,
                              .createHoney = createHoney,
                              .fromCell = source,
                              .extraDamage = extra});
}

std::vector<M3Element*> Lightnings::GetAllDamagableElements() const {
    std::vector<M3Element*> elements = rooms.board.EnumerateElements();
    std::erase_if(elements, [](const M3Element* element) {
        return !Damage::CanElementTakeDamage(*element, M3DamageType::Lightning);
    });
    return elements;
}

// Trash goes first, then a given colour, then a random colour that the goals ask for and the board
// has, then one of the most frequent. Without marbles the last two find nothing and the list is
// empty.
std::vector<M3Element*> Lightnings::GetTargetElementsForLightning(const ExtraDamageData& extra) {
    if (extra.Kind == M3ElementKind::Trash) return rooms.board.GetAllElementsOfKind(M3ElementKind::Trash);
    if (extra.Color != M3Color::None) return GetAllMarblesOfColor(extra.Color);
    std::vector<M3Color> colors = ExcludeAbsentColors(rooms.goals.GetTaskColors());
    if (colors.empty()) colors = GetMostFrequentColors();
    if (colors.empty()) return {};
    return GetAllMarblesOfColor(rooms.random.Pick(colors));
}

// Each colour is listed once, however many marbles it has, so the draw among them is not weighted
// by their number.
std::vector<M3Color> Lightnings::ExcludeAbsentColors(const std::vector<M3Color>& colors) const {
    std::vector<M3Color> present;
    for (const M3Element* marble : rooms.board.GetAllElementsOfKind(M3ElementKind::Marble))
        if (Contains(colors, marble->color) && !Contains(present, marble->color)) present.push_back(marble->color);
    return present;
}

// A tie keeps all its colours: counts of 3, 3 and 1 answer the first two. An empty board gives an
// empty list.
std::vector<M3Color> Lightnings::GetMostFrequentColors() const {
    std::vector<std::pair<M3Color, int>> counts;
    int most = 0;
    for (const M3Element* marble : rooms.board.GetAllElementsOfKind(M3ElementKind::Marble)) {
        auto found = std::ranges::find(counts, marble->color, &std::pair<M3Color, int>::first);
        if (found == counts.end()) found = counts.insert(counts.end(), {marble->color, 0});
        most = std::max(most, ++found->second);
    }
    std::vector<M3Color> colors;
    for (const auto& [color, count] : counts)
        if (count == most) colors.push_back(color);
    return colors;
}

// Marbles with a blocker stay in the list; ActivateLightning deals with them.
std::vector<M3Element*> Lightnings::GetAllMarblesOfColor(M3Color color) const {
    std::vector<M3Element*> marbles = rooms.board.GetAllElementsOfKind(M3ElementKind::Marble);
    std::erase_if(marbles, [color](const M3Element* marble) { return marble->color != color; });
    return marbles;
}

}  // namespace engine
