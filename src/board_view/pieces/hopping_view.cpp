/*
 * Turns a Hop into a sequence with a random height and a random side for the tilt. The object is
 * put at rest at once, but the caller has to keep the sequence and play it.
 */
#include "board_view/pieces/hopping_view.h"

#include "platform/random.h"

namespace board_view {

platform::Sequence MakeHop(Object& moved, const Hop& hop) {
    platform::Random& random = platform::Random::ForLooks();
    const double height = random.Real(hop.least, hop.most);
    const double side = random.Coin() ? 1 : -1;
    const bool isTilted = hop.tilts != std::array<double, 3>{};
    moved.SetPosition({});

    platform::Sequence motion;
    double at = 0;
    const auto step = [&](double up, double tilt, double duration) {
        if (isTilted) motion.Insert(at, platform::TurnTo(moved, tilt * side).Over(duration));
        // Each step starts where the last one ended: 0, 0.06 and, for a double hop, 0.16 and 0.19.
        at = motion.Insert(at, platform::MoveYTo(moved, up).Over(duration));
    };
    step(height, hop.tilts[0], 0.06);
    step(0, hop.tilts[1], 0.1);
    if (hop.isDouble) {
        step(0.375 * height, hop.tilts[2], 0.03);
        step(0, 0, 0.1);
    }
    if (hop.growth > 0) {
        moved.SetScale(1);
        // Timed to the first rise and fall.
        motion.Insert(0, platform::ScaleTo(moved, 1 + hop.growth).Over(0.06));
        motion.Insert(0.06, platform::ScaleTo(moved, 1).Over(0.1));
    }
    return motion;
}

}  // namespace board_view
