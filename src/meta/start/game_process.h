#pragma once

#include "framework/core/game_settings.h"
#include "game/profile/profile_store.h"
#include "game/settings/launch_settings.h"
#include "meta/economy/videos/ad_video.h"
#include "meta/start/profile_surroundings.h"
#include "platform/services/local/local_services.h"

namespace meta {

// The running game: the world outside and the player's profile stay as they are when it starts anew inside the process.
// The content has to be loaded before.
class GameProcess {
public:
    GameProcess() = default;
    GameProcess(const GameProcess&) = delete;
    GameProcess& operator=(const GameProcess&) = delete;
    ~GameProcess();

    static void AddViews();  // makes the game's views known to templates

    void Start();  // with the next frame

    game::StartSettings settings;
    framework::GameSettings frameworkSettings = framework::GameSettings::Load();
    services::LocalServices outside;

private:
    AdVideo videos;
    ProfileSurroundings surroundings;
    game::ProfileStore profile{surroundings};
};

}  // namespace meta
