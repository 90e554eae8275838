/*
 * Moves the player between the house and the season's room and decides when the season's pages
 * offer themselves. Enter and Leave change the profile first, through StepInside and StepOut, and
 * then show whatever room the profile names. SeasonAtHome links the rest of the game to this: it
 * passes story events on to EventManager, queues pages when a room is entered or rewards are
 * applied, and takes care of purchases that arrive while the season's popup is closed. AddSeason
 * must run once to register all of it.
 */
#include "meta/economy/season/season.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "game/databases/db_manager.h"
#include "game/profile/cached_rewards.h"
#include "game/profile/room_progress.h"
#include "game/profile/season.h"
#include "game/profile/story_progress.h"
#include "game/profile/user_data.h"
#include "game/settings/game_settings.h"
#include "game/shop/offer_catalogue.h"
#include "game/shop/season_dates.h"
#include "game/shop/vq_purchase.h"
#include "meta/economy/reminders/notification_manager.h"
#include "meta/economy/season/event_manager.h"
#include "meta/economy/season/heloween_button.h"
#include "meta/economy/season/heloween_offer_popup.h"
#include "meta/economy/season/heloween_popup.h"
#include "meta/ports/action_bus.h"
#include "meta/ports/event_room_port.h"
#include "meta/ports/offers_port.h"
#include "meta/ports/rewards_port.h"
#include "meta/ports/room_buttons.h"
#include "meta/ports/room_guest.h"
#include "meta/ports/room_hud_port.h"
#include "meta/ports/room_port.h"
#include "meta/ports/season_port.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_manager.h"
#include "meta/windows/window_queue_models.h"
#include "platform/asked_names.h"
#include "ui/sounds/sound_manager.h"

namespace meta {
namespace {

namespace UserData = game::UserData;

constexpr int EventRoom = -2;

// Rooms of the house count from 0, so a negative index means the event's room.
bool IsInside() { return UserData::CurrentRoomIndex() < 0; }

// ---- To the event's room and back. The profile is there first, so that no kill can lose or repeat anything.

void StepInside() {
    const game::SavePause together;
    // Enter may also be called from inside, as after buying another run. The line remembered from
    // the house must not be overwritten with one of the event's then.
    if (!IsInside()) UserData::LastMessageIdBeforeEvent = UserData::LastMessageId();
    UserData::SetRoomIndex(EventRoom);
    const auto first = game::DBManager::Instance().dialogsDB->GetNextMessage(EventRoom, 0);
    // A negative id means that the event has no line yet. It starts at the first message of the
    // room, if there is one; on later visits the kept id is used.
    if (UserData::LastEventMessageId() < 0 && first) UserData::LastEventMessageId = first->id;
    UserData::LastMessageId = UserData::LastEventMessageId();
}

void StepOut(int crystals) {
    const game::SavePause together;
    // The reward is only stored here. Leave applies it when the house can be seen.
    if (crystals > 0) UserData::CacheReward(game::RewardType::Crystal, crystals, false);
    UserData::LeaveEventRoom();
}

// The steps are nested because each waits for the one before: the loading screen covers the view,
// the room changes beneath it, then music and buttons follow. onOpened is handed on to the hiding
// of the loading screen, so it should not count on running before that.
void ShowPlayersRoom(std::function<void()> onOpened) {
    UIManager::Instance().CreateLoadingScreen().Show([onOpened = std::move(onOpened)] {
        EventRoomPort::Current().ShowPlayersRoom([onOpened] {
            ui::SoundManager::Instance().PlayMetaMusic();
            RoomHudPort::Current().UpdateRoomUI();
            UIManager::Instance().HideLoadingScreen(onOpened);
        });
    });
}

// ---- What the season is told, and when its pages offer themselves

class SeasonAtHome final : public SeasonPort, public RoomGuest {
public:
    SeasonAtHome() { Connect(); }

