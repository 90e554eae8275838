/*
 * Gives each test local services in a temporary folder and a wall clock that depends on game time
 * alone. Tests derive from ServicesTest, change the world through outside and move time with Pass.
 * The destructor puts the shared clock, device, frame loop and folders back for the tests that
 * follow.
 */
#pragma once

#include <gmock/gmock.h>

#include <string>
#include <vector>

#include "platform/clock.h"
#include "platform/device.h"
#include "platform/files.h"
#include "platform/frame_loop.h"
#include "platform/services/local/local_services.h"
#include "platform/wall_clock.h"
#include "test_folder.h"

namespace services {

// A world outside in folders of its own. The wall clock goes with game time from 2021 on.
class ServicesTest : public testing::Test {
public:
    static constexpr platform::WallClock::Instant start =
        std::chrono::sys_days(std::chrono::year(2021) / 3 / 7) + std::chrono::hours(12);

protected:
    ServicesTest() {
        platform::WallClock::SetSource(
            [] { return start + std::chrono::milliseconds(std::llround(platform::Clock::Now() * 1000)); });
    }
    ~ServicesTest() override {
        platform::WallClock::SetSource({});
        platform::Device::Here().isOnline = true;
        platform::FrameLoop::Reset();
        platform::Files::SetDataFolder(dataBefore);
        platform::Files::SetContentFolder(contentBefore);
    }

    static void Pass(double seconds) { platform::FrameLoop::RunFor(seconds); }

private:
    struct UseFolders {
        explicit UseFolders(const std::filesystem::path& folder) {
            platform::FrameLoop::Reset();
            platform::Files::SetDataFolder(folder / "data");
            platform::Files::SetContentFolder(folder / "content");
        }
    };
    // The order of the members matters: the old folders are noted before inUse replaces them, and
    // outside is built last, when its folders are in use.
    std::filesystem::path dataBefore = platform::Files::DataFolder();
    std::filesystem::path contentBefore = platform::Files::ContentFolder();

protected:
    TestFolder folder;
    UseFolders inUse{folder};
    LocalServices outside;
};

}  // namespace services
