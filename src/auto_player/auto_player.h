#pragma once

#include <optional>
#include <vector>

#include "auto_player/foresight.h"
#include "engine/model/board_entities.h"
#include "platform/random.h"

namespace engine {
struct RuleRooms;
}

namespace auto_player {

// Plays the tap rule like a careful person: looks at the board, its goals and the bonuses, and takes the best move in
// sight. It doesn't know what will come in from above.
class AutoPlayer {
public:
    explicit AutoPlayer(engine::RuleRooms& playedBoard) : rooms(playedBoard) {}

    // The cell to tap; none when a tap does nothing anywhere.
    std::optional<engine::Position> BestMove() const;
    std::optional<engine::Position> AnyMove(platform::Random& random) const;  // like somebody who doesn't look

private:
    using Group = std::vector<engine::M3Element*>;
    struct Reach;
    struct Blow;

    bool MayTap(const engine::M3Element& piece) const;
    std::vector<Group> Groups() const;  // that answer a tap
    double WorthOfMatch(const Group& marbles) const;
    double WorthOfBonus(const Group& touching, engine::M3Element& tapped) const;
    double WorthOfKeeping(engine::M3ElementKind bonus) const;
    double WorthOfHits(const Pieces& hit, bool spreadsHoney) const;
    double WorthOfHit(engine::M3Element& piece, bool spreadsHoney) const;  // the piece's priority for a kite
    double WorthWithout(const Pieces& gone) const;  // of the bonuses that could be made when the rest has fallen
    bool SpreadsHoney(const Group& tapped) const;
    Blow BlowOf(const engine::M3Element& bonus, const engine::M3Element* partner) const;
    Blow BlowAlone(const engine::M3Element& bonus) const;
    Blow StrikeOf(const engine::M3Element& lightning, const engine::M3Element* other) const;
    Pieces Within(const Reach& reach, engine::Position center) const;
    engine::M3Element* BestTarget(bool spreadsHoney) const;  // of a kite

    engine::RuleRooms& rooms;
};

}  // namespace auto_player
