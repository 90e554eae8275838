#pragma once

#include <gmock/gmock.h>

#include <string>

#include "game/boot/timers_manager.h"
#include "game/profile/profile_store.h"
#include "game/settings/game_settings.h"
#include "meta/ports/action_bus.h"
#include "meta/room/room_manager.h"
#include "platform/services/local/local_services.h"
#include "test_folder.h"

namespace meta {

// The first room of the game with a new player, on a screen that nobody sees.
class RoomTest : public testing::Test {
protected:
    RoomTest();
    ~RoomTest() override;

    void Open();   // the scene, and the room in it
    void Enter();  // as the welcome window lets the player in
    void Settle(double seconds = 1.5);
    void Choose(game::RoomObjectType slot, int look);  // in the profile

    // What is below the screen's middle in pixels, or a part of a window by its name.
    platform::Object* Find(std::string_view name) const;
    void Press(std::string_view name);
    bool IsSeen(std::string_view name) const;

    // Written to the folder ROOM_PICTURES, for those who want to look.
    static void Picture(const std::string& name);

    RoomParts& Parts() const { return RoomManager::Instance().Parts(); }

    TestFolder folder;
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
