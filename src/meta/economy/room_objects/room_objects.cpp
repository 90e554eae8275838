/*
 * Runs the timed collecting of objects in the current room and adds its two buttons. One
 * RoomObjects object answers questions through RoomObjectsPort and, as a RoomGuest, reacts when a
 * room is entered, a story is told or a level is left. The state is kept in the profile: Begin
 * writes the end time of the event, and a time above 0 keeps it from starting again. The
 * conditions of the buttons read the same profile, so they need no word from RoomObjects.
 */
#include "meta/economy/room_objects/room_objects.h"

#include "game/profile/level_progress.h"
#include "game/profile/offer_progress.h"
#include "game/profile/room_progress.h"
#include "game/registry/data_manager.h"
#include "game/settings/game_settings.h"
#include "meta/economy/room_objects/room_objects_popup.h"
#include "meta/ports/offers_port.h"
#include "meta/ports/room_buttons.h"
#include "meta/ports/room_guest.h"
#include "meta/ports/room_hud_port.h"
#include "meta/ports/room_objects_port.h"
#include "meta/ports/story_port.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_manager.h"
#include "meta/windows/window_queue_models.h"
#include "platform/component_types.h"

namespace meta {
namespace {

namespace UserData = game::UserData;

const game::RoomModel& Progress() { return UserData::GetRoomByIndex(UserData::CurrentRoomIndex()); }
const game::RoomSO* Room() { return game::DataManager::Instance().GetRoomByIndex(UserData::CurrentRoomIndex()); }
bool IsTimeLeft() { return game::GameSettings::Timestamp() < Progress().roomObjectsEventTime; }
void ShowProgress() { WindowQueueManager::Instance().EnqueueWindow(MetaM3RoomObjectsEventModel()); }

class RoomObjects final : public RoomObjectsPort, public RoomGuest {
public:
    RoomObjects() { Connect(); }

    // Without a room the greatest count is 0, so the comparison fails and nothing is collected.
    bool IsM3RoomObjectEventActive() const override {
        return Progress().roomObjectsCount < GetM3RoomObjectMaxCount() && IsTimeLeft() && !Progress().isFinished;
    }
    // Objects of a level that began in time also count twice when it ends too late.
    bool IsHaveDoubleObjects() const override {
        // With an end of 1000, a level begun at 900 still counts twice at 1100, but one begun at
        // 1000 doesn't. A start of 0 means no level, and has to be ruled out because it would lie
        // before any end above 0.
        const std::int64_t end = Progress().doubleObjectsEndTimestamp, began = UserData::LevelStartTimestamp();
        return game::GameSettings::Timestamp() < end || (began > 0 && began < end);
    }
    std::string GetM3RoomObject() const override { return Room() ? Room()->m3RoomObject : ""; }
    int GetM3RoomObjectMaxCount() const override { return Room() ? Room()->maxRoomObjectsCount : 0; }
    void OnM3RoomObjectMaxReached() override { ShowProgress(); }

    void OnRoomEntered() override {
        FollowClock();
        Begin();
    }

    // In a new room the objects come with the story's first dialog, or at once when it begins without one.
    void OnMovedIn() override {
        StoryPort::Current().PrepareGameplayDialogs();
        // Where a dialog waits at place 0, Begin is left to OnStoryTold.
        if (!StoryPort::Current().ContainsGameplayDialogAt(0)) Begin();
    }
    void OnStoryTold() override { Begin(); }