    bool HasRoom() const override { return true; }
    bool IsHeloweenAvailable() const override { return Season::IsOffered(); }
    void ConfigEvent(const std::string& name) override { EventManager::I().ConfigEvent(name); }
    void RestoreProgress() override { EventManager::I().RestoreProgress(); }
    void OnIterationMaked() override { EventManager::I().OnIterationMaked(); }
    void OnMessageReceived(int messageId) override { EventManager::I().OnMessageReceived(messageId); }
    void OnDialogClosed() override { EventManager::I().OnDialogClosed(); }
    void GoToHeloweenEvent() override { Season::Enter(); }
    void ResetHeloween() override {
        // The event must be forgotten first, since Enter goes on from whatever the profile still
        // holds.
        UserData::ForgetEvent();
        Season::Enter();
    }
    void ExitFromEvent(bool) override { Season::Leave(); }

    void OnRoomEntered() override {
        // From here on each page may offer itself again.
        isHeloweenPopupShowed = isRestartHeloweenShowed = isHeloweenPacksShowed = false;
        HeloweenOfferPopup::GivePresentForAll();
        CheckHeloweenButton(true);
        if (IsInside()) WindowQueueManager::Instance().CheckQueue();  // the reward may still wait
        EventManager::I().GiveBoughtNight();
    }
    void OnMovedIn() override { CheckHeloweenButton(false); }

private:
    // Each page offers itself once between two starts; the way in and another run wait behind everything else.
    void CheckHeloweenButton(bool showPopup) {
        // showPopup is true on entering a room and false on later looks. For example, a player in
        // the first room with 5 choices gets no page on entering, and the flag stays false; a look
        // after the sixth choice then queues the way in.
        WindowQueueManager& queue = WindowQueueManager::Instance();
        const RoomPort* room = RoomPort::Current();
        // Taken before the flag changes below, so that the packs can still be queued in the same
        // pass as the way in.
        const bool isFirst = showPopup || !isHeloweenPopupShowed;
        if (isFirst && Season::IsOffered() && !UserData::IsHeloweenStarted()) {
            isHeloweenPopupShowed = true;
            queue.EnqueueWindow(HeloweenBuyPopupModel(false, true));
        }
        // The exchange stands last on purpose: the flag is set only when all other conditions
        // hold, so a page that could not open yet keeps its turn.
        if (Season::IsOffered() && UserData::IsHeloweenFinished() && room && room->IsRoomEntered() &&
            !std::exchange(isRestartHeloweenShowed, true))
            WindowQueueManager::Open(HeloweenBuyPopupModel(true, false));
        if (isFirst && OffersPort::Current().IsHeloweenPacksOfferAvailable() &&
            !std::exchange(isHeloweenPacksShowed, true))
            queue.EnqueueWindow(HeloweenOfferPopupModel());
    }

    // Nothing offers itself before the player has come in.
    bool isHeloweenPopupShowed = true, isRestartHeloweenShowed = true, isHeloweenPacksShowed = true;

    // A purchase may arrive when its page has long been closed, or is still to open.
    platform::Subscription onBought = game::VQPurchase::Granted.Subscribe([](const game::ShopItemModel& item) {
        HeloweenOfferPopup::GivePresentForAll();
        // The open popup hears of the same purchase and handles it in OnBought. Going on here
        // would do the work twice.
        if (UIManager::CreateHeloweenPopup.Current()) return;
        EventManager::I().GiveBoughtNight();
        // Another run has been bought, so a page still waiting to lead into the season has nothing
        // more to offer.
        if (item.inappId == game::OfferCatalogue::GetOfferByType(game::OfferType::HeloweenRestart).product.inappId)
            WindowQueueManager::Instance().RemoveWindowFromQueueByType(WindowKind::HeloweenBuyPopup, false);
    });

