/*
 * Runs the game or the level editor without a window: it replaces the process-wide clock source,
 * zone, device, HTTP address and screen size, then steps FrameLoop by equal slices of time. The
 * constructor sets all this up before Begin() makes a process. Playing goes through PlayFrames(),
 * which also carries out a relaunch, as Quit() and Begin() between two frames. The destructor
 * quits first, while the replacements still hold, and then takes them back.
 */
#include "gamelab/lab_game.h"

#include <cmath>
#include <stdexcept>

#include "framework/web/http/http_exchange.h"
#include "platform/clock.h"
#include "platform/device.h"
#include "platform/frame_loop.h"
#include "platform/random.h"
#include "platform/stage/screen.h"
#include "platform/stage/sounds.h"
#include "views/content.h"

namespace gamelab {
namespace {

using platform::Device;
using platform::FrameLoop;
using platform::WallClock;
using stage::Screen;

constexpr std::string_view OfFramework = "framework.";  // before the names of its settings

// Now() passes the total game time, so rounding to milliseconds doesn't add up: one frame at 60 a
// second gives 17 ms, but 60 frames give 1000.
std::chrono::milliseconds Milliseconds(double seconds) {
    return std::chrono::milliseconds(std::llround(seconds * 1000));
}

}  // namespace

LabGame::LabGame(const LabOptions& theOptions) : options(theOptions) {
    FrameLoop::Reset();
    WallClock::SetSource([this] { return Now(); });
    WallClock::SetZone([zone = options.zone](auto) { return zone; });
    Device::Here().isOnline = options.isOnline;
    Device::Here().language = options.language;
    Device::Here().relaunch = [this] { isToBeginAnew = true; };
    framework::HttpTransport::LeadAllTo("127.0.0.1");
    Screen::Resize(options.width, options.height);
    meta::GameProcess::AddViews();
    tools::Cheats::AddViews();
    if (options.isEditor) tools::AddEditor();
    views::LoadContent();
    Begin();
}

LabGame::~LabGame() {
    Quit();
    Screen::Close();
    WallClock::SetSource({});
    WallClock::SetZone({});
    framework::HttpTransport::LeadAllTo("");
    Device::Here() = deviceBefore;
}

void LabGame::Begin() {
    platform::Random::Seed(options.seed);
    if (options.isEditor) {
        editor.emplace([this](game::StartSettings& settings) { Change(settings); });
        return;
    }
    process.emplace();
    cheats.emplace();
    Change(process->settings);
    // A setting such as "framework.x" reaches the framework as "x"; Change() has skipped it. All
    // settings must be in place before Start().
    for (const auto& [name, json] : options.settings)
        if (name.starts_with(OfFramework)) process->frameworkSettings.Change(name.substr(OfFramework.size()), json);
    process->outside.content.laidOver = options.host;
    if (!options.accounts.empty()) process->outside.account.folder = options.accounts;
    process->Start();
}

void LabGame::Change(game::StartSettings& settings) const {
    if (!options.version.empty()) settings.launch.version = options.version;
    for (const auto& [name, json] : options.settings)
        if (!name.starts_with(OfFramework)) settings.Change(name, json);
}

void LabGame::Quit() {
    FrameLoop::Post([] { Screen::PutAway(true); });
    FrameLoop::RunFrame(0);
    clock = Now();
    cheats.reset();
    process.reset();
    editor.reset();
    Screen::PutAway(false);
    stage::Sounds::Reset();
}

void LabGame::PlayFrames(int count) {
    for (; count > 0; --count) {
        framework::HttpTransport::WaitForAnswers();  // which take real time
        FrameLoop::RunFrame(1 / options.framesPerSecond);
        // The relaunch waits until the frame is over, because it destroys the process that may
        // have asked for it from within that frame. Reading the flag also clears it, and the
        // frames still left are played by the new process.
        if (!std::exchange(isToBeginAnew, false)) continue;
        Quit();
        Begin();
    }
}

void LabGame::Play(double seconds) { PlayFrames(static_cast<int>(std::lround(seconds * options.framesPerSecond))); }

// The condition is tested before the time, so it can hold with mostSeconds at 0, where no frame is
// played.
bool LabGame::PlayUntil(const std::function<bool()>& isSo, double mostSeconds) {
    for (double left = mostSeconds; !isSo(); left -= 1 / options.framesPerSecond) {
        if (left <= 0) return false;
        PlayFrames(1);
    }
    return true;
}

void LabGame::ShiftClock(double seconds) { clock += Milliseconds(seconds); }

void LabGame::GoAway(double seconds) {
    FrameLoop::Post([] { Screen::PutAway(true); });
    PlayFrames(1);
    // The clock moves between the two frames, so the game comes back to a later wall clock while
    // its own time has gone on by just these frames.
    ShiftClock(seconds);
    FrameLoop::Post([] { Screen::PutAway(false); });
    PlayFrames(1);
}

WallClock::Instant LabGame::Now() const { return clock + Milliseconds(platform::Clock::Now()); }

}  // namespace gamelab
