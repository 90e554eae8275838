#include "boardlab/lab_session.h"

#include <fmt/core.h>

#include <stdexcept>

#include "engine/board/board.h"
#include "engine/board/turn_facts.h"
#include "engine/model/level_json.h"
#include "engine/rules/boosters.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/level_result.h"
#include "engine/rules/pre_boosters.h"
#include "engine/rules/scores.h"
#include "engine/turn/level_life_cycle.h"
#include "platform/clock.h"
#include "platform/files.h"
#include "platform/frame_loop.h"
#include "platform/random.h"

namespace boardlab {
namespace {

constexpr double FrameTime = 1.0 / 60;
constexpr double LongestTurn = 180;
constexpr double AfterTheTurn = 3;

std::string ReadText(const std::filesystem::path& file) {
    if (const auto text = platform::Files::Read(file)) return *text;
    throw std::runtime_error(fmt::format("there is no file {}", file.string()));
}

}  // namespace

LabSession::LabSession(LabOptions theOptions, plain_board::BoardSkin* skin)
    : options(std::move(theOptions)),
      host(std::make_unique<LevelHost>(options)),
      visualizer(std::make_unique<plain_board::PlainVisualizer>(skin)) {
    platform::Random::Seed(options.seed);
    onLogLine = platform::Log::Written().Subscribe([this](const platform::LogLine& line) {
        if (line.level == platform::LogLevel::Error) errors.push_back(line.text);
    });
    host->manager.onState = [this](std::string_view state) { OnState(state); };
    engine = platform::Object::Make("Match 3").Add<engine::M3EngineLine>(host->Scene(*visualizer), options.rule);
}

LabSession::~LabSession() {
    if (!engine) return;
    platform::Guarded([this] {
        if (isOpen) Close();
        engine->GetObject().Destroy();
        Wait(FrameTime);  // the engine goes before the host that it speaks to
    });
}

void LabSession::Open(const std::filesystem::path& file) {
    Open([&] { return engine::ParseRecord<engine::M3LevelModel>(ReadText(file)); });
}

void LabSession::Open(const engine::M3LevelModel& model) {
    Open([&] { return model; });
}

void LabSession::Open(const std::function<engine::M3LevelModel()>& read) {
    if (isOpen) Close();
    host->record = {};
    errors.clear();
    refusal.clear();
    lastState = nullptr;
    try {
        level = std::make_unique<engine::M3Level>();
        level->Config(read(), options.levelIndex);
        level->RequirePlayable();
        isOpen = true;
        playing = engine->Start(StartLevel());
        PlayUntilReady();
        if (!refusal.empty()) throw std::runtime_error(refusal);
        engine->preBoosters.ConfigPreBoosters();
        PlayUntil([this] { return host->input.IsActive(); });
        PlayUntilReady();
    } catch (const std::exception& error) {
        refusal = error.what();
        platform::LogError("The level can't be opened: {}", refusal);
        if (isOpen) Close();
        lastState = ShowBoard();
        lastState["result"] = "refused";
    }
}

// What can't be played is refused here, and the next level opens as if nothing had been.
platform::Routine LabSession::StartLevel() {
    ++host->progress.attempts;
    ++host->manager.attempts;
    host->analytics.SendLevelStart(options.levelKind, /*isRestart=*/false);
    engine::LevelLifeCycle& life = engine->lifeCycle;
    life.CacheLevelKindAndIndexFromUserData();
    try {
        co_await life.OpenNewLevel(*level, /*fromConstructor=*/false, nullptr);
        co_await life.RunLevel();
        life.LetPlayerPlay(true, true);
    } catch (const std::exception& error) {
        refusal = error.what();
    }
}

void LabSession::Close() {
    playing.Stop();
    bool isStopped = false;
    engine->Start(engine->lifeCycle.StopM3Engine([&] { isStopped = true; }));
    PlayUntil([&] { return isStopped; });
    level.reset();
    landings.clear();
    isOpen = false;
}

void LabSession::NeedLevel() const {
    if (!isOpen) throw std::runtime_error("no level is open");
}

void LabSession::Restart() {
    NeedLevel();
    host->record.isWon = false;
    host->record.hasWinShown = false;
    landings.clear();
    engine->lifeCycle.RestartLevel(true);
    PlayUntil([this] { return engine->lifeCycle.CanRestartLevel(); });
    PlayUntilReady();
}

void LabSession::Leave() {
    NeedLevel();
    const bool isLost = !host->record.isWon;
    if (isLost) engine->result.GoToLoseLevel();
    lastState = ShowBoard();
    if (isLost) lastState["result"] = "lost";
    Close();
}

void LabSession::Save(const std::filesystem::path& file) const {
    NeedLevel();
    platform::Files::Write(file, engine::ToJson(level->ToModel()));
}

platform::Vector2 LabSession::Pixel(engine::Position at) const {
    return host->camera.WorldToScreen(engine->board.WorldPosition(at));
}

void LabSession::Tap(engine::Position at) { Drag({at}); }

void LabSession::Drag(const std::vector<engine::Position>& way) {
    NeedLevel();
    host->input.Send(engine::InputType::TouchStart, Pixel(way.front()));
    for (std::size_t i = 1; i < way.size(); ++i) host->input.Send(engine::InputType::TouchMove, Pixel(way[i]));
    host->input.Send(engine::InputType::TouchEnd, Pixel(way.back()));
    host->input.Send(engine::InputType::Click, Pixel(way.back()));
}

void LabSession::UseBooster(engine::M3BoosterKind kind, engine::Position at) {
    NeedLevel();
    engine->boosters.BoosterButtonClicked(kind);
    Tap(at);
}

void LabSession::SetRule(engine::MatchStrategyType rule) { engine->SetMatchStrategy(rule); }

void LabSession::Wait(double seconds) { platform::FrameLoop::RunFor(seconds); }

void LabSession::Settle() {
    if (!isOpen) return;
    PlayUntil([this] { return IsPlayersTurn() || HasEnded(); });
    Wait(AfterTheTurn);
}

void LabSession::PlayUntilReady() {
    PlayUntil([this] { return IsPlayersTurn() || HasEnded() || !refusal.empty(); });
    Wait(FrameTime);  // a rule may look at the board once before it takes a move
}

void LabSession::PlayUntil(const std::function<bool()>& isDone) {
    for (double played = 0; !isDone(); played += FrameTime) {
        if (played > LongestTurn) throw std::runtime_error(fmt::format("no end after {} s", LongestTurn));
        platform::FrameLoop::RunFor(FrameTime);
    }
}

bool LabSession::IsPlayersTurn() const { return engine->turn.GameState() == engine::M3GameState::PlayerTurn; }

bool LabSession::HasEnded() const {
    return host->record.hasWinShown || engine->turn.GameState() == engine::M3GameState::Lose;
}

// The first playback after the player's turn is the move's own.
void LabSession::OnState(std::string_view state) {
    if (state == "PlayerTurn") {
        placesBeforeMove.clear();
        for (const engine::M3Element* piece : engine->board.Elements())
            if (piece) placesBeforeMove[piece] = piece->GetPosition();
    } else if (state == "TurnAnimation" && IsPlayersTurn()) {
        landings.clear();
        for (const engine::M3Element* piece : engine->board.Elements()) {
            if (!piece) continue;
            const auto before = placesBeforeMove.find(piece);
            if (before == placesBeforeMove.end() || before->second != piece->GetPosition())
                landings[piece] = piece->flowDelay;
        }
    }
}

nlohmann::ordered_json LabSession::Show() const {
    nlohmann::ordered_json state = isOpen ? ShowBoard() : lastState;
    if (state.is_null()) throw std::runtime_error("no level has been opened");
    state["states"] = host->record.states;
    state["calls"] = host->record.calls;
    state["events"] = host->record.events;
    state["errors"] = errors;
    return state;
}

nlohmann::ordered_json LabSession::ShowBoard() const {
    using Json = nlohmann::ordered_json;
    const engine::TurnFacts& turn = engine->turn;
    const engine::Board& board = engine->board;
    const bool isLost = turn.GameState() == engine::M3GameState::Lose;
    Json state{{"state", engine::NameOf(turn.GameState())},
               {"result", host->record.isWon ? "won"
                          : isLost           ? "lost"
                                             : "playing"},
               {"reason", static_cast<int>(turn.loseReasone)},
               {"tier", engine->level.tierIndex},
               {"moves", turn.turnLimit},
               {"made", turn.turnsMaked},
               {"score", engine->scores.PlayerScore()},
               {"coins", host->manager.cachedCoins},
               {"time", platform::Clock::Now()},
               {"timeScale", platform::Clock::Scale()},
               {"starScores", engine->scores.StarScores()}};
    for (const char* list : {"goals", "pieces", "covers", "mist"}) state[list] = Json::array();
    for (const auto& [kind, task] : engine->goals.GetTasks())
        state["goals"].push_back(
            {{"kind", static_cast<int>(kind)}, {"progress", task.curProgress}, {"target", task.targetProgress}});
    for (const engine::M3Element* piece : board.Elements()) {
        if (!piece) continue;
        const auto* spring = dynamic_cast<const engine::M3SpringElement*>(piece);
        Json shown{{"r", piece->row},
                   {"c", piece->col},
                   {"k", static_cast<int>(piece->kind)},
                   {"clr", static_cast<int>(piece->color)},
                   {"l", piece->lives},
                   {"ih", spring && spring->isHor}};
        if (piece->blocker)
            shown["b"] = {{"bk", static_cast<int>(piece->blocker->elemBlockerKind)}, {"l", piece->blocker->lives}};
        if (const auto landing = landings.find(piece); landing != landings.end()) shown["lands"] = landing->second;
        state["pieces"].push_back(std::move(shown));
    }
    for (const engine::M3Cell* cell : board.Cells()) {
        if (!cell) continue;
        if (cell->blocker)
            state["covers"].push_back({{"r", cell->row},
                                       {"c", cell->col},
                                       {"bk", static_cast<int>(cell->blocker->cellBlockerKind)},
                                       {"l", cell->blocker->lives}});
        if (cell->dynamicBlocker) state["mist"].push_back({{"r", cell->row}, {"c", cell->col}});
    }
    return state;
}

}  // namespace boardlab