    // Pages also come after the rewards that the player has brought home, but never over a choice or the picture feed.
    platform::Subscription onHome = ActionBus::Happened.Subscribe([this](std::string_view action, const auto&) {
        if (action != "onRewardsApplied"_action || UIManager::CreateRoomItemVariantsPanel.Current() ||
            UIManager::CreateInstagramWindow.Current())
            return;
        // Passing false keeps pages that have had their turn from coming back after every reward.
        CheckHeloweenButton(false);
        WindowQueueManager::Instance().CheckQueue();
    });
};

}  // namespace

// Countdowns are given this function itself rather than its result.
std::int64_t Season::End() { return game::OfferCatalogue::GetOfferByType(game::OfferType::HeloweenStart).activeTime; }

bool Season::IsOffered() {
    constexpr int ChoicesBefore = 6;
    const int room = UserData::CurrentRoomIndex();
    // In room 1 or above the season is offered whatever the date. In room 0 it takes 6 choices and
    // a time before LastDayInFirstRoom: 5 choices are too few. In the event's room, with its
    // negative index, the answer is false.
    return room > 0 || (room == 0 && UserData::GetIterationCountForRoom(0) >= ChoicesBefore &&
                        game::GameSettings::Timestamp() < game::LastDayInFirstRoom);
}

void Season::Enter() {
    for (const WindowKind offer : {WindowKind::OfferPopup, WindowKind::HairsOfferWindow})  // they stay at home
        WindowQueueManager::Instance().RemoveWindowFromQueueByType(offer, false);
    // The profile must name the event's room before ShowPlayersRoom, which is not told where to
    // go.
    StepInside();
    ShowPlayersRoom([] {
        // As after 0 choices, where the season begins to talk. For the present number it may have no lines, and then a
        // talk that was left would not go on.
        if (RoomPort* room = RoomPort::Current()) room->OnIterationMaked(0);
        // Covers a night that was bought before the player came in.
        EventManager::I().GiveBoughtNight();
    });
}

void Season::Leave(int crystals) {
    // After this the current room is one of the house again, and the iteration count below is read
    // for that room.
    StepOut(crystals);
    ShowPlayersRoom([] {
        if (RoomPort* room = RoomPort::Current()) {
            room->StartTutorial();
            room->OnIterationMaked(UserData::GetIterationCountForRoom(UserData::CurrentRoomIndex()));
        }
        // Pays out what StepOut has cached, and anything else that was waiting.
        RewardsPort::Current().ApplyCachedRewards(game::TAnalyticsResourceFlowPlace::None, false);
    });
}

// There are three cases: not started leads to the start page, started but not finished goes
// straight into the room, and finished leads to the page for another run.
void Season::OpenPage() {
    if (UserData::IsHeloweenStarted() && !UserData::IsHeloweenFinished()) return Enter();
    const bool isRestart = UserData::IsHeloweenStarted();
    // The model takes isRestart and then isStart, and here exactly one of them is true.
    WindowQueueManager::Open(HeloweenBuyPopupModel(isRestart, !isRestart));
}

void AddSeason() {
    AddHeloweenPopup();
    AddHeloweenOfferPopup();
    AddHeloweenButton();
    // Static, because its subscriptions and the reference given to RoomGuest must outlast this
    // call.
    static SeasonAtHome event;
    RoomGuest::Add(event);
    RoomButtons::Add({.view = "Heloween Button",
                      .operation = "OnHeloweenClicked",
                      .isOn = [] { return Season::IsOffered() && EventRoomPort::Current().CanOpenDialog(); },
                      .open = Season::OpenPage,
                      .side = RoomButton::Side::Left,
                      .looked = {RoomMoment::Refresh, RoomMoment::ChoiceMade}});
}

void RemindOfSeason() {
    using namespace std::chrono_literals;
    // Inside the event's room IsOffered is false, so a player who stops there gets no reminder
    // from here.
    if (!RoomPort::Current() || !Season::IsOffered() || UserData::IsHeloweenFinished()) return;
    // Beyond the first room the season does not close, so the time left limits nothing there.
    const bool staysOpen = UserData::CurrentRoomIndex() > 0;
    const std::chrono::seconds left(game::LastDayInFirstRoom - game::GameSettings::Timestamp());
    const auto remind = [&](std::chrono::seconds after, const char* title, const char* body) {
        // A reminder must lie ahead and, in the first room, come before the season closes. With 10
        // hours left the one after 12 hours is dropped, and the last one comes after 6. With 3
        // hours left the last would fall at -1 and is dropped as well.
        if (after > 0s && (staysOpen || after < left))
            NotificationManager::SingleInLocalTimeShift({after, title, body});
    };
    remind(12h, "alarm_hell_title"_text, "alarm_hell_desc"_text);
    // Half a day after the reminder of the house, which comes after a week.
    remind(std::chrono::days(7) + 12h, "alarm_hell_week_title"_text, "alarm_hell_week_desc"_text);
    if (!staysOpen) remind(left - 4h, "alarm_hell_end_title"_text, "alarm_hell_end_desc"_text);
}

}  // namespace meta
