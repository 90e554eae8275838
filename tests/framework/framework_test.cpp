/*
 * Builds the surroundings of a framework test: folders, clock, zone, log and recorded signals, and
 * takes the global parts down again.
 */
#include "framework_test.h"

#include "platform/files.h"

namespace framework {

FrameworkTest::FrameworkTest() {
    platform::Files::SetDataFolder(folder / "data");
    platform::Files::SetContentFolder(folder / "content");
    platform::WallClock::SetSource([this] { return now; });
    platform::WallClock::SetZone([](auto) { return std::chrono::hours(3); });
    onLog = platform::Log::Written().Subscribe([this](const platform::LogLine& line) { log.push_back(line.text); });
    TimeManager::Initialize(now, holder);
    Hear<UserDataChangedSignal>("UserDataChangedSignal");
    Hear<SessionExpiredSignal>("SessionExpiredSignal");
    Hear<ServerRequestPerformedSignal>("ServerRequestPerformedSignal");
    Hear<ServerApiErrorSignal>("ServerApiErrorSignal");
}

FrameworkTest::~FrameworkTest() {
    // Clock source and zone are global, and the source holds this fixture, so it must not outlive
    // it.
    platform::FrameLoop::Reset();
    platform::WallClock::SetSource({});
    platform::WallClock::SetZone({});
}

void FrameworkTest::Pass(std::chrono::seconds time) {
    now += time;
    // TimeManager must be told; moving now alone changes just the device's time.
    TimeManager::InitializeWith(now);
}

}  // namespace framework
