/*
 * Lets outside code play one level at a time. Taps and drags become pointer events at the pixels
 * of board positions, game time passes only when it is asked for, and Show describes the result as
 * JSON. While a level is open, Show reads the engine; afterwards it falls back on lastState. In
 * between, OnState follows the states that the engine reports, to find out which pieces a move has
 * shifted and when they land.
 */
#include "boardlab/lab_session.h"

#include <fmt/core.h>

#include <stdexcept>

#include "board_state/board_state.h"
#include "engine/board/board.h"
#include "engine/model/level_json.h"
#include "engine/rules/boosters/boosters.h"
#include "engine/rules/level_result.h"
#include "platform/files.h"
#include "platform/frame_loop.h"

namespace boardlab {
namespace {

// Game time in seconds that Settle lets pass once the turn is over.
constexpr double AfterTheTurn = 3;

}  // namespace

LabSession::LabSession(const LabOptions& options)
    : LabSession(options, std::make_unique<plain_board::PlainVisualizer>()) {}

LabSession::LabSession(const LabOptions& options, std::unique_ptr<engine::MatchVisualizerBase> presentation)
    : host(options), game(host, std::move(presentation)) {
    // Both hooks last as long as the session. Open empties what they have collected but doesn't
    // set them again.
    onLogLine = platform::Log::Written().Subscribe([this](const platform::LogLine& line) {
        if (line.level == platform::LogLevel::Error) errors.push_back(line.text);
    });
    host.onlookers.onState = [this](std::string_view state) { OnState(state); };
}

void LabSession::Open(const std::filesystem::path& file) {
    Open([&] { game.Open(file); });
}

void LabSession::Open(const engine::M3LevelModel& model) {
    Open([&] { game.Open(model); });
}

// Both public ways to open end here. The old level is closed before the record is emptied, so
// nothing that it reports on leaving gets into the new record; and the record is emptied before
// open() runs, so what is reported during opening is kept.
void LabSession::Open(const std::function<void()>& open) {
    if (IsOpen()) Close();
    host.record = {};
    errors.clear();
    lastState = nullptr;
    try {
        open();
    } catch (const std::exception& error) {
        platform::LogError("The level can't be opened: {}", error.what());
        if (IsOpen()) Close();
        lastState = ShowBoard();
        lastState["result"] = "refused";
    }
}

void LabSession::Close() {
    game.Leave();
    // The keys are pointers to pieces of the level that goes, so they must not be looked up in
    // another one.
    landings.clear();
}

void LabSession::NeedLevel() const {
    if (!IsOpen()) throw std::runtime_error("no level is open");
}

// Unlike Open, this doesn't empty the record or the errors, so they run on across the restart.
void LabSession::Restart() {
    NeedLevel();
    landings.clear();
    game.Restart();
}

void LabSession::Leave() {
    NeedLevel();
    // Asked once, before the engine is told of the loss. The board has to be described before
    // Close, while there is still an engine to ask.
    const bool isLost = !host.IsWon();
    if (isLost) Engine().result.GoToLoseLevel();
    lastState = ShowBoard();
    if (isLost) lastState["result"] = "lost";
    Close();
}

void LabSession::Save(const std::filesystem::path& file) const {
    NeedLevel();
    platform::Files::Write(file, engine::ToJson(Level()->ToModel()));
}

platform::Vector2 LabSession::Pixel(engine::Position at) const {
    return host.camera.WorldToScreen(Engine().board.WorldPosition(at));
}

void LabSession::Tap(engine::Position at) { Drag({at}); }

// The way must hold at least one position. A single one gives a touch start, a touch end and a
// click on the same pixel; three give a start on the first, moves to the second and third, then
// the end and click on the third.
void LabSession::Drag(const std::vector<engine::Position>& way) {
    NeedLevel();
    host.input.Send(engine::InputType::TouchStart, Pixel(way.front()));
    for (std::size_t i = 1; i < way.size(); ++i) host.input.Send(engine::InputType::TouchMove, Pixel(way[i]));
    host.input.Send(engine::InputType::TouchEnd, Pixel(way.back()));
    host.input.Send(engine::InputType::Click, Pixel(way.back()));
}

void LabSession::UseBooster(engine::M3BoosterKind kind, engine::Position at) {
    NeedLevel();
    // The button comes first, so that the tap after it picks the booster's target.
    Engine().boosters.BoosterButtonClicked(kind);
    Tap(at);
}

void LabSession::SetRule(engine::MatchStrategyType rule) { Engine().SetMatchStrategy(rule); }

void LabSession::Wait(double seconds) { platform::FrameLoop::RunFor(seconds); }

void LabSession::Settle() {
    if (!IsOpen()) return;
    // The end of the game counts too, as the player's turn may not come back then.
    game.PlayUntil([this] { return game.IsPlayersTurn() || HasEnded(); });
    Wait(AfterTheTurn);
}

// The first playback after the player's turn is the move's own.
void LabSession::OnState(std::string_view state) {
    host.record.states.emplace_back(state);
    if (state == "PlayerTurn") {
        // Taken anew at each player's turn, so that the next move is compared with the board it
        // started from.
        placesBeforeMove.clear();
        for (const engine::M3Element* piece : Engine().board.Elements())
            if (piece) placesBeforeMove[piece] = piece->GetPosition();
    } else if (state == "TurnAnimation" && game.IsPlayersTurn()) {
        // Raised before the landings are replaced, so a listener that calls Show still gets those
        // of the move before.
        TurnBegan.Raise();
        landings.clear();
        for (const engine::M3Element* piece : Engine().board.Elements()) {
            if (!piece) continue;
            const auto before = placesBeforeMove.find(piece);
            // A piece that wasn't on the board before counts as moved. One that stayed where it
            // was gets no landing.
            if (before == placesBeforeMove.end() || before->second != piece->GetPosition())
                landings[piece] = piece->flowDelay;
        }
    }
}

nlohmann::ordered_json LabSession::Show() const {
    nlohmann::ordered_json state = IsOpen() ? ShowBoard() : lastState;
    // Still null only if no level was ever left or refused since the last successful start, and
    // none is open.
    if (state.is_null()) throw std::runtime_error("no level has been opened");
    state["states"] = host.record.states;
    state["calls"] = host.record.calls;
    state["events"] = host.record.events;
    state["errors"] = errors;
    return state;
}

nlohmann::ordered_json LabSession::ShowBoard() const {
    nlohmann::ordered_json state = board_state::Show(Engine(), host.IsWon(), host.manager.cachedCoins);
    // Relies on board_state::Show listing the pieces in the order of Elements() without the empty
    // places. For Elements() of A, null, B the entries are A and B, so the iterator moves on only
    // for a real piece.
    auto shown = state["pieces"].begin();
    for (const engine::M3Element* piece : Engine().board.Elements()) {
        if (!piece) continue;
        if (const auto landing = landings.find(piece); landing != landings.end()) (*shown)["lands"] = landing->second;
        ++shown;
    }
    return state;
}

}  // namespace boardlab
