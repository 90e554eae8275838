/*
 * Started reads the version, opens the loader and launches StartupApplication, which works through
 * the Steps table, waits for the login if a server is used, loads the room scene and ends in
 * FinishLoading. Some steps launch routines that the main one does not wait for, such as those for
 * the device id and the lowest version. FinishLoading sets isGameLoaded, whereas
 * isApplicationLoaded is set from outside through SetApplicationLoaded. Meanwhile Update counts
 * down to the moment when the loader offers a restart.
 */
#include "meta/start/startup_manager.h"

#include "engine/ports/board_config.h"
#include "game/boot/analytics_calls.h"
#include "game/boot/social_network.h"
#include "game/boot/web_controller.h"
#include "game/databases/db_manager.h"
#include "game/databases/shipped_versions.h"
#include "game/profile/ad_limits.h"
#include "game/profile/attribution.h"
#include "game/profile/identity.h"
#include "game/profile/level_progress.h"
#include "game/profile/room_progress.h"
#include "game/profile/season.h"
#include "game/profile/user_data.h"
#include "game/registry/data_manager.h"
#include "game/settings/game_settings.h"
#include "game/shop/vq_purchase.h"
#include "meta/economy/reminders/notification_manager.h"
#include "meta/ports/ad_video_port.h"
#include "meta/ports/season_port.h"
#include "meta/ports/story_port.h"
#include "meta/room/room_manager.h"
#include "meta/room/tutorial/tutorial_manager.h"
#include "meta/windows/entrance/app_loader_screen.h"
#include "meta/windows/entrance/welcome_dialog.h"
#include "meta/windows/notices/development_logger.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_models.h"
#include "platform/clock.h"
#include "platform/files.h"
#include "platform/guarded.h"
#include "platform/json_record.h"
#include "platform/preferences.h"
#include "platform/scenes.h"
#include "platform/services/analytics.h"
#include "platform/services/attribution.h"
#include "platform/services/content.h"
#include "platform/services/publisher.h"
#include "platform/services/social.h"
#include "platform/stage/screen.h"
#include "platform/stage/texts.h"
#include "ui/sounds/sound_manager.h"

