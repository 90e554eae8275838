#include "boardlab/auto_play.h"

#include <stdexcept>

#include "auto_player/auto_player.h"
#include "engine/board/turn_facts.h"
#include "platform/clock.h"
#include "platform/frame_loop.h"

namespace boardlab {
namespace {

constexpr double FrameTime = 1.0 / 60;
constexpr double LongestTurn = 180;

void RunFrame(double speed) {
    if (platform::Clock::Scale() == 1) platform::Clock::SetScale(speed);  // each new board sets it back
    platform::FrameLoop::RunFrame(FrameTime);
}

}  // namespace

AutoGame PlayAlone(LabSession& session, double speed) {
    if (!session.IsOpen()) throw std::runtime_error("the level can't be opened");
    const engine::M3EngineLine& engine = session.Engine();
    if (engine.RuleType() != engine::MatchStrategyType::Tap2)
        throw std::runtime_error("the automatic player knows the tap rule only");
    const auto_player::AutoPlayer player(session.Engine());
    const double start = platform::Clock::Now();
    AutoGame game;
    while (!session.HasEnded()) {
        const std::optional<engine::Position> move = player.BestMove();
        const int made = engine.turn.turnsMaked;
        if (move) session.Tap(*move);
        if (!move || engine.turn.turnsMaked == made) throw std::runtime_error("the automatic player finds no move");
        const double moved = platform::Clock::Now();
        do {
            RunFrame(speed);
            if (!game.isWon && session.Host().IsWon()) game = {.isWon = true, .movesLeft = engine.turn.turnLimit};
            if (platform::Clock::Now() > moved + LongestTurn) throw std::runtime_error("the turn has no end");
        } while (engine.turn.GameState() != engine::M3GameState::PlayerTurn && !session.HasEnded());
        RunFrame(speed);
    }
    game.seconds = platform::Clock::Now() - start;
    return game;
}

}  // namespace boardlab
