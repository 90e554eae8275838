/*
 * Picks the strength of a shake by its reason, from 0.035 for an ordinary one to 0.13 for a combo,
 * and leaves the movement to the base class. The strength is set first, so it is in place when the
 * base starts.
 */
#pragma once

#include "engine/ports/match_shaker.h"

namespace board_view {

// The stronger the blow, the more it shakes the board.
class BoardShaker : public engine::MatchShaker {
public:
    using MatchShaker::MatchShaker;

    void Animate(engine::ShakeReason reason) override {
        Stregnth = StrengthOf(reason);
        MatchShaker::Animate(reason);
    }

private:
    static double StrengthOf(engine::ShakeReason reason) {
        switch (reason) {
            case engine::ShakeReason::Evobomb3:
                return 0.06;
            case engine::ShakeReason::Evobomb4:
                return 0.09;
            case engine::ShakeReason::Combo:
                return 0.13;
            default:
                return 0.035;
        }
    }
};

}  // namespace board_view