namespace meta {

using game::DataManager;
using game::DBManager;
using game::GameSettings;
using game::WebController;
using services::Request;
using stage::Screen;
namespace UserData = game::UserData;

namespace {

void SetProgress(double progress) {
    // The loader may be gone already, and then the progress is dropped.
    if (AppLoaderScreen* loader = AppLoaderScreen::Instance()) loader->SetProgress(progress);
}

// Whether something is under way that would go on in the profile that takes this one's place.
bool IsPlayerBusy() {
    // Until the welcome dialog is closed the player counts as free, whatever windows are open. The
    // port is used without a check, so this must be called while there is a room; FinishLoading
    // hands it over after the room has loaded.
    if (!RoomPort::Current()->IsWelcomeDialogClosed()) return false;
    return !WindowQueueManager::Instance().MayOpen() || WindowTable::CreateChatPopup.Current() ||
           UIManager::Instance().HasPlayerOpenedAny();
}

}  // namespace

// One a frame, so that the loader goes on moving. A number is how full its bar is afterwards, in percent.
// clang-format off
const StartupManager::Step StartupManager::Steps[] = {
    {&StartupManager::StartAnalytics},
    {&StartupManager::StartContent, 0},
    {&StartupManager::CheckVersions},
    {&StartupManager::OpenDatabases, 10},
    {&StartupManager::InitPlugins},
    {&StartupManager::LoadProfile},
    {&StartupManager::CheckLanguage},
    {&StartupManager::LoadIDFA},
    {&StartupManager::CheckBlockingGame},
    {&StartupManager::CountSession, 30},
    {&StartupManager::SetUpSounds, 35},
    {&StartupManager::SetUpStory, 40},
    {&StartupManager::StartTimers, 50},
    {&StartupManager::WatchOverLoading},
};
// clang-format on

void StartupManager::Started() {
    // A version that cannot be read becomes a default Version. This comes before the steps, since
    // StartAnalytics sends the version and CompareVersions measures it.
    GameSettings::GameVersion() =
        game::Version::Read(GameSettings::SharedManager().launch.version).value_or(game::Version());
    AppLoaderScreen::Open();
    DevelopmentLogger::Open();
    login.HearPushTokens();
    Start(StartupApplication());
}

platform::Routine StartupManager::StartupApplication() {
    // The order of the table matters: the databases open before the profile is loaded, and the
    // timers exist before FinishLoading uses them.
    for (const Step& step : Steps) {
        platform::Guarded([&] { (this->*step.act)(); });
        // This tests whether the step has a number, not whether the number is above zero:
        // StartContent with 0 sets the bar to 0, while CheckVersions leaves it as it is.
        if (step.progress) SetProgress(*step.progress);
        co_await Screen::Hurry();
    }
    if (GameSettings::UseServer()) {
        // No callbacks are needed, because this routine itself waits for the login. isGameLoaded
        // is still false here, so old user data is left for FinishLoading to load.
        platform::Routine loggingIn = LoggingIn({}, {});
        co_await std::move(loggingIn);
        co_await Screen::Hurry();
    }
    SetProgress(60);
    InitAd();
    co_await Screen::Hurry();
    SetProgress(70);
    co_await Screen::Hurry();
    SetProgress(80);
    const platform::SceneLoad room = platform::Scenes::LoadBeside("Room");
    // RoomManager is first used after this wait, when the scene beside this one has been loaded.
    co_await room;
    // The tutorials are configured before StartGame sets the room going.
    RoomManager::Instance().Parts().tutorials.Config();
    RoomManager::Instance().StartGame();
    co_await Screen::Hurry();
    FinishLoading();
}

platform::Routine StartupManager::LoadMatch3Scene() {
    const platform::SceneLoad levels =
        platform::Scenes::LoadBeside(engine::MatchDependencies::Instance().MatchSceneName);
    co_await levels;
    SetProgress(75);
}

// ---- The world outside

void StartupManager::LogIn(std::function<void()> onLoggedIn, std::function<void()> onFailed) {
    Start(LoggingIn(std::move(onLoggedIn), std::move(onFailed)));
}

platform::Routine StartupManager::LoggingIn(std::function<void()> onLoggedIn, std::function<void()> onFailed) {
    // Old user data is loaded in one of two places. A login during the start finds isGameLoaded
    // false and leaves it to FinishLoading; a later login, as from the welcome popup, does it
    // here, ahead of the caller's own callback.
    const auto goOn = [this, onLoggedIn = std::move(onLoggedIn)] {
        if (isGameLoaded && UserData::NeedToLoadOldUserData) WebController::Instance()->LoadOldUserData();
        if (onLoggedIn) onLoggedIn();
    };
    // This method is no coroutine itself; it hands on the routine that BackendLogin makes, to be
    // awaited or given to Start.
    return login.LogIn(goOn, std::move(onFailed));
}

void StartupManager::StartAnalytics() {
    services::Analytics::Here().Start(
        {.configuration =
             platform::WriteJson(GameSettings::SharedManager().curAppSettings.analytics, platform::JsonStyle::Whole),
         .clientVersion = GameSettings::GameVersion().Text(),
         .secondsBetweenUploads = 10});
}

void StartupManager::StartContent() { services::Content::Here().Start(); }

void StartupManager::InitPlugins() {
    GameSettings::Platform() = "android";
    const game::InstallationSettings& ids = GameSettings::SharedManager().installation;
    const bool isDebug = GameSettings::DebugOVIX();
    // The steps run again when the scene is loaded anew, and the check keeps a service that has
    // already started from being told again.
    if (!services::Social::Here().IsStarted()) Start(game::TellSocialNetwork());
    services::Publisher::Here().Start({.applicationId = ids.publisherApplicationId,
                                       .applicationSecret = ids.publisherSecret,
                                       .trackerId = ids.trackerId,
                                       .isDebug = isDebug});
    services::Attribution::Here().Start({.developerKey = ids.attributionKey, .applicationId = "", .isDebug = isDebug});
    NotificationManager::Init();
}

void StartupManager::LoadIDFA() {
    // A known device needs no question to the publisher; its stored identifier is passed on at
    // once.
    if (UserData::IsDeviceKnown()) return services::Publisher::Here().SetUserId(UserData::AdvertisingIdentifier());
    // The default stands until HearDeviceId has its answer, and the steps go on meanwhile.
    UserData::AdvertisingIdentifier = UserData::DefaultAdvertisingIdentifier;
    Start(HearDeviceId());
}

// An empty one would be the same for many players, and give them one account.
platform::Routine StartupManager::HearDeviceId() {
    const Request<std::string> id = services::Publisher::Here().DeviceId();
    co_await id;
    // On failure or an empty answer the default identifier stays, and SetUserId is not called.
    if (!id.HasSucceeded() || id.Answer().empty()) co_return;
    UserData::AdvertisingIdentifier = id.Answer();
    services::Publisher::Here().SetUserId(id.Answer());
}

// The steps do not wait for the comparison, so NeedToUpdateGame may turn true some time after this
// step.
void StartupManager::CheckBlockingGame() { Start(CompareVersions()); }

platform::Routine StartupManager::CompareVersions() {
    const Request<std::filesystem::path> loaded = services::Content::Here().Load("blockgame");
    co_await loaded;
    if (!loaded.HasSucceeded()) co_return;
    const std::string text = platform::Files::Read(loaded.Answer()).value_or("");
    // Cuts blanks and line ends off the end of the text. For "1.2.0\r\n" the last other character
    // is at 4, so 5 characters are kept. If there is none, npos + 1 wraps round to 0 and an empty
    // text is read.
    const auto lowest = game::Version::Read(std::string_view(text).substr(0, text.find_last_not_of(" \r\n") + 1));
    // A version equal to the lowest may still play: with 1.2.0 as the lowest, 1.1.9 needs an
    // update and 1.2.0 does not. A text that is no version blocks nobody.
    if (lowest && GameSettings::GameVersion() < *lowest) needToUpdateGame = true;
}

// ---- What the game remembers

void StartupManager::CheckVersions() { game::CheckVersions(); }
void StartupManager::OpenDatabases() { DBManager::Instance().SetupDB(); }

// Whoever was in the room of an event that has left the game wakes up at home.
void StartupManager::LoadProfile() {
    UserData::Config();
    game::VQPurchase::GiveWhatOthersBought();
    // A negative index means an event's room here; the profile leaves it when the season has no
    // room to show.
    if (UserData::CurrentRoomIndex() < 0 && !SeasonPort::Current().HasRoom()) UserData::LeaveEventRoom();
}

void StartupManager::CheckLanguage() {
    DataManager::Instance().CheckLocalizationLanguage();
    stage::Texts::SetSource([](std::string_view key) { return DataManager::GetUILocalization(std::string(key)); });
    // The hint is renewed after the new source of texts is set.
    if (AppLoaderScreen* loader = AppLoaderScreen::Instance()) loader->UpdateHint();
}

void StartupManager::CountSession() {
    // While the accept date is -1, sessions are not counted.
    if (UserData::PolicyAcceptDate() != -1) UserData::IncSessionsCount();
    if (!UserData::UserDataRestored()) return;
    UserData::AnalyticsGained(game::AnalyticsCall::UserDataRestored);
    // Cleared after the report, so one restoration is not reported again at the next start.
    UserData::UserDataRestored = false;
}

// ---- What goes on while the game runs

void StartupManager::SetUpSounds() { ui::SoundManager::Instance(); }

void StartupManager::SetUpStory() { StoryPort::Current().Setup(); }

void StartupManager::StartTimers() {
    timers.emplace().ConfigTimers();
    // Built from the timers, so it comes second. It is also declared after them and is therefore
    // destroyed before them.
    times.emplace(*timers);
}

void StartupManager::WatchOverLoading() {
    // Starts the countdown in Update. As this is the last step, the time spent on earlier steps
    // does not count.
    needTimerToReload = true;
    GameSettings::AdressablesDownloadUrl = platform::Preferences::Text("addressableUrl");
}

void StartupManager::InitAd() {
    // The subscription is kept in a member, so it belongs to this component.
    onVideoFinished = AdVideoPort::VideoShowingFinished.Subscribe(
        [](const AdVideoPort::Result& result) { UserData::UpdateRewardInfo(result.placementType); });
}

void StartupManager::Update() {
    if (!needTimerToReload) return;
    // Runs down from TimeToReload, so at 0.5 seconds a frame the 30 seconds are used up after 60
    // frames. It goes on below zero, so the restart can still be offered later if the condition
    // below does not hold at first.
    timerToReload -= platform::Clock::Delta();
    AppLoaderScreen* loader = AppLoaderScreen::Instance();
    if (timerToReload <= 0 && loader && !WelcomeDialog::IsDownloadShowed) loader->ShowRestartHolder();
}

void StartupManager::FinishLoading() {
    SetProgress(90);
    // Both hooks are set before LoadOldUserData is called, so a restoration that it brings about
    // finds them in place.
    WebController::Instance()->onRestored = [] {
        RoomManager::Instance().Parts().tutorials.BeginAnew();  // the player may be in another room now
        UIManager::Instance().HideTooltip();
        WindowQueueManager::Instance().EnqueueWindow(RestoreProgressPopupModel());
        WindowQueueManager::Instance().CheckQueue();
    };
    WebController::Instance()->isPlayerBusy = IsPlayerBusy;
    if (UserData::NeedToLoadOldUserData) WebController::Instance()->LoadOldUserData();
    // From here on LoggingIn takes over the loading of old user data. The flag is set after the
    // check above, which has dealt with a login made during the start.
    isGameLoaded = true;
    // Needs the timers that StartTimers has made.
    UserData::ConfigDeeplinkTimer(timers->OnTimerUpdate);
}

}  // namespace meta
