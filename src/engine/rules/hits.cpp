/*
 * Carries one damage entry through to one piece on the board. Strike first deals with what caused
 * the hit, then sends it to the piece's blocker if there is one, otherwise to the piece itself.
 * Lives and cells change at once, while most animations are queued on the main flow for the
 * entry's delay, so callbacks copy what will have changed by then. A struck piece passes through
 * acceptance, show, score, loss of life, effects and destruction, in that order. Pieces that lose
 * a life in StrikePiece are collected until TakeHurtElements or Reset empties the list.
 */
#include "engine/rules/hits.h"

#include <algorithm>

#include "engine/board/board.h"
#include "engine/board/m3_data_helper.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/board/tiles.h"
#include "engine/ports/board_config.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/ports/sound_manager_base.h"
#include "engine/rules/bonuses/bonus_combinations.h"
#include "engine/rules/bonuses/kites.h"
#include "engine/rules/cell_damage.h"
#include "engine/rules/color_choice.h"
#include "engine/rules/damage.h"
#include "engine/rules/destruction.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/pieces/springs.h"
#include "engine/rules/player_hints.h"
#include "engine/rules/rule_rooms.h"
#include "engine/rules/scores.h"
#include "platform/asked_names.h"

namespace engine {

// Both times can grow but not shrink, so an early hit can't free a piece that a later one still
// holds. With flowDelay 3, time 2 and untilSelectable 0.1, flowDelay stays 3 and selection waits
// until at least 3.1, because the second line builds on the updated first.
void Hits::HoldUntil(M3Element& element, double time, double untilSelectable) {
    element.flowDelay = std::max(element.flowDelay, time);
    element.selectionAvailableDelay = std::max(element.selectionAvailableDelay, element.flowDelay + untilSelectable);
}

// The entry isn't const because Show may shorten the merge duration in it, and the later steps
// read the changed value. ShowCause must come first: its UFO case asks whether there is a blocker,
// and StrikeBlocker may remove it.
void Hits::Strike(M3Element& element, M3Damage& entry, double damageDelay) {
    ShowCause(element, entry);
    if (element.blocker)
        StrikeBlocker(element, entry, damageDelay);
    else
        StrikePiece(element, entry, damageDelay);
}

// A shorter way than Strike: the blocker isn't looked at, no score is added here and the piece
// doesn't join the hurt list.
void Hits::StrikeByCombo(M3Element& element, const M3Damage& entry, double damageDelay) {
    const Position at = element.GetPosition();
    // Stands before the check of lives, so the cell is held back even when its piece has none
    // left.
    rooms.board.SetCellMinDelay(at,
                                entry.delay + entry.extraDamage.AdditionalDuration + rooms.Timings().MatchCellDelay);
    if (element.lives <= 0) return;
    element.DecreaseLiveAt(entry.delay);
    rooms.cellDamage.ProcessCellDamage(at, entry.createHoney, &element, M3DamageType::BonusCombo, entry.delay,
                                       damageDelay);
    if (element.lives > 0) return;
    // The position was read at the top, so it is still at hand for OnElementDestroy once the cell
    // is empty.
    rooms.board.SetElementAt(at, nullptr);
    rooms.destruction.OnElementDestroy(element, M3DamageType::BonusCombo, at, damageDelay);
}

void Hits::ShowCause(M3Element& element, const M3Damage& entry) {
    Board& board = rooms.board;
    const Position at = entry.cell;
    switch (entry.type) {
        case M3DamageType::Kite:
            return ShowKite(element, entry);
        case M3DamageType::UFO:
            // A blocked piece stays on the board, and Strike goes on to wear down its blocker
            // instead.
            if (element.blocker) return;
            // By now the cell may hold another piece, which must not be wiped out.
            if (board.GetElementAt(at) == &element) board.SetElementAt(at, nullptr);
            // The cell is emptied now but gets a later minimum delay: a hit at 2 sets it to 3.
            board.SetCellMinDelay(at, entry.delay + ufoCellFreeDelay);
            rooms.mainFlow.InsertCallback(
                entry.delay, [this, taken = &element] { rooms.visualizer.TryRemoveM3ElementViewForElem(*taken); });
            return;
        case M3DamageType::ShovelThrow:
            // The board forgets the piece at once, while its view stays until the second callback
            // in ShowHammer.
            if (board.GetElementAt(at) == &element) board.SetElementAt(at, nullptr);
            return ShowHammer(element, entry, true);
        case M3DamageType::ShovelHit:
            return ShowHammer(element, entry, false);
        default:
            return;
    }
}

void Hits::ShowKite(M3Element& element, const M3Damage& entry) {
    Board& board = rooms.board;
    rooms.goals.IncreaseQuestCountByKind(QuestKind::Kite, M3Color::None, 1);
    // A kite hit must have its fromCell set, as it is read without a check. The source cell may be
    // empty, and then the flight starts without the offset for a piece's kind.
    platform::Vector2 from = board.GenerateM3Position(*entry.fromCell);
    if (const M3Element* source = board.GetElementAt(*entry.fromCell))
        from.y += rooms.visualizer.GetDestroyOffset(source->kind);
    rooms.visualizer.ShowKiteEffect(entry.delay, entry.cell, from, rooms.visualizer.GetDestroyOffset(element.kind),
                                    entry.extraDamage.Kind);
    rooms.destruction.AnimateShake(entry.delay, ShakeReason::Kite);
    // The last argument is the hit time less the flight time: a hit at 2 after a flight of 0.6
    // gives 1.4.
    rooms.visualizer.AnimateKiteDamage(entry.delay, element, entry.cell,
                                       entry.delay - rooms.visualizer.GetKiteFlyDuration(false));
    rooms.visualizer.CellGlowEffect(M3ElementKind::HoneyKite, board.GenerateM3Position(entry.cell), entry.delay);
    rooms.damage.NoteExplosion(entry.delay);
}

void Hits::ShowHammer(M3Element& element, const M3Damage& entry, bool isThrow) {
    constexpr double FlightAfterTheBlow = 0.2;
    constexpr double SoundBeforeTheBlow = 0.13;
    const double impact = rooms.visualizer.ShovelEffect(entry.delay, element, entry.type);
    // This delay counts from the callback at impact, so the sound of a hit starts 0.13 before
    // entry.delay. With entry.delay 1 and impact 0.5 it is 0.37, and the sound starts at 0.87.
    const double raising = isThrow ? 0 : entry.delay - impact - SoundBeforeTheBlow;  // a throw begins with its sound
    const platform::Vector2 place = rooms.board.GenerateM3Position(entry.cell);
    rooms.mainFlow.InsertCallback(impact, [this, place, raising] {
        rooms.visualizer.CreateEffectNamed("Booster_hammer"_template, place);
        rooms.soundManager.PlaySound("Booster hammer used"_sound, {.delay = raising});
    });
    if (!isThrow) return;
    // The cell is copied, but the piece is held by pointer and must still exist when this runs.
    // Its lives are read only then, unlike in Show, which copies the count before the blow.
    rooms.mainFlow.InsertCallback(impact + FlightAfterTheBlow, [this, thrown = &element, at = entry.cell, place] {
        rooms.visualizer.AnimateDamageForElement(*thrown, thrown->lives, at, rooms.board.ToWorld(place), {});
        rooms.visualizer.TryRemoveM3ElementViewForElem(*thrown);
    });
}

void Hits::StrikeBlocker(M3Element& element, const M3Damage& entry, double damageDelay) {
    M3ElementBlocker& blocker = *element.blocker;
    const M3ElementBlockerKind kind = blocker.elemBlockerKind;
    const auto seen = rooms.visualizer.GetBlockerVisualPosition(element);
    // Kind and lives are copied before the blow, since the blocker loses a life below and may be
    // gone when the animation starts. If the blocker has no visual position, the cell's world
    // position is used.
    rooms.mainFlow.InsertCallback(entry.delay, [this, piece = &element, kind, lives = blocker.lives, at = entry.cell,
                                                place = seen.value_or(rooms.board.WorldPosition(entry.cell))] {
        rooms.visualizer.AnimateDamageForElementBlocker(*piece, kind, lives, at, place);
    });
    blocker.DecreaseLiveAt(entry.delay);
    rooms.scores.ScoreEarnedThisLoop(Scores::GetScoreForElementBlocker(kind), damageDelay);
    HoldUntil(element, entry.delay);
    // The neighbours are looked up while the blocker is still attached to the piece.
    if (M3DataHelper::IsElementBlockerTilable(&blocker))
        rooms.visualizer.UpdateTilableElementsBlockers(rooms.tiles.GetNearBlockersOfSameKind(element, true), -1);
    if (blocker.lives > 0) return;

    // Destruction takes the blocker itself, so it comes before the pointer is cleared. Don't use
    // the blocker reference after that.
    rooms.destruction.OnElementBlockerDestroy(element, blocker, entry.cell, damageDelay);
    element.blocker = nullptr;
    // The blow that breaks the blocker doesn't reach the piece, but for a Souvenir under ShovelHit
    // it goes on into the cell's damage.
    if (element.kind == M3ElementKind::Souvenir && entry.type == M3DamageType::ShovelHit)
        rooms.cellDamage.ProcessCellDamage(entry.cell, entry.createHoney, &element, entry.type, entry.delay,
                                           damageDelay);
    if (auto* spring = dynamic_cast<M3SpringElement*>(&element)) {
        rooms.springs.Ignore(element);
        rooms.visualizer.SetSpringViewDirection(entry.delay, *spring);
    }
}

void Hits::StrikePiece(M3Element& element, M3Damage& entry, double damageDelay) {
    // Hearts and their halves leave early, without the lives check, score or hurt list below.
    // Their flowDelay is overwritten, not raised as in HoldUntil.
    if (auto* heart = dynamic_cast<M3HeartsElem*>(&element)) {
        heart->flowDelay = entry.delay;
        return heart->AddDamage(entry.delay, true);
    }
    // The hit on a half is counted by the heart it belongs to, with false in place of the true
    // that a direct hit passes.
    if (auto* half = dynamic_cast<M3HeartPair*>(&element)) {
        half->flowDelay = entry.delay;
        return half->main->AddDamage(entry.delay, false);
    }
    // Further hits may reach a piece that is already out of lives; it must not score or be
    // destroyed again.
    if (element.lives <= 0) return;
    constexpr double SelectableAgain = 0.1;
    // Comes before the refusal, so a piece that can't be hurt is held as well. A damageDelay of 2
    // holds it until 2.001 and keeps it from selection until 2.101.
    HoldUntil(element, damageDelay + Spacing, SelectableAgain);
    if (!Damage::CanElementTakeDamage(element, entry.type)) return Refuse(element, entry);

    // Show and Score read the lives as they were before the blow, so both must stay above
    // DecreaseLiveAt. DestroyByDamage comes after it and needs the old count passed in.
    const int livesBefore = element.lives;
    Show(element, entry);
    Score(element, entry, damageDelay);
    // A jar with three lives isn't lit yet, and one with a single life keeps the colour it has.
    if (element.kind == M3ElementKind::Jar && livesBefore == 2) LightJar(element, entry);
    element.DecreaseLiveAt(entry.delay);
    // A piece struck twice before the list is taken stands in it twice.
    decreaseLiveElements.push_back(&element);
    CauseEffects(element, entry, damageDelay);
    if (element.lives <= 0) rooms.destruction.DestroyByDamage(element, entry, damageDelay, livesBefore);
}

void Hits::Refuse(M3Element& element, const M3Damage& entry) {
    switch (element.kind) {
        case M3ElementKind::BoxWithBolts:
            // A refused hit takes no life, yet here it still sends an object flying. The case then
            // shares the animation of Granite and Pinata.
            rooms.goals.RunFlyingTaskObject(element, entry.type, entry.cell, entry.delay);
            [[fallthrough]];
        case M3ElementKind::Granite:
        case M3ElementKind::Pinata:
            rooms.mainFlow.InsertCallback(entry.delay,
                                          [this, hit = &element] { rooms.visualizer.AnimateGraniteDamage(*hit); });
            return;
        case M3ElementKind::ImmortalBush:
            rooms.mainFlow.InsertCallback(entry.delay,
                                          [this, hit = &element] { rooms.visualizer.AnimateImmortalBushDamage(*hit); });
            return;
        default:
            return;
    }
}

void Hits::Show(M3Element& element, M3Damage& entry) {
    // ShowCause has already seen to the views of thrown and UFO-taken pieces.
    if (entry.type == M3DamageType::ShovelThrow || entry.type == M3DamageType::UFO ||
        M3DataHelper::ElemKindIsExplosiveBonus(element.kind))
        return;
    ExtraDamageData& extra = entry.extraDamage;
    // A merge must have its fromCell set. The tween is built with the full duration, and only then
    // is the entry shortened for the steps that follow.
    if (extra.IsMerge) {
        rooms.mainFlow.Insert(entry.delay,
                              rooms.visualizer.CreateElementMerge(element, *entry.fromCell, extra.AdditionalDuration));
        extra.AdditionalDuration -= rooms.Timings().MatchCellDelay;
        return;
    }
    if (entry.type == M3DamageType::RocketDamage && element.kind == M3ElementKind::Ground)
        return rooms.destruction.ShowBrokenGround(element, entry.delay);
    const auto seen = rooms.visualizer.TryGetVisualPosition(element);
    // A piece without a visual position skips the animation, but StrikePiece still scores the hit
    // and takes the life.
    if (!seen) return;
    rooms.mainFlow.InsertCallback(entry.delay,
                                  [this, hit = &element, lives = element.lives, at = entry.cell, place = *seen,
                                   impulse = Damage::CalcImpulse(entry.direction, entry.impulse)] {
                                      rooms.visualizer.AnimateDamageForElement(*hit, lives, at, place, impulse);
                                  });
}

void Hits::Score(M3Element& element, const M3Damage& entry, double damageDelay) {
    // GoldGround with two lives scores as Ground; with one life left it scores as GoldGround.
    const bool isPlainGold = element.kind == M3ElementKind::GoldGround && element.lives >= 2;
    const int score = Scores::GetScoreForElementKind(isPlainGold ? M3ElementKind::Ground : element.kind);
    if (M3DataHelper::ElemKindIsExplosiveBonus(element.kind))
        rooms.combinations.FeedMascot(element, rooms.level.levelIndex, entry.delay);
    rooms.scores.ScoreEarnedThisLoop(score, damageDelay);
    if (element.kind != M3ElementKind::Marble && element.kind != M3ElementKind::GoldGround) return;
    // These two kinds need scoreCell set. It is read when the callback is made, not when it runs.
    rooms.mainFlow.InsertCallback(damageDelay, [this, score, from = *entry.scoreCell, at = entry.cell, damageDelay] {
        rooms.scores.ShowScoreAt(score, from, at, damageDelay);
    });
}

void Hits::LightJar(M3Element& jar, const M3Damage& entry) {
    // A hit from a neighbour hands its colour on to the jar; other hits draw one from ColorChoice.
    const bool takesColor = entry.type == M3DamageType::NearbyInfluence || entry.type == M3DamageType::NearbyDamage;
    jar.destroyColor = takesColor ? entry.color : rooms.colorChoice.GetRandomedColor();
    rooms.visualizer.SetLampSpriteWithDelay(jar, entry.delay, jar.destroyColor);
}

// What every hit causes, not only the last one.
void Hits::CauseEffects(M3Element& element, const M3Damage& entry, double damageDelay) {
    if (M3DataHelper::IsElementTileable(element) && element.kind != M3ElementKind::Cupcake)
        rooms.visualizer.UpdateTileableElements(
            rooms.tiles.GetNearElementsOfSameKind(element, entry.delay + Spacing, true), entry.delay);
    switch (element.kind) {
        case M3ElementKind::Fireworks: {
            // On a honey level a cell blocker under the fireworks is enough. ShovelDefault and
            // ShovelHit spread honey on other levels too, but ShovelThrow isn't among them.
            const bool spreadsHoney =
                (rooms.board.IsHoneyLevel() && rooms.board.GetCellBlockerAt(element.GetPosition())) ||
                entry.type == M3DamageType::ShovelDefault || entry.type == M3DamageType::ShovelHit;
            return rooms.kites.ActivateKiteBonusesFrom(element.GetPosition(), 2, entry.delay, spreadsHoney);
        }
        case M3ElementKind::HoneyPot:
            return rooms.kites.ActivateHoneyPotKiteBonusesFrom(element.GetPosition(), 2, entry.delay);
        case M3ElementKind::KeysBunch:
            return rooms.kites.ActivateKeyBunchKiteBonusesFrom(element.GetPosition(), 1, entry.delay);
        case M3ElementKind::GoldGround:
            return rooms.mainFlow.InsertCallback(entry.delay, [this] { rooms.hints.OnGoalAdvanced(); });
        case M3ElementKind::BonusMatchAround: {
            constexpr double DuckFliesAfter = 0.5;
            rooms.soundManager.PlaySound("sfx_duck_fly"_sound, {.delay = entry.delay + DuckFliesAfter});
            [[fallthrough]];
        }
        case M3ElementKind::MatchAroundWhole:
            // Reached at every accepted hit on these two kinds, so destruction is told even while
            // lives remain.
            return rooms.destruction.OnElementDestroy(element, entry.type, element.GetPosition(), damageDelay);
        default:
            return;
    }
}

}  // namespace engine
