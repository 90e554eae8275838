#include "boardlab/lab_marathon.h"

#include <fmt/core.h>

#include <stdexcept>

#include "board_view/match3_pool.h"
#include "boardlab/auto_play.h"
#include "boardlab/lab_eyes.h"
#include "platform/random.h"

namespace boardlab {
namespace {

std::vector<std::string> ViewsStillOut() {
    std::vector<std::string> out;
    for (const platform::Object* view : board_view::Match3Pool().HandedOut())
        out.push_back(fmt::format("still out: {}", view->Way()));
    return out;
}

}  // namespace

std::vector<MarathonLevel> PlayMarathon(const std::vector<std::filesystem::path>& levels, int count, double speed,
                                        const LabOptions& options) {
    LabSession session(options, LabLook::Presentation());
    std::vector<MarathonLevel> played;
    for (int i = 0; i < count; ++i) {
        const std::filesystem::path& file = levels[i % levels.size()];
        MarathonLevel& level = played.emplace_back();
        level.name = file.stem().string();
        const auto onLine = platform::Log::Written().Subscribe([&level](const platform::LogLine& line) {
            if (line.level == platform::LogLevel::Error) level.faults.push_back(line.text);
        });
        platform::Random::Seed(options.seed + static_cast<unsigned>(i / levels.size()));
        try {
            session.Open(file);
            level.isWon = PlayAlone(session, AutoStyle::Careful, speed).isWon;
            session.Leave();
        } catch (const std::exception& error) {
            level.faults.emplace_back(error.what());
        }
        for (std::string& view : ViewsStillOut()) level.faults.push_back(std::move(view));
        level.viewsMade = board_view::Match3Pool().CountInstances();
    }
    return played;
}

}  // namespace boardlab