    // Once in a room, who has lost while its objects are collected may have them count twice.
    void OnLevelLeft() override {
        if (!UserData::LevelLoseState() || UserData::CanShowCleverInRoom() || !IsM3RoomObjectEventActive() ||
            OffersPort::Current().IsHeloweenPacksOfferAvailable())
            return;
        // This flag is also what turns the next call away. It is set before the room's UI is
        // updated, so that whatever reads it there finds the new value.
        UserData::CanShowCleverInRoom = true;
        RoomHudPort::Current().UpdateRoomUI();
        WindowQueueManager::Instance().EnqueueWindow(OfferPopupModel(game::OfferType::Clever));
    }

private:
    // Once in a room that has objects, when there are levels to find them in. Who has just moved in is told.
    static void Begin() {
        const game::RoomSO* room = Room();
        // An end time above 0 blocks a second start even when it has already passed.
        if (!room || room->m3RoomObjectsTime <= 0 || room->maxRoomObjectsCount <= 0 || room->m3RoomObject.empty() ||
            Progress().roomObjectsEventTime > 0 || !game::DataManager::Instance().IsLevelLeft())
            return;
        // At 5000 with a duration of 3600 the event ends at 8600.
        UserData::SetRoomObjectsTime(game::GameSettings::Timestamp() + room->m3RoomObjectsTime);
        const int index = UserData::CurrentRoomIndex();
        // The popup stays away in room 0, and in a room where something has already been chosen.
        if (index > 0 && UserData::GetIterationCountForRoom(index) == 0) ShowProgress();
    }

    // When the clock was put back, the objects are collected no longer than if that began now.
    static void FollowClock() {
        const std::int64_t now = game::GameSettings::Timestamp();
        // With a duration of 3600 and an end of 8600, a clock put back to 1000 gives 8600 > 4600,
        // so the end becomes 4600. Otherwise 7600 would be left.
        if (Room() && Progress().roomObjectsEventTime > now + Room()->m3RoomObjectsTime)
            UserData::SetRoomObjectsTime(now + Room()->m3RoomObjectsTime);
    }
};

// The count plays no part here, unlike in IsM3RoomObjectEventActive: with all objects found the
// button stays, so that the present can still be claimed.
bool IsOn() { return IsTimeLeft() && !UserData::IsHaveRoomCompleteDoubleRewards() && !Progress().isFinished; }
bool IsDoubleOffered() {
    // An end of the doubling above 0 rules the offer out even when it has passed, so it isn't made
    // again after it was taken.
    return IsOn() && Progress().isCanShowClever && Progress().doubleObjectsEndTimestamp <= 0 &&
           game::DataManager::Instance().IsLevelLeft();
}

class DoubleObjectsButton final : public views::View {
    void Update() override { icon->SetSprite(RoomObjectsPort::Current().GetM3RoomObject()); }

    views::Part<stage::SpriteView> icon{*this};
};

}  // namespace

void AddRoomObjects() {
    platform::ComponentTypes::Add<M3RoomObjectsEventPopup, MetaM3RoomObjectsButton, DoubleObjectsButton>();
    UIManager::CreateM3RoomObjectEventPopup.Is<M3RoomObjectsEventPopup>(&M3RoomObjectsEventPopup::Show);
    // Static, because the object connects itself in its constructor and has to live on after this
    // call.
    static RoomObjects event;
    RoomGuest::Add(event);
    const std::vector<RoomMoment> looked{RoomMoment::Refresh, RoomMoment::ChoiceMade};
    // M3RoomObjectsEventPopup::Show looks for the place of this view by its name, so the two names
    // must change together. The button opens the popup directly, while ShowProgress puts it in the
    // queue.
    RoomButtons::Add({.view = "Room Objects Button",
                      .operation = "OnM3RoomObjectsEventClicked",
                      .isOn = IsOn,
                      .open = [] { UIManager::CreateM3RoomObjectEventPopup(); },
                      .side = RoomButton::Side::Left,
                      .looked = looked,
                      .collects = game::RewardType::M3RoomObjects});
    RoomButtons::Add({.view = "Double Objects",
                      .operation = "OnM3CleverClicked",
                      .isOn = IsDoubleOffered,
                      .open = [] { WindowQueueManager::Open(OfferPopupModel(game::OfferType::Clever)); },
                      .side = RoomButton::Side::Left,
                      .looked = looked});
}

}  // namespace meta
