/*
 * Opens each board of the game's levels by itself and tells why it couldn't be played.
 * FaultsOfAllLevels puts each board in first place in a copy of its level, and FaultOf opens that
 * copy and asks the engine about it.
 */
#include "boardlab/level_check.h"

#include <fmt/format.h>

#include "boardlab/lab_session.h"
#include "boardlab/lesson_check.h"
#include "engine/board/match_strategy.h"
#include "engine/board/turn_facts.h"
#include "engine/model/levels_utils.h"
#include "engine/rules/goal_progress.h"
#include "platform/frame_loop.h"
#include "platform/log.h"
#include "platform/quiet_log.h"

namespace boardlab {
namespace {

// Empty when there is none.
std::string FaultOf(const engine::M3LevelModel& level) {
    platform::FrameLoop::Reset();
    std::string error;
    // Subscribed before the level is opened, to catch what is logged meanwhile. A later error
    // replaces an earlier one.
    const platform::Subscription onLine = platform::Log::Written().Subscribe([&error](const platform::LogLine& line) {
        if (line.level == platform::LogLevel::Error) error = line.text;
    });
    LabSession session({});
    session.Open(level);
    // Must come first, as the checks below need an engine with a level.
    if (!session.IsOpen()) return "it can't be opened";
    if (session.Engine().goals.GetTasks().empty() || session.Host().IsWon())
        return "it is won at once; it needs a goal";
    if (session.Engine().turn.levelLimit == engine::M3LimitKind::None) return "it never ends; it needs moves";
    // An error on a board without any turn is put down to the missing first move; otherwise the
    // logged text is the fault.
    if (!error.empty()) return session.Engine().Rule().HasTurn() ? error : "nobody can make the first move";
    return {};
}

}  // namespace

std::vector<std::string> FaultsOfAllLevels() {
    const platform::QuietLog quiet;
    std::vector<std::string> faults;
    for (const auto& [place, file] : LevelsOnTheWay()) {
        const engine::M3LevelModel level = engine::ReadLevelFile(file);
        int board = 0;
        for (const engine::M3TierModel* tier : {&level.FirstTier, &level.SecondTier, &level.ThirdTier}) {
            ++board;
            // A level may have fewer than three boards, but an empty first one is still checked.
            // The number has gone up already, so the third board is called 3 even if the second is
            // empty.
            if (tier->Cells.empty() && board > 1) continue;
            engine::M3LevelModel alone = level;
            alone.FirstTier = *tier;
            if (const std::string fault = FaultOf(alone); !fault.empty())
                faults.push_back(fmt::format("{}, board {}: {}", file.filename().string(), board, fault));
        }
    }
    return faults;
}

}  // namespace boardlab
