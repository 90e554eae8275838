/*
 * Plays levels from start to end without a window, by running the frame loop in fixed steps until
 * the engine reaches an awaited state. The constructor seeds chance and builds the engine on the
 * host's scene; Open, Restart and Leave then each start something and wait for it through
 * PlayUntil. The engine speaks to the host throughout, so the destructor takes it down while the
 * host still exists.
 */
#include "plain_game/plain_game.h"

#include <fmt/core.h>

#include <stdexcept>

#include "engine/board/turn_facts.h"
#include "engine/model/levels_utils.h"
#include "engine/turn/level_life_cycle.h"
#include "platform/frame_loop.h"
#include "platform/guarded.h"
#include "platform/random.h"

namespace plain_game {
namespace {

constexpr double FrameTime = 1.0 / 60;
// Counted in played seconds, not real ones: at 60 frames a second it allows about 10,800 frames
// for one wait.
constexpr double LongestTurn = 180;

}  // namespace

PlainGame::PlainGame(LevelHost& levelHost) : PlainGame(levelHost, std::make_unique<plain_board::PlainVisualizer>()) {}

PlainGame::PlainGame(LevelHost& levelHost, std::unique_ptr<engine::MatchVisualizerBase> presentation)
    : host(levelHost), visualizer(std::move(presentation)) {
    // Seeded before the engine exists, so that whatever it draws while being built already follows
    // from the seed.
    platform::Random::Seed(host.options.seed);
    engine = platform::Object::Make("Match 3").Add<engine::M3EngineLine>(host.Scene(*visualizer), host.options.rule);
    run = std::make_unique<engine::LevelRun>(*engine);
}

PlainGame::~PlainGame() {
    if (!engine) return;
    // Leave can throw when its wait runs too long, and an exception that escapes a destructor ends
    // the program.
    platform::Guarded([this] {
        if (Level()) Leave();
        engine->GetObject().Destroy();
        platform::FrameLoop::RunFor(FrameTime);  // the engine goes before the host that it speaks to
    });
}

void PlainGame::Open(const std::filesystem::path& file) { Open(engine::ReadLevelFile(file)); }

void PlainGame::Open(const engine::M3LevelModel& model) {
    auto level = std::make_unique<engine::M3Level>();
    level->Config(model, host.options.levelIndex);
    level->RequirePlayable();

    host.Forget();
    ++host.progress.attempts;
    ++host.manager.attempts;
    engine->analytics.SendLevelStart(host.options.levelKind, /*isRestart=*/false);
    // Cleared before Start, since the callback may fill it from then on and an old reason would
    // fail this level.
    refusal.clear();
    run->Start(std::move(level), {.onRefused = [this](const std::string& reason) { refusal = reason; }});
    PlayUntil([this] { return !run->IsStarting() || host.ui.hasWinShown; });  // some levels are won without a move
    // The refusal arrives through a callback, so it is turned into an exception here, once the
    // start is over.
    if (!refusal.empty()) throw std::runtime_error(refusal);
    PlayUntil([this] { return host.input.IsActive(); });
    PlayUntilReady();
}

// Unlike Open, it doesn't raise the attempt counters itself.
void PlainGame::Restart() {
    host.Forget();
    engine->lifeCycle.RestartLevel(true);
    PlayUntil([this] { return engine->lifeCycle.CanRestartLevel(); });
    PlayUntilReady();
}

void PlainGame::Leave() {
    bool isLeft = false;
    run->Leave([&] { isLeft = true; });
    PlayUntil([&] { return isLeft; });
}

void PlainGame::PlayUntilReady() {
    PlayUntil([this] { return IsPlayersTurn() || HasEnded(); });
    platform::FrameLoop::RunFor(FrameTime);  // a rule may look at the board once before it takes a move
}

void PlainGame::PlayUntil(const std::function<bool()>& isDone) {
    // The condition is tested before the first frame, so a wait that is already over plays
    // nothing.
    for (double played = 0; !isDone(); played += FrameTime) {
        if (played > LongestTurn) throw std::runtime_error(fmt::format("no end after {} s", LongestTurn));
        platform::FrameLoop::RunFor(FrameTime);
    }
}

bool PlainGame::IsPlayersTurn() const { return engine->turn.GameState() == engine::M3GameState::PlayerTurn; }

// A win is read from the victory screen and a loss from the engine's state.
bool PlainGame::HasEnded() const {
    return host.ui.hasWinShown || engine->turn.GameState() == engine::M3GameState::Lose;
}

}  // namespace plain_game
