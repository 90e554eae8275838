#pragma once

#include "board_view/visualizer/bonus_flights.h"
#include "board_view/visualizer/bonus_shows.h"
#include "board_view/visualizer/heart_chains.h"
#include "board_view/visualizer/piece_motion.h"
#include "engine/ports/match_visualizer_base.h"

namespace board_view {

// Shows the match-3 board: the sum of its subjects, each of which answers the engine in what it knows.
class TolvarMatchVisualizer : public PieceMotion,
                              public HeartChains,
                              public BonusShows,
                              public BonusFlights,
                              public engine::MatchVisualizerBase {
public:
    TolvarMatchVisualizer();
    ~TolvarMatchVisualizer() override;
};

}  // namespace board_view
