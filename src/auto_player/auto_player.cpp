/*
 * Finds the cell to tap by giving each allowed tap a worth and taking the highest. Groups lists
 * what answers a tap; a group of marbles is judged once as a whole, bonuses one by one, since each
 * reaches from its own cell. Both ways add up WorthOfHit over the pieces that would be hit, then
 * weigh in the bonuses made or spent and, at a discount, the groups that would lie there
 * afterwards. The methods keep nothing between calls, so each answer comes from the board as it
 * stands.
 */
#include "auto_player/auto_player.h"

#include <algorithm>

#include "engine/board/board.h"
#include "engine/board/m3_data_helper.h"
#include "engine/board/match_strategy.h"
#include "engine/model/kind_conversions.h"
#include "engine/model/special_elements.h"
#include "engine/ports/match_tutorials_base.h"
#include "engine/rules/bonuses/bonus_activation.h"
#include "engine/rules/damage.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/rule_rooms.h"
#include "engine/rules/tap/group_labels.h"

namespace auto_player {
namespace {

using namespace engine;

constexpr Position Sides[] = {Position::Up, Position::Right, Position::Down, Position::Left};

constexpr double EachMore = 1;     // a larger match moves more of the board
// A kite that the next move could make counts 0.3 * 110 = 33.
constexpr double Foresight = 0.3;  // of what the next move could make

// A hit on what a goal asks for is worth at least a hundred; so a bonus is kept until it does more than it is worth.
double WorthOf(M3ElementKind bonus) {
    // The order of these numbers matters as well as their size: BlowOf tells the stronger bonus by
    // them, and its cases rely on kite, spring, bomb and lightning rising in this order. Anything
    // else is worth 0, so a match too small for a bonus gains nothing here.
    switch (bonus) {
        case M3ElementKind::Kite:
            return 110;
        case M3ElementKind::Spring:
            return 180;
        case M3ElementKind::EvoBomb3:
            return 260;
        case M3ElementKind::Lightning:
            return 350;
        default:
            return 0;
    }
}

bool IsBeside(Position one, Position other) {
    // A diagonal neighbour is 2 away and the cell itself 0, so neither counts.
    return std::abs(one.Row - other.Row) + std::abs(one.Column - other.Column) == 1;
}

}  // namespace

// How far a bonus of a kind reaches. Some combinations reach wider.
struct AutoPlayer::Reach {
    explicit Reach(M3ElementKind ofKind, bool lies = false, int isWider = 0)
        : kind(ofKind), isHorizontal(lies), wider(isWider) {}
    explicit Reach(const M3Element& bonus) : kind(bonus.kind) {
        // Null for anything but a spring, which leaves the direction false.
        const auto* spring = dynamic_cast<const M3SpringElement*>(&bonus);
        isHorizontal = spring && spring->isHor;
    }

    bool Contains(Position way) const {
        const int rows = std::abs(way.Row);
        const int columns = std::abs(way.Column);
        switch (kind) {
            case M3ElementKind::Kite:
                return rows + columns <= 1;
            case M3ElementKind::Spring:
                // A lying spring covers its row, whatever the column; with wider at 1 it covers
                // three rows.
                return (isHorizontal ? rows : columns) <= wider;
            case M3ElementKind::EvoBomb3:
                // A square without its corners: normally 5 by 5 less 4, which is 21 cells, and one
                // wider 7 by 7 less 4, which is 45.
                return std::max(rows, columns) <= 2 + wider && rows + columns < 2 * (2 + wider);
            default:
                // A lightning ends up here too: it strikes by colour, which StrikeOf sees to, and
                // not by distance.
                return false;
        }
    }

