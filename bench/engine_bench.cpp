/*
 * Measures two waits of the player: for the engine's answer to a tap, and for a level to open from
 * its JSON text. The first runs the engine with a visualizer that draws nothing and times only the
 * release of the touch, while the move itself plays out untimed. The second parses the text and
 * opens the level in a LabSession, all within the timed loop.
 */
#include <benchmark/benchmark.h>

#include <chrono>

#include "boardlab/lab_session.h"
#include "engine/board/board.h"
#include "engine/board/turn_facts.h"
#include "engine/model/level_json.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/rules/move_hint.h"
#include "engine/turn/level_life_cycle.h"
#include "platform/frame_loop.h"

namespace engine {
namespace {

// A full board of 8 by 8 cells in five colours that is filled from above.
M3LevelModel FullLevel() {
    M3LevelModel level;
    level.Version = "1";
    M3TierModel& tier = level.FirstTier;
    tier.MaxRowCount = tier.MaxColumnCount = 8;
    // The turn limit and the goal are far larger than one game needs, so the level lasts through
    // many passes.
    tier.TurnLimit = 100'000;
    tier.Task1Kind = M3TaskKind::MarbleOne;
    tier.Marble1Color = M3Color::Marble3;
    tier.Marble1Goal = 100'000;
    tier.Colors = {M3Color::Marble3, M3Color::Marble4, M3Color::Marble5, M3Color::Marble7, M3Color::Marble9};
    for (int row = 0; row < 8; ++row) {
        for (int column = 0; column < 8; ++column) {
            M3CellModel& cell = tier.Cells.emplace_back();
            cell.Row = row;
            cell.Column = column;
            cell.HasSpawner = row == 0;
        }
    }
    return level;
}

// Gives the engine the tweens that it computes with, and shows nothing.
class NoPictures : public MatchVisualizerBase {
public:
    // Only the duration is passed on; where the element moves and with what ease makes no
    // difference here.
    platform::Tween CreateElementMoveTween(M3Element&, double duration, platform::Vector2, int, platform::Ease,
                                           bool) override {
        return Nothing(duration);
    }
    platform::Tween CreateJumpBeforeDropTween(M3Element&, platform::Vector2) override { return Nothing(0.09); }
    platform::Tween CreateElementSpawnAnimation(M3Element&, Position, double duration) override {
        return Nothing(duration);
    }

private:
    // Runs for its full duration but its setter does nothing, so whatever waits for the tween
    // still waits as long.
    static platform::Tween Nothing(double duration) {
        return platform::Change(0, 1, [](double) {}).Over(duration);
    }
};

// Everything that a tap causes, up to the moment when it starts to play.
void ComputeAMove(benchmark::State& state) {
    platform::FrameLoop::Reset();
    plain_game::LevelHost host({});
    NoPictures pictures;
    auto& engine = platform::Object::Make("Match 3").Add<M3EngineLine>(host.Scene(pictures));
    M3Level level;
    level.Config(FullLevel(), 0);
    // CompleteNow finishes the opening and the start at once, without any frames being run for
    // them.
    engine.lifeCycle.OpenNewLevel(level, false, nullptr).CompleteNow();
    engine.lifeCycle.RunLevel().CompleteNow();
    engine.lifeCycle.LetPlayerPlay(true, false);

    // The last move first plays out in steps of 0.1 seconds of game time, outside the measured
    // part. The tap then goes to the first element of the turn that the engine itself hints at, so
    // there must be such a turn whenever the player may play.
    for (auto _ : state) {
        while (engine.turn.GameState() != M3GameState::PlayerTurn) platform::FrameLoop::RunFor(0.1);
        const Position at = engine.moveHint.HighlightedTurn()->HighlightElements.front()->GetPosition();
        const platform::Vector2 pixel = host.camera.WorldToScreen(engine.board.WorldPosition(at));
        // A tap needs both events, but the clock starts only after the first.
        host.input.Send(InputType::TouchStart, pixel);
        const auto start = std::chrono::steady_clock::now();
        host.input.Send(InputType::TouchEnd, pixel);
        state.SetIterationTime(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
    }
}
BENCHMARK(ComputeAMove)->UseManualTime()->Unit(benchmark::kMicrosecond);

// From the text of the file to the player's first turn.
void OpenALevel(benchmark::State& state) {
    // Written once before the loop, so only reading the text is timed.
    const std::string text = ToJson(FullLevel());
    platform::FrameLoop::Reset();
    boardlab::LabSession session({});
    for (auto _ : state) session.Open(ParseRecord<M3LevelModel>(text));
}
BENCHMARK(OpenALevel)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine
