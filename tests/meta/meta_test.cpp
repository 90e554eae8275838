/*
 * Builds and clears away the surroundings that the meta tests share. The content is loaded once
 * for the whole process, while screen size, pointer, sounds, settings, profile and room are set up
 * anew for each test. Errors from the log gather in errors, and Play and Press let a test pass
 * time and click.
 */
#include "meta_test.h"

#include "game/databases/db_manager.h"
#include "game/profile/user_data.h"
#include "meta/start/game_process.h"
#include "meta/windows/window_queue_manager.h"
#include "platform/device.h"
#include "platform/frame_loop.h"
#include "platform/stage/pointer.h"
#include "platform/stage/screen.h"
#include "platform/stage/sounds.h"
#include "views/content.h"

namespace meta {
namespace {

void LoadContentOnce() {
    // The initializer of a local static runs on the first call only, so later tests skip the
    // loading.
    static const bool isLoaded = [] {
        GameProcess::AddViews();
        views::LoadContent();
        return true;
    }();
    static_cast<void>(isLoaded);
}

}  // namespace

MetaTest::MetaTest() {
    LoadContentOnce();
    stage::Screen::Resize(1920, 1080);
    stage::Pointer::Reset();
    stage::Sounds::Reset();
    platform::Device::Here().isOnline = true;
    // Subscribed before the settings, database and profile are set up, so their errors are
    // collected as well.
    onLog = platform::Log::Written().Subscribe([this](const platform::LogLine& line) {
        if (line.level == platform::LogLevel::Error) errors.push_back(line.text);
    });
    game::LaunchSettings launch;
    launch.appType = game::GameSettings::ApplicationType::Game;
    launch.fullErrorLog = false;
    platform::Object::Make("Settings")
        .Add<game::GameSettings>(launch, game::AppSettings(), game::InstallationSettings());
    game::DBManager::Instance().SetupDB();
    profile.emplace(host);
    game::UserData::Config();
    room.emplace();
}

MetaTest::~MetaTest() {
    // Popups are cleared while room and profile still exist; those two then go in the reverse
    // order of their making.
    WindowQueueManager::Instance().ClearAllQueue();
    WindowQueueManager::Instance().ClearCurrentPopup();
    room.reset();
    profile.reset();
    platform::FrameLoop::Reset();
}

void MetaTest::Play(double seconds) { platform::FrameLoop::RunFor(seconds); }

void MetaTest::Press(const platform::Object& button) {
    stage::Pointer::FeedClick(button.WorldPosition());
    // One frame, so that the click is handled before the test looks at its effect.
    Play(1.0 / 60);
}

}  // namespace meta
