#include "auto_player/auto_player.h"

#include <algorithm>

#include "engine/board/board.h"
#include "engine/board/m3_data_helper.h"
#include "engine/board/match_strategy.h"
#include "engine/rules/bonus_activation.h"
#include "engine/rules/damage.h"
#include "engine/rules/rule_rooms.h"
#include "engine/rules/tap/group_labels.h"

namespace auto_player {
namespace {

using namespace engine;

constexpr Position Sides[] = {Position::Up, Position::Right, Position::Down, Position::Left};

// A hit on what a goal asks for is worth a hundred; so a bonus is kept until it does more than it is worth.
double WorthOfKeeping(M3ElementKind bonus) {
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

constexpr double EachMore = 1;  // a larger match moves more of the board

}  // namespace

std::optional<Position> AutoPlayer::BestMove() const {
    GroupLabels groups(rooms);
    groups.Initialize(rooms.board.MaxRows(), rooms.board.MaxColumns());
    groups.RefreshAreas();
    std::optional<Position> best;
    double most = 0;
    for (const auto& [name, group] : groups.Areas()) {
        if (!GroupLabels::CanMatch(group)) continue;
        const bool isMatch = group.front()->kind == M3ElementKind::Marble;
        const double worthOfMatch = isMatch ? WorthOfMatch(group) : 0;
        for (const M3Element* tapped : group) {
            if (IsHeld(*tapped)) continue;
            const double worth = isMatch ? worthOfMatch : WorthOfBonuses(group, *tapped);
            if (best && worth <= most) continue;
            best = tapped->GetPosition();
            most = worth;
        }
    }
    return best;
}

double AutoPlayer::WorthOfMatch(const Group& marbles) const {
    double worth = WorthOfKeeping(rooms.Rule().GenerateBonus(static_cast<int>(marbles.size())));
    Pieces neighbours;
    for (M3Element* marble : marbles) {
        const Position at = marble->GetPosition();
        worth += WorthOfHit(*marble) + EachMore;
        for (const Position side : Sides) {
            M3Element* near = rooms.board.GetElementAt(at + side);
            if (near && !rooms.board.GetWall(at, side) && M3DataHelper::IsElementDamagableByNearby(*near) &&
                rooms.Rule().CanDamageNearby(*marble, *near))
                neighbours.insert(near);
        }
    }
    for (M3Element* marble : marbles) neighbours.erase(marble);
    return worth + WorthOfHits(neighbours);
}

// Two that touch go off together and do more than one after the other.
double AutoPlayer::WorthOfBonuses(const Group& bonuses, const M3Element& tapped) const {
    constexpr double Together = 1.5;
    Pieces hit;
    double kept = 0;
    double flights = 0;
    int count = 0;
    for (M3Element* bonus : bonuses) {
        const Position way = bonus->GetPosition() - tapped.GetPosition();
        if (std::abs(way.Row) + std::abs(way.Column) > 1) continue;
        hit.merge(HitBy(*bonus));
        kept += WorthOfKeeping(bonus->kind);
        if (bonus->kind == M3ElementKind::Kite) flights += BestHit();
        ++count;
    }
    const double worth = (WorthOfHits(hit) + flights) * (count > 1 ? Together : 1);
    const bool isLastChance = rooms.turn.turnLimit <= 3;
    return isLastChance ? worth : worth - kept;
}

AutoPlayer::Pieces AutoPlayer::HitBy(M3Element& bonus) const {
    Pieces hit;
    const Position at = bonus.GetPosition();
    const auto* spring = dynamic_cast<const M3SpringElement*>(&bonus);
    if (bonus.kind == M3ElementKind::EvoBomb3)
        for (const M3Cell* cell : rooms.bonuses.GetCellTargetsForEvoBomb(bonus, false))
            hit.insert(rooms.board.GetElementAt(cell->GetPosition()));
    for (M3Element* piece : rooms.board.EnumerateElements()) {
        const Position way = piece->GetPosition() - at;
        const bool isInLine = spring && (spring->isHor ? way.Row : way.Column) == 0;
        const bool isBesideKite = bonus.kind == M3ElementKind::Kite && std::abs(way.Row) + std::abs(way.Column) == 1;
        const bool isStruck = bonus.kind == M3ElementKind::Lightning && piece->kind == M3ElementKind::Marble &&
                              piece->color == bonus.color;
        if (isInLine || isBesideKite || isStruck) hit.insert(piece);
    }
    hit.erase(&bonus);
    hit.erase(nullptr);
    return hit;
}

double AutoPlayer::WorthOfHits(const Pieces& hit) const {
    double worth = 0;
    for (M3Element* piece : hit) worth += WorthOfHit(*piece);
    return worth;
}

double AutoPlayer::WorthOfHit(M3Element& piece) const {
    if (!rooms.damage.CanDamageElement(&piece)) return 0;
    return rooms.Rule().CalcPriorityForKite(piece, rooms.board.IsHoneyLevel());
}

double AutoPlayer::BestHit() const {
    double best = 0;
    for (M3Element* piece : rooms.board.EnumerateElements()) best = std::max(best, WorthOfHit(*piece));
    return best;
}

}  // namespace auto_player
