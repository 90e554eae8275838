#include "engine/rules/damage.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/board/board.h"
#include "engine/board/m3_data_helper.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/board/tiles.h"
#include "engine/model/contains.h"
#include "engine/model/piece_traits.h"
#include "engine/ports/board_config.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/ports/sound_manager_base.h"
#include "engine/rules/bonuses/bonus_activation.h"
#include "engine/rules/bonuses/bonus_combinations.h"
#include "engine/rules/bonuses/kites.h"
#include "engine/rules/cell_damage.h"
#include "engine/rules/color_choice.h"
#include "engine/rules/destruction.h"
#include "engine/rules/element_groups.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/pieces/springs.h"
#include "engine/rules/pieces/topazes.h"
#include "engine/rules/player_hints.h"
#include "engine/rules/refill.h"
#include "engine/rules/rule_rooms.h"
#include "engine/rules/scores.h"
#include "platform/asked_names.h"

namespace engine {
namespace {

constexpr double HitSpacing = 0.001;  // between the hits of one entry that takes several lives
constexpr double SmallestStep = std::numeric_limits<float>::denorm_min();

bool IsBonusMatchAround(const M3Element& element) {
    return element.kind == M3ElementKind::BonusMatchAround || element.kind == M3ElementKind::BonusMatchAroundFiller;
}

// A piece that moves isn't free before it has arrived, whatever hits it meanwhile.
void HoldUntil(M3Element& element, double time, double untilSelectable = 0) {
    element.flowDelay = std::max(element.flowDelay, time);
    element.selectionAvailableDelay = std::max(element.selectionAvailableDelay, element.flowDelay + untilSelectable);
}

}  // namespace

void Damage::AddDamageTo(M3Damage entry, int count) {
    // Whoever came first at the same time stays first.
    auto place = damagePool.begin();
    for (; place != damagePool.end() && place->delay <= entry.delay; ++place)
        if (place->delay == entry.delay && entry.delay == 0) entry.delay += SmallestStep;
    for (int i = 0; i < count; ++i) {
        place = std::next(damagePool.insert(place, entry));
        entry.delay += HitSpacing;
    }
}

void Damage::AddRayDamage(double delay, M3Direction direction, Position at, bool createHoney, M3EffectRef effect) {
    AddDamageTo({.cell = at,
                 .delay = delay,
                 .type = M3DamageType::Ray,
                 .createHoney = createHoney,
                 .direction = direction,
                 .impulse = 1,
                 .moving = true,
                 .stopable = true,
                 .visualEffect = std::move(effect)});
}

void Damage::RunDamageCycle() {
    rooms.visualizer.ResetSortOrder();
    rooms.board.RememberElements();
    DamageElements();
    rooms.topazes.ReleaseTopazes();
    ResetDamage();
}

bool Damage::Target(M3Element& element) {
    if (Contains(curDamageElements, &element)) return false;
    curDamageElements.push_back(&element);
    return true;
}

void Damage::ResetDamage() {
    damagePool.clear();
    rooms.cellDamage.ForgetSpread();
}

void Damage::StartMatchLoop() {
    for (M3Damage& entry : damagePool) entry.delay = std::max(entry.delay, rooms.mainFlow.Elapsed());
}

void Damage::Reset(bool) {
    ResetDamage();
    curDamageElements.clear();
    decreaseLiveElements.clear();
    damageFromCross = false;
    _lastExplosionTiming = 0;
}

void Damage::DamageElements() {
    curDamageElements.clear();
    clueBlockersHit.clear();
    while (!damagePool.empty()) {
        M3Damage entry = std::move(damagePool.front());
        damagePool.erase(damagePool.begin());
        if (!entry.scoreCell) entry.scoreCell = entry.cell;
        if (!entry.fromCell) entry.fromCell = entry.cell;
        if (entry.type == M3DamageType::KeysBunchKite)
            LandKey(entry);
        else if (entry.type == M3DamageType::HoneyPotKite)
            LandHoney(entry);
        else
            Apply(entry);
    }
    for (M3Element* element : rooms.board.Elements())
        if (auto* around = dynamic_cast<BonusMatchAroundElement*>(element)) around->damaged = false;
}

// A key turns what it lands on into a souvenir; with nowhere to land it counts for the goal at once.
void Damage::LandKey(M3Damage& entry) {
    Board& board = rooms.board;
    const Position from = *entry.fromCell;
    M3Cell* cell = IsChosenLater(entry) ? rooms.kites.GetTargetForKeysBunchKite() : board.GetCellAt(entry.cell);
    M3Element* removed = cell ? board.GetElementAt(cell->GetPosition()) : nullptr;
    if (!cell || (removed && removed->kind == M3ElementKind::Souvenir))
        return rooms.goals.RunFlyingTaskObject(M3TaskKind::Souvenir, board.WorldPosition(from), 0, 0, false);

    const Position at = cell->GetPosition();
    const double landing = rooms.visualizer.ShowKeysBunchKeySpawnEffect(entry.delay, at, board.GenerateM3Position(from),
                                                                        board.GetElementAt(from));
    const auto seen = removed ? rooms.visualizer.TryGetVisualPosition(*removed) : std::nullopt;
    if (seen) {
        board.SetElementAt(at, nullptr);
        rooms.destruction.TakeBlockerAlong(*removed, landing);
        rooms.destruction.OnElementDestroy(*removed, M3DamageType::Default, at, landing);
    }
    M3Element& souvenir = rooms.refill.CreateCustomSpawnElement(M3SpawnKind::Souvenir, M3SpawnKind::None, false);
    board.SetElementPosition(souvenir, at);
    souvenir.canWakeUp = false;
    souvenir.animationGravity = cell->gravity;
    rooms.visualizer.CreateElementView(souvenir);

    constexpr double SpawnLead = 0.2;
    const double shown = entry.delay + rooms.visualizer.timings.DamageTime - landing - SpawnLead;
    if (cell->hasExit) souvenir.flowDelay = shown;  // it comes before it leaves
    platform::Sequence landed = rooms.mainFlow.NewSequenceBeside();
    landed.Insert(shown, [this, removed, seen, at, piece = &souvenir] {
        if (seen) rooms.visualizer.AnimateDamageForElement(*removed, 0, at, *seen, {});
        rooms.visualizer.ShowElementView(*piece);
        rooms.visualizer.AnimateBonusSpawn(*piece, rooms.mainFlow.Elapsed());
    });
    landed.Play();
}

void Damage::LandHoney(const M3Damage& entry) {
    constexpr double HoneyDelay = 0.04;
    M3Cell* cell = IsChosenLater(entry) ? rooms.kites.GetTargetForHoneyPotKite() : rooms.board.GetCellAt(entry.cell);
    if (!cell) return;
    const Position at = cell->GetPosition();
    rooms.visualizer.ShowHoneyPotKiteEffect(entry.delay, at, rooms.board.GenerateM3Position(*entry.fromCell));
    M3Element& honey = rooms.board.MakePiece(M3ElementKind::HoneyKite, at);
    rooms.cellDamage.ProcessCellDamage(at, true, &honey, M3DamageType::HoneyPotKite, entry.delay + HoneyDelay,
                                       entry.delay + rooms.visualizer.timings.DamageTime);
}

void Damage::Apply(M3Damage& entry) {
    if (entry.type == M3DamageType::Kite && !ChooseKiteTarget(entry)) return;
    const M3DamageType asked = entry.type == M3DamageType::Kite ? M3DamageType::Kite : M3DamageType::Default;
    M3Element* element = GetElementToDamage(entry.cell, asked);
    const bool isReachable = element && CanDamageAt(element->GetPosition());
    const double damageDelay = entry.delay + rooms.visualizer.timings.DamageTime;

    if (entry.type == M3DamageType::BonusCombo) {
        if (isReachable)
            DamageByCombo(*element, entry.delay, damageDelay,
                          entry.extraDamage.AdditionalDuration + rooms.Timings().MatchCellDelay, entry.createHoney);
        return;
    }
    if (isReachable) ActivateCarriedBonusDamage(entry);
    if (!element) return ApplyToEmptyCell(entry, damageDelay);

    if (element->kind == M3ElementKind::ClueBlocker && !entry.damageFromRocket) {
        if (Contains(clueBlockersHit, element)) {
            if (entry.moving) MoveDamage(entry);
            return;
        }
        clueBlockersHit.push_back(element);
    }
    if (entry.moving) {
        const bool isStopping = element->kind == M3ElementKind::Trash || element->kind == M3ElementKind::Mold;
        if (entry.stopable && isStopping)
            StopMovingDamage(entry);
        else
            MoveDamage(entry);
    }
    if (element->kind == M3ElementKind::Mold || !isReachable) return;
    ShowCause(*element, entry);
    if (element->blocker) return DamageElementBlocker(*element, entry, damageDelay);
    DamageElement(*element, entry, damageDelay);
}

bool Damage::IsChosenLater(const M3Damage& entry) { return entry.cell == Position::Invalid; }

bool Damage::ChooseKiteTarget(M3Damage& entry) {
    M3Element* target =
        IsChosenLater(entry) ? rooms.kites.GetTargetForKite(entry.createHoney) : rooms.board.GetElementAt(entry.cell);
    if (!target) return false;
    entry.cell = target->GetPosition();
    if (*entry.scoreCell == Position::Invalid) entry.scoreCell = entry.cell;
    return true;
}

// A piece of several cells takes one hit a cycle, wherever it is hit.
M3Element* Damage::GetElementToDamage(Position at, M3DamageType type) const {
    M3Element* element = rooms.board.GetElementAt(at);
    if (!element) return nullptr;
    if (IsMulticellFillerKind(element->kind)) element = rooms.groups.FindRootOfMulticellElement(*element);
    auto* around = dynamic_cast<BonusMatchAroundElement*>(element);
    if (!around || damageFromCross || type == M3DamageType::Kite) return element;
    return std::exchange(around->damaged, true) ? nullptr : element;
}

void Damage::ApplyToEmptyCell(M3Damage& entry, double damageDelay) {
    if (entry.moving) MoveDamage(entry);
    const M3Element* standing = rooms.board.GetElementAt(entry.cell);
    if (standing && IsBonusMatchAround(*standing)) return;
    const M3CellBlocker* cover = rooms.board.GetCellBlockerAt(entry.cell);
    const bool isSnow = cover && cover->cellBlockerKind == M3CellBlockerKind::Snow;
    if (isSnow || (rooms.board.IsHoneyLevel() && rooms.board.GetCellAt(entry.cell)))
        rooms.cellDamage.ProcessCellDamage(entry.cell, entry.createHoney, nullptr, entry.type, entry.delay,
                                           damageDelay);
}

void Damage::ShowCause(M3Element& element, const M3Damage& entry) {
    Board& board = rooms.board;
    const Position at = entry.cell;
    switch (entry.type) {
        case M3DamageType::Kite:
            return ShowKite(element, entry);
        case M3DamageType::UFO:
            if (element.blocker) return;
            if (board.GetElementAt(at) == &element) board.SetElementAt(at, nullptr);
            board.SetCellMinDelay(at, entry.delay + ufoCellFreeDelay);
            rooms.mainFlow.InsertCallback(
                entry.delay, [this, taken = &element] { rooms.visualizer.TryRemoveM3ElementViewForElem(*taken); });
            return;
        case M3DamageType::ShovelThrow:
            if (board.GetElementAt(at) == &element) board.SetElementAt(at, nullptr);
            return ShowHammer(element, entry, true);
        case M3DamageType::ShovelHit:
            return ShowHammer(element, entry, false);
        default:
            return;
    }
}

void Damage::ShowKite(M3Element& element, const M3Damage& entry) {
    Board& board = rooms.board;
    rooms.goals.IncreaseQuestCountByKind(QuestKind::Kite, M3Color::None, 1);
    platform::Vector2 from = board.GenerateM3Position(*entry.fromCell);
    if (const M3Element* source = board.GetElementAt(*entry.fromCell))
        from.y += rooms.visualizer.GetDestroyOffset(source->kind);
    rooms.visualizer.ShowKiteEffect(entry.delay, entry.cell, from, rooms.visualizer.GetDestroyOffset(element.kind),
                                    entry.extraDamage.Kind);
    rooms.destruction.AnimateShake(entry.delay, ShakeReason::Kite);
    rooms.visualizer.AnimateKiteDamage(entry.delay, element, entry.cell,
                                       entry.delay - rooms.visualizer.GetKiteFlyDuration(false));
    rooms.visualizer.CellGlowEffect(M3ElementKind::HoneyKite, board.GenerateM3Position(entry.cell), entry.delay);
    NoteExplosion(entry.delay);
}

void Damage::ShowHammer(M3Element& element, const M3Damage& entry, bool isThrow) {
    constexpr double FlightAfterTheBlow = 0.2;
    const double impact = rooms.visualizer.ShovelEffect(entry.delay, element, entry.type);
    const platform::Vector2 place = rooms.board.GenerateM3Position(entry.cell);
    rooms.mainFlow.InsertCallback(impact, [this, place] {
        rooms.visualizer.CreateEffectNamed("Booster_hammer", place);
        rooms.soundManager.PlaySound("Booster hammer used"_sound);
    });
    if (!isThrow) return;
    rooms.mainFlow.InsertCallback(impact + FlightAfterTheBlow, [this, thrown = &element, at = entry.cell, place] {
        rooms.visualizer.AnimateDamageForElement(*thrown, thrown->lives, at, rooms.board.ToWorld(place), {});
        rooms.visualizer.TryRemoveM3ElementViewForElem(*thrown);
    });
}

void Damage::DamageElementBlocker(M3Element& element, M3Damage& entry, double damageDelay) {
    M3ElementBlocker& blocker = *element.blocker;
    const M3ElementBlockerKind kind = blocker.elemBlockerKind;
    const auto seen = rooms.visualizer.GetBlockerVisualPosition(element);
    rooms.mainFlow.InsertCallback(entry.delay, [this, piece = &element, kind, lives = blocker.lives, at = entry.cell,
                                                place = seen.value_or(rooms.board.WorldPosition(entry.cell))] {
        rooms.visualizer.AnimateDamageForElementBlocker(*piece, kind, lives, at, place);
    });
    blocker.DecreaseLiveAt(entry.delay);
    rooms.scores.ScoreEarnedThisLoop(Scores::GetScoreForElementBlocker(kind), damageDelay);
    HoldUntil(element, entry.delay);
    if (M3DataHelper::IsElementBlockerTilable(&blocker))
        rooms.visualizer.UpdateTilableElementsBlockers(rooms.tiles.GetNearBlockersOfSameKind(element, true), -1);
    if (blocker.lives > 0) return;

    rooms.destruction.OnElementBlockerDestroy(element, blocker, entry.cell, damageDelay);
    element.blocker = nullptr;
    if (element.kind == M3ElementKind::Souvenir && entry.type == M3DamageType::ShovelHit)
        rooms.cellDamage.ProcessCellDamage(entry.cell, entry.createHoney, &element, entry.type, entry.delay,
                                           damageDelay);
    if (auto* spring = dynamic_cast<M3SpringElement*>(&element)) {
        rooms.springs.Ignore(element);
        rooms.visualizer.SetSpringViewDirection(entry.delay, *spring);
    }
}

void Damage::DamageElement(M3Element& element, M3Damage& entry, double damageDelay) {
    if (auto* heart = dynamic_cast<M3HeartsElem*>(&element)) {
        heart->flowDelay = entry.delay;
        return heart->AddDamage(entry.delay, true);
    }
    if (auto* half = dynamic_cast<M3HeartPair*>(&element)) {
        half->flowDelay = entry.delay;
        return half->main->AddDamage(entry.delay, false);
    }
    if (element.lives <= 0) return;
    constexpr double SelectableAgain = 0.1;
    HoldUntil(element, damageDelay + HitSpacing, SelectableAgain);
    if (!CanElementTakeDamage(element, entry.type)) return RefuseDamage(element, entry);

    const int livesBefore = element.lives;
    ShowHit(element, entry);
    ScoreHit(element, entry, damageDelay);
    if (element.kind == M3ElementKind::Jar && livesBefore == 2) LightJar(element, entry);
    element.DecreaseLiveAt(entry.delay);
    decreaseLiveElements.push_back(&element);
    CauseHitEffects(element, entry, damageDelay);
    if (element.lives <= 0) rooms.destruction.DestroyByDamage(element, entry, damageDelay, livesBefore);
}

void Damage::RefuseDamage(M3Element& element, const M3Damage& entry) {
    switch (element.kind) {
        case M3ElementKind::BoxWithBolts:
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

void Damage::ShowHit(M3Element& element, M3Damage& entry) {
    if (entry.type == M3DamageType::ShovelThrow || entry.type == M3DamageType::UFO ||
        M3DataHelper::ElemKindIsExplosiveBonus(element.kind))
        return;
    ExtraDamageData& extra = entry.extraDamage;
    if (extra.IsMerge) {
        rooms.mainFlow.Insert(entry.delay,
                              rooms.visualizer.CreateElementMerge(element, *entry.fromCell, extra.AdditionalDuration));
        extra.AdditionalDuration -= rooms.Timings().MatchCellDelay;
        return;
    }
    if (entry.type == M3DamageType::RocketDamage && element.kind == M3ElementKind::Ground)
        return rooms.destruction.ShowBrokenGround(element, entry.delay);
    const auto seen = rooms.visualizer.TryGetVisualPosition(element);
    if (!seen) return;
    rooms.mainFlow.InsertCallback(entry.delay, [this, hit = &element, lives = element.lives, at = entry.cell,
                                                place = *seen, impulse = CalcImpulse(entry.direction, entry.impulse)] {
        rooms.visualizer.AnimateDamageForElement(*hit, lives, at, place, impulse);
    });
}

void Damage::ScoreHit(M3Element& element, const M3Damage& entry, double damageDelay) {
    const bool isPlainGold = element.kind == M3ElementKind::GoldGround && element.lives >= 2;
    const int score = Scores::GetScoreForElementKind(isPlainGold ? M3ElementKind::Ground : element.kind);
    if (M3DataHelper::ElemKindIsExplosiveBonus(element.kind))
        rooms.combinations.FeedPomexy(element, rooms.level.levelIndex, entry.delay);
    rooms.scores.ScoreEarnedThisLoop(score, damageDelay);
    if (element.kind != M3ElementKind::Marble && element.kind != M3ElementKind::GoldGround) return;
    rooms.mainFlow.InsertCallback(damageDelay, [this, score, from = *entry.scoreCell, at = entry.cell, damageDelay] {
        rooms.scores.ShowScoreAt(score, from, at, damageDelay);
    });
}

void Damage::LightJar(M3Element& jar, const M3Damage& entry) {
    const bool takesColor = entry.type == M3DamageType::NearbyInfluence || entry.type == M3DamageType::NearbyDamage;
    jar.destroyColor = takesColor ? entry.color : rooms.colorChoice.GetRandomedColor();
    rooms.visualizer.SetLampSpriteWithDelay(jar, entry.delay, jar.destroyColor);
}

// What every hit causes, not only the last one.
void Damage::CauseHitEffects(M3Element& element, const M3Damage& entry, double damageDelay) {
    if (M3DataHelper::IsElementTileable(element) && element.kind != M3ElementKind::Cupcake)
        rooms.visualizer.UpdateTileableElements(
            rooms.tiles.GetNearElementsOfSameKind(element, entry.delay + HitSpacing, true), entry.delay);
    switch (element.kind) {
        case M3ElementKind::Fireworks: {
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
        case M3ElementKind::MatchRound:
        case M3ElementKind::MatchAroundWhole:
            return rooms.destruction.OnElementDestroy(element, entry.type, element.GetPosition(), damageDelay);
        default:
            return;
    }
}

void Damage::DamageByCombo(M3Element& element, double delay, double damageDelay, double cellDelay, bool createHoney) {
    const Position at = element.GetPosition();
    rooms.board.SetCellMinDelay(at, delay + cellDelay);
    if (element.lives <= 0) return;
    element.DecreaseLiveAt(delay);
    rooms.cellDamage.ProcessCellDamage(at, createHoney, &element, M3DamageType::BonusCombo, delay, damageDelay);
    if (element.lives > 0) return;
    rooms.board.SetElementAt(at, nullptr);
    rooms.destruction.OnElementDestroy(element, M3DamageType::BonusCombo, at, damageDelay);
}

// A bonus that was carried here goes off as if it had stood here.
void Damage::ActivateCarriedBonusDamage(const M3Damage& entry) {
    const ExtraDamageData& extra = entry.extraDamage;
    const Position at = entry.cell;
    const bool isCarried = extra.Kind == M3ElementKind::EvoBomb3 || extra.Kind == M3ElementKind::Spring ||
                           extra.Kind == M3ElementKind::Kite;
    if (!isCarried) return;
    M3Element& bonus = rooms.board.MakePiece(extra.Kind, at, extra.IsHorizontal);
    if (extra.Kind == M3ElementKind::EvoBomb3)
        rooms.bonuses.ActivateEvoBombBonus(bonus, entry.delay, false, entry.createHoney);
    else if (extra.Kind == M3ElementKind::Spring)
        rooms.bonuses.ActivateSpringBonus(bonus, entry.delay, entry.createHoney);
    else
        rooms.kites.ActivateKiteBonusesFrom(at, 1, entry.delay, entry.createHoney);
    if (entry.type == M3DamageType::Lightning)
        rooms.destruction.OnElementDestroy(bonus, M3DamageType::Lightning, at, entry.delay);
}

void Damage::MoveDamage(M3Damage damage) {
    const Board& board = rooms.board;
    while (true) {
        const Position step = ToPosition(damage.direction);
        const Position at = damage.cell + step;
        if (!board.Elements().Contains(at)) return;
        const Position firstSide{step.Column, -step.Row};
        M3Element* beside = nullptr;
        for (const Position side : {at + firstSide, at - firstSide}) {
            M3Element* element = board.GetElementAt(side);
            if (!element) continue;
            PushElementByDamage(*damage.fromCell, M3ElementKind::Spring, *element, damage.delay, 0);
            beside = element;  // the second side counts before the first
        }
        const double flight = damage.type == M3DamageType::Ray ? rooms.visualizer.timings.rayCellFlyDuration : 0;
        damage.cell = at;
        if (beside && Contains(curDamageElements, beside)) {
            damage.delay += flight;
            continue;
        }
        const M3CellBlocker* cover = board.GetCellBlockerAt(at, damage.delay);
        damage.createHoney |= board.IsHoneyLevel() && cover;
        damage.delay += flight;
        damage.impulse = std::max(0, damage.impulse);
        damage.moving = damage.charges != 1;
        if (damage.charges != -1) --damage.charges;
        damage.extraDamage = {};
        damage.damageFromRocket = false;
        rooms.board.SetCellMinDelay(at, damage.delay);
        return AddDamageTo(std::move(damage));
    }
}

void Damage::StopMovingDamage(const M3Damage& damage) {
    if (damage.type != M3DamageType::Ray || !damage.visualEffect) return;
    rooms.mainFlow.InsertCallback(damage.delay, [ray = damage.visualEffect] {
        ray->AnimationFinished();
        ray->Stop();
    });
}

bool Damage::CanDamageAt(Position at) const {
    const M3Cell* cell = rooms.board.GetCellAt(at);
    return !cell || !cell->dynamicBlocker || cell->dynamicBlocker->kind != M3CellDynamicBlockerKind::Mist;
}

bool Damage::CanDamageElement(const M3Element* element) const { return element && CanDamageAt(element->GetPosition()); }

bool Damage::CanElementTakeDamage(const M3Element& element, M3DamageType type) {
    switch (TraitsOf(element.kind).harm) {
        case PieceTraits::Anything:
            return true;
        case PieceTraits::Nothing:
            return false;
        case PieceTraits::Blasts:
            return type == M3DamageType::Kite || type == M3DamageType::EvoBomb || type == M3DamageType::Ray ||
                   type == M3DamageType::ShovelDefault || type == M3DamageType::ShovelHit;
        case PieceTraits::Firing:
            return type == M3DamageType::Activation;
        case PieceTraits::Hits:
            return type != M3DamageType::NearbyInfluence;
        case PieceTraits::WhenOpen:
            return element.lives == 1 || element.blocker || type == M3DamageType::RocketDamage;
    }
    return true;
}

void Damage::PushElementByDamage(Position source, M3ElementKind bonusKind, M3Element& target, double delay,
                                 double multiplier) {
    if (!rooms.board.IsElementCanFallDown(target)) return;
    constexpr double PartUntilFree = 0.25;
    const Position way = target.GetPosition() - source;
    const double distance = std::hypot(way.Row, way.Column);
    const double pushed = distance * evoBombAreaDamageDelay * multiplier + delay;
    const double duration = rooms.visualizer.AnimateNearDestroyPush(target, bonusKind, pushed,
                                                                    GetDamageDirection(source, target.GetPosition()));
    HoldUntil(target, pushed + duration * PartUntilFree);
}

M3Direction Damage::GetDamageDirection(Position source, Position target) {
    constexpr M3Direction directions[3][3] = {
        {M3Direction::UpLeft, M3Direction::Up, M3Direction::UpRight},
        {M3Direction::Left, M3Direction::Center, M3Direction::Right},
        {M3Direction::DownLeft, M3Direction::Down, M3Direction::DownRight},
    };
    const auto sign = [](int difference) { return difference < 0 ? 0 : difference == 0 ? 1 : 2; };
    return directions[sign(target.Row - source.Row)][sign(target.Column - source.Column)];
}

platform::Vector2 Damage::CalcImpulse(M3Direction direction, int impulse) {
    const Position step = Position{0, 0} + direction;  // no step for the centre
    const double length = std::hypot(step.Row, step.Column);
    if (length == 0) return {};
    return platform::Vector2{step.Column / length, -step.Row / length} * (impulse * DamageImpulseMult);
}

}  // namespace engine