    M3ElementKind kind;
    bool isHorizontal = false;
    int wider = 0;
};

// What a tap on a bonus hits, and how many kites fly off.
struct AutoPlayer::Blow {
    Pieces hit;
    int flights = 0;
};

// A lesson lets only its own pieces start a turn.
bool AutoPlayer::MayTap(const M3Element& piece) const {
    return !IsHeld(piece) && rooms.tutorials.CanProcessTutorialElementTurn(&piece, rooms.turn.turnsMaked);
}

std::optional<Position> AutoPlayer::BestMove() const {
    std::optional<Position> best;
    double most = 0;
    for (const Group& group : Groups()) {
        // The first piece speaks for the whole group.
        const bool isMatch = group.front()->kind == M3ElementKind::Marble;
        const double worthOfMatch = isMatch ? WorthOfMatch(group) : 0;
        for (M3Element* tapped : group) {
            if (!MayTap(*tapped)) continue;
            const double worth = isMatch ? worthOfMatch : WorthOfBonus(group, *tapped);
            // The first allowed tap is taken even if its worth is negative, so there is an answer
            // whenever a tap is allowed. Of equal ones the earlier stays.
            if (best && worth <= most) continue;
            best = tapped->GetPosition();
            most = worth;
        }
    }
    return best;
}

std::optional<Position> AutoPlayer::AnyMove(platform::Random& random) const {
    // Holds each piece and not each group, so a group of five is in it five times.
    std::vector<Position> moves;
    for (const Group& group : Groups())
        for (const M3Element* tapped : group)
            if (MayTap(*tapped)) moves.push_back(tapped->GetPosition());
    if (moves.empty()) return std::nullopt;
    return random.Pick(moves);
}

std::vector<AutoPlayer::Group> AutoPlayer::Groups() const {
    GroupLabels labels(rooms);
    // The labels need the size of the board before they can be refreshed.
    labels.Initialize(rooms.board.MaxRows(), rooms.board.MaxColumns());
    labels.RefreshAreas();
    std::vector<Group> groups;
    for (const auto& [name, group] : labels.Areas())
        if (GroupLabels::CanMatch(group)) groups.push_back(group);
    return groups;
}

double AutoPlayer::WorthOfMatch(const Group& marbles) const {
    const bool spreadsHoney = SpreadsHoney(marbles);
    double worth = WorthOfKeeping(rooms.Rule().GenerateBonus(static_cast<int>(marbles.size())));
    // A set, so a neighbour that touches several marbles is counted once.
    Pieces neighbours;
    for (M3Element* marble : marbles) {
        const Position at = marble->GetPosition();
        worth += WorthOfHit(*marble, spreadsHoney) + EachMore;
        for (const Position side : Sides) {
            M3Element* near = rooms.board.GetElementAt(at + side);
            if (near && !rooms.board.GetWall(at, side) && M3DataHelper::IsElementDamagableByNearby(*near) &&
                (near->blocker || Damage::CanElementTakeDamage(*near, M3DamageType::NearbyDamage)) &&
                rooms.Rule().CanDamageNearby(*marble, *near))
                neighbours.insert(near);
        }
    }
    // Marbles of the group are neighbours of each other and have been counted above.
    for (M3Element* marble : marbles) neighbours.erase(marble);
    return worth + WorthOfHits(neighbours, false) + Foresight * WorthWithout({marbles.begin(), marbles.end()});
}

double AutoPlayer::WorthOfBonus(const Group& touching, M3Element& tapped) const {
    const M3Element* partner = nullptr;  // the strongest bonus that touches the tapped one
    for (const M3Element* other : touching)
        if (IsBeside(other->GetPosition(), tapped.GetPosition()) &&
            (!partner || WorthOf(other->kind) > WorthOf(partner->kind)))
            partner = other;

    const bool spreadsHoney = SpreadsHoney({&tapped});
    const Blow blow = BlowOf(tapped, partner);
    double worth = WorthOfHits(blow.hit, spreadsHoney);
    // All flights are counted against the same target: three kites and a target worth 100 add 300.
    if (M3Element* target = blow.flights > 0 ? BestTarget(spreadsHoney) : nullptr)
        worth += blow.flights * WorthOfHit(*target, spreadsHoney);
    // With few turns left there is little use in saving. A lone kite whose hits and flight are
    // worth 100 counts 100 here; earlier it would be 100 - 110 = -10, plus foresight.
    const bool isLastChance = rooms.turn.turnLimit <= 3;
    if (isLastChance) return worth;
    worth += Foresight * WorthWithout(blow.hit);
    return worth - WorthOfKeeping(tapped.kind) - (partner ? WorthOfKeeping(partner->kind) : 0);
}

// A bonus that a goal asks for is there to be fired.
double AutoPlayer::WorthOfKeeping(M3ElementKind bonus) const {
    const M3Task* wish = rooms.goals.Find(ToTaskKind(bonus));
    // Once the goal is finished, or if there is none, the bonus has its usual worth again.
    return wish && !wish->IsFinished() ? 0 : WorthOf(bonus);
}

AutoPlayer::Blow AutoPlayer::BlowOf(const M3Element& bonus, const M3Element* partner) const {
    const Position center = bonus.GetPosition();
    if (!partner) return BlowAlone(bonus);
    // Of two equal ones the partner counts as the stronger, which changes nothing for the cases
    // below that go by kind.
    const M3Element& stronger = WorthOf(bonus.kind) > WorthOf(partner->kind) ? bonus : *partner;
    const M3Element& weaker = &stronger == &bonus ? *partner : bonus;
    if (stronger.kind == M3ElementKind::Lightning) return StrikeOf(stronger, &weaker);
    // The kite has the lowest worth of the bonuses, so if it is the stronger one, both are kites.
    if (stronger.kind == M3ElementKind::Kite) return {.hit = Within(Reach(bonus), center), .flights = 3};
    Blow blow;
    if (weaker.kind == M3ElementKind::Kite) {
        // The kite hits around its start as usual; its flight is counted by WorthOfBonus, and the
        // blow it carries is added here.
        blow = {.hit = Within(Reach(weaker), center), .flights = 1};
        if (const M3Element* target = BestTarget(false))  // the kite carries the other bonus there
            blow.hit.merge(Within(Reach(stronger), target->GetPosition()));
    } else if (weaker.kind == M3ElementKind::EvoBomb3) {
        // Lightning has been dealt with above, so a bomb as the weaker one means two bombs.
        blow.hit = Within(Reach(weaker.kind, false, 1), center);
    } else {
        const int wider = stronger.kind == M3ElementKind::EvoBomb3 ? 1 : 0;
        // Row and column together make a cross, three cells wide if the stronger one is a bomb.
        // Merging into a set counts the pieces in the middle once.
        for (const bool lies : {true, false}) blow.hit.merge(Within(Reach(M3ElementKind::Spring, lies, wider), center));
    }
    return blow;
}

AutoPlayer::Blow AutoPlayer::BlowAlone(const M3Element& bonus) const {
    if (bonus.kind == M3ElementKind::Lightning) return StrikeOf(bonus, nullptr);
    return {.hit = Within(Reach(bonus), bonus.GetPosition()), .flights = bonus.kind == M3ElementKind::Kite ? 1 : 0};
}

// A lightning strikes every marble of its colour. With another bonus it makes such a bonus of each; two lightnings
// strike everything.
AutoPlayer::Blow AutoPlayer::StrikeOf(const M3Element& lightning, const M3Element* other) const {
    Blow blow;
    for (M3Element* piece : rooms.board.EnumerateElements()) {
        const bool isStruck = piece->kind == M3ElementKind::Marble && piece->color == lightning.color;
        // With two lightnings each piece is hit, whatever its kind or colour.
        if (isStruck || (other && other->kind == M3ElementKind::Lightning)) blow.hit.insert(piece);
        if (!isStruck || !other) continue;
        // Adds nothing when the other is a lightning, since its reach contains no cell.
        blow.hit.merge(Within(Reach(*other), piece->GetPosition()));
        if (other->kind == M3ElementKind::Kite) ++blow.flights;
    }
    return blow;
}

Pieces AutoPlayer::Within(const Reach& reach, Position center) const {
    Pieces hit;
    for (M3Element* piece : rooms.board.EnumerateElements())
        if (reach.Contains(piece->GetPosition() - center)) hit.insert(piece);
    return hit;
}

bool AutoPlayer::SpreadsHoney(const Group& tapped) const {
    return rooms.board.IsHoneyLevel() && std::ranges::any_of(tapped, [&](const M3Element* piece) {
               return rooms.bonuses.CanBonusCreateHoney(piece->GetPosition(), 0);
           });
}

double AutoPlayer::WorthOfHits(const Pieces& hit, bool spreadsHoney) const {
    double worth = 0;
    for (M3Element* piece : hit) worth += WorthOfHit(*piece, spreadsHoney);
    return worth;
}

double AutoPlayer::WorthOfHit(M3Element& piece, bool spreadsHoney) const {
    if (!rooms.damage.CanDamageElement(&piece)) return 0;
    return rooms.Rule().CalcPriorityForKite(piece, spreadsHoney);
}

double AutoPlayer::WorthWithout(const Pieces& gone) const {
    double worth = 0;
    for (const int size : GroupsWithout(gone, rooms.board)) worth += WorthOf(rooms.Rule().GenerateBonus(size));
    return worth;
}

M3Element* AutoPlayer::BestTarget(bool spreadsHoney) const {
    M3Element* best = nullptr;
    // Starting at 0 leaves out pieces that a hit does nothing for; if there are no others, the
    // result is null, and the callers check for it.
    double most = 0;
    for (M3Element* piece : rooms.board.EnumerateElements()) {
        const double worth = WorthOfHit(*piece, spreadsHoney);
        if (worth <= most) continue;
        best = piece;
        most = worth;
    }
    return best;
}

}  // namespace auto_player
