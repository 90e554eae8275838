#pragma once

#include <optional>

#include "game/boot/track_time_manager.h"
#include "meta/ports/start_port.h"
#include "meta/start/backend_login.h"

namespace meta {

// Brings the game up behind its loader: the services outside, the databases, the profile, the login, the room. When the
// boot scene is loaded again, all of it runs anew.
class StartupManager : public platform::Component, public StartPort {
public:
    bool NeedToUpdateGame() const override { return needToUpdateGame; }
    void SetApplicationLoaded() override { isApplicationLoaded = true; }
    void LogIn(std::function<void()> onLoggedIn, std::function<void()> onFailed) override;

    platform::Routine LoadMatch3Scene();  // ahead of the first level, which else brings it; nothing of it is seen

    bool IsApplicationLoaded() const { return isApplicationLoaded; }  // the loader fades away or has gone

    static constexpr double TimeToReload = 30;  // seconds after the last of the Steps until the player may start anew

protected:
    void Started() override;
    void Update() override;

private:
    struct Step {
        void (StartupManager::*act)();
        std::optional<double> progress = {};  // how full the loader's bar is after the step, in percent
    };
    static const Step Steps[];

    platform::Routine StartupApplication();
    platform::Routine LoggingIn(std::function<void()> onLoggedIn, std::function<void()> onFailed);
    void StartAnalytics();
    void StartContent();
    void CheckVersions();
    void OpenDatabases();
    void InitPlugins();
    void LoadProfile();
    void CheckLanguage();
    void LoadIDFA();
    void CheckBlockingGame();
    void CountSession();
    void SetUpSounds();
    void SetUpStory();
    void StartTimers();
    void WatchOverLoading();
    void InitAd();
    void FinishLoading();

    platform::Routine HearDeviceId();
    platform::Routine CompareVersions();

    BackendLogin login{*this};
    platform::Subscription onVideoFinished;
    std::optional<game::TimersManager> timers;
    std::optional<game::TrackTimeManager> times;
    bool needToUpdateGame = false;
    bool isApplicationLoaded = false;
    bool isGameLoaded = false;
    bool needTimerToReload = false;
    double timerToReload = TimeToReload;
};

}  // namespace meta
