/*
 * Fills the sections that finish, reset or skip rooms and change what is collected in them, and
 * defines TakeProgress for cheats that take something away. The room cheats write the profile
 * first and then have the building set up from it, so the order of the two matters. Skipping a
 * room also moves the dialogs on, or the story would still wait at messages of a room that is
 * already done.
 */
#include <algorithm>

#include "game/boot/web_controller.h"
#include "game/databases/db_manager.h"
#include "game/profile/cached_rewards.h"
#include "game/profile/offer_progress.h"
#include "game/profile/reached.h"
#include "game/profile/room_progress.h"
#include "game/profile/story_progress.h"
#include "game/profile/tutorial_progress.h"
#include "game/profile/user_data.h"
#include "game/registry/data_manager.h"
#include "game/settings/game_settings.h"
#include "meta/ports/season_port.h"
#include "meta/room/room_building.h"
#include "meta/room/room_manager.h"
#include "meta/room/room_rewards.h"
#include "meta/story/dialogs_manager.h"
#include "meta/windows/ui_manager.h"
#include "platform/random.h"
#include "platform/scenes.h"
#include "tools/cheats/cheats.h"
#include "tools/cheats/room_cheats.h"

namespace tools {
namespace {

namespace UserData = game::UserData;
using game::DataManager;
using meta::RoomManager;

// The first three values serve as indexes into a slot's objects, so their order matters, and
// Random has to stay behind them.
enum class Choice { First, Second, Third, Random };

// Falls back to 0 when the slot has too few objects: Third is index 2, so a slot with two objects
// gets 0. An empty slot gives 0 for each choice, Random included.
int VariantOf(const game::RoomObjectSO& slot, Choice choice) {
    const int count = static_cast<int>(slot.objects.size());
    if (choice == Choice::Random) return count > 0 ? platform::Random::Shared().Below(count) : 0;
    return static_cast<int>(choice) < count ? static_cast<int>(choice) : 0;
}

// Takes the smallest id, so the order in which the messages come doesn't matter. A room without
// messages gives -1, which callers must check for.
int FirstMessageOf(int roomIndex) {
    const auto messages = game::DBManager::Instance().dialogsDB->GetAllMessagesForRoom(roomIndex);
    const auto first = std::ranges::min_element(messages, {}, &game::DBMessage::id);
    return first == messages.end() ? -1 : first->id;
}

void SkipDialogs() {
    constexpr int EndOfTutorial = 530;
    const int room = UserData::CurrentRoomIndex();
    // The dialogs move on only if there is a next room and it has messages. After the last room
    // the next message stays as it was.
    if (DataManager::Instance().GetRoomByIndex(room + 1))
        if (const int first = FirstMessageOf(room + 1); first >= 0) meta::DialogsManager::SetNextMessageId(first);
    // The tutorial is ended only when the first room is skipped.
    if (room == 0) UserData::SetTutorialStepId(EndOfTutorial, 0);
}

// Decorates the whole room at once, and goes to the map.
void ChooseVariants(Choice choice) {
    const int room = UserData::CurrentRoomIndex();
    const game::RoomSO* content = DataManager::Instance().GetRoomByIndex(room);
    if (!content) return;
    for (const game::RoomObjectSO& slot : content->roomObjects) {
        // Relies on the order of RoomObjectType: DefaultRoom and whatever follows it have no
        // variant to choose and get 0.
        if (slot.type >= game::RoomObjectType::DefaultRoom)
            UserData::SetRoomSelectedObject(room, slot.type, 0);
        else
            UserData::SetRoomObjectsFromCheatMenu(VariantOf(slot, choice), room, slot);
    }
    // SkipDialogs reads the current room for itself, so it has to run while that is still the room
    // being finished.
    SkipDialogs();
    UserData::SetRoomIsCompleted(room);
    meta::RoomParts& parts = RoomManager::Instance().Parts();
    parts.building.SetupRoom({}, false, true, room);
    meta::UIManager::CreateSelectRoomWindow(-1, !content->isEvent);  // no room follows the season's
    if (choice != Choice::Random) parts.scene.hud.ShowInstagramButton();
}

void GoToLastRoom() {
    // The last room is the one with the highest roomIndex, wherever it stands in the list.
    const int last = std::ranges::max(DataManager::Instance().rooms, {}, &game::RoomSO::roomIndex).roomIndex;
    // The switch happens in the loading screen's callback, and the screen is hidden only by the
    // callback given to SetupRoom.
    meta::UIManager::Instance().CreateLoadingScreen().Show([last] {
        UserData::SetRoomIndex(last);
        if (const int first = FirstMessageOf(last); first >= 0) UserData::LastMessageId = first;
        RoomManager::Instance().Parts().building.SetupRoom([] { meta::UIManager::Instance().HideLoadingScreen(); },
                                                           false);
    });
}

// The amount goes through the cached rewards and is applied right after, so it takes the same way
// as a reward. A negative count takes objects away.
void CollectRoomObjects(int count) {
    UserData::CacheReward(game::RewardType::M3RoomObjects, count, false);
    RoomManager::Instance().Parts().rewards.ApplyCachedRewards(game::TAnalyticsResourceFlowPlace::None, false);
}

}  // namespace

void TakeProgress(const std::function<void()>& change) {
    UserData::TakeProgress(change);
    // Saved before it is sent. Without a WebController the change stays on the device.
    UserData::SaveNow();
    if (auto* cloud = game::WebController::Instance()) cloud->SendToServer();
}

void AddStoryCheats() {
    Cheats::GetSection("Meta progress")
        .AddLineBreaker()
        .AddLabel("Choose Variatives")
        .AddLineBreaker()
        .AddButton("First", [] { ChooseVariants(Choice::First); })
        .AddButton("Second", [] { ChooseVariants(Choice::Second); })
        .AddButton("Third", [] { ChooseVariants(Choice::Third); })
        .AddButton("Random", [] { ChooseVariants(Choice::Random); })
        .AddButton("Last", GoToLastRoom)
        .AddLineBreaker()
        .AddButton("Go To Heloween", [] { meta::SeasonPort::Current().GoToHeloweenEvent(); })
        .AddButton("Reset Heloween", [] { meta::SeasonPort::Current().ResetHeloween(); })
        .AddLineBreaker()
        .AddButton("Reset Variatives",
                   [] {
                       TakeProgress(UserData::ClearRoomSelectedObjects);
                       // Clearing the choices changes only the profile, so the room is set up
                       // again to show it.
                       RoomManager::Instance().Parts().building.SetupRoom({}, false);
                   })
        .AddLineBreaker()
        .AddButton("Reset Progress",
                   [] {
                       TakeProgress(UserData::ResetUserData);
                       platform::Scenes::Load("StartupScene");
                   })
        .AddLineBreaker()
        .AddButton("Reset Offers", [] { UserData::ResetOffers(); });
    Cheats::GetSection("Room Objects Event")
        .AddButton("Reset Time",
                   [] {
                       const game::RoomSO* room = DataManager::Instance().GetRoomByIndex(UserData::CurrentRoomIndex());
                       // The end is counted from now: at a timestamp of 1000 and a room time of
                       // 600 it becomes 1600. Without a room the time stays, and only the display
                       // is refreshed.
                       if (room)
                           UserData::SetRoomObjectsTime(game::GameSettings::Timestamp() + room->m3RoomObjectsTime);
                       meta::RoomHudPort::Current().UpdateRoomUI();
                   })
        .AddButton("-100", [] { CollectRoomObjects(-100); })
        .AddButton("+100", [] { CollectRoomObjects(100); });
}

}  // namespace tools
