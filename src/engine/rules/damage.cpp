/*
 * Works through the queue of hits on the board in order of time. DamageElements takes the front
 * entry, sends keys and honey pots to their own landing steps and the others to Apply, which finds
 * the piece, moves a travelling hit one cell on and passes the strike to Hits. A step may queue
 * more entries, so the loop runs until the pool is empty. The marks for pieces already hit in this
 * cycle are shared by these steps and cleared when the next cycle starts.
 */
#include "engine/rules/damage.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/board/board.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/model/contains.h"
#include "engine/model/piece_traits.h"
#include "engine/ports/board_config.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/rules/bonuses/bonus_activation.h"
#include "engine/rules/bonuses/kites.h"
#include "engine/rules/cell_damage.h"
#include "engine/rules/destruction.h"
#include "engine/rules/element_groups.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/pieces/topazes.h"
#include "engine/rules/refill.h"
#include "engine/rules/rule_rooms.h"

namespace engine {
namespace {

// The smallest positive float, about 1.4e-45: above zero even when narrowed to float, yet too
// short to be noticed as time.
constexpr double SmallestStep = std::numeric_limits<float>::denorm_min();

bool IsBonusMatchAround(const M3Element& element) {
    return element.kind == M3ElementKind::BonusMatchAround || element.kind == M3ElementKind::BonusMatchAroundFiller;
}

}  // namespace

// Copies of one entry follow each other by Hits::Spacing: with count 3 and delay d they come at d,
// d + Spacing and d + 2 * Spacing.
void Damage::AddDamageTo(M3Damage entry, int count) {
    // Whoever came first at the same time stays first.
    auto place = damagePool.begin();
    // Passing entries of equal delay keeps the order of arrival. A second hit at exactly 0 is also
    // lifted to SmallestStep, so just one entry holds the time zero; a third is lifted to the same
    // step and goes behind the second.
    for (; place != damagePool.end() && place->delay <= entry.delay; ++place)
        if (place->delay == entry.delay && entry.delay == 0) entry.delay += SmallestStep;
    for (int i = 0; i < count; ++i) {
        // Inserting may move the storage of the vector, so the place is taken anew from the result
        // of each insert.
        place = std::next(damagePool.insert(place, entry));
        entry.delay += Hits::Spacing;
    }
}

// Only the first cell is queued. Apply and MoveDamage carry the ray on from there, one entry for
// each cell, until the board ends or Trash or Mold stops it.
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

// The mark is set by the asking itself, so ask only when the hit will really be queued. MoveDamage
// reads the same marks to pass by cells next to a marked piece.
bool Damage::Target(M3Element& element) {
    if (Contains(curDamageElements, &element)) return false;
    curDamageElements.push_back(&element);
    return true;
}

// The marks in curDamageElements stay; DamageElements clears them at its start and Reset clears
// them with the level.
void Damage::ResetDamage() {
    damagePool.clear();
    rooms.cellDamage.ForgetSpread();
}

void Damage::StartMatchLoop() {
    // Raising every early delay to the same moment cannot change the order, so no new sorting is
    // needed: with 0.3 elapsed, delays 0.1 and 0.5 become 0.3 and 0.5.
    for (M3Damage& entry : damagePool) entry.delay = std::max(entry.delay, rooms.mainFlow.Elapsed());
}

void Damage::Reset(bool) {
    ResetDamage();
    curDamageElements.clear();
    hits.Reset();
    damageFromCross = false;
    _lastExplosionTiming = 0;
}

void Damage::DamageElements() {
    curDamageElements.clear();
    clueBlockersHit.clear();
    while (!damagePool.empty()) {
        // The entry is moved out and erased before it is applied, because applying may insert into
        // the pool and would leave a reference to its front dangling.
        M3Damage entry = std::move(damagePool.front());
        damagePool.erase(damagePool.begin());
        // Both cells are filled before a kite picks its target, since later steps dereference them
        // without a check. For a target still to be chosen they hold Position::Invalid at first.
        if (!entry.scoreCell) entry.scoreCell = entry.cell;
        if (!entry.fromCell) entry.fromCell = entry.cell;
        if (entry.type == M3DamageType::KeysBunchKite)
            LandKey(entry);
        else if (entry.type == M3DamageType::HoneyPotKite)
            LandHoney(entry);
        else
            Apply(entry);
    }
    // The flag lasts one cycle. Left set, it would make GetElementToDamage refuse ordinary hits on
    // the piece in the next cycle.
    for (M3Element* element : rooms.board.Elements())
        if (auto* around = dynamic_cast<BonusMatchAroundElement*>(element)) around->damaged = false;
}

// A key turns what it lands on into a souvenir; with nowhere to land it counts for the goal at once.
void Damage::LandKey(M3Damage& entry) {
    Board& board = rooms.board;
    const Position from = *entry.fromCell;
    M3Cell* cell = IsChosenLater(entry) ? rooms.kites.GetTargetForKeysBunchKite() : board.GetCellAt(entry.cell);
    M3Element* removed = cell ? board.GetElementAt(cell->GetPosition()) : nullptr;
    // Another souvenir is never replaced, so the key counts from the cell that it started from.
    if (!cell || (removed && removed->kind == M3ElementKind::Souvenir))
        return rooms.goals.RunFlyingTaskObject(M3TaskKind::Souvenir, board.WorldPosition(from), 0, 0, false);

    // The cell's own position is used from here on, as entry.cell is still Position::Invalid when
    // the target was chosen just now.
    const Position at = cell->GetPosition();
    const double landing = rooms.visualizer.ShowKeysBunchKeySpawnEffect(entry.delay, at, board.GenerateM3Position(from),
                                                                        board.GetElementAt(from));
    // Empty both when no piece stands here and when the piece has no visible place; in either case
    // nothing is counted as destroyed.
    const auto seen = removed ? rooms.visualizer.TryGetVisualPosition(*removed) : std::nullopt;
    if (seen) {
        board.SetElementAt(at, nullptr);
        // The blocker is counted before its piece, both at the time of landing.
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
    if (cell->hasExit) souvenir.flowDelay = shown;  // the souvenir is seen before it leaves
    platform::Sequence landed = rooms.mainFlow.NewSequenceBeside();
    // The callback keeps plain pointers to both pieces, so they must stay alive until it has run.
    // The place of the old piece was read earlier, because the piece has left the board by then.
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
    // With no target the honey pot lapses, while a key would still count for the goal.
    if (!cell) return;
    const Position at = cell->GetPosition();
    rooms.visualizer.ShowHoneyPotKiteEffect(entry.delay, at, rooms.board.GenerateM3Position(*entry.fromCell));
    // The piece stands for the source of the honey in the call below, which always asks for honey,
    // whatever entry.createHoney says.
    M3Element& honey = rooms.board.MakePiece(M3ElementKind::HoneyKite, at);
    rooms.cellDamage.ProcessCellDamage(at, true, &honey, M3DamageType::HoneyPotKite, entry.delay + HoneyDelay,
                                       entry.delay + rooms.visualizer.timings.DamageTime);
}

// The order matters: a kite needs its cell before anything is looked up, a carried bonus goes off
// before the piece is struck, and a moving hit queues its next cell before the strike. MoveDamage
// works on a copy, so the strike still sees this cell and this delay.
void Damage::Apply(M3Damage& entry) {
    if (entry.type == M3DamageType::Kite && !ChooseKiteTarget(entry)) return;
    const M3DamageType asked = entry.type == M3DamageType::Kite ? M3DamageType::Kite : M3DamageType::Default;
    // This lookup marks a BonusMatchAround as hit, so it must run just once for each entry.
    M3Element* element = GetElementToDamage(entry.cell, asked);
    const bool isReachable = element && CanDamageAt(element->GetPosition());
    const double damageDelay = entry.delay + rooms.visualizer.timings.DamageTime;

    if (entry.type == M3DamageType::BonusCombo) {
        // A combo hit ends here: it neither moves on, nor sets off a carried bonus, nor touches
        // the cover of the cell.
        if (isReachable) hits.StrikeByCombo(*element, entry, damageDelay);
        return;
    }
    if (isReachable) ActivateCarriedBonusDamage(entry);
    // No piece also means a BonusMatchAround that has had its hit in this cycle; ApplyToEmptyCell
    // tells the two apart.
    if (!element) return ApplyToEmptyCell(entry, damageDelay);

    if (element->kind == M3ElementKind::ClueBlocker && !entry.damageFromRocket) {
        // The first hit of a cycle goes on to the strike. Later ones leave the piece alone, but a
        // moving hit still travels past it. Hits from a rocket skip this limit and leave no mark.
        if (Contains(clueBlockersHit, element)) {
            if (entry.moving) MoveDamage(entry);
            return;
        }
        clueBlockersHit.push_back(element);
    }
    if (entry.moving) {
        const bool isStopping = element->kind == M3ElementKind::Trash || element->kind == M3ElementKind::Mold;
        // A hit that is not stopable passes even Trash and Mold.
        if (entry.stopable && isStopping)
            StopMovingDamage(entry);
        else
            MoveDamage(entry);
    }
    // Mist shields the piece but does not hold up the hit, which has already moved on above.
    if (element->kind == M3ElementKind::Mold || !isReachable) return;
    hits.Strike(*element, entry, damageDelay);
}

// Position::Invalid as the cell means that the target is picked when the entry is taken from the
// queue, so the choice sees the board as it is then.
bool Damage::IsChosenLater(const M3Damage& entry) { return entry.cell == Position::Invalid; }

bool Damage::ChooseKiteTarget(M3Damage& entry) {
    M3Element* target =
        IsChosenLater(entry) ? rooms.kites.GetTargetForKite(entry.createHoney) : rooms.board.GetElementAt(entry.cell);
    // A kite whose piece has gone, or that finds no target, lapses without touching the cell.
    if (!target) return false;
    entry.cell = target->GetPosition();
    // DamageElements copied the invalid cell into scoreCell, so the score gets its place only now.
    if (*entry.scoreCell == Position::Invalid) entry.scoreCell = entry.cell;
    return true;
}

// A piece of several cells is hit as a whole. A BonusMatchAround takes one hit a cycle, or more from kites and the
// cross booster.
M3Element* Damage::GetElementToDamage(Position at, M3DamageType type) const {
    M3Element* element = rooms.board.GetElementAt(at);
    if (!element) return nullptr;
    if (IsMulticellFillerKind(element->kind)) element = rooms.groups.FindRootOfMulticellElement(*element);
    auto* around = dynamic_cast<BonusMatchAroundElement*>(element);
    if (!around || damageFromCross || type == M3DamageType::Kite) return element;
    // The exchange returns the old flag: the first hit finds false and gets the piece, the next
    // one finds true and gets null.
    return std::exchange(around->damaged, true) ? nullptr : element;
}

void Damage::ApplyToEmptyCell(M3Damage& entry, double damageDelay) {
    // The hit travels on first, because the early returns below concern this cell alone.
    if (entry.moving) MoveDamage(entry);
    const M3Element* standing = rooms.board.GetElementAt(entry.cell);
    // The cell is not really empty here: the piece on it was refused, and the cover below it must
    // not be hit in its place.
    if (standing && IsBonusMatchAround(*standing)) return;
    const M3CellBlocker* cover = rooms.board.GetCellBlockerAt(entry.cell);
    const bool isSnow = cover && cover->cellBlockerKind == M3CellBlockerKind::Snow;
    // Snow takes the hit on any level. On a honey level each existing cell is processed, so that
    // honey can spread to bare cells too.
    if (isSnow || (rooms.board.IsHoneyLevel() && rooms.board.GetCellAt(entry.cell)))
        rooms.cellDamage.ProcessCellDamage(entry.cell, entry.createHoney, nullptr, entry.type, entry.delay,
                                           damageDelay);
}

// A bonus that was carried here goes off as if it had stood here.
void Damage::ActivateCarriedBonusDamage(const M3Damage& entry) {
    const ExtraDamageData& extra = entry.extraDamage;
    const Position at = entry.cell;
    // Other kinds carried in extraDamage do not go off here. MoveDamage clears extraDamage, so a
    // moving hit delivers its bonus in the first cell only.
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

// Goes ahead until one cell can be queued or the board ends, pushing the pieces on both sides of
// the way. The copy in the parameter becomes the next entry, with its delay grown by the flight.
void Damage::MoveDamage(M3Damage damage) {
    const Board& board = rooms.board;
    while (true) {
        const Position step = ToPosition(damage.direction);
        const Position at = damage.cell + step;
        if (!board.Elements().Contains(at)) return;
        // Swapping the parts and turning one sign gives a step at a right angle: row 0, column 1
        // becomes row 1, column 0.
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
        // Next to a piece that a blast, a lightning or a neighbour has marked, the cell gets no
        // hit. The flight time still counts, so the cells behind it are reached at the right
        // moment.
        if (beside && Contains(curDamageElements, beside)) {
            damage.delay += flight;
            continue;
        }
        const M3CellBlocker* cover = board.GetCellBlockerAt(at, damage.delay);
        // Once picked up from a covered cell, honey stays with the hit for the rest of its way.
        damage.createHoney |= board.IsHoneyLevel() && cover;
        damage.delay += flight;
        damage.impulse = std::max(0, damage.impulse);
        // A charge is spent for each queued cell and -1 never runs out. With 3 charges the next
        // entries hold 2, 1 and 0, and the third no longer moves, so three more cells are hit.
        damage.moving = damage.charges != 1;
        if (damage.charges != -1) --damage.charges;
        // The carried bonus and the mark of the rocket belong to the cell where the hit began.
        damage.extraDamage = {};
        damage.damageFromRocket = false;
        rooms.board.SetCellMinDelay(at, damage.delay);
        return AddDamageTo(std::move(damage));
    }
}

void Damage::StopMovingDamage(const M3Damage& damage) {
    if (damage.type != M3DamageType::Ray || !damage.visualEffect) return;
    // The callback holds its own reference to the effect, as the entry may be gone when it runs.
    rooms.mainFlow.InsertCallback(damage.delay, [ray = damage.visualEffect] {
        ray->AnimationFinished();
        ray->Stop();
    });
}

bool Damage::CanDamageAt(Position at) const {
    const M3Cell* cell = rooms.board.GetCellAt(at);
    // A place without a cell counts as open; the callers check for a piece or a cell themselves.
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
            // A piece with more lives and no blocker is closed to everything except a rocket.
            return element.lives == 1 || element.blocker || type == M3DamageType::RocketDamage;
    }
    return true;
}

// The push starts later the farther the target is: from row 2, column 2 to row 5, column 6 the
// distance is 5, so with multiplier 1 and delay 0.5 it starts at 0.5 + 5 * 0.1 = 1.0. A multiplier
// of 0, as for passing hits, starts it at the delay.
void Damage::PushElementByDamage(Position source, M3ElementKind bonusKind, M3Element& target, double delay,
                                 double multiplier) {
    if (!rooms.board.IsElementCanFallDown(target)) return;
    constexpr double PartUntilFree = 0.25;
    const Position way = target.GetPosition() - source;
    const double distance = std::hypot(way.Row, way.Column);
    const double pushed = distance * evoBombAreaDamageDelay * multiplier + delay;
    const double duration = rooms.visualizer.AnimateNearDestroyPush(target, bonusKind, pushed,
                                                                    GetDamageDirection(source, target.GetPosition()));
    // The piece is held only for the first quarter of the push, so it may go on before the
    // animation ends.
    Hits::HoldUntil(target, pushed + duration * PartUntilFree);
}

// Only the signs of the differences count, and rows grow downwards. From row 4, column 4 to row 2,
// column 5 the indices are 0 and 2, which gives UpRight even though the line is not a true
// diagonal.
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
    // Dividing by the length keeps diagonals as strong as straight pushes, and the row changes
    // sign because y grows upwards. DownRight with impulse 2 gives about (0.177, -0.177).
    return platform::Vector2{step.Column / length, -step.Row / length} * (impulse * DamageImpulseMult);
}

}  // namespace engine
