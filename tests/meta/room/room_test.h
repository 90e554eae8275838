#pragma once

#include <gmock/gmock.h>

#include <string>

#include "game/boot/timers_manager.h"
#include "game/profile/profile_store.h"
#include "game/profile/room_progress.h"
#include "game/registry/data_manager.h"
#include "game/settings/game_settings.h"
#include "meta/ports/action_bus.h"
#include "meta/room/room_manager.h"
#include "platform/services/local/local_services.h"
#include "stopped_clock.h"
#include "test_folder.h"

namespace meta {

using Slot = game::RoomObjectType;
namespace UserData = game::UserData;

// The first room of the game with a new player, on a screen that nobody sees.
class RoomTest : public testing::Test {
protected:
    RoomTest();
    ~RoomTest() override;

    void Open(int coins = 0);  // the scene, and the player's room in it
    void Enter();              // as the welcome window lets the player in; without the room's script
    void Settle(double seconds = 1.5);

    // Parts of the layout by their names, those that are switched on.
    static platform::Object* Find(std::string_view name);
    static bool IsSeen(std::string_view name) { return Find(name) != nullptr; }
    void Press(std::string_view name);
    static std::string TextOf(std::string_view name);

    std::string LookOf(Slot slot) const;  // the picture that the room shows there

    // In the folder that ROOM_PICTURES names; none without it.
    static void Picture(const std::string& name);

    RoomParts& Parts() const { return RoomManager::Instance().Parts(); }

    TestFolder folder;
    StoppedClock clock;
    game::ProfileHost host;
    std::optional<services::LocalServices> outside;
    std::optional<game::ProfileStore> store;
    std::optional<game::TimersManager> tick;
    std::vector<std::string> actions;
    std::vector<std::string> errors;

private:
    platform::Subscription onAction, onLog;
};

}  // namespace meta
