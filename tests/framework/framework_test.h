/*
 * Declares the fixture that the framework tests build on. It owns a folder, a settable time, a
 * signal bus and a profile, and it notes fired signals and log lines for tests to compare.
 */
#pragma once

#include <gmock/gmock.h>

#include <chrono>
#include <string>
#include <vector>

#include "framework/core/clock/time_manager.h"
#include "framework/core/game_settings.h"
#include "framework/profile/client/user_data.h"
#include "framework/signal_bus.h"
#include "platform/frame_loop.h"
#include "platform/log.h"
#include "platform/object.h"
#include "test_folder.h"

namespace framework {

// The framework in a folder of its own. The device is three hours ahead of UTC.
class FrameworkTest : public testing::Test {
protected:
    FrameworkTest();
    ~FrameworkTest() override;

    static void Play(double seconds) { platform::FrameLoop::RunFor(seconds); }
    void Pass(std::chrono::seconds time);  // nothing is played
    template <typename Signal>
    void Hear(const char* name) {
        signals.DeclareSignal<Signal>();
        // The name is kept as a pointer, so it has to be a literal or live as long as the fixture.
        heard.push_back(signals.Subscribe<Signal>([this, name](const Signal&) { fired.emplace_back(name); }));
    }

    TestFolder folder;
    // A Sunday, on which the tests of weekly bonuses rely.
    platform::WallClock::Instant now{std::chrono::sys_days(std::chrono::year(2021) / 3 / 7) + std::chrono::hours(9)};
    platform::Object& holder = platform::Object::Make("Framework");
    SignalBus signals;
    std::vector<std::string> fired;
    std::vector<std::string> log;
    client::UserData profile{signals, std::make_unique<ProfileV1>()};

private:
    // Declared after fired and log, so the subscriptions end before the lists they write to.
    std::vector<platform::Subscription> heard;
    platform::Subscription onLog;
};

}  // namespace framework
