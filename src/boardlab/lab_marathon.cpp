/*
 * Plays a row of levels in a single session and notes for each what went wrong. Error lines from
 * the log, waits in which nothing moves, exceptions and views that the pool still counts as handed
 * out all end up in the faults of the level being played. A level that breaks off doesn't stop the
 * row.
 */
#include "boardlab/lab_marathon.h"

#include <fmt/core.h>

#include <stdexcept>

#include "board_view/match3_pool.h"
#include "board_watch/standstill.h"
#include "boardlab/auto_play.h"
#include "boardlab/lab_eyes.h"
#include "engine/board/turn_facts.h"
#include "engine/rules/bonuses/final_blow.h"
#include "engine/turn/level_life_cycle.h"
#include "platform/clock.h"
#include "platform/random.h"

namespace boardlab {
namespace {

std::vector<std::string> ViewsStillOut() {
    std::vector<std::string> out;
    for (const platform::Object* view : board_view::Match3Pool().HandedOut())
        out.push_back(fmt::format("still out: {}", view->Way()));
    return out;
}

// Once all goals are done, and until the next board is there, other things move, and the board may stand still.
bool MustPlayerWait(const LabSession& session) {
    // Comes first, because the engine below may be asked only while a level is open.
    if (!session.IsOpen() || session.HasEnded()) return false;
    const engine::M3EngineLine& engine = session.Engine();
    return engine.lifeCycle.CanRestartLevel() && !engine.finalBlow.IsTierWon() &&
           engine.turn.GameState() != engine::M3GameState::PlayerTurn;
}

}  // namespace

std::vector<MarathonLevel> PlayMarathon(const std::vector<std::filesystem::path>& levels, int count, double speed,
                                        const LabOptions& options) {
    // Must be declared before standstill, whose callback refers to it.
    LabSession session(options, LabLook::Presentation());
    board_watch::Standstill standstill([&session] { return MustPlayerWait(session); });
    std::vector<MarathonLevel> played;
    for (int i = 0; i < count; ++i) {
        // Starts over when the list is used up, so levels must not be empty if count is above 0.
        const std::filesystem::path& file = levels[i % levels.size()];
        // This reference holds only until the vector grows. The log subscription below uses it
        // too, but ends with the same pass of the loop.
        MarathonLevel& level = played.emplace_back();
        level.name = file.stem().string();
        const auto onLine = platform::Log::Written().Subscribe([&level](const platform::LogLine& line) {
            if (line.level == platform::LogLevel::Error) level.faults.push_back(line.text);
        });
        // Each round through the list gets the next seed. With 3 levels, i = 0 to 2 play with
        // options.seed and i = 3 to 5 with options.seed + 1.
        platform::Random::Seed(options.seed + static_cast<unsigned>(i / levels.size()));
        try {
            standstill.Read();  // forgets the pauses of a level that broke off
            const double opened = platform::Clock::Now();
            // A refused level doesn't throw here. Open logs the error, and the subscription above
            // turns it into a fault.
            session.Open(file);
            level.isWon = PlayAlone(session, AutoStyle::Careful, speed).isWon;
            for (const auto& [start, seconds] : standstill.Read())
                level.faults.push_back(fmt::format("{:.2f} s of waiting in which nothing moves, from {:.2f} s on",
                                                   seconds, start - opened));
            session.Leave();
        } catch (const std::exception& error) {
            // The level may still be open now; the next Open closes it.
            level.faults.emplace_back(error.what());
        }
        for (std::string& view : ViewsStillOut()) level.faults.push_back(std::move(view));
        level.viewsMade = board_view::Match3Pool().CountInstances();
    }
    return played;
}

}  // namespace boardlab
